#pragma once

#include "demo/Data.h"

#include <functional>

// Settings for tests that change charts at random.

struct Setting {
    std::string strName;
    int nChoices; // the first is that of a new chart, or a plain one
    std::function<void(int hChart, int nChoice)> Set;
    bool bCorrected = false;
};

Setting Number(const char* pszName, unsigned nId, std::vector<int> choices, int nAxis = 0);
Setting Text(const char* pszName, unsigned nId, std::vector<const wchar_t*> choices);
Setting List(const char* pszName, unsigned nId, std::vector<std::vector<int>> choices);
std::vector<Setting> With(std::vector<Setting> settings, const std::vector<Setting>& more);

struct Kind {
    const char* pszName;
    unsigned nType;
    std::vector<Setting> settings;
};
const std::vector<Kind>& Kinds(); // the types of charts, with settings that change their look
