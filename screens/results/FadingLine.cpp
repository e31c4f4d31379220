#include "screens/results/FadingLine.h"

namespace screens {

void FadingLine::Describe(base::Description<FadingLine>& type) { type.Name("FadingLine").Base<ui::Image>(); }

}  // namespace screens
