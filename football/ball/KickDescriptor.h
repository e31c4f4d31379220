#pragma once

#include <memory>
#include <optional>

#include "football/ball/PrecalculatedTrajectory.h"
#include "football/match/SerializationStream.h"

namespace football {

class RandomGenerator;

// How the ball leaves a foot: every kick of a match, from a touch of the dribbling to a shot. Commands share it and
// compare it by identity, so it is held by shared_ptr.
struct KickDescriptor final : SerializableObject {
  Vector3 velocity;
  Vector3 angularVelocity;
  // How the ball flies from then on. A kick that names nothing flies with spin.
  std::optional<SimulationParams> simulationParams;
  // What the solver's path misses the target's height by, per second of flight. Kicking doesn't apply it.
  Vector3 positionDelta;
  // One state a tick, which the ball repeats instead of flying by physics.
  std::shared_ptr<const BallTrajectory> trajectory;
  BallPathEnvelope computedPathEnvelope;

  KickDescriptor() = default;
  explicit KickDescriptor(Vector3 velocity);
  KickDescriptor(Vector3 velocity, Vector3 angularVelocity, BallPathEnvelope envelope = {},
                 const SimulationParams& params = SimulationParams::Default(), Vector3 positionDelta = {});
  explicit KickDescriptor(std::shared_ptr<const BallTrajectory> trajectory);

  // With the little spin that no foot avoids: four draws.
  static KickDescriptor WithRandomAngularVelocity(Vector3 velocity, RandomGenerator& random,
                                                  const SimulationParams& params = SimulationParams::Default(),
                                                  Vector3 positionDelta = {});

  void Mirror();                 // left becomes right
  KickDescriptor Clone() const;  // without the trajectory
  KickDescriptor MirroredClone() const;

  // Whether the ball leaves alike; trajectory and envelope don't count.
  bool Equals(const KickDescriptor& other) const;

  std::string ToString() const;

  std::string_view ClassName() const override { return "KickDescriptor"; }
  void VisitFields(StateFields& fields) override;
};

}  // namespace football
