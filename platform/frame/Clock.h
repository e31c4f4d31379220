#pragma once

#include "base/DateTime.h"

// The device's clocks. They may be read on any thread.
namespace platform {

base::DateTime UtcNow();

// Since the program's start. Goes on evenly when somebody sets the device's date.
base::TimeSpan RealTime();

// Takes the place of the device's clocks while it lives, and moves only when it is told to.
class FakeClock {
 public:
  FakeClock();  // shows the device's date
  explicit FakeClock(base::DateTime utcNow);
  ~FakeClock();
  FakeClock(const FakeClock&) = delete;
  FakeClock& operator=(const FakeClock&) = delete;

  static FakeClock* Current();  // null while the device's clocks count

  void Advance(base::TimeSpan time);
  void SetUtcNow(base::DateTime utcNow);  // RealTime stays as it is
};

}  // namespace platform
