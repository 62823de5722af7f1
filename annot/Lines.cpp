#include "annot/Lines.h"

void DrawHorzLineAnnotations(BaseGrph&, bool /*bTexts*/, bool /*bInFront*/) {}
void DrawVertLineAnnotations(BaseGrph&, bool /*bTexts*/, bool /*bInFront*/) {}
