#pragma once

#include <string_view>

#include "ui/layout/UiDimension.h"
#include "ui/tree/EntityObject.h"

namespace authoring {

// How a unit is written in skins, and the class that stands for it in code.
struct LengthUnit {
  std::string_view suffix;
  ui::UiUnit unit;
  std::string_view className;

  static const LengthUnit& Of(ui::UiUnit unit);  // throws for a length that isn't set

  // Whether editors should offer it for a property of the object: a share of the free space only helps where the
  // parent gives shares, and only labels have a text.
  bool IsMeaningfulFor(const ui::EntityObject& object, std::string_view propertyName) const;
};

}  // namespace authoring
