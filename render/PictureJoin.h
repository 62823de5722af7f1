#pragma once

#include "render/MetafileObjects.h"

#include <span>

// One picture of several, drawn one over the other; null when there is no memory. Playing pictures
// into a metafile context would leave a clip region behind that hides all that follows. Damaged
// records stay behind.
HMETAFILE JoinPictures(std::span<const PictureWords* const> pictures);
