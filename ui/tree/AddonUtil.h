#pragma once

#include <optional>
#include <vector>

#include "base/Type.h"

namespace ui {

// Which addons fit which controls, by their classes: those derived from AddonOf<T> only controls that are a T.
struct AddonUtil {
  static bool CanUse(const base::Type& controlType, const base::Type& addonType);
  // Of all registered ones. None for what is no control.
  static std::optional<std::vector<const base::Type*>> GetCompatibleAddons(const base::Type& controlType);
};

}  // namespace ui
