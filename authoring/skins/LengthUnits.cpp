/*
 * Ties the units of a length to their suffixes in skins and to the class names that code uses, and
 * judges which units suit a property of an object. Of looks a unit up in a constant table.
 * IsMeaningfulFor doesn't need the table: it asks the object's type, its parent's layout and the
 * name of the property.
 */
#include "authoring/skins/LengthUnits.h"

#include <algorithm>
#include <iterator>

#include "base/Exception.h"
#include "ui/controls/Label.h"
#include "ui/layout/Layouts.h"

namespace authoring {
namespace {

using ui::UiUnit;

constexpr LengthUnit Units[] = {
    {"sp", UiUnit::ScaledPixels, "ScaledPixels"}, {"px", UiUnit::Pixels, ""},
    {"%", UiUnit::Percents, "Percents"},          {"*", UiUnit::Relative, "Relative"},
    {"mm", UiUnit::Millimeters, "Millimeters"},   {"ts", UiUnit::TextSize, "TextSize"},
    {"x", UiUnit::AspectRatio, "AspectRatio"},    {"auto", UiUnit::AutoSize, "AutoSize"},
};

// An object without a parent layout to obey may take a share for all but the four offsets: "Width"
// passes, "Top" doesn't. Below a Horizontal or Vertical parent the name no longer matters, and in
// a Grid just the two sizes pass.
bool HasFreeSpaceToShare(const ui::EntityObject& object, std::string_view property, bool isSize) {
  const auto* control = dynamic_cast<const ui::Control*>(&object);
  if (!control || !control->Parent() || control->IsOverrideParentLayoutSet())
    return property != "Top" && property != "Left" && property != "Bottom" && property != "Right";
  const ui::ILayout* layout = &control->Parent()->Layout();
  return layout == ui::Layouts::Horizontal || layout == ui::Layouts::Vertical ||
         (layout == ui::Layouts::Grid && isSize);
}

}  // namespace

const LengthUnit& LengthUnit::Of(ui::UiUnit unit) {
  const auto found = std::ranges::find(Units, unit, &LengthUnit::unit);
  if (found == std::end(Units)) throw base::ArgumentOutOfRangeException("unit");
  return *found;
}

bool LengthUnit::IsMeaningfulFor(const ui::EntityObject& object, std::string_view propertyName) const {
  const bool isSize = propertyName == "Width" || propertyName == "Height";
  switch (unit) {
    case UiUnit::Relative: return HasFreeSpaceToShare(object, propertyName, isSize);
    case UiUnit::TextSize: return isSize && dynamic_cast<const ui::Label*>(&object);
    case UiUnit::AutoSize: return isSize || propertyName == "ContentSize";
    case UiUnit::AspectRatio:
      // Looks for a part of the name, so "MaxWidth" passes as well.
      return propertyName.find("Width") != propertyName.npos || propertyName.find("Height") != propertyName.npos;
    default: return true;
  }
}

}  // namespace authoring
