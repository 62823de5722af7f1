#include "render/MetafileObjects.h"

PictureWords GetPictureWords(HMETAFILE hPicture, PictureWords words)
{
    words.resize(GetMetaFileBitsEx(hPicture, 0, nullptr) / sizeof(WORD));
    if (!words.empty()) GetMetaFileBitsEx(hPicture, UINT(words.size() * sizeof(WORD)), words.data());
    return words;
}

bool CreatesObject(WORD nFunction)
{
    switch (nFunction) {
    case META_CREATEPENINDIRECT:
    case META_CREATEBRUSHINDIRECT:
    case META_CREATEFONTINDIRECT:
    case META_CREATEREGION:
    case META_CREATEPALETTE:
    case META_CREATEPATTERNBRUSH:
    case META_DIBCREATEPATTERNBRUSH:
    case 0x00F8: // the oldest brush and bitmap records, which no header names
    case 0x02FD:
    case 0x06FE:
        return true;
    default:
        return false;
    }
}
