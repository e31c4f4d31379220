#include "football/ball/KickDescriptor.h"

#include "base/Text.h"
#include "football/ball/PhysicalBallSolver.h"
#include "football/match/FootballMath.h"
#include "football/match/StateFields.h"
#include "football/match/VectorText.h"

namespace football {

KickDescriptor::KickDescriptor(Vector3 velocity) : KickDescriptor(velocity, {}) {}

KickDescriptor::KickDescriptor(Vector3 velocity, Vector3 angularVelocity, BallPathEnvelope envelope,
                               const SimulationParams& params, Vector3 positionDelta)
    : velocity(velocity),
      angularVelocity(angularVelocity),
      simulationParams(params),
      positionDelta(positionDelta),
      computedPathEnvelope(envelope) {}

KickDescriptor::KickDescriptor(std::shared_ptr<const std::vector<BallState>> trajectory)
    : simulationParams(SimulationParams::Default()), trajectory(std::move(trajectory)) {}

KickDescriptor KickDescriptor::WithRandomAngularVelocity(Vector3 velocity, RandomGenerator& random,
                                                         const SimulationParams& params, Vector3 positionDelta) {
  return {velocity, PhysicalBallSolver::RandomAngularVelocity(velocity, random), {}, params, positionDelta};
}

void KickDescriptor::Mirror() {
  velocity.x = -velocity.x;
  angularVelocity.x = -angularVelocity.x;
  positionDelta.x = -positionDelta.x;
}

KickDescriptor KickDescriptor::Clone() const {
  KickDescriptor clone = *this;
  clone.trajectory.reset();
  return clone;
}

KickDescriptor KickDescriptor::MirroredClone() const {
  KickDescriptor clone = Clone();
  clone.Mirror();
  return clone;
}

bool KickDescriptor::Equals(const KickDescriptor& other) const {
  return AreIdentical(velocity, other.velocity) && AreIdentical(angularVelocity, other.angularVelocity) &&
         AreIdentical(positionDelta, other.positionDelta) && simulationParams == other.simulationParams;
}

std::string KickDescriptor::ToString() const {
  return "KickDescriptor(Velocity=" + ToText(velocity) + ", AngularVelocity=" + ToText(angularVelocity) +
         ", PositionDelta=" + ToText(positionDelta) + ")";
}

void KickDescriptor::VisitFields(StateFields& fields) {
  fields("Velocity", velocity)("AngularVelocity", angularVelocity)("SimulationParams", simulationParams);
  fields("PositionDelta", positionDelta)("ComputedPathEnvelope", computedPathEnvelope);
  fields("Trajectory", trajectory);
}

}  // namespace football
