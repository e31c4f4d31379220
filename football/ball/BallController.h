#pragma once

#include <optional>

#include "football/animation/AnimationEngine.h"
#include "football/animation/AnimationTypes.h"
#include "football/ball/BallHistory.h"
#include "football/ball/BallPredictions.h"
#include "football/ball/PhysicalBall.h"
#include "football/match/PitchDescription.h"

namespace football {

// A drift that is added to the ball for a while, so that it meets the hands of a diving goalkeeper.
struct OffsetContext {
  float startTime = 0;  // of the match; both ends belong to it
  float endTime = 0;
  Vector3 offsetPerSecond;

  void VisitFields(StateFields& fields);
};

// What is seen of the ball at the end of a tick.
struct BallFrameState {
  Vector3 position;
  Quaternion rotation;

  void VisitFields(StateFields& fields);
};

// The ball of a match: it flies by physics, or lies in a goalkeeper's hands. It knows its near future and past, and
// reports when it leaves the pitch.
class BallController final : public AnimationEngine::Animated {
 public:
  // Once, when the match is set up. The ball then lies on the centre spot.
  void Init(FEStateCollector& collector, const PitchDescription& pitch);

  const football::PhysicalBall& PhysicalBall() const { return physicalBall; }
  Vector3 GetPosition() const { return physicalBall.Position(); }
  Vector3 GetVelocity() const { return physicalBall.Velocity(); }
  Vector3 GetAngularVelocity() const { return physicalBall.AngularVelocity(); }
  const SimulationParams& DefaultSimulationParams() const { return defaultSimulationParams; }

  void Kick(const KickDescriptor& kick);
  void SetPosition(Vector3 position);  // lifted to lie on the grass at least
  void SetRotation(Quaternion rotation);
  void SetVelocity(Vector3 velocity) { physicalBall.SetVelocity(velocity); }
  void AddVelocity(Vector3 velocity) { physicalBall.SetVelocity(GetVelocity() + velocity); }
  void SetAngularVelocity(Vector3 value) { physicalBall.SetAngularVelocity(value); }
  void SetSimulationParams(const SimulationParams& value) { physicalBall.SetSimulationParams(value); }
  void ResetState();                  // it stops, and stays where it is
  void ResetState(Vector3 position);  // at any height
  void ApplyInitialState();           // whoever looks sees it rest where it is

  // While it isn't, somebody places the ball in each tick.
  bool IsPhysicsControlled() const { return state.isPhysicsControlled; }
  void SetIsPhysicsControlled(bool value) { state.isPhysicsControlled = value; }
  void SetExternalOffset(const std::optional<OffsetContext>& value) { state.offsetContext = value; }

  void RegisterCollider(std::shared_ptr<PhysicalCollider> collider) {
    physicalBall.RegisterCollider(std::move(collider));
  }
  void UnregisterCollider(const std::shared_ptr<PhysicalCollider>& collider) {
    physicalBall.UnregisterCollider(collider);
  }
  void Dispose() { physicalBall.UnregisterAllColliders(); }

  // The AI begins its tick with this: past and future are up to date then.
  void PrepareForNextTick();

  const BallPredictions& Predictions() const { return predictions; }
  Vector3 GetPredictedBallPosition(float seconds) const;  // throws for the past
  Vector3 GetPredictedBallPosition_ms(float milliseconds) const {
    return GetPredictedBallPosition(milliseconds / 1000);
  }
  Vector3 GetPredictedBallPositionAtTick(int32_t tick) const { return predictions.At(tick); }
  Vector3 GetAveragePositionInPast_ms(float duration) const;  // of five seconds at most
  void ClearBallHistory() { state.ballPosHistory.Clear(); }

  // For views, which show the ball between the last two ticks.
  const BallFrameState& CurrentBallState() const { return state.currentBallState; }
  const BallFrameState& PreviousBallState() const { return state.previousBallState; }

  void InternalBeforeUpdate(const AnimationTime& time) override;
  void InternalUpdate(const AnimationTime& time) override;
  void InternalLateUpdate(const AnimationTime&) override {}
  // Leaving the pitch is reported once. Whoever restarts play sets the listener again, to hear of the next time.
  void SetFootballEventListener(IFootballEventListener* listener) override;

 private:
  struct BallControllerState {
    BallFrameState currentBallState;
    BallFrameState previousBallState;
    bool ballOutOfFieldReported = false;
    bool isPhysicsControlled = true;
    BallHistory ballPosHistory;
    std::optional<OffsetContext> offsetContext;

    void VisitFields(StateFields& fields);
  };

  void ApplyExternalOffset(const AnimationTime& time);
  void CheckAndReportBallOutOfField(const AnimationTime& time);

  BallControllerState state;
  football::PhysicalBall physicalBall;
  BallPredictions predictions;
  SimulationParams defaultSimulationParams;
  PitchDescription pitchDescription;
  IFootballEventListener* footballEventListener = nullptr;
};

}  // namespace football
