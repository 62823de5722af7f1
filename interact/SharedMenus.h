#pragma once

class RBaseEnt;

void BuildSharedMenus(RBaseEnt& chart); // the submenus that all chart types hang on theirs
