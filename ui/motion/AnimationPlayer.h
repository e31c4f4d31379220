#pragma once

#include <span>

#include "ui/motion/Animation.h"
#include "ui/motion/AnimationCollection.h"
#include "ui/render/IUiUpdatable.h"

namespace ui {

// Moves the properties of one control. What its path doesn't lead to, or what is destroyed, it leaves alone.
class ControlAnimationPlayer {
 public:
  explicit ControlAnimationPlayer(const ControlAnimation& animation);

  ui::Control* Control() const;
  void ResolveControlReferences(ui::Control& root);
  static ui::Control* GetControlFromControlPath(std::span<const std::string> path, ui::Control& root);

  bool SetTime(float time);  // whether one of them is still running
  void StartAnimations();
  void StopAnimations(AnimationStopKind stopKind);
  void SaveInitialState();

 private:
  const ControlAnimation& animation;
  std::vector<AnimatedPropertyPlayer> propertyPlayers;
  std::weak_ptr<ui::Control> control;
};

// Plays one animation of a collection on the tree of one control. It can open and close what opens. It goes by the
// game's time: while that stands still, it doesn't end.
class AnimationPlayer final : public IAnimation,
                              public IUiUpdatable,
                              public std::enable_shared_from_this<AnimationPlayer> {
 public:
  explicit AnimationPlayer(std::shared_ptr<const ui::TriggeredAnimation> animation);

  const ui::TriggeredAnimation& TriggeredAnimation() const { return *animation; }
  std::string Name() const { return base::ToText(animation->triggerType); }
  void ResolveControlReferences(Control& root);

  base::Event<>& OnStart() override { return onStart; }
  base::Event<>& OnFinish() override { return onFinish; }
  float TimeScale() const override { return timeScale; }
  void SetTimeScale(float value) override { timeScale = value; }
  bool IsRunning() const { return isRunning; }

  void Start(float timeScale = OwnTimeScale, Caller caller = Caller::current()) override;
  void Play(float timeScale = OwnTimeScale, Caller caller = Caller::current()) override;
  void Stop() override { StopAnimations(AnimationStopKind::Freeze); }
  void Reset() override { StopAnimations(AnimationStopKind::ResetToInitialState); }  // as before its first run
  void Finish() override;
  void Dispose() { Reset(); }
  void StopAnimations(AnimationStopKind stopKind);  // "start" and "end" in the direction of play

  bool SetTime(float time);  // shows that moment; whether it is still running then
  void SaveInitialState();

  void Update(float deltaSeconds) override;
  bool IsFinished() const override { return !isRunning; }

  // Not supported: they throw.
  float Progress() const override;
  void SetProgress(float value) override;
  void Tick(float deltaSeconds) override;

 private:
  void Run(float newTimeScale);

  std::shared_ptr<const ui::TriggeredAnimation> animation;
  std::vector<ControlAnimationPlayer> controlAnimPlayers;
  std::weak_ptr<Control> root;
  base::Event<> onStart, onFinish;
  float currentTime = 0, timeScale = 1;
  bool isRunning = false;
};

// The players of all animations of a collection, in its order.
class AnimationPlayerCollection {
 public:
  using Player = std::shared_ptr<AnimationPlayer>;

  AnimationPlayerCollection(std::shared_ptr<const ui::AnimationCollection> collection, Control& root);

  const ui::AnimationCollection& AnimationCollection() const { return *collection; }
  const std::vector<Player>& Animations() const { return animations; }

  float TimeScale() const { return animations.empty() ? 1 : animations.front()->TimeScale(); }
  void SetTimeScale(float value);
  void SetTime(float time);
  void SaveInitialState();
  void ResetToInitialState() { StopAllAnimations(); }

  // Without an id any will do. The last one that was started or stopped, or none.
  Player MatchingTriggeredAnimation(TriggerType type, std::string_view id = {}) const;  // the first
  std::vector<Player> MatchingTriggeredAnimations(TriggerType type, std::string_view id = {}) const;
  Player StartAnimations(TriggerType type, std::string_view id = {}, float timeScale = IAnimation::OwnTimeScale);
  Player StopAnimations(TriggerType type, std::string_view id = {});  // at their ends
  void StopAllAnimations(AnimationStopKind stopKind = AnimationStopKind::ResetToInitialState);

 private:
  std::shared_ptr<const ui::AnimationCollection> collection;
  std::vector<Player> animations;
};

}  // namespace ui
