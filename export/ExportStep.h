#pragma once

#include <string>

class RBaseEnt;

// Buttons of the export dialog, which stand for its choices.
enum ExportFormat { kEmf = 1400, kWmf, kBmp, kJpg, kPng, kSvg, kText };
enum ExportDestination { kClipboard = 1024, kFile, kPrinter };
enum ExportUnit { kOwnUnit = 1055, kMillimeters, kInches, kPoints }; // own: pixels, the whole page, or no size in particular

struct ExportChoice {
    int          nFormat = kEmf, nDestination = kClipboard, nUnit = kOwnUnit;
    float        fWidth = 0.0f, fHeight = 0.0f;
    std::wstring strFile;
};

void PerformExport(RBaseEnt& chart, const ExportChoice& choice);
