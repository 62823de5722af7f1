#include "props/Validation.h"

#include "core/Export.h"

#include <algorithm>
#include <iterator>

namespace {

// Ids of the 2-D graphs that the surface graph knows too.
constexpr unsigned short kSurfaceIds[] = {
    3005, 3011, 3012, 3013, 3014, 3016, 3017, 3024, 3027, 3029, 3032, 3033, 3035, 3036, 3038, 3040, 3042, 3043, 3050, 3055,
    3056, 3057, 3060, 3063, 3078, 3081, 3082, 3089, 3090, 3092, 3095, 3100, 3105, 3116, 3122, 3123, 3130, 3138, 3139, 3140,
    3141, 3142, 3155, 3156, 3157, 3160, 3162, 3163, 3164, 3165, 3166, 3167, 3168, 3169, 3174, 3187, 3188, 3189, 3190, 3191,
    3202, 3208, 3210, 3211, 3213, 3214, 3216, 3217, 3218, 3219, 3221, 3222, 3223, 3227, 3228, 3229, 3236, 3242, 3244, 3246,
    3254, 3258, 3260, 3261, 3262, 3263, 3264, 3268, 3269, 3270, 3271, 3276, 3277, 3279, 3280, 3287, 3289, 3290, 3291, 3292,
    3293, 3301, 3303, 3306, 3308, 3311, 3313, 3321, 3322, 3415, 3600, 3605, 3615, 3620, 3625, 3630, 3635, 3642, 3643, 3644,
    3645, 3646, 3656, 3658, 3659, 3674, 3682, 3683, 3684, 3685, 3690, 3691, 3692, 3696,
};
static_assert(std::ranges::is_sorted(kSurfaceIds));

bool In(unsigned nId, unsigned nFirst, unsigned nLast)
{
    return nId >= nFirst && nId <= nLast;
}

bool Accepts(int nObjectType, unsigned nId)
{
    if (In(nId, 2000, 2999)) return true;
    switch (nObjectType) {
    case CQO_GRAPH: return In(nId, 3000, 3599) || nId == CQP_faAPPENDXDATA || nId == CQP_daAPPENDXDATA;
    case CQO_SGRAPH:
    case CQO_PGRAPH: return In(nId, 3000, 3899) || nId == CQP_dNULLDATAVALUEZ;
    case CQO_PIECHART:
        return In(nId, 3900, 3999) || nId == CQP_fLEGENDFACTOR || nId == CQP_rcPLOTAREA || nId == CQP_nLEGENDSTYLE || nId == CQP_dwMINORGRID ||
               nId == CQP_bDATAPOINTHOTSPOTS;
    case CQO_SGRAPH3D:
        return nId == CQP_szXAXISLABEL || In(nId, 4000, 4199) || std::binary_search(std::begin(kSurfaceIds), std::end(kSurfaceIds), nId);
    default: return false;
    }
}

} // namespace

bool ValidateProperty(int nObjectType, unsigned nId)
{
    if (Accepts(nObjectType, nId)) return true;
    if (nObjectType != CQO_SGRAPH3D) DebugOutput(50012);
    return false;
}

int CQCALL CQValidateProperty(int nObjectType, unsigned nId)
{
    return Guarded(0, [&] { return int(ValidateProperty(nObjectType, nId)); });
}
