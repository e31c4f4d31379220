/*
 * Defines the enums for aligning, orienting and flipping, with the arithmetic that works on their
 * numeric values. An Alignment is split into its two axes, and each axis then serves as a factor
 * when CalculatePosition works out an offset. Orientation flags, directions and flips are bit
 * masks, tested with a bitwise and. The numbers are thus part of the logic, and reordering
 * enumerators changes results. The EnumNames overloads pair each enumerator with its text, so a
 * new enumerator needs an entry there too.
 */
#pragma once

#include <array>

#include "base/EnumNames.h"
#include "ui/layout/Orientation.h"
#include "ui/layout/UiVector.h"

namespace ui {

// The values 0, 1 and 2 count halves of the free space, which the offset functions multiply by.
enum class HorizontalAlignment : int32_t { Left, Center, Right };
enum class VerticalAlignment : int32_t { Top, Center, Bottom };

// The horizontal part plus three times the vertical one.
enum class Alignment : int32_t {
  TopLeft,
  TopCenter,
  TopRight,
  MiddleLeft,
  MiddleCenter,
  MiddleRight,
  BottomLeft,
  BottomCenter,
  BottomRight
};

// Bits: Horizontal is 1, Vertical is 2, and Both is their sum, 3.
enum class OrientationFlags : int32_t { None, Horizontal, Vertical, Both };
enum class Direction : int32_t {
  None = 0,
  ToLeft = 1,
  ToRight = 2,
  AnyHorizontal = 3,
  ToUp = 4,
  ToDown = 8,
  AnyVertical = 12,
  Any = 15
};
enum class FlipDirection : int32_t { None, Horizontal, Vertical, Both };

// What a child wants instead of its parent's layout.
enum class ParentLayoutOverrideType : int32_t { DoNotOverride, NoLayout, Alignment, FillAll, FullScreen };

namespace AlignmentUtil {

// BottomCenter is 7: 7 % 3 = 1 is Center, 7 / 3 = 2 is Bottom, and Combine gets back 1 + 3 * 2 =
// 7.
constexpr HorizontalAlignment ToHorizontal(Alignment alignment) { return HorizontalAlignment(int(alignment) % 3); }
constexpr VerticalAlignment ToVertical(Alignment alignment) { return VerticalAlignment(int(alignment) / 3); }
constexpr Alignment Combine(HorizontalAlignment horizontal, VerticalAlignment vertical) {
  return Alignment(int(horizontal) + 3 * int(vertical));
}

// Where a child lies in its parent. A larger child sticks out.
constexpr float CalculateXOffset(HorizontalAlignment alignment, float parentWidth, float childWidth) {
  // In a parent 100 wide, a child of 40 lies at 0, 30 or 60. A centred child of 140 lies at -20,
  // sticking out equally on both sides.
  return (parentWidth - childWidth) * 0.5f * float(alignment);
}
constexpr float CalculateYOffset(VerticalAlignment alignment, float parentHeight, float childHeight) {
  return (parentHeight - childHeight) * 0.5f * float(alignment);
}
constexpr UiVector2 CalculatePosition(UiSize parent, UiSize child, Alignment alignment) {
  return {CalculateXOffset(ToHorizontal(alignment), parent.width, child.width),
          CalculateYOffset(ToVertical(alignment), parent.height, child.height)};
}

}  // namespace AlignmentUtil

namespace OrientationUtil {

// One shared bit is enough: asking Horizontal for Both gives true. Asking for None always gives
// false.
constexpr bool IsSet(OrientationFlags flags, OrientationFlags value) { return (int(flags) & int(value)) != 0; }
// Compares raw numbers across two enums, so the values of Orientation must equal the flag bits of
// the same meaning.
constexpr bool IsSet(OrientationFlags flags, Orientation value) { return (int(flags) & int(value)) != 0; }
UiVector2 LimitByOrientation(UiVector2 value, OrientationFlags orientation);  // other axes become 0

}  // namespace OrientationUtil

namespace DirectionUtil {

// True as soon as one bit is shared, so AnyVertical has ToUp, and ToUp also has AnyVertical.
constexpr bool HasSet(Direction flags, Direction value) { return (int(flags) & int(value)) != 0; }
Direction ToDirection(Orientation orientation);
Direction ToDirection(OrientationFlags orientation);

// Whether a vector points mainly that way. Here up is positive.
bool IsInDirection(UiVector2 vector, Direction direction);
// The part of a movement that goes that way. Here up is negative, as on the screen.
UiVector2 LimitByDirection(UiVector2 value, Direction direction);

}  // namespace DirectionUtil

// Bit 1 is horizontal and bit 2 vertical, so Both answers true to either question.
constexpr bool IsHorizontal(FlipDirection flip) { return (int(flip) & 1) != 0; }
constexpr bool IsVertical(FlipDirection flip) { return (int(flip) & 2) != 0; }

// The unnamed parameter only picks the overload by its type; its value is not used.
constexpr auto EnumNames(HorizontalAlignment) {
  using enum HorizontalAlignment;
  return std::to_array<base::EnumName<HorizontalAlignment>>({{Left, "Left"}, {Center, "Center"}, {Right, "Right"}});
}
constexpr auto EnumNames(VerticalAlignment) {
  using enum VerticalAlignment;
  return std::to_array<base::EnumName<VerticalAlignment>>({{Top, "Top"}, {Center, "Center"}, {Bottom, "Bottom"}});
}
constexpr auto EnumNames(Alignment) {
  using enum Alignment;
  return std::to_array<base::EnumName<Alignment>>({{TopLeft, "TopLeft"},
                                                   {TopCenter, "TopCenter"},
                                                   {TopRight, "TopRight"},
                                                   {MiddleLeft, "MiddleLeft"},
                                                   {MiddleCenter, "MiddleCenter"},
                                                   {MiddleRight, "MiddleRight"},
                                                   {BottomLeft, "BottomLeft"},
                                                   {BottomCenter, "BottomCenter"},
                                                   {BottomRight, "BottomRight"}});
}
constexpr auto EnumNames(OrientationFlags) {
  using enum OrientationFlags;
  return std::to_array<base::EnumName<OrientationFlags>>(
      {{None, "None"}, {Horizontal, "Horizontal"}, {Vertical, "Vertical"}, {Both, "Both"}});
}
constexpr auto EnumNames(Direction) {
  using enum Direction;
  return std::to_array<base::EnumName<Direction>>({{None, "None"},
                                                   {ToLeft, "ToLeft"},
                                                   {ToRight, "ToRight"},
                                                   {ToUp, "ToUp"},
                                                   {ToDown, "ToDown"},
                                                   {AnyHorizontal, "AnyHorizontal"},
                                                   {AnyVertical, "AnyVertical"},
                                                   {Any, "Any"}});
}
constexpr auto EnumNames(FlipDirection) {
  using enum FlipDirection;
  return std::to_array<base::EnumName<FlipDirection>>(
      {{None, "None"}, {Horizontal, "Horizontal"}, {Vertical, "Vertical"}, {Both, "Both"}});
}
constexpr auto EnumNames(ParentLayoutOverrideType) {
  using enum ParentLayoutOverrideType;
  // Here Alignment is the enumerator: using enum brings it into the function, where it hides the
  // enum type of that name.
  return std::to_array<base::EnumName<ParentLayoutOverrideType>>({{DoNotOverride, "DoNotOverride"},
                                                                  {NoLayout, "NoLayout"},
                                                                  {Alignment, "Alignment"},
                                                                  {FillAll, "FillAll"},
                                                                  {FullScreen, "FullScreen"}});
}

}  // namespace ui
