#pragma once

#include "classlib/Gdi.h"
#include "dialogs/CustomizePage.h"

// Faces and styles of the chart's four fonts.
class CFontPage : public CCustomizePage {
public:
    explicit CFontPage(RBaseEnt& chart);

    void OnChosen(int nId); // shows a sample of that row

protected:
    static const CMessageMap messageMap;
    const CMessageMap& GetMessageMap() const override { return messageMap; }

private:
    void Open() override;
    void Show() override;
    void Store(SettingCopy copy) override;

    void ShowFace(int nCombo, const std::wstring& strStored) const;
    std::wstring GetFace(int nCombo, const std::wstring& strStored) const;

    CFont m_Sample;
};
