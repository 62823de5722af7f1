#pragma once

#include "core/RBaseEnt.h"

#include <span>

// Writes a finished picture. A file of that name is replaced only once the new one is complete. On
// an error the user may try again; after Cancel, or when no box can appear, the result is false.
bool WritePictureFile(RBaseEnt& chart, const wchar_t* pszFile, std::span<const BYTE> bytes);
