/*
 * Lets the user steer the goalkeeper with a joystick on the screen. A finger's pull becomes a
 * stick value from -0.5 to 0.5 on each axis, GetTargetPosition turns that into a point in the
 * goal, and the target shows it there. By reaction, letting go stores a dive in released, which
 * the next Tick sends. By prediction, the finger just moves the target, and a timer that starts
 * with the shot sends the dive. Both ways end in Dive, which switches the input off before it
 * passes the dive on.
 */
#include "screens/match/GoalkeeperControllers.h"

#include "base/math/SmoothStep.h"
#include "football/ball/AnimateWave.h"
#include "match/mechanics/SlingshotUtil.h"
#include "match/scene/MatchSceneReferences.h"
#include "match/scene/TimescaleController.h"
#include "match/settings/SimulationSettings.h"
#include "platform/frame/FrameTime.h"
#include "screens/match/UserInputManager.h"

namespace screens {
namespace {

using match::CameraHolder;
using match::CameraType;
using match::HighlightContextBase;
using match::Vector2;
using match::Vector3;

const match::GoalkeeperSettings& Settings() { return match::SimulationSettings::I().goalkeeperSettings; }

// Behind the user's goal, on the line from the shooter.
void PlaceCamera(const HighlightContextBase& context) {
  match::CameraMount* camera = CameraHolder::GetCamera(CameraType::Goalkeeper);
  if (!camera) return;
  constexpr int32_t User = HighlightContextBase::GetMyTeamId();
  const float toGoal = context.GetBallDistanceFromGoal(User);
  const match::CameraTargets targets = {context.GetPlayerPosition(context.VeskDesignatedPlayerId()),
                                        context.GetGoalPosition(User)};
  camera->standsAt = match::PlaceBehindGoal(targets, Settings().defenseCameraDistanceScaled.Evaluate(toGoal),
                                            Settings().defenseCameraOffset.Evaluate(toGoal));
}

void SetNetAlpha(float value) {
  const auto* scene = match::MatchSceneReferences::Instance();
  // Does nothing where the scene or its net is missing.
  if (scene && scene->goalNetAway) scene->goalNetAway->SetGoalNetAlpha(value);
}

}  // namespace

// --- By reaction -----------------------------------------------------------------------------------------------------

void GoalkeeperJoystickReactionInputController::Describe(
    base::Description<GoalkeeperJoystickReactionInputController>& type) {
  using Self = GoalkeeperJoystickReactionInputController;
  type.Name("GoalkeeperJoystickReactionInputController").Base<InputController>();
  ui::SkinParts<&Self::joystickBase, &Self::joystickHead>(type);
}

void GoalkeeperJoystickReactionInputController::OnDestroy() {
  InputController::OnDestroy();
  target = nullptr;
}

void GoalkeeperJoystickReactionInputController::EnableInput() {
  InputController::EnableInput();
  target = nullptr;
  // A dive left over from an earlier turn would otherwise be sent by the first Tick of this one.
  released.reset();
  SetJoystickHeadPosition({});
  PlaceCamera(*Context());
  CameraHolder::SetPriority(CameraType::Goalkeeper, 101);  // over the one that watched the pass
  SetNetAlpha(Settings().goalNetAlpha);
  ListenToFingers(true);
}

void GoalkeeperJoystickReactionInputController::DisableInput() {
  InputController::DisableInput();
  ListenToFingers(false);
  // After a dive the target stays in view until the outro ends. It goes at once if the highlight
  // is already finished.
  if (Context() && Context()->IsFinished()) target = nullptr;
}

void GoalkeeperJoystickReactionInputController::OnHighlightOutroEnd() {
  // Takes back what EnableInput did to camera and net. DisableInput leaves both alone, so the view
  // from behind the goal lasts beyond the dive.
  CameraHolder::SetPriority(CameraType::Goalkeeper, 0);
  SetNetAlpha(1);
  target = nullptr;
}

// The camera follows its settings, and the screen's shape.
void GoalkeeperJoystickReactionInputController::Tick(float) {
  if (Enabled() && Context()->IsTimeFrozen()) PlaceCamera(*Context());
  // Emptied as it is read, so a dive goes out once at most, and one that finds the input disabled
  // is dropped. Dive also stops listening to fingers, which this way doesn't happen in the middle
  // of a finger event.
  if (const auto dive = std::exchange(released, std::nullopt); dive && Enabled()) Dive(*dive);
}

match::GoalkeeperTarget& GoalkeeperJoystickReactionInputController::ShowTarget() {
  // Created when first needed, so no target shows until a finger takes the joystick or, by
  // prediction, the shot is under way.
  if (!target) target = std::make_unique<match::GoalkeeperTarget>(*Context(), Mode());
  return *target;
}

void GoalkeeperJoystickReactionInputController::Dive(const match::DiveInputData& dive) {
  // The input is off before the manager acts on the dive, so no further finger event can add a
  // second one.
  DisableInput();
  Manager().SetInputData(Context()->MyGoalkeeper(), std::make_shared<match::DiveInputData>(dive));
}

bool GoalkeeperJoystickReactionInputController::IsOnJoystick(Vector2 position) const {
  const ui::Control* hit = Manager().GetControlHit(position);
  return hit == joystickBase.get() || hit == joystickHead.get();
}

// From where the finger came down, not from the joystick's middle.
Vector2 GoalkeeperJoystickReactionInputController::GetNormalizedValue(const match::Finger& finger) const {
  const Vector2 way = finger.position - finger.startPosition;
  const ui::UiBounds size = joystickBase->BoundsOnScreen();
  // A pull as long as the joystick is wide gives the full 0.5: with a width of 200, a pull of 100
  // gives 0.25, and anything beyond 200 is cut off. The vertical sign is turned round, so a
  // negative y means the upper half of the goal.
  return {std::clamp(way.x / (2 * size.width), -0.5f, 0.5f), std::clamp(-way.y / (2 * size.height), -0.5f, 0.5f)};
}

void GoalkeeperJoystickReactionInputController::SetJoystickHeadPosition(Vector2 stick) {
  const auto place = std::make_shared<ui::AlignmentItemSettings>();
  place->SetHorizontalCenter(ui::Percents(100 * stick.x));
  place->SetVerticalCenter(ui::Percents(100 * stick.y));
  joystickHead->SetItemSettings(place);
}

Vector3 GoalkeeperJoystickReactionInputController::GetTargetPosition(Vector2 stick) const {
  const Vector2 goal = Context()->GoalSize();
  // The added 0.5 turns the stick value into a share from 0 to 1. In a goal 7.32 wide and 2.44
  // high, a resting stick gives height 1.22 and side 0, and a stick.x of 0.25 gives about -2.52.
  // SmoothStep flattens towards the ends, so the target moves more finely near the frame.
  return {-HighlightContextBase::GoalLineX, base::SmoothStep(goal.y, 0, stick.y + 0.5f),
          base::SmoothStep(goal.x / 2, -goal.x / 2, stick.x + 0.5f)};
}

// The first finger on the joystick has it. One that rested beside it must pull, or the target would jump back.
void GoalkeeperJoystickReactionInputController::OnFingerUpdate(const match::Finger& finger) {
  const bool onlyRests = finger.downTime < freeSince && finger.IsWhereItBegan();
  // The place where the finger came down decides, so one that slides onto the joystick from
  // elsewhere isn't taken.
  const bool isFirst =
      !Fingers().IsAnyTaken() && !onlyRests && IsMeantForThis(finger) && IsOnJoystick(finger.startPosition);
  if (isFirst) Fingers().Take(finger);
  if (!Fingers().HasTaken(finger)) return;
  const Vector2 stick = GetNormalizedValue(finger);
  SetJoystickHeadPosition(stick);
  ShowTarget().SetPosition(GetTargetPosition(stick));
}

void GoalkeeperJoystickReactionInputController::OnFingerUp(const match::Finger& finger) {
  if (!Fingers().HasTaken(finger)) return;
  // Compared with a finger's downTime in OnFingerUpdate, so both must run on the same clock.
  freeSince = platform::Time().UnscaledNow();
  SetJoystickHeadPosition({});
  // By prediction just the head springs back; the target stays where the finger left it, and the
  // timer sends the dive. A cancelled finger sends none by reaction either.
  if (!IsReaction(Mode()) || finger.isCancelled) return;
  // Worked out from the finger itself, so it doesn't matter that the head has already been put
  // back.
  released.emplace().diveDirection = GetTargetPosition(GetNormalizedValue(finger));
}

// --- By prediction ---------------------------------------------------------------------------------------------------

void GoalkeeperJoystickPredictionInputController::Describe(
    base::Description<GoalkeeperJoystickPredictionInputController>& type) {
  type.Name("GoalkeeperJoystickPredictionInputController").Base<GoalkeeperJoystickReactionInputController>();
}

void GoalkeeperJoystickPredictionInputController::EnableInput() {
  GoalkeeperJoystickReactionInputController::EnableInput();
  const HighlightContextBase& context = *Context();
  shotDistance = context.GetBallDistanceFromGoal(context.GetMyTeamId());
  normalizedStat = match::SlingshotUtil::GetNormalizedShootingDiff(context.VeskDesignatedPlayerId(),
                                                                   context.DefendingGoalkeeperPlayerId());
  // A negative maxTime means that the shot hasn't been seen yet; Tick waits for it and then sets
  // both.
  timer = maxTime = -1;
  secondsSinceShot = 0;
  userGaveInput = false;
}

// The target keeps away from the frame, the more so the farther the shot comes.
Vector3 GoalkeeperJoystickPredictionInputController::GetTargetPosition(Vector2 stick) const {
  // With a margin of 0.3 in a goal 7.32 wide and 2.44 high, the target's height runs from 0.3 to
  // 1.84 and its side from -3.06 to 3.06. The margin has to stay below a third of the goal's
  // height, or up and down would change places.
  const float margin = Settings().gkRainbowTarget.GetMaxOffsetToPost(shotDistance, normalizedStat);
  const Vector2 goal = Context()->GoalSize();
  const float reach = goal.x / 2 - 2 * margin;
  return {-HighlightContextBase::GoalLineX, base::SmoothStep(goal.y - 2 * margin, margin, stick.y + 0.5f),
          base::SmoothStep(reach, -reach, stick.x + 0.5f)};
}

void GoalkeeperJoystickPredictionInputController::OnFingerUpdate(const match::Finger& finger) {
  GoalkeeperJoystickReactionInputController::OnFingerUpdate(finger);
  // Once true it stays so for the turn, even after the finger has gone, because the dive is sent
  // later.
  userGaveInput = userGaveInput || Fingers().HasTaken(finger);
}

void GoalkeeperJoystickPredictionInputController::Tick(float deltaTime) {
  GoalkeeperJoystickReactionInputController::Tick(deltaTime);
  const HighlightContextBase& context = *Context();
  // Comes before the check below, so the target's scale keeps up even after the input has been
  // disabled.
  if (target) target->UpdateScale(context);
  if (!Enabled() || !context.IsShotUnderWay()) return;
  if (maxTime < 0) {
    // The keeper gets a part of the ball's flight time, chosen by normalizedStat: a flight of 0.8
    // seconds and a multiplier of 0.5 leave 0.4 seconds.
    maxTime = timer =
        context.ShootContext()->ShootTime() * Lerp(Settings().goalkeeperTimeToInputMultiplier, normalizedStat);
    // Without a touch so far the target is placed at the stick's rest position. The steps below
    // rely on there being one.
    if (!target) ShowTarget().SetPosition(GetTargetPosition({}));
    return;
  }
  const auto* time = match::TimescaleController::Instance();
  // The countdown follows the match's time scale, while secondsSinceShot doesn't. At a scale of
  // 0.25 a frame of 0.016 takes 0.004 off the timer but adds the full 0.016 below. Stopping at 0
  // keeps the share passed to UpdateTime from going past 1.
  timer = std::max(timer - deltaTime * (time ? time->CurrentTimeScale() : 1), 0.f);
  secondsSinceShot += deltaTime;
  target->UpdateTime(1 - timer / maxTime);
  if (timer > 0) return;
  match::DiveInputData dive;
  dive.diveDirection = target->Position();
  dive.userGaveInput = userGaveInput;
  dive.greenCircleRadius = target->GreenRadius();
  dive.timeForInput = secondsSinceShot;
  // Disables the input, so the next Tick returns early and the dive isn't sent again.
  Dive(dive);
}

}  // namespace screens
