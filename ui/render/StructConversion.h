#pragma once

#include "base/math/Color.h"
#include "base/math/Quaternion.h"
#include "base/math/Rect.h"
#include "base/math/Vector.h"
#include "platform/text/TextLayout.h"
#include "ui/layout/Alignment.h"
#include "ui/layout/UiBounds.h"
#include "ui/layout/UiQuaternion.h"
#include "ui/layout/UiVector.h"
#include "ui/style/UiColor.h"

// Between the values of the UI and those of the world it is drawn in. The UI's y points down and the world's up:
// positions pass by the functions that invert it, and rotations are the same turns seen in that mirror.
namespace ui {

constexpr base::Rect ToRect(const UiBounds& bounds) { return {bounds.x, bounds.y, bounds.width, bounds.height}; }
constexpr UiBounds ToUiBounds(base::Rect rect) { return UiBounds::At(rect.x, rect.y, rect.width, rect.height); }

constexpr base::Vector2 ToVector2(UiSize size) { return {size.width, size.height}; }
constexpr base::Vector2 ToVector2(UiVector2 vector) { return {vector.x, vector.y}; }
constexpr base::Vector2 ToVector2InvertedY(UiVector2 vector) { return {vector.x, -vector.y}; }
constexpr base::Vector3 ToVector3(UiVector3 vector) { return {vector.x, vector.y, vector.z}; }
constexpr base::Vector3 ToVector3InvertedY(UiVector3 vector) { return {vector.x, -vector.y, vector.z}; }

constexpr UiSize ToUiSize(base::Vector2 vector) { return {vector.x, vector.y}; }
constexpr UiVector2 ToUiVector2(base::Vector2 vector) { return {vector.x, vector.y}; }
constexpr UiVector2 ToUiVector2InvertedY(base::Vector2 vector) { return {vector.x, -vector.y}; }
constexpr UiVector2 ToUiVector2InvertedY(base::Vector3 vector) { return {vector.x, -vector.y}; }
constexpr UiVector3 ToUiVector3(base::Vector3 vector) { return {vector.x, vector.y, vector.z}; }
constexpr UiVector3 ToUiVector3InvertedY(base::Vector3 vector) { return {vector.x, -vector.y, vector.z}; }
constexpr UiVector3 ToUiVector3InvertedY(base::Vector2 vector) { return {vector.x, -vector.y, 0}; }

constexpr base::Quaternion ToQuaternion(UiQuaternion turn) { return {-turn.x, turn.y, -turn.z, turn.w}; }
constexpr UiQuaternion ToUiQuaternion(base::Quaternion turn) { return {-turn.x, turn.y, -turn.z, turn.w}; }

constexpr base::Color ToColor(UiColor color) { return {color.r, color.g, color.b, color.a}; }
constexpr UiColor ToUiColor(base::Color color) { return {color.r, color.g, color.b, color.a}; }

// Top left for values that are none.
constexpr platform::GlyphTextAlignment ToGlyphTextAlignment(Alignment alignment) {
  if (alignment < Alignment::TopLeft || alignment > Alignment::BottomRight) alignment = Alignment::TopLeft;
  const int vertical = 256 << int(AlignmentUtil::ToVertical(alignment));
  const int horizontal = 1 << int(AlignmentUtil::ToHorizontal(alignment));
  return platform::GlyphTextAlignment(vertical + horizontal);
}

}  // namespace ui
