#pragma once

class RBaseEnt;

void DrawTitles(RBaseEnt& chart);
