#pragma once

#include "core/Task.h"
#include "ui/motion/AnimationPlayer.h"
#include "ui/tree/Component.h"

namespace ui {

// Gives its control the animations of a file. They play when what starts them happens; those for the start and the end
// of what opens become its open and close animations.
//
//   card->AddComponent<AnimationAddon>()->SetSource("UI/Animations/PlayerCardControl.panim.json");
//   addon->TriggerCustomEvent("FadeIn")->OnSuccess([](const auto& player) { ... });  // it has begun
class AnimationAddon : public Addon {
 public:
  using PlayerTask = core::ITask<std::shared_ptr<AnimationPlayer>>;

  static void Describe(base::Description<AnimationAddon>& type);

  const std::string& Source() const { return source; }
  void SetSource(std::string value);
  void LoadAnimations();  // once its control belongs to an application
  void SetAnimationCollection(std::shared_ptr<const AnimationCollection> collection);
  ui::AnimationPlayerCollection* AnimationPlayerCollection() const { return players.get(); }  // none without a file

  void SetTime(float time, std::string_view triggerName = {});

  // Until its control has started, the animations wait. The task brings the last one that was started, or fails when
  // there is none of that id.
  std::shared_ptr<PlayerTask> TriggerCustomEvent(std::string id, float timeScale = IAnimation::OwnTimeScale);
  std::shared_ptr<AnimationPlayer> FinishAnimations(TriggerType type, std::string_view id = {});
  void StopAllAnimations(AnimationStopKind stopKind = AnimationStopKind::ResetToInitialState);

 protected:
  void OnEntityInitialized() override;
  void OnDestroy() override;

 private:
  struct CustomTriggerData {
    std::string id;
    float timeScale;
    std::shared_ptr<core::Task<std::shared_ptr<AnimationPlayer>>> task;
  };

  void StartOpeningAnimations();
  void Run(const CustomTriggerData& trigger);
  void PlayThereAndBack(TriggerType single, TriggerType paired, float timeScale);
  void OnGlobalEvent(EventArgument& argument);
  void OnClick();
  void OnMousePress();
  void OnMouseRelease();
  void OnStateChanged();

  std::vector<CustomTriggerData> preTriggeredCustomAnimations;
  std::string source;
  uint64_t previousStates = 0;
  std::unique_ptr<ui::AnimationPlayerCollection> players;
};

}  // namespace ui
