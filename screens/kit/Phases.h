#pragma once

#include "base/Routine.h"
#include "platform/frame/FrameTime.h"
#include "ui/motion/AnimationAddon.h"

// What the sequences of screens are made of. All of it ends, whatever is missing or broken.
namespace screens {

// Shows a way from 0 to 1, a step a frame. The last step shows 1 exactly.
//
//   co_await Phase(0.4f, [&](float way) { title->SetAlpha(way); });
template <class Show>
base::Routine Phase(float seconds, const Show& show) {
  for (float way = 0; way < 1;) {
    way = seconds > 0 ? std::min(way + platform::Time().Delta() / seconds, 1.f) : 1;
    show(way);
    co_await base::NextFrame();
  }
}

// The same in real time.
template <class Show>
base::Routine RealPhase(float seconds, const Show& show) {
  for (float way = 0; way < 1;) {
    way = seconds > 0 ? std::min(way + platform::Time().UnscaledDelta() / seconds, 1.f) : 1;
    show(way);
    co_await base::NextFrame();
  }
}

// Until what was triggered has played to its end. One that is missing is over at once, one without an end after a
// while.
//
//   const auto intro = addon.TriggerCustomEvent("Intro");
//   co_await Played(intro);
inline base::Wait Played(const std::shared_ptr<ui::AnimationAddon::PlayerTask>& triggered) {
  constexpr double MostSeconds = 4;
  return base::WaitUntil([triggered, end = platform::Time().UnscaledNow() + MostSeconds] {
    if (platform::Time().UnscaledNow() > end) return true;
    if (triggered->IsInProgress()) return false;
    return !triggered->IsResultSet() || !triggered->Result() || !triggered->Result()->IsRunning();
  });
}

}  // namespace screens
