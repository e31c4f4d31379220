/*
 * Computes where a control may lie in its parent and converts between positions and progress. A
 * range is a box of permitted positions, so its size is the room for movement and not that of the
 * control. The inside range serves controls smaller than their parent, the outside range those
 * that overflow it. All ranges need a parent.
 */
#include "ui/input/DragUtil.h"

#include <algorithm>

#include "base/Checked.h"
#include "base/math/Scalar.h"
#include "ui/tree/Control.h"

namespace ui {

// Undoes the parent's scale: 30 pixels at a scale of 1.5 become 20. A scale near 0 leaves the
// length as it is, to avoid dividing by it.
UiVector2 DragUtil::ToParentSpace(const Control& control, UiVector2 delta) {
  const UiVector3 scale = base::Deref(control.Parent()).GlobalScale();
  const auto divide = [](float length, float by) { return base::Approximately(by, 0) ? length : length / by; };
  return {divide(delta.x, scale.x), divide(delta.y, scale.y)};
}

UiBounds DragUtil::GetAllowedBoundsInParent(const Control& control) {
  const Control& parent = base::Deref(control.Parent());
  const UiBounds inner = parent.InnerBounds();
  const UiVector2 room = ToUiVector2(inner.Size()) - ToUiVector2(control.Size());
  // Without a layout the control moves freely: 100 wide in 300 gives 200 of room.
  if (&parent.Layout() == Layouts::NoLayout) return UiBounds::FromCorners(inner.Position(), inner.Position() + room);

  const auto* settings = dynamic_cast<const LinearContainerSettings*>(parent.ContainerSettings());
  const Alignment alignment = settings ? settings->Alignment() : Alignment::TopLeft;
  const UiVector2 place = AlignmentUtil::CalculatePosition(inner.Size(), control.Size(), alignment);
  // Under a layout the range is a single point, the aligned place, so clamping to it holds the
  // control there.
  return UiBounds::At(inner.x + place.x, inner.y + place.y, 0, 0);
}

void DragUtil::HandleDragInsideParent(Control& control, UiVector2 delta) {
  control.MoveTo(Clamp(control.Position() + delta, GetAllowedBoundsInParent(control)));
}

bool DragUtil::IsInsideParent(const Control& control, UiVector2 delta) {
  return GetAllowedBoundsInParent(control).Contains(control.Position() + delta);
}

UiBounds DragUtil::GetInsideParentDragBounds(const Control& control) {
  const Control& parent = base::Deref(control.Parent());
  if (!parent.Width().IsSet() || !parent.Height().IsSet() || !control.Width().CalculatedValue() ||
      !control.Height().CalculatedValue())
    return UiBounds::At(0, 0, 1, 1);
  const UiBounds inner = parent.InnerBounds();
  const UiSize size = control.Size();
  return UiBounds::At(inner.x, inner.y, std::max(inner.width - size.width, 0.0f),
                      std::max(inner.height - size.height, 0.0f));
}

UiVector2 DragUtil::CalculateInsidePositionFromProgress(const Control& control, float progress,
                                                        Orientation orientation) {
  const UiBounds bounds = GetInsideParentDragBounds(control);
  UiVector2 position = bounds.Position();
  // Only the given axis moves: 60 wide in 300 leaves 240, so progress 0.5 lies 120 past the start.
  position[orientation] += bounds.Size()[orientation] * progress;
  return position;
}

float DragUtil::CalculateProgressFromInsidePosition(const Control& control, Orientation orientation) {
  const UiBounds bounds = GetInsideParentDragBounds(control);
  return NormalizeProgress(control.Position() - bounds.Position(), bounds.Size(), orientation);
}

// Content 500 wide in 300 overflows by 200, so its position runs from 200 before the inner edge up
// to that edge. Content that fits has no range.
UiBounds DragUtil::GetOutsideParentDragBounds(const Control& control) {
  const UiBounds inner = base::Deref(control.Parent()).InnerBounds();
  const float width = std::max(control.Size().width - inner.width, 0.0f);
  const float height = std::max(control.Size().height - inner.height, 0.0f);
  return UiBounds::At(inner.x - width, inner.y - height, width, height);
}

UiVector2 DragUtil::CalculateOutsidePositionFromProgress(const Control& control, UiVector2 progress,
                                                         OrientationFlags orientation) {
  const UiBounds bounds = GetOutsideParentDragBounds(control);
  return bounds.Position() + OrientationUtil::LimitByOrientation(ToUiVector2(bounds.Size()) * progress, orientation);
}

UiVector2 DragUtil::CalculateProgressFromOutsidePosition(const Control& control) {
  const UiBounds bounds = GetOutsideParentDragBounds(control);
  // Pulling content back lowers its position but raises progress: at the inner edge 1 - 200 / 200
  // = 0, and 200 before it 1 - 0 = 1.
  return UiVector2::One() - NormalizeProgress(control.Position() - bounds.Position(), bounds.Size());
}

// No room gives 0 instead of a division by zero. The result is not clamped, so a position outside
// the range goes below 0 or above 1.
float DragUtil::NormalizeProgress(float progress, float total) {
  return base::Approximately(total, 0) ? 0 : progress / total;
}

UiVector2 DragUtil::NormalizeProgress(UiVector2 localPosition, UiSize totalSize) {
  return {NormalizeProgress(localPosition.x, totalSize.width), NormalizeProgress(localPosition.y, totalSize.height)};
}

float DragUtil::NormalizeProgress(UiVector2 localPosition, UiSize totalSize, Orientation orientation) {
  return NormalizeProgress(localPosition[orientation], totalSize[orientation]);
}

}  // namespace ui
