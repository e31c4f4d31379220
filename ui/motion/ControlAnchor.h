#pragma once

#include <memory>

#include "ui/layout/Alignment.h"

namespace ui {

class AlignmentItemSettings;
class Control;
class ControlItemSettings;

// Where a control is when an animation begins, so that it can be moved from there, on one axis without touching the
// other, and put back. In the alignment layout its distances from the edges are what moves.
//
// An animation that begins while another one has moved the control counts from the same place: what is closed while it
// slides in, and opened again, still ends where it belongs.
class ControlAnchor {
 public:
  ControlAnchor() = default;
  explicit ControlAnchor(Control& control);

  void Move(Control& control, Orientation axis, float offset) const;
  void Restore(Control& control, Orientation axis) const;

 private:
  UiVector2 position;
  std::shared_ptr<const ControlItemSettings> original;                // as it was
  std::shared_ptr<const AlignmentItemSettings> horizontal, vertical;  // none in another layout
};

}  // namespace ui
