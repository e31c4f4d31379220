#pragma once

#include <memory>
#include <optional>

#include "platform/scene/Component.h"
#include "tools/animationtests/DravelTestInputController.h"

namespace football {

// Lets a developer play the footballer on whose node it sits, in a scene whose match is played by a
// RevaziroVivariHostraRunner. It writes what the DravelTestInputController carries out.
//
//   arrows, left stick      where he goes        Shift  sprint   Ctrl  walk   Alt  jog
//   X, right shoulder       held: the kick gets harder; let go: he kicks, if he has the ball
//   keypad 0, left shoulder he takes the ball, as long as it is held
//   Z                       he keeps his facing  right Alt, Ctrl  a defender's posture, walking or jogging
class DravelFootballerGamepadInputController final : public platform::Behaviour {
 public:
  static constexpr const char* Help =
      "arrows run   Shift sprint   Alt jog   Ctrl walk   Z keep facing\n"
      "X hold and let go: kick   keypad 0 take the ball   right Alt, right Ctrl defend";
  static constexpr float KickFillDuration = 0.7f;

  enum class InteractionDescriptor {
    Horizontal,
    Vertical,
    Intercept,
    Sprint,
    Walk,
    Jockey,
    JockeyJog,
    Jog,
    Kick,
    LockOrientation,
  };

  bool discretizeGamePadSpeed = true;  // the stick is either at rest or at its end
  bool discretizeGamePadDirection = false;
  float inputSettleTime = 0.2f;                                               // a new wish has to last so long
  std::vector<DravelTestInputController::PrerecordedInputState> debugInputs;  // if there are any, nobody steers

  DravelTestInputController& InputController() const { return base::Deref(inputController); }
  float KickCharge() const;  // from 0 to 1

  static float GetAxis(InteractionDescriptor descriptor);

 private:
  void OnStart() override;
  void OnUpdate() override;

  DravelFootballerAnimationController& Body() const { return inputController->FootballPlayer().AnimationController(); }
  Vector2 GetInputDirection() const;
  float GetOrientation(const FootballerInputState& state);
  void ReadKick(FootballerInputState& state);
  void ReadIntercept(FootballerInputState& state);
  void Apply(const FootballerInputState& state);

  std::unique_ptr<DravelTestInputController> inputController;
  std::optional<double> kickHoldStartTime;
  std::optional<Vector3> releasedKick;  // until he has kicked
  bool wantsBall = false;               // until he has been told
  std::optional<float> lockedOrientation;
  std::optional<double> inputStateChangeTime;  // since when the wish is another one than that in force
};

}  // namespace football
