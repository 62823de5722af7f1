#pragma once

#include "core/state/Picture.h"
#include "render/MetafileObjects.h"

#include <span>

struct PicturePart {
    const PictureWords*   pWords;
    const PolygonRecords* pPolygons = nullptr;
};

// One picture of several, drawn one over the other; null when there is no memory. Playing pictures
// into a metafile context would leave a clip region behind that hides all that follows. Damaged
// records stay behind.
CMetaFile JoinPictures(std::span<const PicturePart> parts);
