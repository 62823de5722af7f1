#pragma once

#include "core/state/Picture.h"

// Tells the passes that run meanwhile where their picture will stand in an output, in its pixels.
class CSizedPass {
public:
    CSizedPass(Picture& picture, int nWidth, int nHeight, int nLeft, int nTop) : p(picture)
    {
        p.nSizedWidth = nWidth;
        p.nSizedHeight = nHeight;
        p.nSizedX = nLeft;
        p.nSizedY = nTop;
    }
    ~CSizedPass() { p.nSizedWidth = p.nSizedHeight = p.nSizedX = p.nSizedY = 0; }
    CSizedPass(const CSizedPass&) = delete;
    CSizedPass& operator=(const CSizedPass&) = delete;

private:
    Picture& p;
};
