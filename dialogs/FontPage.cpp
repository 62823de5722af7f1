#include "dialogs/FontPage.h"

#include "include/cqplot.h"

#include <map>

namespace {

constexpr int kSample = 1084, kTableLabel = 1022;

struct FontRow {
    int nCombo;
    int nStyles; // bold, italic and underlined follow the face
    FontChoice LookSettings::*pFont;
};
constexpr FontRow kRows[] = {
    {1009, 3, &LookSettings::MainTitleFont},
    {1013, 3, &LookSettings::SubTitleFont},
    {1017, 3, &LookSettings::LabelFont},
    {1021, 0, &LookSettings::TableFont},
};
constexpr int kFirst = 1009, kLast = 1021, kTableFace = 1021;
constexpr int FontChoice::*kStyles[] = {&FontChoice::bBold, &FontChoice::bItalic, &FontChoice::bUnderline};

// Windows may name a face once for each of its character sets. Of these the chart's own is the best.
struct FaceList {
    int nCharSet;
    std::map<std::wstring, int> faces{};
};

int CALLBACK AddFace(const LOGFONTW* pFont, const TEXTMETRICW*, DWORD nType, LPARAM lParam)
{
    if (!(nType & TRUETYPE_FONTTYPE) || pFont->lfCharSet == SYMBOL_CHARSET || pFont->lfFaceName[0] == L'@') return TRUE;
    auto& list = *reinterpret_cast<FaceList*>(lParam);
    try {
        const auto face = list.faces.emplace(pFont->lfFaceName, pFont->lfCharSet).first;
        if (pFont->lfCharSet == list.nCharSet) face->second = list.nCharSet;
        return TRUE;
    } catch (const std::bad_alloc&) { // Windows lets no exception through
        return FALSE;
    }
}

constexpr CMessageRow kMessages[] = {
    OnControl<CFontPage, &CFontPage::OnChosen>(CBN_SELCHANGE, kFirst, kLast),
    OnControl<CFontPage, &CFontPage::OnChosen>(BN_CLICKED, kFirst, kLast),
};

} // namespace

const CMessageMap CFontPage::messageMap{&CPropertyPage::messageMap, kMessages};

CFontPage::CFontPage(RBaseEnt& chart) : CCustomizePage(chart, 141) {}

void CFontPage::Open()
{
    if (!m_chart.IsType(CQO_GRAPH)) {
        Hide(kTableLabel);
        Hide(kTableFace);
    }
    FaceList list{m_chart.m_nCharSet};
    EnumFontFamiliesW(CWindowDC(GetSafeHwnd()), nullptr, AddFace, LPARAM(&list));
    for (const FontRow& row : kRows)
        for (const auto& [face, charSet] : list.faces) Send(row.nCombo, CB_SETITEMDATA, WPARAM(Send(row.nCombo, CB_ADDSTRING, 0, LPARAM(face.c_str()))), charSet);
    const int context = HelpContextOf(m_chart, {110, 280, 200, 515});
    m_HelpIds.Add(GetSafeHwnd(), context);
    m_HelpIds.Add(GetSafeHwnd(), kFirst, kLast, context);
}

void CFontPage::Show()
{
    const LookSettings& look = ShownCopy(m_chart)(m_chart.m_Look);
    for (const FontRow& row : kRows) {
        const FontChoice& font = look.*row.pFont;
        ShowFace(row.nCombo, font.strFace);
        for (int n = 0; n < row.nStyles; ++n) Send(row.nCombo + 1 + n, BM_SETCHECK, WPARAM(font.*kStyles[n] != 0));
    }
    OnChosen(kFirst);
}

// A face that this machine lacks is offered too, so that the chart keeps it.
void CFontPage::ShowFace(int nCombo, const std::wstring& strStored) const
{
    const StoredFace stored(strStored);
    LRESULT item = Send(nCombo, CB_FINDSTRINGEXACT, WPARAM(-1), LPARAM(stored.strFace.c_str()));
    if (item < 0 && !stored.strFace.empty()) {
        item = Send(nCombo, CB_ADDSTRING, 0, LPARAM(stored.strFace.c_str()));
        Send(nCombo, CB_SETITEMDATA, WPARAM(item), stored.nCharSet);
    }
    Send(nCombo, CB_SETCURSEL, WPARAM(item));
}

std::wstring CFontPage::GetFace(int nCombo, const std::wstring& strStored) const
{
    const std::wstring face = GetText(nCombo);
    if (face.empty() || lstrcmpiW(face.c_str(), StoredFace(strStored).strFace.c_str()) == 0) return strStored;
    const int charSet = int(Send(nCombo, CB_GETITEMDATA, WPARAM(Send(nCombo, CB_GETCURSEL))));
    return unsigned(charSet) >= unsigned(kNoCharSet) || charSet == m_chart.m_nCharSet ? face : face + L'|' + std::to_wstring(charSet);
}

void CFontPage::Store(SettingCopy copy)
{
    for (const FontRow& row : kRows) {
        FontChoice& font = copy(m_chart.m_Look).*row.pFont;
        font.strFace = GetFace(row.nCombo, font.strFace);
        for (int n = 0; n < row.nStyles; ++n) font.*kStyles[n] = IsChecked(row.nCombo + 1 + n);
    }
}

void CFontPage::OnChosen(int nId)
{
    const FontRow& row = *std::find_if(std::begin(kRows), std::end(kRows), [&](const FontRow& r) { return nId <= r.nCombo + r.nStyles; });
    const int charSet = int(Send(row.nCombo, CB_GETITEMDATA, WPARAM(Send(row.nCombo, CB_GETCURSEL))));
    const auto style = [&](int n) { return row.nStyles && IsChecked(row.nCombo + 1 + n); };
    RECT rc{};
    ::GetClientRect(Item(kSample), &rc);
    CFont font(CreateFontW(rc.bottom - 4, 0, 0, 0, style(0) ? FW_EXTRABOLD : FW_NORMAL, style(1), style(2), 0, DWORD(charSet), 0, 0, 0, 0, GetText(row.nCombo).c_str()));
    SetText(kSample, L"AaBbCcDdEeFfGg");
    Send(kSample, WM_SETFONT, WPARAM(HFONT(font)), TRUE);
    m_Sample = std::move(font); // the control has let go of the old one
}
