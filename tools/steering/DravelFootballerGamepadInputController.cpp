#include "tools/steering/DravelFootballerGamepadInputController.h"

#include "base/Rounding.h"
#include "core/QvLog.h"
#include "core/helpers/StringFormat.h"
#include "football/ball/BallController.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMath.h"
#include "football/views/DravelAnimationControllerView.h"
#include "football/views/RevaziroVivariHostraRunner.h"
#include "platform/frame/FrameTime.h"
#include "platform/input/Input.h"
#include "platform/scene/Scenes.h"

namespace football {
namespace {

using platform::KeyCode;
using Interaction = DravelFootballerGamepadInputController::InteractionDescriptor;

constexpr float Pressed = 0.5f;
constexpr float HardestKick = 65;

struct Control {
  const char* axis;
  struct {
    KeyCode key;
    float value;
  } keys[2];
};

// In the order of the interactions.
constexpr Control Controls[] = {
    {"Joy1Axis1", {{KeyCode::LeftArrow, -1}, {KeyCode::RightArrow, 1}}},
    {"Joy1Axis2", {{KeyCode::DownArrow, 1}, {KeyCode::UpArrow, -1}}},
    {"L1", {{KeyCode::Keypad0, 1}}},
    {"Joy1Axis5", {{KeyCode::LeftShift, 1}, {KeyCode::RightShift, 1}}},
    {"Joy1Axis6", {{KeyCode::LeftControl, 1}}},
    {"Joy1Axis6", {{KeyCode::RightAlt, 1}}},
    {"Joy1Axis6", {{KeyCode::RightControl, 1}}},
    {"Joy1Axis7", {{KeyCode::LeftAlt, 1}}},
    {"R1", {{KeyCode::X, 1}}},
    {"Joy1Axis4", {{KeyCode::Z, 1}}},
};

bool IsPressed(Interaction interaction) {
  return DravelFootballerGamepadInputController::GetAxis(interaction) > Pressed;
}

SpeedCategory GetSpeedCategory() {
  if (IsPressed(Interaction::Sprint)) return SpeedCategory::Sprint;
  if (IsPressed(Interaction::Walk) || IsPressed(Interaction::Jockey)) return SpeedCategory::Walk;
  if (IsPressed(Interaction::Jog) || IsPressed(Interaction::JockeyJog)) return SpeedCategory::Jog;
  return SpeedCategory::Run;
}

}  // namespace

float DravelFootballerGamepadInputController::GetAxis(InteractionDescriptor descriptor) {
  constexpr float DeadZone = 0.1f;
  const Control& control = Controls[size_t(descriptor)];
  for (const auto& [key, value] : control.keys)
    if (key != KeyCode::None && platform::Input().IsKeyHeld(key)) return value;
  const float value = platform::Input().Axis(control.axis);
  return std::abs(value) < DeadZone ? 0 : std::copysign((std::abs(value) - DeadZone) / (1 - DeadZone), value);
}

void DravelFootballerGamepadInputController::OnStart() {
  const auto* view = Node().GetComponent<DravelAnimationControllerView>();
  const auto* body =
      dynamic_cast<const DravelFootballerAnimationController*>(base::Deref(view).AnimationController().get());
  const auto* runner = platform::Scenes().First<RevaziroVivariHostraRunner>();
  FootballMatch& match = base::Deref(base::Deref(runner).Match());
  inputController = std::make_unique<DravelTestInputController>(
      match.MatchContext(), base::Deref(base::Deref(body).GetFootballPlayer()), true);
  inputController->prerecordedInputStates = debugInputs;
}

Vector2 DravelFootballerGamepadInputController::GetInputDirection() const {
  Vector2 direction = {GetAxis(Interaction::Horizontal), -GetAxis(Interaction::Vertical)};
  if (discretizeGamePadSpeed) direction = direction.Normalized();
  if (discretizeGamePadDirection) {
    direction = direction.Normalized();
    direction = Vector2{base::HalfToEven(direction.x), base::HalfToEven(direction.y)}.Normalized();
  }
  return direction;
}

void DravelFootballerGamepadInputController::OnUpdate() {
  if (!debugInputs.empty()) return;
  FootballerInputState state;
  if (const Vector2 direction = GetInputDirection(); direction != Vector2()) {
    state.inputDirection = GFUtil::ConvertDirectionToOrientation({direction.x, 0, direction.y});
    state.speedCategory = GetSpeedCategory();
  }
  state.defensivePosture = IsPressed(Interaction::Jockey) || IsPressed(Interaction::JockeyJog);
  state.orientation = GetOrientation(state);
  ReadKick(state);
  ReadIntercept(state);
  Apply(state);
}

float DravelFootballerGamepadInputController::GetOrientation(const FootballerInputState& state) {
  const float current = Body().CurrentTransform().orientation;
  if (!IsPressed(Interaction::LockOrientation))
    lockedOrientation.reset();
  else if (!lockedOrientation)
    lockedOrientation = current;
  if (lockedOrientation) return *lockedOrientation;
  return state.speedCategory == SpeedCategory::Stop ? current : state.inputDirection;
}

float DravelFootballerGamepadInputController::KickCharge() const {
  if (!kickHoldStartTime) return 0;
  return base::Clamp01(float(platform::Time().Now() - *kickHoldStartTime) / KickFillDuration);
}

// The kick begins when the key is let go, and is wished for until the ball is gone.
void DravelFootballerGamepadInputController::ReadKick(FootballerInputState& state) {
  if (IsPressed(Interaction::Kick)) {
    if (!kickHoldStartTime) kickHoldStartTime = platform::Time().Now();
  } else if (kickHoldStartTime) {
    const float strength = KickCharge() * HardestKick;
    kickHoldStartTime.reset();
    const float direction = state.speedCategory == SpeedCategory::Stop ? state.orientation : state.inputDirection;
    releasedKick = GFUtil::ConvertOrientationToDirection(direction) * strength;
    core::QvLog::Logger()->Info(core::Substitute("KickStrength = {0}", strength));
  }
  if (!Body().HasBall()) releasedKick.reset();
  if (!releasedKick) return;
  state.isKicking = true;
  state.kickVelocity = *releasedKick;
}

// To a ball that he can't reach yet he runs as he is steered.
void DravelFootballerGamepadInputController::ReadIntercept(FootballerInputState& state) {
  constexpr float Reach = 10;
  const bool isHeld = IsPressed(Interaction::Intercept);
  const Vector3 ball = Body().Context()->ballController->GetPosition();
  wantsBall |= isHeld;
  if (Body().HasBall() || Distance(ball, Body().CurrentTransform().position) > Reach) wantsBall = false;
  state.isReceiving = wantsBall;
  if (wantsBall) state.interceptionSpeed = GetSpeedCategory();
  if (!isHeld && inputController->inputState.isReceiving) wantsBall = false;
}

void DravelFootballerGamepadInputController::Apply(const FootballerInputState& state) {
  const double now = platform::Time().Now();
  if (!inputStateChangeTime) {
    if (state != inputController->inputState) inputStateChangeTime = now;
  } else if (now - *inputStateChangeTime > inputSettleTime) {
    inputController->inputState = state;
    inputStateChangeTime.reset();
  }
}

}  // namespace football
