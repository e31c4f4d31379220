/*
 * Gives access to a player's statistics in two ways: GetStat picks one by its enum value, and
 * VisitFields shows them all to a visitor by name. The two do not cover the same set, as
 * dribbleJogSpeed, goalkeeperReflexes and goalkeeperMiscalulation have no StatName and are reached
 * only through VisitFields or directly. A new statistic therefore needs a line in VisitFields, and
 * an enum value with a case in GetStat only if it is to be asked for by name.
 */
#include "football/match/PlayerStatsModel.h"

#include "base/Exception.h"
#include "football/match/StateFields.h"

namespace football {

float PlayerStatsModel::GetStat(StatName name) const {
  // There is no default case, so a compiler that checks switches over enums can point out a value
  // that was forgotten here.
  switch (name) {
    case StatName::StatRunSpeed: return runSpeed;
    case StatName::StatSprintSpeed: return sprintSpeed;
    case StatName::StatDribbleRunSpeed: return dribbleRunSpeed;
    case StatName::StatDribbleSprintSpeed: return dribbleSprintSpeed;
    case StatName::StatDribbleAccelerationFactor: return dribbleAccelerationFactor;
    case StatName::StatLocomotionFakeAccelerationFactor: return locomotionFakeAccelerationFactor;
    case StatName::StatLocomotionFrom0AccelerationFactor: return locomotionFrom0AccelerationFactor;
    case StatName::StatPassAccuracy: return passAccuracy;
    case StatName::StatReceiveCapability: return receiveCapability;
    case StatName::StatInterceptionPredictionTime: return interceptionPredictionTime;
    case StatName::StatMarkingCapability: return markingCapability;
    case StatName::StatPositioningCapability: return positioningCapability;
    case StatName::StatGoalkeeping: return goalkeeping;
    case StatName::StatPhysicalBalance: return physicalBalance;
    case StatName::StatPhysicalReaction: return physicalReaction;
    case StatName::StatStandingTackle: return standingTackle;
    case StatName::StatSlidingTackle: return slidingTackle;
    case StatName::StatShootingAccuracy: return shootingAccuracy;
    case StatName::StatShootingPower: return shootingPower;
    case StatName::StatMentalWorkRate: return mentalWorkRate;
    case StatName::StatGoalkeeperPositioning: return goalkeeperPositioning;
    case StatName::StatGoalkeeperMentalVision: return goalkeeperMentalVision;
    case StatName::StatPhysicalStamina: return physicalStamina;
    case StatName::StatBallGuarding: return ballGuarding;
  }
  // Reached only by a number cast to StatName that no case covers. The values run from 0 to 23, so
  // StatName(24) ends here and the message carries the 24.
  throw base::Exception("PlayerStatsModel: Unknown stat requested " + std::to_string(int32_t(name)) + " ");
}

// The names are literals of their own, so renaming a member does not change the name that the
// visitor gets. The order of the calls is the order in which it meets the fields.
void PlayerStatsModel::VisitFields(StateFields& fields) {
  fields("RunSpeed", runSpeed)("SprintSpeed", sprintSpeed);
  fields("DribbleJogSpeed", dribbleJogSpeed)("DribbleRunSpeed", dribbleRunSpeed);
  fields("DribbleSprintSpeed", dribbleSprintSpeed)("DribbleAccelerationFactor", dribbleAccelerationFactor);
  fields("LocomotionFakeAccelerationFactor", locomotionFakeAccelerationFactor);
  fields("LocomotionFrom0AccelerationFactor", locomotionFrom0AccelerationFactor);
  fields("PassAccuracy", passAccuracy)("ReceiveCapability", receiveCapability);
  fields("InterceptionPredictionTime", interceptionPredictionTime)("MarkingCapability", markingCapability);
  fields("PositioningCapability", positioningCapability)("Goalkeeping", goalkeeping);
  fields("PhysicalBalance", physicalBalance)("PhysicalReaction", physicalReaction);
  fields("StandingTackle", standingTackle)("SlidingTackle", slidingTackle);
  fields("ShootingAccuracy", shootingAccuracy)("ShootingPower", shootingPower);
  fields("MentalWorkRate", mentalWorkRate)("GoalkeeperPositioning", goalkeeperPositioning);
  fields("GoalkeeperMentalVision", goalkeeperMentalVision)("PhysicalStamina", physicalStamina);
  fields("BallGuarding", ballGuarding)("GoalkeeperReflexes", goalkeeperReflexes);
  fields("GoalkeeperMiscalulation", goalkeeperMiscalulation);
}

}  // namespace football
