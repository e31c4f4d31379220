#pragma once

#include "base/math/SmoothStep.h"
#include "platform/frame/FrameTime.h"
#include "ui/motion/Animation.h"

namespace screens {

// Starts to move a number. Whoever made it stops it with itself, as `onProgress` uses what it has.
inline std::shared_ptr<ui::Animation> Tween(float from, float to, float seconds,
                                            base::Callback<void(float)> onProgress) {
  const auto animation = std::make_shared<ui::Animation>();
  animation->startValue = from;
  animation->endValue = to;
  animation->duration = seconds;
  animation->onProgress = std::move(onProgress);
  animation->Start();
  return animation;
}

using base::SmoothStep;

// The same to 1 and back to 0, for what swells for a moment.
constexpr float Swell(float progress) { return SmoothStep(progress < 0.5f ? 2 * progress : 2 - 2 * progress); }

// Steps of a routine through some real seconds, however slow the match is:
//
//   for (RealSteps fade(0.2f); fade.Next(); co_await base::NextFrame()) SetAlpha(SmoothStep(fade.Progress()));
class RealSteps {
 public:
  explicit RealSteps(float seconds) : seconds(seconds) {}

  bool Next() {
    if (progress >= 1) return false;
    progress = seconds > 0 ? std::min(progress + platform::Time().UnscaledDelta() / seconds, 1.0f) : 1;
    return true;
  }
  float Progress() const { return progress; }

 private:
  const float seconds;
  float progress = 0;
};

}  // namespace screens
