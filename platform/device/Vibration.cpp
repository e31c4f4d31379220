#include "platform/device/Vibration.h"

namespace platform {
namespace {

base::Callback<void(float)> vibrator;

}  // namespace

void Vibrate(float seconds) {
  if (vibrator) vibrator(seconds);
}

void SetVibrator(base::Callback<void(float)> value) { vibrator = std::move(value); }

}  // namespace platform
