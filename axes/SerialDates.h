#pragma once

#include "core/state/Dates.h"

DateTimeFields DecipherSerialDate(double dSerial, int nMode); // mode 1 or 2: the day count
