#include "ui/style/VState.h"

#include <array>

namespace ui {

uint64_t VisualStateRegistry::GetStateId(std::string_view name) {
  const char second = name.size() > 1 ? name[1] : '\0';
  switch (name.empty() ? '\0' : name[0]) {
    case 'c': return VState::Checked;
    case 'd': return VState::Disabled;
    case 'e': return second == 'x' ? VState::Expanded : second == 'r' ? VState::Error : 0;
    case 'f': return VState::Focused;
    case 'h': return VState::Hovered;
    case 'n': return VState::NotClickable;
    case 'p': return VState::Pressed;
    case 'r': return VState::ReadOnly;
    case 's': return VState::Selected;
    default: return 0;
  }
}

std::string VisualStateRegistry::GetStateNames(uint64_t states) {
  static constexpr std::array<std::string_view, 10> Names = {"error",    "notclickable", "disabled", "pressed",
                                                             "hovered",  "focused",      "checked",  "selected",
                                                             "expanded", "readonly"};
  if (states == 0) return "normal";
  std::string names;
  for (size_t bit = 0; bit < Names.size(); ++bit) {
    if ((states >> bit & 1) == 0) continue;
    if (!names.empty()) names += ',';
    names += Names[bit];
  }
  return names;
}

}  // namespace ui
