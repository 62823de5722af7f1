#pragma once

#include "dialogs/CustomizePage.h"

class SGraph3D;

// The page "More": rotation, shading, contours and plotting methods of a surface.
class CMorePage : public CCustomizePage {
public:
    explicit CMorePage(RBaseEnt& chart);

private:
    void Open() override;
    void Show() override;
    void Store(SettingCopy copy) override;

    bool HasComparison() const;

    SGraph3D& m_surface;
};
