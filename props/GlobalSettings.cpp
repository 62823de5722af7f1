/*
 * Copies a chart's general settings to and from one flat record that the host owns. Walk pairs
 * record members with chart fields, and its parameter To, either CReading or CStoring, decides
 * which side is written. Numbers, colours and rectangles are copied as they are, while texts
 * change between the code page and wide characters. Storing a text first reads the present one
 * back, so CStoring depends on the exact bytes that CReading writes.
 */
#include "core/Export.h"

#include <cstring>

// The settings record: one walk over its fields serves both directions.
namespace {

// The host passes a pointer and no size, so both sides must agree on the layout; a changed member
// or other padding stops the build here.
static_assert(sizeof(CQGLOBALSETTINGS) == 776);

struct CReading { // chart to record
    static void Value(int& record, const int& field) { record = field; }
    // Copied as bytes, so AreaColors must begin with the seven colours in the record's order.
    static void Colors(COLORREF (&record)[7], const AreaColors& field) { std::memcpy(record, &field, sizeof record); }
    static void Text(char (&record)[48], const std::wstring& field)
    {
        // Zeros fill the rest of the array, which gives the terminator after at most 47 characters
        // and lets CStoring::Text compare all 48 bytes.
        std::memset(record, 0, sizeof record);
        ToNarrow(field).copy(record, 47);
    }
    static void Rect(RECT& record, const RECT& field) { record = field; }
};

struct CStoring { // record to chart
    static void Value(const int& record, int& field) { field = record; }
    static void Colors(const COLORREF (&record)[7], AreaColors& field) { std::memcpy(&field, record, sizeof record); }
    static void Text(const char (&record)[48], std::wstring& field)
    {
        char now[48];
        CReading::Text(now, field);
        // An unchanged text leaves the field alone. Without this, reading and storing back would
        // cut a title of 60 letters to 47 and lose letters that the code page lacks.
        if (!std::memcmp(now, record, sizeof now)) return; // a record that came from here holds 47 letters of the code page
        const std::string text(record, strnlen(record, sizeof record)); // its end may be missing
        field = CWideText(text.c_str());
        // For a text of blanks alone nothing is found, npos + 1 is 0, and the whole text goes.
        field.erase(field.find_last_not_of(L" \t\r\n\v\f") + 1);
        if (field.size() > 47) field.resize(47);
    }
    static void Rect(const RECT& record, RECT& field) { field = record; }
};

template <class To, class Font> void WalkFont(Font& r, FontChoice& font)
{
    To::Text(r.szFace, font.strFace);
    To::Value(r.bBold, font.bBold);
    To::Value(r.bItalic, font.bItalic);
    To::Value(r.bUnderline, font.bUnderline);
}

// Record is deduced as const when storing, so a walk that wrote to the record by mistake wouldn't
// compile. The counts are copied directly and don't pass through SetDataCount.
template <class To, class Record> void Walk(Record& r, RBaseEnt& c)
{
    LookSettings &host = c.m_Look.host, &user = c.m_Look.user;
    To::Text(r.szMainTitle, c.m_strMainTitle);
    To::Text(r.szSubTitle, c.m_strSubTitle);
    To::Value(r.nSubsets, c.m_nSubsets);
    To::Value(r.nPoints, c.m_nPoints);
    To::Value(r.bMonoWithSymbols, c.m_bMonoWithSymbols);
    To::Value(r.nPrintOrientation, c.m_Print.nOrientation);
    To::Value(r.bUseMemoryImage, c.m_MemoryImage.bUse);
    To::Value(r.nReserved2160, c.m_Print.nKept2160);
    To::Value(r.nDataShadows, host.nDataShadows);
    To::Value(r.bAllowCustomization, c.m_Dialogs.bAllowCustomization);
    To::Value(r.bAllowExporting, c.m_Dialogs.bAllowExporting);
    To::Value(r.bAllowMaximization, c.m_Dialogs.bAllowMaximization);
    To::Value(r.bAllowPopup, c.m_Dialogs.bAllowPopup);
    To::Value(r.nInteractionMode, c.m_nInteractionMode);
    To::Value(r.nPageWidth, c.m_nPageWidth);
    To::Value(r.nPageHeight, c.m_nPageHeight);
    To::Rect(r.rcPageRect, c.m_rcPageRect);
    To::Value(r.bCustomized, c.m_bCustomized);
    To::Value(r.nViewingStyle, host.nViewingStyle);
    To::Value(r.nCustomViewingStyle, user.nViewingStyle);
    To::Colors(r.acrMono, host.MonoColors);
    To::Colors(r.acrCustomMono, user.MonoColors);
    To::Colors(r.acrColor, host.Colors);
    To::Colors(r.acrCustomColor, user.Colors);
    To::Value(r.nNumericPrecision, host.nNumericPrecision);
    To::Value(r.nCustomNumericPrecision, user.nNumericPrecision);
    To::Value(r.nFontSize, host.nFontSize);
    To::Value(r.nCustomFontSize, user.nFontSize);
    WalkFont<To>(r.MainTitleFont, host.MainTitleFont);
    WalkFont<To>(r.CustomMainTitleFont, user.MainTitleFont);
    WalkFont<To>(r.SubTitleFont, host.SubTitleFont);
    WalkFont<To>(r.CustomSubTitleFont, user.SubTitleFont);
    WalkFont<To>(r.LabelFont, host.LabelFont);
    WalkFont<To>(r.CustomLabelFont, user.LabelFont);
    To::Text(r.szTableFont, host.TableFont.strFace);
    To::Text(r.szCustomTableFont, user.TableFont.strFace);
    To::Value(r.bSubsetLabelHotSpots, c.m_HotSpots.bSubsetLabels);
    To::Value(r.bPointLabelHotSpots, c.m_HotSpots.bPointLabels);
}

} // namespace

int CQCALL CQsetglobal(int hChart, const CQGLOBALSETTINGS* pSettings)
{
    if (!pSettings) return DebugOutput(50010), 0;
    return OnChart(hChart, 0, [&](RBaseEnt& chart) {
        chart.m_bNeedReinitialize = 1;
        Walk<CStoring>(*pSettings, chart);
        return 1;
    });
}

int CQCALL CQgetglobal(int hChart, CQGLOBALSETTINGS* pSettings)
{
    if (!pSettings) return DebugOutput(50011), 0;
    return OnChart(hChart, 0, [&](RBaseEnt& chart) {
        // The type goes out only. It isn't part of Walk, so storing a record can't change what
        // kind of chart this is.
        pSettings->nObjectType = chart.m_wObjectType;
        Walk<CReading>(*pSettings, chart);
        return 1;
    });
}
