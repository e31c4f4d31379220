/*
 * Plays tweens by real time. On an update, Animator measures the time since the last one and hands
 * it to the animations in its list. Animation::Tick uses up the delay and turns the rest into
 * progress within an iteration, which SetProgress eases and passes to the callback. Start and Play
 * put an animation on the list, Stop takes it off. QvAnimator::Init has to come first, as it sets
 * the clock and subscribes to the updates.
 */
#include "ui/motion/Animation.h"

#include <algorithm>
#include <cmath>

#include "base/math/Scalar.h"
#include "core/AppEvents.h"
#include "core/NeverDestroyed.h"
#include "core/QvLog.h"
#include "platform/frame/Clock.h"

namespace ui {
namespace {

struct Animator {
  std::vector<std::shared_ptr<IAnimation>> active, working;
  float timeScale = 1;
  base::TimeSpan lastTick;

  void OnTick() {
    const base::TimeSpan now = platform::RealTime();
    const auto elapsed = float((now - lastTick).TotalSeconds() * timeScale);
    lastTick = now;
    // Callbacks may start and stop animations, which changes active; the copy keeps the loop valid
    // and its animations alive. One added meanwhile gets its first tick on the next update.
    working = active;
    for (const auto& animation : working) animation->Tick(elapsed);
    working.clear();
  }
};

Animator& Running() {
  static core::NeverDestroyed<Animator> animator;
  return animator.value;
}

// "ScrollView.ScrollToTarget:329"
std::string FormatCallerInfo(const IAnimation::Caller& caller) {
  const auto between = [](std::string_view text, std::string_view before, char after) {
    const size_t start = text.find_last_of(before);
    text.remove_prefix(start == std::string_view::npos ? 0 : start + 1);
    return std::string(text.substr(0, text.rfind(after)));
  };
  std::string_view function = caller.function_name();
  function = function.substr(0, function.find('('));
  return between(caller.file_name(), "/\\", '.') + "." + between(function, ": ", '(') + ":" +
         std::to_string(caller.line());
}

}  // namespace

void QvAnimator::Init() {
  Running().active.clear();
  Running().timeScale = 1;
  Running().lastTick = platform::RealTime();
  core::AppEvents::Update += {&Running(), &Animator::OnTick};
}

void QvAnimator::AddAnimation(std::shared_ptr<IAnimation> animation) {
  Running().active.push_back(std::move(animation));
}

void QvAnimator::RemoveAnimation(const IAnimation& animation) {
  auto& active = Running().active;
  const auto found =
      std::find_if(active.begin(), active.end(), [&](const auto& each) { return each.get() == &animation; });
  if (found == active.end()) return;
  const auto kept = std::move(*found);  // it may be the last that holds it, and what ends with it may come back here
  active.erase(found);
  if (active.empty()) Running().timeScale = 1;
}

void QvAnimator::FinishAllAnimationsWithScale(float timeScale) { Running().timeScale = timeScale; }

template <class Call>
void Animation::Guarded(Call call) const {
  try {
    call();
  } catch (...) {
    core::QvLog::FatalError("Exception on animation callback! Original caller: " + callerInfo + ".",
                            base::Exception::Current());
  }
}

void Animation::SetProgress(float value) {
  progress = base::Clamp01(value);
  const float shown = startValue + (endValue - startValue) * easing(progress);
  // A copy, so that the callback may replace onProgress while it runs.
  const auto callback = onProgress;
  if (callback) Guarded([&] { callback(shown); });
}

Animation::End Animation::First() const {
  const float rest = repeatCount - std::trunc(repeatCount);
  if (timeScale >= 0) return {0, 0};
  return {rest > 0 ? rest : 1, int(std::ceil(repeatCount)) - 1};
}

// Forwards, a repeatCount of 2.5 ends at progress 0.5 in iteration 2. A count of 3 ends at
// progress 1 in iteration 2, since a rest of 0 means that the last iteration is a full one.
Animation::End Animation::Last() const {
  const float rest = repeatCount - std::trunc(repeatCount);
  if (timeScale < 0) return {0, 0};
  return {rest > 0 ? rest : 1, int(std::ceil(repeatCount)) - 1};
}

void Animation::Begin(float newTimeScale, const Caller& caller) {
  callerInfo = FormatCallerInfo(caller);
  // OwnTimeScale is infinite and so keeps the present scale.
  if (std::isfinite(newTimeScale)) timeScale = newTimeScale;
}

void Animation::Start(float newTimeScale, Caller caller) {
  // Comes before Reset, which picks the end to begin at by the sign of timeScale.
  Begin(newTimeScale, caller);
  Reset();
  QvAnimator::AddAnimation(shared_from_this());
  state = AnimationState::Waiting;
}

void Animation::Play(float newTimeScale, Caller caller) {
  if (state != AnimationState::Stopped) return;
  Begin(newTimeScale, caller);
  QvAnimator::AddAnimation(shared_from_this());
  state = delay > 0 && delayProgress < 1 ? AnimationState::Waiting : AnimationState::Running;
}

void Animation::Stop() {
  state = AnimationState::Stopped;
  // Must stay last: the list may hold the last reference, and then this object is gone after the
  // call. Reset and Finish hold a reference of their own for that reason.
  QvAnimator::RemoveAnimation(*this);
}

void Animation::Reset() {
  const auto alive = weak_from_this().lock();
  Stop();
  // With a delay the start value is stored without a callback, so what is shown doesn't jump
  // before the tween begins.
  if (delay > 0 && !resetProgressImmediately)
    progress = First().progress;
  else
    SetProgress(First().progress);
  iteration = First().iteration;
  delayProgress = 0;
}

void Animation::Finish() {
  const auto alive = weak_from_this().lock();
  SetProgress(Last().progress);
  // An endless one has no last iteration: Last would give ceil(-1) - 1 = -2.
  if (repeatCount != RepeatInfinitely) iteration = Last().iteration;
  onFinish.ForEach([this](const auto& handler) { Guarded(handler); });
  Stop();
}

// Whether the delay is over; what of the step lies beyond it is left.
bool Animation::PassDelay(float& deltaSeconds) {
  if (delay > 0) {
    delayProgress += deltaSeconds / delay;
    if (delayProgress <= 1) return false;
    // With a delay of 0.5 and steps of 0.2, the third step brings delayProgress to 1.2, which
    // leaves 0.1 seconds for the tween.
    deltaSeconds = delay * (delayProgress - 1);
  }
  delayProgress = 1;
  state = AnimationState::Running;
  onStart.ForEach([this](const auto& handler) { Guarded(handler); });
  return true;
}

void Animation::Tick(float deltaSeconds) {
  if (state == AnimationState::Waiting && !PassDelay(deltaSeconds)) return;
  // Asked again because a start handler may have stopped it in PassDelay.
  if (state != AnimationState::Running) return;

  const bool isForward = timeScale >= 0;
  const float step = duration > 0 ? std::abs(deltaSeconds * timeScale) / duration : 1;
  float covered = (isForward ? progress : 1 - progress) + step;  // of the iteration, in the direction of play
  // Forwards from 0.9, a step of 0.2 covers 1.1: iteration goes up by one and 0.1 is left.
  // Backwards from 0.1 it covers 1.1 too, but iteration goes down and reached is 0.9; coming from
  // iteration 0, the total is then -0.1, which ends it.
  if (covered > 1) {
    const float whole = std::trunc(covered);
    iteration += isForward ? int(whole) : -int(whole);
    covered -= whole;
  }
  const float reached = isForward ? covered : 1 - covered;
  const float total = reached + float(iteration);
  if (repeatCount != RepeatInfinitely && (isForward ? total >= repeatCount : total <= 0)) return Finish();
  SetProgress(reached);
}

}  // namespace ui
