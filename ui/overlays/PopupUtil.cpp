/*
 * Works out the top left corner of a popup next to a target control. CalculateBestPosition tries
 * the preferred side, then the opposite one, and then falls back to the screen's edge. The four
 * TryPlace methods each test only the edge in their own direction and leave the other axis to
 * PlaceVertically or PlaceHorizontally.
 */
#include "ui/overlays/PopupUtil.h"

#include "ui/tree/Control.h"

namespace ui {
namespace {

// Beside the target: level with its top, or with its bottom where the popup would stick out below.
float PlaceVertically(const UiBounds& app, const UiBounds& target, float height) {
  // On a screen 1000 high, a popup of 200 beside a target from 900 to 950 would end at 1100, so it
  // starts at 950 - 200 = 750 instead. If that is off the screen too, it starts just below the
  // upper edge.
  if (app.ContainsY(target.y + height)) return target.y;
  const float atBottom = target.Bottom() - height;
  return app.ContainsY(atBottom) ? atBottom : app.y + 2;
}

float PlaceHorizontally(const UiBounds& app, const UiBounds& target, float width) {
  if (app.ContainsX(target.x + width)) return target.x;
  const float atRight = target.Right() - width;
  return app.ContainsX(atRight) ? atRight : app.x + 2;
}

}  // namespace

std::optional<UiVector2> PopupUtil::TryPlaceLeft(const UiBounds& app, const UiBounds& target, UiSize popup) {
  const float x = target.x - popup.width;
  if (!app.ContainsX(x)) return std::nullopt;
  return UiVector2{x, PlaceVertically(app, target, popup.height)};
}

std::optional<UiVector2> PopupUtil::TryPlaceRight(const UiBounds& app, const UiBounds& target, UiSize popup) {
  if (!app.ContainsX(target.Right() + popup.width)) return std::nullopt;
  return UiVector2{target.Right(), PlaceVertically(app, target, popup.height)};
}

std::optional<UiVector2> PopupUtil::TryPlaceAbove(const UiBounds& app, const UiBounds& target, UiSize popup) {
  const float y = target.y - popup.height;
  if (!app.ContainsY(y)) return std::nullopt;
  return UiVector2{PlaceHorizontally(app, target, popup.width), y};
}

std::optional<UiVector2> PopupUtil::TryPlaceBellow(const UiBounds& app, const UiBounds& target, UiSize popup) {
  if (!app.ContainsY(target.Bottom() + popup.height)) return std::nullopt;
  return UiVector2{PlaceHorizontally(app, target, popup.width), target.Bottom()};
}

std::optional<UiVector3> PopupUtil::CalculateBestPosition(UiSize appSize, UiSize popupSize,
                                                          const Control* placementTarget,
                                                          Direction preferredShowDirection) {
  if (!placementTarget)
    return UiVector3{(appSize.width - popupSize.width) * 0.5f, (appSize.height - popupSize.height) * 0.5f, 0};
  if (!placementTarget->IsLayoutingDone()) return std::nullopt;

  const auto app = UiBounds::At({1, 1, 1}, appSize);
  const UiBounds& target = placementTarget->BoundsOnScreen();

  const auto choose = [&](auto preferred, auto opposite, UiVector2 atEdge) {
    auto place = preferred(app, target, popupSize);
    if (!place) place = opposite(app, target, popupSize);
    // At the edge, the target's other coordinate is taken unchanged, without PlaceVertically or
    // PlaceHorizontally.
    const UiVector2 chosen = place.value_or(atEdge);
    return UiVector3{chosen.x, chosen.y, target.z};
  };
  // On a screen 1000 wide, a popup of 400 fits on neither side of a target from 300 to 700, as
  // -100 and 1100 are both outside. It then stands at 1000 - 400 - 1 = 599 if the right was
  // preferred, or at 1 if the left was.
  switch (preferredShowDirection) {
    case Direction::ToLeft: return choose(TryPlaceLeft, TryPlaceRight, {1, target.y});
    case Direction::ToRight:
      return choose(TryPlaceRight, TryPlaceLeft, {appSize.width - popupSize.width - 1, target.y});
    case Direction::ToUp: return choose(TryPlaceAbove, TryPlaceBellow, {target.x, 1});
    case Direction::ToDown:
      return choose(TryPlaceBellow, TryPlaceAbove, {target.x, appSize.height - popupSize.height - 1});
    default: throw base::ArgumentOutOfRangeException("preferredShowDirection");
  }
}

}  // namespace ui
