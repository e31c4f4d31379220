#pragma once

#include <limits>
#include <memory>
#include <source_location>
#include <string>

#include "base/Event.h"
#include "ui/motion/EasingFunctions.h"

namespace ui {

// Something that plays: a tween, or an animation that was drawn up in advance.
class IAnimation {
 public:
  static constexpr float OwnTimeScale = std::numeric_limits<float>::infinity();

  virtual ~IAnimation() = default;

  virtual base::Event<>& OnStart() = 0;
  virtual base::Event<>& OnFinish() = 0;
  virtual float Progress() const = 0;
  virtual void SetProgress(float value) = 0;
  virtual float TimeScale() const = 0;
  virtual void SetTimeScale(float value) = 0;  // negative: backwards

  using Caller = std::source_location;  // for reports of callbacks that fail
  virtual void Start(float timeScale = OwnTimeScale, Caller caller = Caller::current()) = 0;  // from its beginning
  virtual void Play(float timeScale = OwnTimeScale, Caller caller = Caller::current()) = 0;   // on from where it stands
  virtual void Stop() = 0;
  virtual void Reset() = 0;
  virtual void Finish() = 0;
  virtual void Tick(float deltaSeconds) = 0;
};

// Moves a number from one value to another in real time, whatever the game's clock does.
//
//   const auto fade = std::make_shared<Animation>();
//   fade->duration = 0.3f;
//   fade->easing = EasingFunctions::Sine.Out();
//   fade->onProgress = [this](float value) { SetAlpha(value); };
//   AutoDispose(fade);  // it must not outlive what its callbacks use
//   fade->Start();
//
// While it plays it is kept alive. A callback that fails is reported, and the tween goes on. One that is started again
// by its own finish callback stops right after it.
class Animation final : public IAnimation, public std::enable_shared_from_this<Animation> {
 public:
  enum class AnimationState { Stopped, Waiting, Running };
  static constexpr float RepeatInfinitely = -1;

  float startValue = 0, endValue = 1;
  float duration = 0;                     // seconds
  float delay = 0;                        // seconds, before the first step
  float repeatCount = 1;                  // a fraction ends on the way
  bool resetProgressImmediately = false;  // shows the start value during the delay too
  Easing easing = EasingFunctions::Linear;
  base::Callback<void(float)> onProgress;  // receives the eased value

  base::Event<>& OnStart() override { return onStart; }  // when the delay is over
  base::Event<>& OnFinish() override { return onFinish; }

  float Progress() const override { return progress; }  // inside the current iteration
  void SetProgress(float value) override;
  float TimeScale() const override { return timeScale; }
  void SetTimeScale(float value) override { timeScale = value; }
  float DelayProgress() const { return delayProgress; }
  int CurrentIterationCount() const { return iteration; }
  AnimationState State() const { return state; }
  bool IsPlaying() const { return state == AnimationState::Running; }

  void Start(float timeScale = OwnTimeScale, Caller caller = Caller::current()) override;
  void Play(float timeScale = OwnTimeScale, Caller caller = Caller::current()) override;
  void Stop() override;
  void Reset() override;
  void Finish() override;  // jumps to its end
  void Tick(float deltaSeconds) override;
  void Dispose() { Stop(); }

 private:
  struct End {
    float progress;
    int iteration;
  };
  End First() const;
  End Last() const;
  bool PassDelay(float& deltaSeconds);
  void Begin(float newTimeScale, const Caller& caller);
  template <class Call>
  void Guarded(Call call) const;

  base::Event<> onStart, onFinish;
  AnimationState state = AnimationState::Stopped;
  float progress = 0, delayProgress = 0, timeScale = 1;
  int iteration = 0;
  std::string callerInfo;
};

// Ticks all that plays, once a frame.
struct QvAnimator {
  static void Init();  // at the start of the game; it stops whatever played before
  static void AddAnimation(std::shared_ptr<IAnimation> animation);
  static void RemoveAnimation(const IAnimation& animation);
  static void FinishAllAnimationsWithScale(float timeScale);  // faster, until none is left
};

}  // namespace ui
