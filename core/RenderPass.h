#pragma once

// One run of ResetImage, as the steps of a chart type see it.
struct RenderPass {
    int nMode = 0;   // 0 everything, 1 plot and legend, 2 plot and overlay
    int nWidth = 0;  // output in pixels
    int nHeight = 0;

    bool IsFull() const { return nMode == 0; }
    bool HasLegend() const { return nMode < 2; }
    bool HasOverlay() const { return nMode != 1; }
};

// What an attempt to lay out the picture came to.
enum class LayoutResult {
    Ready, // draw it
    Again, // try again; the type has made its texts smaller
    Stop,  // end the pass with nothing further drawn
};
