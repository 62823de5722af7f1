#pragma once

#include "dialogs/ColorControl.h"
#include "dialogs/CustomizePage.h"
#include "dialogs/SampleCombos.h"

// The page "Style": colour, symbol and line of each subset, or slice. A choice shows in the chart at once, and Cancel keeps it.
class CStylePage : public CCustomizePage {
public:
    explicit CStylePage(RBaseEnt& chart);

    LRESULT OnColor(WPARAM wSwatch, LPARAM);
    void OnSubset();
    void OnSymbol();
    void OnLineType();

protected:
    static const CMessageMap messageMap;
    const CMessageMap& GetMessageMap() const override { return messageMap; }

private:
    void Open() override;
    void Show() override;
    void Commit() override {} // there are no copies
    bool StoresAtOnce() const override { return true; }

    void FillList() const;
    int  Chosen() const; // -1 none, or one that the chart no longer has
    COLORREF* FindSurfaceColor(int nEntry) const; // a colour of its own that a surface has instead of the subset's
    void SetSamples(COLORREF color);

    CSwatches m_Swatches;
    CSymbolCombo m_Symbols;
    CLineStyleCombo m_LineTypes;
};
