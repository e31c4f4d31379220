#pragma once

#include "base/Checked.h"
#include "ui/layout/ControlSettings.h"
#include "ui/tree/Control.h"

namespace screens {

// Where a control lies in its group, to move it. Its skin has to place it by distances, such as Top="0".
inline ui::AlignmentItemSettings& PlaceOf(const ui::Control& control) {
  return dynamic_cast<ui::AlignmentItemSettings&>(base::Deref(control.ItemSettings()));
}

}  // namespace screens
