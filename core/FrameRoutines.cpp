/*
 * Builds routines that advance once a frame. Timeouts and waits fix their end in real time at the
 * moment they are called, not when they are first resumed, while animations add up the deltas of
 * the frames they see.
 */
#include "core/FrameRoutines.h"

#include <algorithm>

#include "base/DateTime.h"
#include "base/math/Scalar.h"
#include "platform/curves/Curve.h"
#include "platform/frame/Clock.h"
#include "platform/frame/FrameTime.h"

namespace core {
namespace {

// Drives the inner routine with a runner of its own, so that it can be dropped between two frames.
// The first pass starts it and later passes step it. The end is checked before each pass, so with
// a timeout of 0 the routine never starts and onTimeout is called at once.
base::Routine RunUntil(base::TimeSpan end, base::Routine routine, base::Callback<void()> onTimeout) {
  std::optional<base::Exception> error;
  base::RoutineRunner runner([&error](const base::Exception& thrown) { error = thrown; });
  for (bool isStarted = false; platform::RealTime() < end; isStarted = true) {
    const int frame = platform::Time().FrameCount();
    if (isStarted) {
      runner.Step(base::Wait::Until::Update, frame);
      runner.Step(base::Wait::Until::EndOfFrame, frame);  // this is all of the frame that it gets
    } else {
      runner.Start(routine, frame);
    }
    // The runner only stores the error; throwing it here passes it on to whoever runs the outer
    // routine, and onTimeout is not called.
    if (error) throw *error;
    if (runner.IsIdle()) co_return;
    co_await base::NextFrame();
  }
  if (onTimeout) onTimeout();
}

}  // namespace

base::Routine AnimationFrameRoutine(base::Callback<void(float)> updateCallback, float duration,
                                    base::Callback<float(float)> easingFunction, bool ignoreTimeScale) {
  const platform::FrameTime& time = platform::Time();
  float currentTime = -time.Delta();  // so that the first step is at 0
  while (true) {
    currentTime += ignoreTimeScale ? time.UnscaledDelta() : time.Delta();
    // The cap keeps a long frame from overshooting: 0.6 s into a duration of 0.5 gives 1, not 1.2.
    // A duration of zero or less gives 1 at the first step, which is then the only one.
    const float t = duration > 0 ? std::min(currentTime / duration, 1.0f) : 1;
    updateCallback(easingFunction ? easingFunction(t) : t);
    if (base::Approximately(t, 1)) co_return;
    co_await base::NextFrame();
  }
}

base::Routine AnimationFrameRoutine(base::Callback<void(float)> updateCallback, const platform::Curve& curve) {
  const float duration = curve.Duration();
  // Progress is scaled back to curve time: with a duration of 2, t = 0.25 evaluates the curve at
  // 0.5. The lambda holds its own copy of the curve, since the routine may outlive the caller's.
  return AnimationFrameRoutine(std::move(updateCallback), duration,
                               [curve, duration](float t) { return curve.Evaluate(duration * t); });
}

base::Routine OrTimeout(base::Routine routine, float timeoutInSeconds, base::Callback<void()> onTimeout) {
  return RunUntil(platform::RealTime() + base::TimeSpan::FromSeconds(timeoutInSeconds), std::move(routine),
                  std::move(onTimeout));
}

base::Wait Wait(float waitTimeInSeconds) {
  return base::WaitUntil([end = platform::RealTime() + base::TimeSpan::FromSeconds(waitTimeInSeconds)] {
    return platform::RealTime() >= end;
  });
}

}  // namespace core
