#include "ui/controls/LayoutGroups.h"

namespace ui {

void FixedLayoutGroup::SetLayout(const ILayout*) {
  throw base::InvalidOperationException("Cannot change layout of VGroup: " + ToString() + "!");
}

}  // namespace ui
