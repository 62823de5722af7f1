#pragma once

enum class FigureShape {
    Nothing, // a text alone
    Symbol,
    Callout,     // a text with a line to its point
    LineStart, LineFrom, LineEnd, TextAlongLine,           // LineFrom: for the text only
    FirstCorner, SecondCorner, Box, RoundBox, Ellipse,     // between the last two corners
    FirstVertex, Vertex, Polygon, Polyline,                // Polygon and Polyline add the last vertex
    FirstText, MoreText, Texts,                            // gathered, then written line by line
    Room,                                                  // only keeps texts off the box between the corners
};

enum class FigureFill { None, Solid, Hatch };

// A row of the figures that a host may choose, for the types nFirst to nLast.
struct FigureType {
    int         nFirst, nLast;
    FigureShape shape;
    int         nPen = 0;              // line type of the first; the others follow
    FigureFill  fill = FigureFill::None; // Hatch: the styles 0 to 5 in turn, with one pen
    float       fSize = 0;             // half size as a part of the picture's width; 0 that of data symbols
    float       fRoom = 0.005f;        // half size that texts keep off
    int         nBarbs = 0;            // of an arrow head
    float       fBarb = 0;             // their length
    float       fSpread = 0;           // their angle to the line

    int PenOf(int nType) const { return fill == FigureFill::None ? nPen + nType - nFirst : nPen; }
    bool IsArea() const
    {
        return fill == FigureFill::Solid &&
               (shape == FigureShape::Box || shape == FigureShape::RoundBox || shape == FigureShape::Ellipse || shape == FigureShape::Polygon);
    }
};

const FigureType& FindFigureType(int nType); // a text alone for numbers that stand for nothing

// Where the tip of a triangle or an arrow lies, seen from its middle.
struct FigureTip {
    int x, y; // -1, 0, 1
};
FigureTip FindFigureTip(int nType);
