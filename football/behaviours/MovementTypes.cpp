#include "football/behaviours/MovementTypes.h"

#include "football/match/StateFields.h"

namespace football {

void InputVelocity::VisitFields(StateFields& fields) {
  fields("DesiredPoint", desiredPoint)("InputDirection", inputDirection)("InputVelocityFloat", inputVelocityFloat);
}

}  // namespace football
