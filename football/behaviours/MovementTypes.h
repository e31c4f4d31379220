#pragma once

#include <optional>

#include "base/EnumNames.h"
#include "football/match/FootballMath.h"
#include "football/match/PlayerId.h"

// What the behaviours that move a player hand to each other.
namespace football {

class StateFields;

// A wish to move.
struct InputVelocity {
  Vector3 desiredPoint;
  Vector3 inputDirection;  // of length 1, over the ground
  float inputVelocityFloat = 0;

  SpeedCategory InputSpeedCategory() const { return GFUtil::FloatToEnumVelocity(inputVelocityFloat); }

  void VisitFields(StateFields& fields);
};

// How a player would move by himself, to be mixed with what somebody tells him.
struct AutoMovement {
  Vector3 movement;         // m/s
  Vector3 lookAtDirection;  // of length 1
  float autoBias = 0;       // from 0 to 1: how much it counts
};

// Whom a player marks, for those who watch him do it.
struct MarkingLogData {
  PlayerId markedOpponentId;
  std::optional<Vector3> desiredMarkedPosition;
  std::optional<float> markingBias;
};

// The behaviours that may move a player. Their names are for people.
enum class MovementBehaviourType : int32_t {
  None,
  SupportPlayer,
  AttackingRun,
  GoForTheBall,
  Hunting,
  TryGetToTheBall,
  ApproachAndMirror,
  StrategyOutput,
};

constexpr auto EnumNames(MovementBehaviourType) {
  using enum MovementBehaviourType;
  return std::to_array<base::EnumName<MovementBehaviourType>>({{None, "\t "},
                                                               {SupportPlayer, "Support"},
                                                               {AttackingRun, "Attacking Run"},
                                                               {GoForTheBall, "Go For The Ball"},
                                                               {Hunting, "Hunt Movement"},
                                                               {TryGetToTheBall, "Try Get To Ball"},
                                                               {ApproachAndMirror, "Approach & Mirror"},
                                                               {StrategyOutput, "Strategy"}});
}

}  // namespace football
