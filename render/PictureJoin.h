#pragma once

#include <windows.h>

#include <span>
#include <vector>

using PictureBytes = std::vector<BYTE>; // a metafile: header and records

PictureBytes GetPictureBytes(HMETAFILE hPicture);

// One picture of several, drawn one over the other; null when there is no memory. Playing pictures
// into a metafile context would leave a clip region behind that hides all that follows.
HMETAFILE JoinPictures(std::span<const PictureBytes* const> pictures);
