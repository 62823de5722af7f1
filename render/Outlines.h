#pragma once

#include <windows.h>

#include <array>
#include <span>
#include <vector>

// What players work out from the corners of a figure.
using Outline = std::vector<POINT>; // ends where it starts, or is closed by a line

bool IsAligned(std::span<const POINT> line); // upright or level
bool IsAlignedBox(std::span<const POINT> figure);

constexpr int kHatchStep = 8; // pixels of a screen

// The lines of a GDI hatch (HS_...) within a figure, nStep apart along the axes.
std::vector<std::array<POINT, 2>> HatchLines(int nHatch, int nStep, std::span<const Outline> figure);
