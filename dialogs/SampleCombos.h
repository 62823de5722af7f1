#pragma once

#include "classlib/Gdi.h"
#include "classlib/Wnd.h"

// Drop-down lists that show samples in the colour of the chosen subset.
class CSampleCombo : public CWnd {
public:
    void SetColor(COLORREF color);

protected:
    int  Scaled(int nPixels) const;        // sizes are those of a screen of 96 dots per inch
    void SetItemHeight(int nPixels) const; // Windows has asked before the list could be attached
    void DrawFrame(const DRAWITEMSTRUCT& item) const;

    COLORREF m_crColor = 0;
};

// Line types; the text of an item is its code.
class CLineStyleCombo : public CSampleCombo {
public:
    void FillLineTypes(bool bExtended); // with the patterned wide lines
    void Select(int nType) const;       // the first one when it is not in the list
    int  GetType() const;

    void DrawItem(const DRAWITEMSTRUCT& item) override;

private:
    int TypeOf(int nItem) const;
};

// Point symbols by their code, each with its name.
class CSymbolCombo : public CSampleCombo {
public:
    void FillSymbols();

    void DrawItem(const DRAWITEMSTRUCT& item) override;

private:
    CFont m_Font;
};
