#include "football/animation/FootballerAnimationQueryResult.h"

#include "football/match/StateFields.h"

namespace football {

std::shared_ptr<FootballerAnimationQueryResult> FootballerAnimationQueryResult::Clone(MatchMemory& memory) const {
  auto clone = memory.New<FootballerAnimationQueryResult>(*this);
  if (command) clone->command = command->Clone(memory);
  clone->initialContactTime.reset();
  clone->initialContactPosition.reset();
  return clone;
}

void FootballerAnimationQueryResult::VisitFields(StateFields& fields) {
  fields("OrientationAtPosition", orientationAtPosition)("IsPossible", isPossible)("IsPassAndMove", isPassAndMove);
  fields("Command", command)("BallPathEnvelope", ballPathEnvelope);
  fields("InitialContactTime", initialContactTime)("InitialContactPosition", initialContactPosition);
}

}  // namespace football
