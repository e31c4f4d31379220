#pragma once

#include <memory>

#include "base/Routine.h"

namespace platform {
struct Curve;
}

// Routines that others are made of. Start them with HostraProxy::StartFrameRoutine or on a behaviour.
namespace core {

// Calls back once a frame with the progress from 0 to 1, eased; without an easing function it is linear. The last call
// always gets the end. `ignoreTimeScale` keeps its pace in slow motion.
base::Routine AnimationFrameRoutine(base::Callback<void(float)> updateCallback, float duration = 1,
                                    base::Callback<float(float)> easingFunction = nullptr,
                                    bool ignoreTimeScale = false);

// Gives the curve's values, over its duration.
base::Routine AnimationFrameRoutine(base::Callback<void(float)> updateCallback, const platform::Curve& curve);

// Runs the routine for so long; then it stops, and `onTimeout` is called. The time counts from now, in
// real time.
base::Routine OrTimeout(base::Routine routine, float timeoutInSeconds, base::Callback<void()> onTimeout);

// Until so much time has passed in real time: co_await Wait(2);
base::Wait Wait(float waitTimeInSeconds);

// Holds routines while its counter is above zero.
//
//   StartLoading(a, [semaphore] { semaphore.Notify(); });
//   co_await semaphore.Wait();
class FrameRoutineSemaphore {
 public:
  explicit FrameRoutineSemaphore(int initialCount = 0) : counter(std::make_shared<int>(initialCount)) {}

  base::Wait Wait() { return WaitFor(1); }
  base::Wait WaitFor(int count) {
    *counter += count;
    return base::WaitUntil([counter = counter] { return *counter <= 0; });
  }
  void Notify() const { --*counter; }

 private:
  std::shared_ptr<int> counter;  // copies are one semaphore
};

}  // namespace core
