#include "screens/kit/Rays.h"

namespace screens {

void Rays::Describe(base::Description<Rays>& type) { type.Name("Rays").Base<ui::Image>(); }

}  // namespace screens
