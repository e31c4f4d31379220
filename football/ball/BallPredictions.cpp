#include "football/ball/BallPredictions.h"

#include "football/ball/BallStep.h"
#include "football/match/FootballMath.h"
#include "football/match/StateFields.h"

namespace football {
namespace {

// As the ball's own step, without what nobody asks of the future: rotation, envelope and colliders.
void Tick(PhysicalBallState& ball) {
  if (ball.precalculatedTrajectory.IsFinished()) {
    MoveBall(ball.ballState, ball.simParams);
    return;
  }
  ball.ballState = ball.precalculatedTrajectory.CurrentBallState();
  ball.precalculatedTrajectory.IncTick();
}

bool MovesAlike(const PhysicalBallState& a, const PhysicalBallState& b) {
  return AreIdentical(a.ballState.position, b.ballState.position) &&
         AreIdentical(a.ballState.velocity, b.ballState.velocity) &&
         AreIdentical(a.ballState.angularVelocity, b.ballState.angularVelocity) &&
         a.ballState.grounded == b.ballState.grounded && a.simParams == b.simParams &&
         a.precalculatedTrajectory == b.precalculatedTrajectory;
}

bool IsAtRest(const PhysicalBallState& ball) {
  return ball.ballState.grounded && AreIdentical(ball.ballState.velocity, {}) &&
         AreIdentical(ball.ballState.angularVelocity, {}) && ball.precalculatedTrajectory.IsFinished();
}

}  // namespace

void BallPredictions::Update(const PhysicalBall& ball) {
  if (isForeseen && MovesAlike(ball.State(), next))
    MoveOn();
  else
    StartFrom(ball.State());
}

void BallPredictions::StartFrom(const PhysicalBallState& ball) {
  next = ball;
  Tick(next);

  last = ball;
  positions[0] = last.ballState.position;
  for (size_t tick = 1; tick < positions.size(); ++tick) {
    if (!IsAtRest(last)) Tick(last);
    positions[tick] = last.ballState.position;
  }
  isForeseen = true;
}

void BallPredictions::MoveOn() {
  Tick(next);
  Tick(last);
  std::copy(positions.begin() + 1, positions.end(), positions.begin());
  positions.back() = last.ballState.position;
}

void BallPredictions::VisitFields(StateFields& fields) {
  fields("Positions", positions);
  if (fields.IsReading()) isForeseen = false;
}

}  // namespace football
