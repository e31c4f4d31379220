#pragma once

#include <vector>

#include "football/ball/KickDescriptor.h"
#include "football/ball/PrecalculatedTrajectory.h"
#include "football/match/Time.h"

namespace football {

class FEStateCollector;
class PhysicalCollider;

// All that changes while a ball moves. Solvers copy it by the thousand.
struct PhysicalBallState {
  SimulationParams simParams = SimulationParams::DefaultWithMagnus();
  Vector3 previousPosition = {0, BallRadius, 0};  // before the last step
  BallState ballState;
  std::optional<BallPathEnvelope> reportBallPathEnvelope;  // kept up to date while there is one
  PrecalculatedTrajectory precalculatedTrajectory;

  void VisitFields(StateFields& fields);
};

// The football as a body. It flies, bends, bounces, slides, rolls and comes to rest in steps of TickDuration:
//
//   PhysicalBall ball;
//   ball.KickFromPosition({0, 0.11f, 0}, KickDescriptor({20, 8, 0}));
//   while (ball.Velocity().Length() > 0) ball.Step();
//
// The match has one that is real. Whoever wants to know where it will be moves a clone, which runs into nothing.
class PhysicalBall {
 public:
  PhysicalBall() = default;
  explicit PhysicalBall(const SimulationParams& params, bool reportsEnvelope = false);
  PhysicalBall(const PhysicalBall&) = delete;
  PhysicalBall& operator=(const PhysicalBall&) = delete;

  // The ball then stays where it is as long as the match lives.
  void RegisterTo(FEStateCollector& collector);

  // At rest on the centre spot, with an empty envelope. Parameters, trajectory and colliders stay.
  void ResetState();

  const PhysicalBallState& State() const { return state; }
  const BallState& CurrentBallState() const { return state.ballState; }
  Vector3 Position() const { return state.ballState.position; }
  Vector3 Velocity() const { return state.ballState.velocity; }
  Quaternion Rotation() const { return state.ballState.rotation; }
  Vector3 AngularVelocity() const { return state.ballState.angularVelocity; }
  Vector3 PreviousPosition() const { return state.previousPosition; }
  Vector3 MovementDelta() const { return Position() - PreviousPosition(); }

  // Each of these takes a rolling ball off the ground; its next contact with the grass decides anew.
  void SetPosition(Vector3 value);
  void SetVelocity(Vector3 value);
  void SetRotation(Quaternion value);
  void SetAngularVelocity(Vector3 value);
  void SetNewPositionAndVelocity(Vector3 position, Vector3 velocity);
  void NormalizeTickState() { state.ballState.grounded = false; }

  const SimulationParams& SimParams() const { return state.simParams; }
  void SetSimulationParams(const SimulationParams& value) { state.simParams = value; }
  const std::optional<BallPathEnvelope>& ReportBallPathEnvelope() const { return state.reportBallPathEnvelope; }

  // With a trajectory the ball takes its first state at once, and the kick's velocity and spin don't count.
  void Kick(const KickDescriptor& kick);
  void KickFromPosition(Vector3 position, const KickDescriptor& kick);
  bool InPrecalculatedMode() const { return !state.precalculatedTrajectory.IsFinished(); }

  void Step();
  // As many whole steps as the time holds, rounded.
  void Tick(float tickingTime);

  // The ball as it is, without its colliders and with an empty envelope of its own.
  PhysicalBall Clone() const { return PhysicalBall(state); }
  void CloneInto(PhysicalBall& target) const;  // which keeps its colliders, and has an envelope only if it had one

  // Posts and players are hit before boxes. Registering twice changes nothing.
  void RegisterCollider(std::shared_ptr<PhysicalCollider> collider);
  void UnregisterCollider(const std::shared_ptr<PhysicalCollider>& collider);
  void UnregisterAllColliders();
  int32_t NumberOfColliders() const { return int32_t(colliders.size()); }

 private:
  // A contact is resolved once, and again only after a step without it.
  struct Contacts {
    std::vector<uint8_t> isTouching;  // for each collider
    void VisitFields(StateFields& fields);
  };

  explicit PhysicalBall(const PhysicalBallState& from);
  void PrecalculatedTick();
  void ResetEnvelope();
  bool Collide();

  PhysicalBallState state;
  std::vector<std::shared_ptr<PhysicalCollider>> colliders;
  Contacts contacts;
};

}  // namespace football
