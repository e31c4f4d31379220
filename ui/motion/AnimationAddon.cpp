/*
 * Plays authored animations on a control when something happens to it. A collection, loaded from
 * source or set by code, becomes a set of players, and the handlers pick from them by trigger
 * type. Without players the handlers do nothing, while custom triggers wait in a queue that
 * OnEntityInitialized runs in play mode. previousStates holds the states seen last, so that a
 * change can be told bit by bit.
 */
#include "ui/motion/AnimationAddon.h"

#include "base/Checked.h"
#include "ui/motion/AuthoredFile.h"
#include "ui/overlays/DisplayableControl.h"

namespace ui {
namespace {

// What a change of one state starts: the animations for its coming on, for its going off, and for both.
struct StateTriggers {
  uint64_t state;
  TriggerType on, off, both;
  float timeScaleOn;  // of the last
};

// Disabled has -1 because its shared animation runs forwards on enabling: the bit coming on plays
// it at -1, the bit going off at 1.
constexpr StateTriggers Triggers[] = {
    {VState::Disabled, TriggerType::ControlDisabled, TriggerType::ControlEnabled,
     TriggerType::ControlEnabledAndDisabled, -1},
    {VState::Hovered, TriggerType::ControlHovered, TriggerType::ControlExited, TriggerType::ControlHoveredAndExited, 1},
    {VState::Selected, TriggerType::ControlSelected, TriggerType::ControlDeselected,
     TriggerType::ControlSelectedAndDeselected, 1},
    {VState::Checked, TriggerType::ControlChecked, TriggerType::ControlUnchecked,
     TriggerType::ControlCheckedAndUnchecked, 1},
    {VState::Expanded, TriggerType::ControlExpanded, TriggerType::ControlCollapsed,
     TriggerType::ControlExpandedAndCollapsed, 1},
};

void PlayFor(AnimationPlayer& player, uint64_t previous, uint64_t current) {
  const TriggerType type = player.TriggeredAnimation().triggerType;
  for (const StateTriggers& each : Triggers) {
    const bool wasOn = (previous & each.state) != 0, isOn = (current & each.state) != 0;
    if (wasOn == isOn) continue;
    if (type == (isOn ? each.on : each.off)) return player.Start();
    // The shared animation plays if this bit alone has changed. From 0b01 to 0b11 the difference
    // is 0b10, a single state; from 0b00 to 0b11 it is two, so just the one-way triggers can
    // match.
    const bool isAlone = (previous ^ current) == each.state;
    if (type == each.both && isAlone) return player.Play(isOn ? each.timeScaleOn : -each.timeScaleOn);
  }
}

}  // namespace

void AnimationAddon::Describe(base::Description<AnimationAddon>& type) {
  type.Name("AnimationAddon").Base<Addon>().Property<&AnimationAddon::Source, &AnimationAddon::SetSource>("Source");
}

void AnimationAddon::SetSource(std::string value) {
  if (source == value) return;
  source = std::move(value);
  LoadAnimations();
}

void AnimationAddon::LoadAnimations() {
  // Without an app nothing is loaded yet; source is kept, and OnEntityInitialized calls this
  // again.
  if (!Control() || !Control()->App()) return;
  if (auto collection = LoadAuthored<AnimationCollection>(*Control()->App(), source))
    SetAnimationCollection(std::move(collection));
}

void AnimationAddon::SetAnimationCollection(std::shared_ptr<const AnimationCollection> collection) {
  // Frozen rather than reset, so the control doesn't jump back to its initial state when the
  // collection is exchanged.
  if (players) players->StopAllAnimations(AnimationStopKind::Freeze);
  players = std::make_unique<ui::AnimationPlayerCollection>(std::move(collection), base::Deref(Control()));
}

void AnimationAddon::SetTime(float time, std::string_view triggerName) {
  if (!players) return;
  if (triggerName.empty()) return players->SetTime(time);
  for (const auto& player : players->Animations())
    if (player->Name() == triggerName) return void(player->SetTime(time));
}

// Needs players, which both callers check. The task finishes once the animation has started, not
// when it is over, and fails if none was started for this id.
void AnimationAddon::Run(const CustomTriggerData& trigger) {
  if (auto player = players->StartAnimations(TriggerType::Custom, trigger.id, trigger.timeScale))
    trigger.task->Finish(std::move(player));
  else
    trigger.task->Fail();
}

std::shared_ptr<AnimationAddon::PlayerTask> AnimationAddon::TriggerCustomEvent(std::string id, float timeScale) {
  const CustomTriggerData trigger = {std::move(id), timeScale,
                                     std::make_shared<core::Task<std::shared_ptr<AnimationPlayer>>>()};
  if (players)
    Run(trigger);
  else
    preTriggeredCustomAnimations.push_back(trigger);
  return trigger.task;
}

std::shared_ptr<AnimationPlayer> AnimationAddon::FinishAnimations(TriggerType type, std::string_view id) {
  if (players) return players->StopAnimations(type, id);
  // Before there are players, ending a custom animation means taking its triggers out of the
  // queue, so that they don't start later.
  if (type == TriggerType::Custom)
    std::erase_if(preTriggeredCustomAnimations, [&](const auto& each) { return each.id == id; });
  return nullptr;
}

void AnimationAddon::StopAllAnimations(AnimationStopKind stopKind) {
  if (players) players->StopAllAnimations(stopKind);
  preTriggeredCustomAnimations.clear();
}

void AnimationAddon::OnEntityInitialized() {
  Addon::OnEntityInitialized();
  ui::Control& control = *Control();
  // Taken before anything is played, so the states that the control begins with don't count as
  // changes.
  previousStates = control.States();
  LoadAnimations();
  if (players && Application::IsInPlayMode()) {
    StartOpeningAnimations();
    // The queue is emptied before the loop runs over what it held. Players are checked for each
    // trigger, since what a finished task sets off may take them away.
    for (const auto& trigger : std::exchange(preTriggeredCustomAnimations, {}))
      if (players) Run(trigger);
  }
  if (control.App())
    SafeSubscribe(EventProperty(*control.App(), GlobalEvents::GlobalEvent), {this, &AnimationAddon::OnGlobalEvent});
  SafeSubscribe(control.Click(), {this, &AnimationAddon::OnClick});
  SafeSubscribe(control.MousePress(), {this, &AnimationAddon::OnMousePress});
  SafeSubscribe(control.MouseRelease(), {this, &AnimationAddon::OnMouseRelease});
  SafeSubscribe(control.StateChanged(), {this, &AnimationAddon::OnStateChanged});
}

void AnimationAddon::StartOpeningAnimations() {
  auto* displayable = dynamic_cast<DisplayableControl*>(Control());
  // Other controls start their opening animation here, while a displayable one is handed its
  // animations for opening and closing. The shared one fills both places if neither single one
  // exists.
  if (!displayable) return void(players->StartAnimations(TriggerType::OnStart));
  const auto open = players->MatchingTriggeredAnimation(TriggerType::OnStart);
  const auto close = players->MatchingTriggeredAnimation(TriggerType::OnClose);
  const auto both = players->MatchingTriggeredAnimation(TriggerType::OnStartAndClose);
  if (open) displayable->SetOpenAnimation(open);
  if (close) displayable->SetCloseAnimation(close);
  if (open || close || !both) return;
  displayable->SetOpenAnimation(both);
  displayable->SetCloseAnimation(both);
}

void AnimationAddon::OnDestroy() {
  Addon::OnDestroy();
  if (players) players->StopAllAnimations();
  // Handlers that are called after this find no players and return.
  players.reset();
}

void AnimationAddon::OnGlobalEvent(EventArgument& argument) {
  const std::string& id = GlobalEvents::GlobalEvent.GetContext(argument).id;
  if (players && !id.empty()) players->StartAnimations(TriggerType::GlobalEvent, id);
}

void AnimationAddon::OnClick() {
  if (players) players->StartAnimations(TriggerType::MouseClick);
}
void AnimationAddon::OnMousePress() { PlayThereAndBack(TriggerType::MousePress, TriggerType::MousePressAndRelease, 1); }
void AnimationAddon::OnMouseRelease() {
  PlayThereAndBack(TriggerType::MouseRelease, TriggerType::MousePressAndRelease, -1);
}

void AnimationAddon::PlayThereAndBack(TriggerType single, TriggerType paired, float timeScale) {
  // A one-way animation takes precedence over the shared one. That is played on with a positive or
  // negative scale instead of being started over, so press and release move the same animation
  // there and back.
  if (!players || players->StartAnimations(single)) return;
  for (const auto& player : players->MatchingTriggeredAnimations(paired)) player->Play(timeScale);
}

void AnimationAddon::OnStateChanged() {
  const uint64_t states = Control()->States();
  if (!players || states == previousStates) return;
  const uint64_t previous = std::exchange(previousStates, states);
  // A copy of the list, so the loop stays valid if playing changes the players. previousStates is
  // already updated, so a change made meanwhile is compared with the new states.
  const auto animations = players->Animations();
  for (const auto& player : animations) PlayFor(*player, previous, states);
}

}  // namespace ui
