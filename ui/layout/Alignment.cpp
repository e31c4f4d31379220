/*
 * Turns orientations into directions and filters vectors by either, testing the bits of the flags.
 * The two vector functions of DirectionUtil disagree on the sign of up, so a vector made for one
 * needs its y negated for the other.
 */
#include "ui/layout/Alignment.h"

#include <cmath>

#include "base/Exception.h"

namespace ui {

UiVector2 OrientationUtil::LimitByOrientation(UiVector2 value, OrientationFlags orientation) {
  return {IsSet(orientation, Orientation::Horizontal) ? value.x : 0,
          IsSet(orientation, Orientation::Vertical) ? value.y : 0};
}

Direction DirectionUtil::ToDirection(Orientation orientation) {
  return orientation == Orientation::Horizontal ? Direction::AnyHorizontal : Direction::AnyVertical;
}

Direction DirectionUtil::ToDirection(OrientationFlags orientation) {
  switch (orientation) {
    case OrientationFlags::None: return Direction::None;
    case OrientationFlags::Horizontal: return Direction::AnyHorizontal;
    case OrientationFlags::Vertical: return Direction::AnyVertical;
    case OrientationFlags::Both: return Direction::Any;
  }
  // Reached only by a number outside the four flags, such as a cast 4.
  throw base::ArgumentOutOfRangeException("orientation");
}

bool DirectionUtil::IsInDirection(UiVector2 vector, Direction direction) {
  if (direction == Direction::Any) return true;
  const float x = std::abs(vector.x), y = std::abs(vector.y);
  // An exact diagonal such as (3, 3) matches none of these, as neither part is larger. (3, -2)
  // points to the right.
  return (HasSet(direction, Direction::ToUp) && vector.y > 0 && x < y) ||
         (HasSet(direction, Direction::ToDown) && vector.y < 0 && x < y) ||
         (HasSet(direction, Direction::ToLeft) && vector.x < 0 && x > y) ||
         (HasSet(direction, Direction::ToRight) && vector.x > 0 && x > y);
}

UiVector2 DirectionUtil::LimitByDirection(UiVector2 value, Direction direction) {
  const auto limit = [direction](float part, Direction negative, Direction positive) {
    // A part of 0 counts as positive and stays 0 either way. (-5, 3) limited to ToLeft becomes
    // (-5, 0).
    return HasSet(direction, part < 0 ? negative : positive) ? part : 0;
  };
  return {limit(value.x, Direction::ToLeft, Direction::ToRight), limit(value.y, Direction::ToUp, Direction::ToDown)};
}

}  // namespace ui
