/*
 * Decides from class descriptions which addons fit a control class, and filters the registered
 * addons with that same test.
 */
#include "ui/tree/AddonUtil.h"

#include "core/reflection/ReflectionCache.h"
#include "ui/tree/Control.h"

namespace ui {

bool AddonUtil::CanUse(const base::Type& controlType, const base::Type& addonType) {
  if (!controlType.Is(base::TypeOf<Control>()) || !addonType.Is(base::TypeOf<Addon>())) return false;
  // Climbs the base classes; the first one made from AddonOfAnything decides, by its argument.
  for (const base::Type* type = &addonType; type; type = type->base ? &type->base() : nullptr)
    if (type->genericDefinition == AddonOfAnything) return controlType.Is(type->genericArgument());
  // Without such a base the addon fits every control.
  return true;
}

std::optional<std::vector<const base::Type*>> AddonUtil::GetCompatibleAddons(const base::Type& controlType) {
  // No result, unlike an empty list, means that the class is no control.
  if (!controlType.Is(base::TypeOf<Control>())) return std::nullopt;
  auto addons = core::ReflectionCache::GetTypesDerivedFrom<Addon>(false);
  std::erase_if(addons, [&controlType](const base::Type* addon) { return !CanUse(controlType, *addon); });
  return addons;
}

}  // namespace ui
