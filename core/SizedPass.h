#pragma once

#include "core/state/Picture.h"

// Tells the passes that run meanwhile how large their picture will be in an output, in its pixels.
class CSizedPass {
public:
    CSizedPass(Picture& picture, int nWidth, int nHeight) : p(picture)
    {
        p.nSizedWidth = nWidth;
        p.nSizedHeight = nHeight;
    }
    ~CSizedPass() { p.nSizedWidth = p.nSizedHeight = 0; }
    CSizedPass(const CSizedPass&) = delete;
    CSizedPass& operator=(const CSizedPass&) = delete;

private:
    Picture& p;
};
