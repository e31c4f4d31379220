#pragma once

#include "base/Checked.h"
#include "ui/layout/ControlSettings.h"
#include "ui/tree/Application.h"

namespace screens {

// Where a control lies in its group, to move it. Its skin has to place it by distances, such as Top="0".
inline ui::AlignmentItemSettings& PlaceOf(const ui::Control& control) {
  return dynamic_cast<ui::AlignmentItemSettings&>(base::Deref(control.ItemSettings()));
}

// How long a design pixel of the control is on the screen.
inline float DesignPixelOnScreen(const ui::Control& control) {
  return control.App()->Settings()->ConvertScaledPixelsToPixels(1) * control.GlobalScale().y;
}

}  // namespace screens
