#pragma once

#include "axes/BaseGrph.h"
#include "axes/DateSteps.h"

// What the date axes of all charts share: fonts and colours, labels with their hot spots, the clock.
class DateAxisFrame {
protected:
    DateAxisFrame(BaseGrph& chart, int nPass, bool bMeasure, bool bUpright, bool bTop = false);
    ~DateAxisFrame() { m_chart.m_Regional = m_regional; }
    DateAxisFrame(const DateAxisFrame&) = delete;
    DateAxisFrame& operator=(const DateAxisFrame&) = delete;

    void UseHalfDays(); // hours with a small am and pm, unless the settings of the axis say otherwise
    bool HasLabels() const { return m_axis.settings.HasLabels(); }
    int  WidthOf(const std::wstring& text) const;
    int  Down(int nOutward) const { return m_bAtTop ? m_nLine - nOutward : m_nLine + nOutward; } // from the axis, away from the plot

    void SetColors() const;
    CSelected<HFONT> SelectFont(int nEscapement) const;
    RECT DrawLabel(int x, const std::wstring& text); // beside the tick at x; its place
    void Write(int x, int y, const std::wstring& text) const;
    void AddAxisHotSpot();

    BaseGrph& m_chart;
    const AxisRef m_axis;
    const EdgeRooms& m_room;
    const DateAxisSettings& m_settings;
    const int  m_nPass;
    const bool m_bMeasure;
    const HDC  m_hDC;
    const int  m_nEscapement;
    const bool m_bAtTop;            // labels stand above
    const int  m_nLine;             // y of the axis
    const int  m_nText;             // base text width
    int        m_nHeight, m_nWidth; // font of the labels

private:
    const RegionalSettings m_regional; // the clock and its texts are the axis's own for the moment
};
