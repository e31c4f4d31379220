/*
 * Plays the animations of a collection on a control's tree. A player that is started registers for
 * updates; each Update moves its time by the time scale and passes it through the control players
 * to their properties, until none is still running. Controls are held weakly and looked up by
 * ResolveControlReferences, which has to come before playing; the collection's constructor does it
 * for all its players. Start, Play, Update and the ways to stop share the current time, the time
 * scale and the running flag.
 */
#include "ui/motion/AnimationPlayer.h"

#include "core/QvLog.h"
#include "ui/tree/Application.h"

namespace ui {
namespace {

// Each handler has its own try, so one that throws is logged and neither keeps the others from
// being called nor breaks off the player's own work.
void RaiseGuarded(const base::Event<>& event) {
  event.ForEach([](const auto& handler) {
    try {
      handler();
    } catch (...) {
      core::QvLog::FatalError("Unhandled error from animation handler", base::Exception::Current());
    }
  });
}

}  // namespace

// The animation is kept by reference, so it must outlive this player. AnimationPlayer sees to that
// by sharing its ownership.
ControlAnimationPlayer::ControlAnimationPlayer(const ControlAnimation& animation)
    : animation(animation), propertyPlayers(animation.properties.begin(), animation.properties.end()) {}

// The pointer returned doesn't keep the control alive, so the methods below ask for it anew at
// each call instead of storing it.
Control* ControlAnimationPlayer::Control() const {
  const auto alive = control.lock();
  return alive && !alive->IsDestroyed() ? alive.get() : nullptr;
}

void ControlAnimationPlayer::ResolveControlReferences(ui::Control& root) {
  control = Weak(GetControlFromControlPath(animation.controlPath, root));
}

Control* ControlAnimationPlayer::GetControlFromControlPath(std::span<const std::string> path, ui::Control& root) {
  ui::Control* found = &root;
  for (const std::string& id : path) {
    // An empty id ends the way at the control reached so far, while an id that isn't found gives
    // null. For "front", "title" the second is looked for from the control that the first one
    // found.
    if (id.empty() || !found) break;
    found = found->GetById(id);
  }
  return found;
}

bool ControlAnimationPlayer::SetTime(float time) {
  bool isRunning = false;
  if (ui::Control* target = Control())
    for (auto& player : propertyPlayers) isRunning |= player.SetTime(time, *target);
  return isRunning;
}

void ControlAnimationPlayer::StartAnimations() {
  if (ui::Control* target = Control())
    for (auto& player : propertyPlayers) player.StartAnimation(*target);
}

void ControlAnimationPlayer::StopAnimations(AnimationStopKind stopKind) {
  if (ui::Control* target = Control())
    for (auto& player : propertyPlayers) player.StopAnimation(*target, stopKind);
}

void ControlAnimationPlayer::SaveInitialState() {
  if (ui::Control* target = Control())
    for (auto& player : propertyPlayers) player.SaveInitialState(*target);
}

// The parameter has been moved from by the time the control players are built, so they read the
// member, which is declared before them and thus set first.
AnimationPlayer::AnimationPlayer(std::shared_ptr<const ui::TriggeredAnimation> triggered)
    : animation(std::move(triggered)),
      controlAnimPlayers(animation->controlAnimations.begin(), animation->controlAnimations.end()) {}

void AnimationPlayer::ResolveControlReferences(Control& newRoot) {
  root = Weak(&newRoot);
  for (auto& player : controlAnimPlayers) player.ResolveControlReferences(newRoot);
}

void AnimationPlayer::Run(float newTimeScale) {
  isRunning = true;
  // The control's own application goes first; the current one serves when the control is gone or
  // belongs to none.
  const auto control = root.lock();
  const Application* app = control && control->App() ? control->App() : Application::CurrentApp();
  // Registering takes a weak pointer to this player, so it must be owned by a shared_ptr;
  // otherwise that pointer is empty.
  if (app && app->Infrastructure())
    app->Infrastructure()->RegisterUpdatable(std::weak_ptr<IUiUpdatable>(weak_from_this()));
  // A scale that isn't finite leaves the player's own in place.
  if (std::isfinite(newTimeScale)) timeScale = newTimeScale;
}

void AnimationPlayer::Start(float newTimeScale, Caller) {
  Run(newTimeScale);
  // Run has to come first, as it sets the scale that decides this. An animation of 0.3 seconds at
  // a scale of -1 begins at 0.3.
  currentTime = timeScale < 0 ? animation->GetEndTime() : 0;
  for (auto& player : controlAnimPlayers) player.StartAnimations();
  RaiseGuarded(onStart);
}

// Goes on from the current time instead of starting over, and doesn't raise OnStart.
void AnimationPlayer::Play(float newTimeScale, Caller) {
  Run(newTimeScale);
  const float end = animation->GetEndTime();
  // The last update may have gone past either end: with an end of 0.3, a time of 0.35 goes back to
  // 0.3. Played backwards, a time of 0 or less has nothing left to play, so it begins again from
  // the end.
  currentTime = std::clamp(currentTime, 0.0f, end);
  if (currentTime == 0 && timeScale < 0) currentTime = end;
  for (auto& player : controlAnimPlayers) player.StartAnimations();
}

// Tells the handlers of OnFinish, which Stop and Reset don't. They are called last, so they find
// the player stopped.
void AnimationPlayer::Finish() {
  StopAnimations(AnimationStopKind::FinishToEnd);
  RaiseGuarded(onFinish);
}

void AnimationPlayer::StopAnimations(AnimationStopKind stopKind) {
  using enum AnimationStopKind;
  isRunning = false;
  // Backwards, the end of play is at time 0, so the two kinds change places before the properties
  // get them. At a scale of -1, FinishToEnd leaves the time at 0. Freeze and ResetToInitialState
  // mean the same both ways.
  if (timeScale < 0 && stopKind == FinishToEnd)
    stopKind = ResetToStart;
  else if (timeScale < 0 && stopKind == ResetToStart)
    stopKind = FinishToEnd;
  // Freeze keeps the time, so that Play can go on from there.
  if (stopKind != Freeze) currentTime = stopKind == FinishToEnd ? animation->GetEndTime() : 0;
  for (auto& player : controlAnimPlayers) player.StopAnimations(stopKind);
}

// The player's own current time stays as it was, so an update after this carries on from that and
// not from the time shown here.
bool AnimationPlayer::SetTime(float time) {
  bool isAnyRunning = false;
  for (auto& player : controlAnimPlayers) isAnyRunning |= player.SetTime(time);
  return isAnyRunning;
}

void AnimationPlayer::SaveInitialState() {
  for (auto& player : controlAnimPlayers) player.SaveInitialState();
}

void AnimationPlayer::Update(float deltaSeconds) {
  // At a scale of -2, a step of 0.1 seconds goes back by 0.2.
  currentTime += timeScale * deltaSeconds;
  if (SetTime(currentTime)) return;
  // Cleared before the handlers are called: one that starts the player again sets it, and clearing
  // it afterwards would undo that.
  isRunning = false;
  RaiseGuarded(onFinish);
}

float AnimationPlayer::Progress() const { throw base::NotImplementedException(); }
void AnimationPlayer::SetProgress(float) { throw base::NotImplementedException(); }
void AnimationPlayer::Tick(float) { throw base::NotImplementedException(); }

AnimationPlayerCollection::AnimationPlayerCollection(std::shared_ptr<const ui::AnimationCollection> source,
                                                     Control& root)
    : collection(std::move(source)) {
  for (const auto& animation : collection->triggeredAnimations) {
    // The pointer leads to one animation but shares ownership of the whole collection, so the
    // animation stays valid even when a player outlives this object.
    animations.push_back(
        std::make_shared<AnimationPlayer>(std::shared_ptr<const ui::TriggeredAnimation>(collection, &animation)));
    animations.back()->ResolveControlReferences(root);
  }
}

void AnimationPlayerCollection::SetTimeScale(float value) {
  for (const Player& player : animations) player->SetTimeScale(value);
}
void AnimationPlayerCollection::SetTime(float time) {
  for (const Player& player : animations) player->SetTime(time);
}
void AnimationPlayerCollection::SaveInitialState() {
  for (const Player& player : animations) player->SaveInitialState();
}

AnimationPlayerCollection::Player AnimationPlayerCollection::MatchingTriggeredAnimation(TriggerType type,
                                                                                        std::string_view id) const {
  for (const Player& player : animations)
    if (player->TriggeredAnimation().Matches(type, id)) return player;
  return nullptr;
}

std::vector<AnimationPlayerCollection::Player> AnimationPlayerCollection::MatchingTriggeredAnimations(
    TriggerType type, std::string_view id) const {
  std::vector<Player> matching;
  for (const Player& player : animations)
    if (player->TriggeredAnimation().Matches(type, id)) matching.push_back(player);
  return matching;
}

AnimationPlayerCollection::Player AnimationPlayerCollection::StartAnimations(TriggerType type, std::string_view id,
                                                                             float timeScale) {
  // The list holds its own pointers, so the players stay alive through the loop even if a handler
  // lets go of this collection.
  const auto matching = MatchingTriggeredAnimations(type, id);
  for (const Player& player : matching) player->Start(timeScale);
  return matching.empty() ? nullptr : matching.back();
}

AnimationPlayerCollection::Player AnimationPlayerCollection::StopAnimations(TriggerType type, std::string_view id) {
  const auto matching = MatchingTriggeredAnimations(type, id);
  // This also finishes players that weren't running, and their OnFinish handlers are called as
  // well.
  for (const Player& player : matching) player->Finish();
  return matching.empty() ? nullptr : matching.back();
}

void AnimationPlayerCollection::StopAllAnimations(AnimationStopKind stopKind) {
  // Unlike the method above, this doesn't raise OnFinish.
  for (const Player& player : animations) player->StopAnimations(stopKind);
}

}  // namespace ui
