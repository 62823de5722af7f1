#pragma once

#include "charts/sgraph3d/BoxFrame.h"

#include <functional>
#include <string>
#include <vector>

class HiddenArea;

constexpr float kTextSizes[] = {1.0f, 0.85f, 0.7f, 0.55f}; // tried one after the other where there is little room

// How a text lies beside the box.
struct BoxText {
    std::wstring         strText;
    int                  nHeight = 0, nWidth = 0; // of its letters
    int                  nEscapement = 0;         // tenths of a degree
    UINT                 nAlign = TA_LEFT | TA_TOP;
    POINT                ptStart{};
    std::array<POINT, 4> aCorners{};              // the first two at the box
    std::array<float, 2> aOut{};                  // a step away from the box
    std::array<float, 2> aAlong{};                // a step along its axis; 0 for a text that has to stay beside its line

    bool    IsTitle() const { return aAlong[0] != 0 || aAlong[1] != 0; }
    RECT    Bounds() const;
    void    Move(int dx, int dy);
    BoxText At(int nOut, int nAlong) const; // so many steps away
};

// Texts that lie on the floor beside the box, turned to run away from its edge or along it.
class FloorTexts {
public:
    FloorTexts(SGraph3D& chart, FloorAxis axis) : c(chart), m_frame(chart, nullptr), m_axis(axis) {}

    BoxText Lay(const std::wstring& text, float fAlong, int nHeight, int nWidth) const; // at a place of the axis
    BoxText LayTitle(const std::wstring& text, int nHeight, int nWidth, int nLabelWidth) const; // along the edge, beyond labels of a width

private:
    double FindAngle(PicturePoint from, PicturePoint to, double start) const;

    SGraph3D&       c;
    const BoxFrame  m_frame;
    const FloorAxis m_axis;
};

// Texts beside the outermost edge of the walls, at a height of the box.
class WallTexts {
public:
    explicit WallTexts(SGraph3D& chart) : c(chart), m_frame(chart, nullptr), m_back(chart) {}

    BoxText Lay(const std::wstring& text, float y, int nHeight, int nWidth) const;
    BoxText LayTitle(const std::wstring& text, int nHeight, int nWidth, int nLabelWidth) const; // reads upward

private:
    SGraph3D&      c;
    const BoxFrame m_frame;
    const BackEdge m_back;
};

// Writes texts in the order of their importance: the first keep their places, later ones keep off them.
class BoxTexts {
public:
    BoxTexts(SGraph3D& chart, HDC hDC, const HiddenArea& hidden) : c(chart), m_hDC(hDC), m_hidden(hidden) {}

    void KeepOff(const RECT& rc);
    bool FindPlace(BoxText& text, int nOut, int nAlong = 0) const; // the nearest free one within so many steps
    void Take(const BoxText& text); // its place
    void Write(const BoxText& text, COLORREF cr);
    // With smaller letters, and in the end fewer, where there is no room for all of it
    void WriteWhereFree(std::wstring text, const std::function<BoxText(const std::wstring& text, float fSize)>& lay, COLORREF cr);

private:
    bool IsFree(const BoxText& text) const;
    void HoldInPlot(BoxText& text) const;

    SGraph3D&         c;
    const HDC         m_hDC;
    const HiddenArea& m_hidden;
    std::vector<std::array<POINT, 4>> m_aTaken;
};

bool Overlap(const std::array<POINT, 4>& a, const std::array<POINT, 4>& b); // convex areas
