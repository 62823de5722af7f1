#pragma once

#include "classlib/Gdi.h"

#include <map>
#include <string>
#include <tuple>

// Fonts that the running pass measures in. Making one costs far more than measuring a text.
using FontCache = std::map<std::tuple<int, int, int, std::wstring>, CFont>; // by height, width, style, face
