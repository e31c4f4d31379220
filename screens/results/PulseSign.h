#pragma once

#include "ui/tree/Control.h"

namespace screens {

// Draws the eye to a sign, a moment after it came: it swells once, and is back faster than it grew.
void PulseSign(ui::Control& sign, float largestScale);

}  // namespace screens
