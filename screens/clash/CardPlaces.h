#pragma once

#include "screens/kit/Place.h"

namespace screens {

// Where the middle of a card or of the ball lies, in design pixels from the middle of its group.
inline ui::UiVector2 MiddleInGroup(const ui::Control& control) {
  const ui::Control& group = *control.Parent();
  const ui::UiBounds place = group.BoundsOf(control);
  return ui::UiVector2{place.x + (place.width - group.Size().width) / 2,
                       place.y + (place.height - group.Size().height) / 2} /
         control.App()->Settings()->ConvertScaledPixelsToPixels(1);
}

inline void CenterInGroup(ui::Control& control, ui::UiVector2 middle) {
  const auto place = std::make_shared<ui::AlignmentItemSettings>();
  place->SetHorizontalCenter(ui::ScaledPixels(middle.x));
  place->SetVerticalCenter(ui::ScaledPixels(middle.y));
  control.SetItemSettings(place);
}

}  // namespace screens
