#include "annot/Figures.h"

void DrawGraphAnnotations(BaseGrph&, bool /*bInFront*/) {}
