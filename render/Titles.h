#pragma once

class RBaseEnt;

void    DrawTitles(RBaseEnt& chart);
wchar_t TitleSeparator(const RBaseEnt& chart); // a bar while the chart has none
