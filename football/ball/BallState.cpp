#include "football/ball/BallState.h"

#include "football/match/StateFields.h"

namespace football {

void BallState::VisitFields(StateFields& fields) {
  fields("Position", position)("Velocity", velocity)("Rotation", rotation);
  fields("AngularVelocity", angularVelocity)("Grounded", grounded);
}

void SimulationParams::VisitFields(StateFields& fields) {
  fields("Bounciness", bounciness)("GrassFriction", grassFriction);
  fields("GrassContactDurationOnBounce", grassContactDurationOnBounce)("AirDrag", airDrag);
  fields("MagnusEffectFactor", magnusEffectFactor)("MomentOfInertiaFactor", momentOfInertiaFactor);
  fields("GroundedSpeedThreshold", groundedSpeedThreshold)("OnlyHorizontalAirDrag", onlyHorizontalAirDrag);
  fields("ApplyMagnusEffect", applyMagnusEffect)("Gravity", gravity);
}

void BallPathEnvelope::VisitFields(StateFields& fields) {
  fields("Successful", successful)("MaxHeight", maxHeight)("MinHeight", minHeight)("BounceCount", bounceCount);
}

}  // namespace football
