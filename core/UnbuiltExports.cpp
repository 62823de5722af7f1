#include "include/cqplot.h"

// Entry points whose work is still to be written. They fail, and hosts linked to them can load the
// library.

int CQCALL CQlaunchmaximize(int) { return 0; }
