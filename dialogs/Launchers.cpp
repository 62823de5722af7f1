#include "core/Launchers.h"

const Launchers& ChartLaunchers()
{
    static constexpr Launchers launchers{};
    return launchers;
}
