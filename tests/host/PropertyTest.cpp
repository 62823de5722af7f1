#include "tests/host/Library.h"

#include <algorithm>
#include <cstring>
#include <map>
#include <set>
#include <string>
#include <vector>

// Hosts of many years know the properties by number. What they rely on stands here by number too.
namespace {

enum Types : unsigned {
    Graph = 1,
    Pie = 2,
    SGraph = 4,
    PGraph = 8,
    Surface = 16,
    ValueGraphs = SGraph | PGraph,
    Graphs = Graph | ValueGraphs,
    GraphsAndSurface = Graphs | Surface,
    ValueGraphsAndSurface = ValueGraphs | Surface,
    All = Graphs | Pie | Surface,
    AllButSurface = Graphs | Pie,
};

const std::map<int, Types> kCodes{{300, Graph}, {302, Pie}, {304, SGraph}, {308, PGraph}, {312, Surface}};

struct TypedIds {
    Types types;
    std::vector<int> ids;
};
const std::vector<TypedIds> kIntegers{
    {All, {2120, 2680, 2681, 2682, 2001, 2002, 2003, 2004, 2016, 2017, 2018, 2019, 2020, 2021, 2022, 2023, 2024, 2025, 2026, 2027, 2028, 2029, 2030, 2031, 2032,
         2033, 2037, 2100, 2106, 2107, 2108, 2109, 2112, 2115, 2116, 2117, 2118, 2119, 2122, 2123, 2127, 2128, 2134, 2136, 2137, 2138,
         2139, 2141, 2142, 2143, 2144, 2145, 2146, 2147, 2148, 2149, 2150, 2151, 2152, 2153, 2154, 2155, 2156, 2157, 2160, 2162, 2163,
         2164, 2165, 2166, 2167, 2168, 2170, 2174, 2175, 2180, 2181, 2182, 2183, 2184, 2185, 2191, 2200, 2205, 2215, 2220, 2225, 2230,
         2235, 2240, 2245, 2250, 2255, 2260, 2265, 2270, 2275, 2280, 2285, 2290, 2295, 2300, 2305, 2310, 2315, 2320, 2322, 2324, 2325,
         2330, 2335, 2340, 2345, 2350, 2355, 2360, 2365, 2370, 2375, 2380, 2385, 2390, 2395, 2400, 2405, 2410, 2415, 2420, 2425, 2430,
         2431, 2435, 2440, 2450, 2455, 2460, 2470, 2475, 2480, 2490, 2495, 2500, 2510, 2515, 2520, 2530, 2535, 2540, 2550, 2555, 2560,
         2574, 2575, 2580, 2600, 2605, 2615, 2616, 2617, 2618, 2619, 2620, 2621, 2622, 2623, 2628, 2629, 2632, 2636, 2638, 2640, 2641,
         2642, 2643, 2654, 2655, 2656, 2657, 2658, 2659, 2660, 2661, 2662, 2663, 2664, 2665, 2666, 2671, 2672, 2673, 2674, 2675, 2676,
         2677, 2678, 2679, 2683, 2684, 2685, 2686, 2687, 2688, 2689, 2691, 2692, 2693, 2694, 2696, 2697, 2698, 2699, 2701, 2702, 2703,
         2704, 2705, 2905, 2910, 2915, 2916, 2917, 2918, 2919, 2920, 2921, 2922, 2924, 2925, 2926, 2927, 2928, 2930, 2931, 2932, 2933,
         2934, 2935, 2936, 2937, 2938, 2939, 2941, 2942, 2943, 2944, 2950, 2951, 2952, 2957, 2958, 2960, 2961, 2962, 2963, 2964, 2965,
         2966, 2967, 2968, 2972, 2973, 2974, 2975, 2976, 2977, 2978, 2979, 2980, 2981, 2982, 2983, 2984, 2985, 3082, 3210}},
    {Graphs, {3006, 3009, 3010, 3018, 3021, 3022, 3026, 3028, 3034, 3037, 3044, 3045, 3046, 3047, 3048, 3061, 3062, 3064, 3065, 3066,
         3067, 3069, 3070, 3075, 3076, 3079, 3083, 3084, 3086, 3087, 3088, 3091, 3093, 3094, 3096, 3097, 3101, 3102, 3104, 3106, 3107,
         3108, 3109, 3110, 3111, 3112, 3113, 3115, 3120, 3121, 3125, 3126, 3129, 3133, 3134, 3135, 3136, 3137, 3143, 3144, 3145, 3146,
         3147, 3149, 3151, 3152, 3153, 3154, 3158, 3161, 3170, 3175, 3176, 3177, 3178, 3179, 3180, 3181, 3182, 3183, 3184, 3185, 3186,
         3194, 3195, 3198, 3200, 3203, 3204, 3205, 3206, 3215, 3220, 3224, 3225, 3226, 3230, 3231, 3232, 3233, 3234, 3235, 3240, 3243,
         3247, 3251, 3252, 3253, 3256, 3257, 3265, 3272, 3273, 3274, 3275, 3281, 3282, 3283, 3286, 3288, 3296, 3302, 3304, 3305, 3307,
         3309, 3310, 3312, 3314, 3315, 3316, 3317, 3318, 3319, 3320, 3323, 3324, 3325, 3326, 3327, 3328, 3329, 3330, 3331, 3332, 3333,
         3334, 3345, 3350, 3352, 3353, 3354, 3355, 3360, 3365, 3370, 3400, 3401, 3404, 3405, 3407, 3408, 3413, 3414, 3416, 3417, 3419,
         3420, 3421, 3422, 3423, 3424, 3425, 3426, 3430, 3431, 3432, 3433, 3434}},
    {GraphsAndSurface, {3011, 3012, 3016, 3017, 3027, 3029, 3032, 3033, 3035, 3036, 3038, 3040, 3043, 3050, 3057, 3063, 3078, 3081, 3090,
         3092, 3095, 3100, 3105, 3116, 3122, 3130, 3140, 3141, 3160, 3163, 3164, 3165, 3166, 3167, 3168, 3169, 3202, 3208, 3211, 3223,
         3227, 3228, 3229, 3242, 3244, 3254, 3260, 3261, 3262, 3269, 3279, 3280, 3287, 3289, 3290, 3301, 3303, 3306, 3308, 3311, 3313,
         3321, 3415}},
    {AllButSurface, {3159}},
    {ValueGraphsAndSurface, {3600, 3605, 3615, 3630, 3635, 3642, 3644, 3674, 3684, 3690, 3692, 3696}},
    {ValueGraphs, {3610, 3640, 3641, 3648, 3652, 3653, 3654, 3655, 3657, 3661, 3662, 3663, 3664, 3668, 3669, 3672, 3673, 3675, 3676, 3677,
         3680, 3681, 3686, 3687, 3689, 3695, 3699, 3700, 3800, 3801, 3802, 3803, 3807}},
    {Pie, {3900, 3905, 3910, 3915, 3920, 3921, 3922, 3923, 3924, 3925, 3926, 3927, 3928, 3929}},
    {Surface, {4001, 4002, 4003, 4004, 4005, 4006, 4007, 4008, 4009, 4010, 4011, 4012, 4013, 4015, 4016, 4017, 4018, 4019, 4021, 4023,
         4024, 4025, 4026, 4030, 4031, 4032, 4035, 4041, 4042, 4043, 4044, 4045, 4046, 4047, 4051, 4052, 4054, 4055, 4056, 4057, 4058,
         4059, 4060, 4061, 4082, 4083, 4084, 4085, 4086}},
};

enum Kind { floats, doubles, numbers, texts, oneFloat, oneDouble };

struct KindIds {
    Kind kind;
    Types types;
    std::vector<int> ids;
};
const std::vector<KindIds> kLists{
    {floats, Graphs, {3007, 3131}},
    {floats, GraphsAndSurface, {3188}},
    {floats, All, {2005, 2007, 2009, 2135, 2140, 2900}},
    {doubles, Graphs, {3297, 3299}},
    {doubles, Surface, {4036, 4040, 4048}},
    {doubles, GraphsAndSurface, {3013, 3014, 3213, 3218, 3291, 3292}},
    {doubles, All, {2006, 2008, 2010, 2014}},
    {numbers, Graphs, {3001, 3002, 3003, 3004, 3008, 3059, 3068, 3080, 3085, 3103, 3114, 3207, 3209, 3237, 3238, 3300, 3335, 3340, 3403}},
    {numbers, Surface, {4038, 4039}},
    {numbers, GraphsAndSurface, {3089, 3138, 3139, 3155, 3156, 3157, 3189, 3190, 3191, 3216, 3217, 3221, 3222, 3236, 3246, 3258, 3270, 3271,
         3322}},
    {numbers, All, {2011, 2015, 2158, 2159, 2171, 2172, 2173, 2189, 2190, 2195, 2321, 2323, 2624, 2625, 2627, 2667, 2668, 2669, 2940, 2953,
         2955, 2956, 2959, 2969}},
    {texts, Graphs, {3150, 3201, 3298}},
    {texts, Surface, {4037}},
    {texts, ValueGraphsAndSurface, {3643, 3691}},
    {texts, GraphsAndSurface, {3187, 3214, 3219, 3293}},
    {texts, All, {2012, 2013, 2125, 2130, 2626, 2630, 2631, 2670, 2954, 2971}},
    {oneFloat, Graphs, {3041, 3124, 3427, 3428, 3429}},
    {oneFloat, Surface, {4022}},
    {oneFloat, GraphsAndSurface, {3142}},
    {oneFloat, All, {2121, 2634, 2635, 2945, 2946, 2947, 2948, 2949, 3042}},
    {oneDouble, PGraph, {3804, 3805, 3806}},
    {oneDouble, ValueGraphs, {3665, 3666, 3670, 3671, 3697, 3698}},
    {oneDouble, Graphs, {3015, 3019, 3020, 3073, 3074, 3098, 3099, 3117, 3118, 3119, 3171, 3172, 3173, 3212, 3245, 3248, 3249, 3250, 3266, 3267,
         3284, 3285, 3406, 3418}},
    {oneDouble, Surface, {4020, 4027, 4028, 4029}},
    {oneDouble, Types(SGraph | Surface), {4050}},
    {oneDouble, ValueGraphsAndSurface, {3620, 3625, 3645, 3646, 3656, 3682, 3683, 3685}},
    {oneDouble, GraphsAndSurface, {3055, 3060, 3174, 3263, 3264, 3268}},
};

struct Default {
    int value;
    std::vector<int> ids;
};
const std::vector<Default> kDefaults{
    {0, {2016, 2017, 2018, 2020, 2021, 2023, 2024, 2025, 2028, 2029, 2030, 2032, 2037, 2106, 2107, 2109, 2112, 2116, 2117, 2119, 2122,
         2123, 2127, 2128, 2144, 2145, 2146, 2147, 2148, 2149, 2151, 2152, 2155, 2167, 2174, 2182, 2191, 2215, 2220, 2225, 2230, 2235,
         2324, 2450, 2455, 2460, 2470, 2475, 2480, 2490, 2495, 2500, 2510, 2515, 2520, 2530, 2535, 2540, 2550, 2555, 2560, 2575, 2580,
         2600, 2605, 2616, 2617, 2618, 2619, 2621, 2622, 2623, 2632, 2638, 2661, 2662, 2663, 2664, 2672, 2674, 2675, 2676, 2677, 2678,
         2683, 2687, 2688, 2689, 2691, 2697, 2698, 2699, 2701, 2703, 2704, 2910, 2915, 2916, 2918, 2919, 2920, 2924, 2925, 2926, 2927,
         2938, 2942, 2943, 2944, 2972, 2973, 2974, 2975, 2976, 2977, 2978, 2979, 2980, 2981, 2982, 2983, 2984, 2985, 3070, 3075, 3082,
         3111, 3140, 3158, 3167, 3177, 3178, 3181, 3182, 3185, 3186, 3200, 3202, 3205, 3210, 3215, 3220, 3223, 3229, 3290, 3317, 3318,
         3321, 3400, 3432, 3433, 3434, 3690, 4061}},
    {1, {2026, 2027, 2031, 2115, 2150, 2153, 2157, 2160, 2165, 2170, 2175, 2180, 2185, 2240, 2245, 2435, 2440, 2574, 2615, 2628, 2636,
         2640, 2641, 2642, 2643, 2654, 2655, 2656, 2657, 2658, 2659, 2660, 2665, 2666, 2671, 2673, 2681, 2685, 2702, 2705, 2917, 2921,
         2922, 2928, 2930, 2931, 2932, 2933, 2934, 2935, 2936, 2937, 3159, 3164, 3165, 3166, 3168, 3169, 3170, 3176, 3208, 3422, 3430,
         3431, 3696, 3925, 3926, 4058, 4059, 4060}},
    {-1, {2941, 3328, 3329}},
    {2, {2620}},
    {3, {2425, 2430, 2431}},
    {4, {2120}},
    {5, {2033, 2108}},
    {11, {2939}},
    {20, {3211, 3296}},
    {35, {2322}},
    {50, {2679, 2680}},
    {75, {3242}},
    {100, {2686}},
    {124, {2950}},
    {200, {2682}},
    {300, {2019, 2022}},
    {620, {2205}},
    {800, {2200}},
    {5000, {3064}},
    {3142, {0}},
    {3174, {1}},
};

const std::set<int> kReadOnly{2100, 2128, 2168, 2182, 2183, 2184, 2390, 2395, 2400, 2405, 2410, 2415, 2420,
                              2575, 2580, 2916, 3323, 3324, 3425, 3426};

std::set<int> IntegersOf(Types type)
{
    std::set<int> all;
    for (const TypedIds& row : kIntegers)
        if (row.types & type) all.insert(row.ids.begin(), row.ids.end());
    return all;
}

class Properties : public testing::Test {
protected:
    int Set(int chart, int id, int value) const { return lib.Call("CQnset", chart, id, value); }
    int Get(int chart, int id) const { return lib.Call("CQnget", chart, id); }
    int SetList(int chart, int id, const void* data, int count) const { return lib.Call("CQvsetW", chart, id, data, count); }
    int GetList(int chart, int id, void* data) const { return lib.Call("CQvgetW", chart, id, data); }

    CLibrary lib;
};

} // namespace

// Each type takes its integer properties and no others.
TEST_F(Properties, IntegersBelongToTheirTypes)
{
    for (const auto& [code, type] : kCodes) {
        const int chart = lib.Create(code);
        const std::set<int> own = IntegersOf(type);
        for (int id = 1990; id < 4210; ++id) {
            if (id == 2618 || id == 2619 || id == 2117 || id == 2118 || id == 2119) continue; // they act on what they are given
            const int before = Get(chart, id);
            const bool taken = Set(chart, id, before) == 1;
            EXPECT_EQ(taken, own.count(id) && !kReadOnly.count(id)) << code << ' ' << id;
            EXPECT_TRUE(own.count(id) || before == -1 || before == 0) << code << ' ' << id;
        }
        lib.Call("CQdestroy", chart);
    }
}

TEST_F(Properties, Defaults)
{
    const int chart = lib.Create(300);
    const std::set<int> ownDefault{2127}; // the graph's wheel scrolls sideways
    const std::set<int> own = IntegersOf(Graph);
    for (const Default& row : kDefaults)
        for (int id : row.ids)
            EXPECT_TRUE(!own.count(id) || ownDefault.count(id) || Get(chart, id) == row.value) << id << ' ' << Get(chart, id);
    EXPECT_EQ(Get(chart, 2320), int(0xFFFFFFFF));
    EXPECT_EQ(Get(chart, 2330), int(0xFF808080));
    lib.Call("CQdestroy", chart);
}

// A value that no rule changes comes back, on every type.
TEST_F(Properties, IntegersKeepTheirValues)
{
    const std::set<int> special{2019, 2022, 2115, 2117, 2118, 2119, 2120, 2181, 2618, 2619, 2629, 2672, 2915, 2932, 2933, 3253};
    for (const auto& [code, type] : kCodes) {
        const int chart = lib.Create(code);
        for (int id : IntegersOf(type)) {
            if (special.count(id) || kReadOnly.count(id)) continue;
            EXPECT_EQ(Set(chart, id, 2), 1) << code << ' ' << id;
            EXPECT_EQ(Get(chart, id), 2) << code << ' ' << id;
        }
        lib.Call("CQdestroy", chart);
    }
}

TEST_F(Properties, RulesOfSetters)
{
    const struct {
        int id, set, get;
    } cases[] = {
        {2019, 601, 300}, {2019, 0, 0},     {2022, 49, 300},  {2022, -3, 0},        {2022, 50, 50},      {2141, 7, 7},    {2154, 0x1FF, 0xFF},
        {2181, 1, 1},     {2181, 5, 0},     {2425, 9, 3},     {2977, 59, 59},       {2977, 60, 59},      {3006, 20, 15},  {3006, -3, 0},
        {3064, -5, 0},    {3070, -2, 0},    {3102, 4, 0},     {3325, 5, 0},         {3325, 4, 4},        {2932, 0, 0},    {2115, 0, 1},
        {2115, 500, 250}, {2115, INT_MAX, 250},
    };
    const int chart = lib.Create(300);
    for (const auto& c : cases) {
        EXPECT_EQ(Set(chart, c.id, c.set), 1) << c.id;
        EXPECT_EQ(Get(chart, c.id), c.get) << c.id << " set to " << c.set;
    }
    Set(chart, 3063, 7);
    for (int axis = 0; axis < 16; ++axis) {
        Set(chart, 3006, axis);
        EXPECT_EQ(Get(chart, 3306) + Get(chart, 3307), 14) << axis;
    }
    EXPECT_EQ(Get(chart, 2141 + 1), -1); // nothing is dragged
    lib.Call("CQdestroy", chart);
}

// Every list and every single value, on each type that has it: whole, in a run, and as a cell.
TEST_F(Properties, ListsKeepTheirValues)
{
    const std::set<int> onlyStoredByPolarOrSurface{3804, 3805, 3806, 4050};
    const float single[]{1.5f, 2.5f};
    const double real[]{1.5, 2.5};
    const int whole[]{1, 2};
    const auto check = [&](int chart, Kind kind, int id) {
        const auto keeps = [&](const auto& values, int count) {
            const int size = int(sizeof values[0]);
            char read[64]{};
            EXPECT_EQ(SetList(chart, id, values, count), 1);
            EXPECT_EQ(GetList(chart, id, nullptr), count * size);
            EXPECT_EQ(GetList(chart, id, read), 0);
            EXPECT_EQ(std::memcmp(read, values, std::size_t(count * size)), 0);
            if (count == 1) return;
            EXPECT_EQ(lib.Call("CQvsetEx", chart, id, 0, 1, &values[1], nullptr), 1);
            EXPECT_EQ(lib.Call("CQvgetEx", chart, id, 0, 2, read), 1);
            EXPECT_TRUE(!std::memcmp(read, &values[1], std::size_t(size)) && !std::memcmp(read + size, &values[1], std::size_t(size)));
            if (id == 2011) return; // no cells to set
            EXPECT_EQ(lib.Call("CQvsetcellW", chart, id, 0, &values[0]), 1);
            EXPECT_EQ(lib.Call("CQvgetcellW", chart, id, 0, read), 1);
            EXPECT_EQ(std::memcmp(read, &values[0], std::size_t(size)), 0);
        };
        switch (kind) {
        case floats: return keeps(single, 2);
        case doubles: return keeps(real, 2);
        case numbers: return keeps(whole, 2);
        case oneFloat: return keeps(single, 1);
        case oneDouble: return keeps(real, 1);
        case texts: break;
        }
        wchar_t read[16]{};
        EXPECT_EQ(SetList(chart, id, L"ab\tc", 2), 1);
        EXPECT_EQ(GetList(chart, id, nullptr), 5);
        EXPECT_EQ(GetList(chart, id, read), 0);
        EXPECT_STREQ(read, L"ab\tc\t");
        EXPECT_EQ(lib.Call("CQvsetcellW", chart, id, 0, L"x"), 1);
        EXPECT_EQ(lib.Call("CQvgetcellW", chart, id, 0, read), 1);
        EXPECT_STREQ(read, L"x");
    };
    for (const auto& [code, type] : kCodes) {
        const int chart = lib.Create(code);
        Set(chart, 2001, 1); // room for new data
        Set(chart, 2002, 2);
        for (const KindIds& row : kLists)
            for (int id : row.ids) {
                SCOPED_TRACE(testing::Message() << code << ' ' << id);
                if (row.types & type) {
                    check(chart, row.kind, id);
                } else if (!onlyStoredByPolarOrSurface.count(id)) {
                    EXPECT_EQ(SetList(chart, id, real, 1), 0);
                }
            }
        lib.Call("CQdestroy", chart);
    }
}

// How lists cross the border: sizes, appended points, texts between tabs.
TEST_F(Properties, Lists)
{
    const int chart = lib.Create(304);
    Set(chart, 2115, 2);
    Set(chart, 2120, 5);
    const std::vector<float> y{0, 1, 2, 3, 4, 10, 11, 12, 13, 14};
    EXPECT_EQ(SetList(chart, 2140, y.data(), 10), 1);
    EXPECT_EQ(GetList(chart, 2140, nullptr), 40);

    const std::vector<float> added{5, 6, 15, 16};
    SetList(chart, 3276, added.data(), 2);
    std::vector<float> now(10);
    EXPECT_EQ(GetList(chart, 2140, now.data()), 0);
    EXPECT_EQ(now, (std::vector<float>{2, 3, 4, 5, 6, 12, 13, 14, 15, 16}));

    const double missing = 7.5;
    SetList(chart, 3268, &missing, 1);
    SetList(chart, 3276, nullptr, 1);
    GetList(chart, 2140, now.data());
    EXPECT_EQ(now[4], 7.5f);

    const float cell = 99;
    float read = 0;
    EXPECT_EQ(lib.Call("CQvsetcellExW", chart, 2140, 1, 3, &cell), 1);
    EXPECT_EQ(lib.Call("CQvgetcellW", chart, 2140, 8, &read), 1);
    EXPECT_EQ(read, 99);
    EXPECT_EQ(lib.Call("CQvsetEx", chart, 2140, 8, 4, y.data(), nullptr), 1);
    EXPECT_EQ(GetList(chart, 2140, nullptr), 48);

    EXPECT_EQ(SetList(chart, 2125, L"A\t\tB", 3), 1);
    wchar_t text[32]{};
    EXPECT_EQ(GetList(chart, 2125, nullptr), 4);
    GetList(chart, 2125, text);
    EXPECT_STREQ(text, L"A\tB\t");
    EXPECT_EQ(lib.Call("CQvsetA", chart, 2125, "x\ty", 2), 1);
    GetList(chart, 2125, text);
    EXPECT_STREQ(text, L"x\ty\t");
    lib.Call("CQdestroy", chart);
}

TEST_F(Properties, HostilePointersCountsAndIndexes)
{
    const int graph = lib.Create(304), pie = lib.Create(302);
    const float nan = std::nanf(""), huge = 1e30f, negative = -5, four[4]{1, 2, 3, 4};
    float read[8]{};
    EXPECT_EQ(SetList(graph, 2140, nullptr, 3), 0);
    EXPECT_EQ(SetList(graph, 3174, nullptr, 0), 0);
    EXPECT_EQ(GetList(graph, 3174, nullptr), 8);
    for (const float* size : {&nan, &huge, &negative}) EXPECT_EQ(lib.Call("CQvsetcellW", graph, 2140, -1, size), 0);
    EXPECT_EQ(lib.Call("CQvsetcellW", graph, 2624, 1500, four), 0);
    EXPECT_EQ(lib.Call("CQvsetcellW", graph, 2140, -2, four), 0);
    EXPECT_EQ(lib.Call("CQvsetcellExW", graph, 2140, INT_MAX, INT_MAX, four), 0);
    EXPECT_EQ(lib.Call("CQvsetEx", graph, 2140, INT_MAX, 2, four, nullptr), 0);
    EXPECT_EQ(lib.Call("CQvsetEx", graph, 2140, -1, 2, four, nullptr), 0);
    EXPECT_EQ(lib.Call("CQvgetEx", graph, 2140, 3, 9, read), 0);
    EXPECT_EQ(lib.Call("CQvsetEx", pie, 3013, 0, 1, four, nullptr), 0); // no such list on a pie
    EXPECT_EQ(SetList(graph, 4014, four, 1), 0);
    Set(graph, 3006, 5);
    char record[368]{};
    EXPECT_EQ(SetList(graph, 3693, record, 1), 0); // there are five extra axes

    // a buffer of the host is used in place and never outgrown
    float buffer[4]{1, 2, 3, 4};
    EXPECT_EQ(SetList(graph, 2177, buffer, 4), 1);
    EXPECT_EQ(lib.Call("CQvsetcellW", graph, 2140, 1, &huge), 1);
    EXPECT_EQ(buffer[1], huge);
    EXPECT_EQ(lib.Call("CQvsetEx", graph, 2140, 2, 4, four, nullptr), 0);
    EXPECT_EQ(buffer[2], 3);
    lib.Call("CQdestroy", graph);
    lib.Call("CQdestroy", pie);
}

TEST_F(Properties, TextsAreCutToTheirLimit)
{
    const int chart = lib.Create(300);
    const std::wstring longText(300, L'x');
    wchar_t read[600]{};
    for (const auto& [id, limit] : std::map<int, int>{{2105, 255}, {2445, 48}, {2690, 200}, {3000, 100}, {3005, 64}, {3071, 48}, {2970, 48}}) {
        EXPECT_EQ(lib.Call("CQszsetW", chart, id, longText.c_str()), 1) << id;
        EXPECT_EQ(lib.Call("CQszgetW", chart, id, read), 1) << id;
        EXPECT_EQ(int(std::wstring(read).size()), limit) << id;
    }
    EXPECT_EQ(lib.Call("CQszsetA", chart, 2986, "abc"), 1);
    char narrow[600]{};
    EXPECT_EQ(lib.Call("CQszgetA", chart, 2986, narrow), 1);
    EXPECT_STREQ(narrow, "abc");
    EXPECT_EQ(lib.Call("CQszsetW", chart, 2112, L"no text"), 0);
    lib.Call("CQdestroy", chart);
}

// The record copies a look from chart to chart. Its texts may fill their slots without an end.
TEST_F(Properties, SettingsRecord)
{
    const int from = lib.Create(302), to = lib.Create(300);
    std::vector<char> record(776, 'q');
    lib.Call("CQszsetW", from, 2105, L"Sales  ");
    Set(from, 2355, 0x123456);
    EXPECT_EQ(lib.Call("CQgetglobal", from, record.data()), 1);
    EXPECT_EQ(*reinterpret_cast<int*>(record.data()), 302);
    std::fill_n(record.begin() + 52, 48, 's');
    EXPECT_EQ(lib.Call("CQsetglobal", to, record.data()), 1);
    wchar_t title[256]{};
    lib.Call("CQszgetW", to, 2105, title);
    EXPECT_STREQ(title, L"Sales");
    lib.Call("CQszgetW", to, 2110, title);
    EXPECT_EQ(std::wstring(title), std::wstring(47, L's'));
    EXPECT_EQ(Get(to, 2355), 0x123456);
    EXPECT_EQ(Get(to, 2100), 300);

    const std::wstring unlike(L"売上, and more letters than a slot of the record has room for");
    lib.Call("CQszsetW", to, 2105, unlike.c_str());
    lib.Call("CQgetglobal", to, record.data());
    EXPECT_EQ(lib.Call("CQsetglobal", to, record.data()), 1);
    lib.Call("CQszgetW", to, 2105, title);
    EXPECT_EQ(title, unlike) << "nothing was changed";
    lib.Call("CQdestroy", from);
    lib.Call("CQdestroy", to);
}
