#pragma once

#include "base/Callback.h"

namespace platform {

// Shakes what the player holds: his phone, or a gamepad. Where neither can, nothing happens.
void Vibrate(float seconds);

// For hosts, and tests that want to know: what shakes it from now on.
void SetVibrator(base::Callback<void(float seconds)> value);

}  // namespace platform
