#pragma once

#include <optional>
#include <string>

#include "football/animation/AnimationTypes.h"

namespace football {

class FootballerAnimationNode;
class StateFields;

// What a footballer is asked to do in one tick. The state machine takes angles relative to his facing; commands carry
// the same record with angles of the pitch (see RotateByAngle).
struct DravelFootballerStateMachineParameters {
  SpeedCategory speed = SpeedCategory::Stop;  // at the end of the next animation
  float orientation = 0;                      // the facing wanted
  TurnAngleSharpness turnAngleSharpness = TurnAngleSharpness::AllowSharpTurns;
  float direction = 0;  // of the motion, relative to the facing: 0, 90, -90 or 180
  float lookAtDirection = 0;
  float staggerDirection = 0;
  std::optional<float> ballHorizontalDirectionAngle;  // where the coming ball travels to
  bool defensivePosture = false;
  float kickSpeed = 0;
  float kickDirection = 0;
  bool kickLofted = false;
  BallContactType ballContactType = BallContactType::None;
  TrickType trickType = TrickType::None;
  float ballContactHeight = 0;
  float ballBlockDirection = 0;
  int32_t animationVariantSeed = 0;
  PlayerCelebrationAttitude celebrationAttitude = PlayerCelebrationAttitude::None;
  PlayerSpecialActionType specialActionType = PlayerSpecialActionType::None;
  ForceAnimationInterruptType animationInterruptType = ForceAnimationInterruptType::None;
  float distanceToBall = 0;
  bool parametersShouldBeIgnored = false;                  // go on as before: choose no new animation
  const FootballerAnimationNode* animationNode = nullptr;  // play this one, whatever would be chosen
  float animationNodeTargetTime = 0;

  bool IsStop() const { return speed == SpeedCategory::Stop; }
  bool IsExternalInterrupt() const {
    return animationInterruptType != ForceAnimationInterruptType::None ||
           specialActionType != PlayerSpecialActionType::None;
  }
  ForceAnimationInterruptType ExternalInterruptType() const {
    return specialActionType != PlayerSpecialActionType::None ? ForceAnimationInterruptType::InterruptAll
                                                              : animationInterruptType;
  }

  // The ball's direction becomes 0 rather than absent; sharpness, loft and the wish to be ignored stay.
  void Clear();
  // All but the wish to be ignored.
  void CloneInto(DravelFootballerStateMachineParameters& other) const;
  // Turns the angles that belong to the pitch; direction, look and stagger are relative anyway.
  void RotateByAngle(float degrees);

  std::string ToString() const;

  void VisitFields(StateFields& fields);

  // Whether both ask for the same: look, forced animation and the wish to be ignored don't count.
  friend bool operator==(const DravelFootballerStateMachineParameters& a,
                         const DravelFootballerStateMachineParameters& b);
};

}  // namespace football
