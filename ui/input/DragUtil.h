#pragma once

#include "ui/layout/Alignment.h"
#include "ui/layout/UiBounds.h"

namespace ui {

class Control;

// Where a dragged control may go: a handle inside its parent, or content that is larger than it. A place there can be
// told as progress, which is 0 at one end and 1 at the other, on each axis.
struct DragUtil {
  // A finger's way on the screen, in the pixels in which the control's place counts: its layer may be scaled.
  static UiVector2 ToParentSpace(const Control& control, UiVector2 delta);

  // Positions that keep a control inside its parent, or a larger one all over it. In a layout there is only one.
  static UiBounds GetAllowedBoundsInParent(const Control& control);
  static void HandleDragInsideParent(Control& control, UiVector2 delta);  // moves it as far as it may go
  static bool IsInsideParent(const Control& control, UiVector2 delta);

  // Of a handle.
  static UiBounds GetInsideParentDragBounds(const Control& control);  // (0, 0, 1, 1) before the layout
  static UiVector2 CalculateInsidePositionFromProgress(const Control& control, float progress, Orientation orientation);
  static float CalculateProgressFromInsidePosition(const Control& control, Orientation orientation);

  // Of content. Its resting place has the progress 0, and the other end 1; as has an axis on which all of it shows.
  // The way back takes 1 minus the progress.
  static UiBounds GetOutsideParentDragBounds(const Control& control);
  static UiVector2 CalculateOutsidePositionFromProgress(const Control& control, UiVector2 progress,
                                                        OrientationFlags orientation);
  static UiVector2 CalculateProgressFromOutsidePosition(const Control& control);

  static float NormalizeProgress(float progress, float total);  // 0 where there is no total
  static UiVector2 NormalizeProgress(UiVector2 localPosition, UiSize totalSize);
  static float NormalizeProgress(UiVector2 localPosition, UiSize totalSize, Orientation orientation);
};

}  // namespace ui
