#include "football/ai/strategies/GoalieDefaultStrategy.h"

namespace football {

InputVelocity GoalieDefaultStrategy::RequestInput(const MentalImage&) { return {.desiredPoint = player.Position()}; }

bool GoalieDefaultStrategy::CheckIfBallIsBoundForGoal(const MentalImage&, Vector3&) const { return false; }

}  // namespace football
