#pragma once

#include <cstdint>

namespace football {

class StateFields;

// How good a player is at what, for the simulation: speeds in m/s, the rest as the rules that read it say.
struct PlayerStatsModel {
  float runSpeed = 5;
  float sprintSpeed = 7;
  float dribbleJogSpeed = 3;
  float dribbleRunSpeed = 5;
  float dribbleSprintSpeed = 7;
  float dribbleAccelerationFactor = 1;
  float locomotionFakeAccelerationFactor = 1;
  float locomotionFrom0AccelerationFactor = 1;
  float passAccuracy = 1;
  float receiveCapability = 1;
  float interceptionPredictionTime = 0.33f;
  float markingCapability = 1;
  float positioningCapability = 1;
  float goalkeeping = 1;
  float physicalBalance = 1;
  float physicalReaction = 1;
  float standingTackle = 1;
  float slidingTackle = 0;
  float shootingAccuracy = 1;
  float shootingPower = 40;
  float mentalWorkRate = 0.5f;
  float goalkeeperPositioning = 1;
  float goalkeeperMentalVision = 1;
  float physicalStamina = 1;
  float ballGuarding = 1;
  float goalkeeperReflexes = 0;
  float goalkeeperMiscalulation = 0;

  enum class StatName : int32_t {
    StatRunSpeed,
    StatSprintSpeed,
    StatDribbleRunSpeed,
    StatDribbleSprintSpeed,
    StatDribbleAccelerationFactor,
    StatLocomotionFakeAccelerationFactor,
    StatLocomotionFrom0AccelerationFactor,
    StatPassAccuracy,
    StatReceiveCapability,
    StatInterceptionPredictionTime,
    StatMarkingCapability,
    StatPositioningCapability,
    StatGoalkeeping,
    StatPhysicalBalance,
    StatPhysicalReaction,
    StatStandingTackle,
    StatSlidingTackle,
    StatShootingAccuracy,
    StatShootingPower,
    StatMentalWorkRate,
    StatGoalkeeperPositioning,
    StatGoalkeeperMentalVision,
    StatPhysicalStamina,
    StatBallGuarding,
  };

  // Throws for a number that names no statistic.
  float GetStat(StatName name) const;

  // Whoever can neither run nor keep a goal is a mistake of the set-up.
  bool IsValid() const { return (runSpeed >= 0.1f && sprintSpeed >= 0.1f) || goalkeeping >= 0.1f; }

  void VisitFields(StateFields& fields);

  friend bool operator==(const PlayerStatsModel&, const PlayerStatsModel&) = default;
};

}  // namespace football
