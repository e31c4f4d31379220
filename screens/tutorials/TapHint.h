#pragma once

#include "base/Routine.h"
#include "ui/controls/Image.h"

namespace screens {

// A hand that taps what lies under it, once the user has waited for five seconds, and then again and again. Whoever
// runs the routine stops it with the hand.
base::Routine TapWhileUserWaits(ui::Image& hand);

}  // namespace screens
