#pragma once

#include <optional>

#include "ui/layout/Alignment.h"
#include "ui/layout/UiBounds.h"

namespace ui {

class Control;

// Where a popup stands: beside the control that opened it.
struct PopupUtil {
  // On the preferred side, or else on the opposite one, or else at the edge of the screen; in the middle of the screen
  // without a target. None while the target has no size. Throws for anything but one of the four single directions.
  static std::optional<UiVector3> CalculateBestPosition(UiSize appSize, UiSize popupSize,
                                                        const Control* placementTarget,
                                                        Direction preferredShowDirection);

  // One side each; none where there is no room.
  static std::optional<UiVector2> TryPlaceLeft(const UiBounds& app, const UiBounds& target, UiSize popup);
  static std::optional<UiVector2> TryPlaceRight(const UiBounds& app, const UiBounds& target, UiSize popup);
  static std::optional<UiVector2> TryPlaceAbove(const UiBounds& app, const UiBounds& target, UiSize popup);
  static std::optional<UiVector2> TryPlaceBellow(const UiBounds& app, const UiBounds& target, UiSize popup);
};

}  // namespace ui
