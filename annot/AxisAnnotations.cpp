#include "annot/AxisAnnotations.h"

void DrawAxisAnnotations(BaseGrph&, bool /*bXAxis*/) {}
