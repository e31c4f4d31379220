#pragma once

#include "base/Callback.h"
#include "platform/frame/Clock.h"

namespace core {

// Times a block of work, and tells how long it took when the block ends.
//
//   const AutoLogStopwatch watch([](base::TimeSpan elapsed) { ... });
class AutoLogStopwatch {
 public:
  explicit AutoLogStopwatch(base::Callback<void(base::TimeSpan)> onDispose) : onDispose(std::move(onDispose)) {}
  AutoLogStopwatch(const AutoLogStopwatch&) = delete;
  AutoLogStopwatch& operator=(const AutoLogStopwatch&) = delete;
  ~AutoLogStopwatch() { onDispose(Elapsed()); }

  base::TimeSpan Elapsed() const { return platform::RealTime() - start; }

 private:
  base::Callback<void(base::TimeSpan)> onDispose;
  base::TimeSpan start = platform::RealTime();
};

}  // namespace core
