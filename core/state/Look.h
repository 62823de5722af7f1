#pragma once

#include "core/state/Basics.h"
#include "core/state/Colors.h"

#include <cwchar>
#include <string>

constexpr int kNoCharSet = 256;

// A chart holds a face as "Arial|161" when its character set is not the chart's own.
struct StoredFace {
    explicit StoredFace(const std::wstring& strStored) : strFace(strStored.substr(0, strStored.find(L'|')))
    {
        if (strFace.size() < strStored.size()) nCharSet = int(std::wcstol(strStored.c_str() + strFace.size() + 1, nullptr, 10));
    }
    std::wstring strFace;
    int nCharSet = kNoCharSet;
};

struct FontChoice {
    std::wstring strFace;         // face name, as StoredFace reads it
    int          bBold = 0;       // bold
    int          bItalic = 0;     // italic
    int          bUnderline = 0;  // underlined
};

// Of graph, data table and table annotations.
enum BorderStyle { kShadowBorder, kThinBorder, kNoBorder, kInsetBorder, kThickBorder };

// Factors on text sizes, on top of the font size setting.
struct FontFactors {
    float fText = 1.0f;         // base text size, and with it every text
    float fTitle = 1.0f;        // titles
    float fTopLines = 1.0f;     // extra title lines at the top
    float fBottomLines = 1.0f;  // extra title lines at the bottom
    float fAxisLabels = 1.0f;   // axis and point labels
    float fPrompt = 1.0f;       // data cursor prompt and point text
    float fAxisTitles = 1.0f;   // axis titles
    float fTable = 1.0f;        // data table
    float fLegend = 1.0f;       // legend
};

// Everything a user may restyle; held three times, see Customizable.
struct LookSettings {
    int        nViewingStyle = 0;                  // 0 colour, 1 monochrome, 2 monochrome with symbols
    int        nFontSize = 1;                      // 0 largest; layout raises the copy in force when texts do not fit
    int        nNumericPrecision = 3;              // decimals of data values
    int        nDataShadows = 1;                   // 0 off, 1 shadow, 2 3-D
    FontChoice MainTitleFont{L"Times New Roman"};  // font of the main title; weight 800 when bold, else 400
    FontChoice SubTitleFont{L"Times New Roman"};   // font of the subtitle and the extra title lines
    FontChoice LabelFont{L"Arial"};                // font of axes, labels and legend
    FontChoice TableFont{L"Arial"};                // font of the data table; its style is set apart
    AreaColors MonoColors;                         // colours of the monochrome styles
    AreaColors Colors;                             // colours of the colour style
    int        bMarkDataPoints = 0;                // a mark at every data point of a line
    int        bShowAnnotations = 0;               // "Show Annotations"
    int        nScrollingSubsets = 0;              // subsets on a scroll page, 0 no subset scrolling

    bool IsMonochrome() const { return nViewingStyle != 0; }
    bool Is3D() const { return nDataShadows == 2; }
    bool HasSymbols() const { return nViewingStyle == 2; }
};
