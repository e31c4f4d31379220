#pragma once

#include "ui/motion/Animation.h"
#include "ui/motion/Timeline.h"
#include "ui/render/IUiUpdatable.h"
#include "ui/tree/Component.h"

namespace ui {

// Plays the timeline of a file on its control, from the frame after it is asked to. While the control is hidden, one
// that loops stands still.
//
//   card->AddComponent<TimelineAddon>()->SetSource("UI/PlayerCardBounceAnimation.playable");
//   addon->Start();
//
// Of the other things that an animation can be asked for it can do none: they throw.
class TimelineAddon : public Addon, public IAnimation, public IUiUpdatable {
 public:
  static void Describe(base::Description<TimelineAddon>& type);

  const std::string& Source() const { return source; }
  void SetSource(std::string value) { source = std::move(value); }

  bool StartImmediately = false;  // with its control, after a delay by chance between these two
  float MinDelayForStartImmediately = 0, MaxDelayForStartImmediately = 0;
  bool Loop = false;
  bool UseUnscaledTime = false;  // goes on while the game's time stands still

  Animation::AnimationState State() const { return state; }
  base::Event<>& OnStart() override { return onStart; }
  base::Event<>& OnFinish() override { return onFinish; }  // also when it is stopped on the way
  void Start(float timeScale = OwnTimeScale, Caller caller = Caller::current()) override;
  void Stop() override;

  float TimeScale() const override { return timeScale; }  // has no effect
  void SetTimeScale(float value) override { timeScale = value; }
  float Progress() const override;
  void SetProgress(float value) override;
  void Play(float timeScale = OwnTimeScale, Caller caller = Caller::current()) override;
  void Reset() override;
  void Finish() override;
  void Tick(float deltaSeconds) override;

  void Update(float deltaSeconds) override;

 protected:
  void OnEntityInitialized() override;

 private:
  using AnimationState = Animation::AnimationState;

  void LoadTimeline();
  void Begin();
  void End();

  std::string source, loadedSource;
  TimelinePlayer player;
  base::Event<> onStart, onFinish;
  AnimationState state = AnimationState::Stopped;
  bool isPlaying = false;
  float timeScale = 0;
};

// The open or the close animation of a control that opens. Their timelines must not loop.
class OpeningTimelineAnimation : public TimelineAddon {
 public:
  static void Describe(base::Description<OpeningTimelineAnimation>& type);

 protected:
  void OnAttached() override;
};
class ClosingTimelineAnimation : public TimelineAddon {
 public:
  static void Describe(base::Description<ClosingTimelineAnimation>& type);

 protected:
  void OnAttached() override;
};

}  // namespace ui
