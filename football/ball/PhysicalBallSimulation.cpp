#include "football/ball/PhysicalBallSimulation.h"

#include "base/Exception.h"
#include "base/Rounding.h"
#include "football/match/FootballMath.h"

namespace football {

void PhysicalBallSimulation::LoadBallState(const PhysicalBall& ball) {
  ball.CloneInto(simulationBall);
  ballStates.clear();
  scheduledKick.reset();
}

void PhysicalBallSimulation::ScheduleKickCommand(float kickTime, const KickDescriptor& kick,
                                                 const AnimationTime& currentTime) {
  const auto tick = base::ToNearestEven((kickTime - currentTime.time) / currentTime.deltaTime);
  if (tick >= 0) scheduledKick = {tick, kick};
}

BallState PhysicalBallSimulation::At(int32_t tick) {
  if (tick < 0) throw base::IndexOutOfRangeException("Tried to evaluate negative tick: " + std::to_string(tick));
  while (int32_t(ballStates.size()) <= tick) {
    if (scheduledKick && scheduledKick->tickToExecute == int32_t(ballStates.size()))
      simulationBall.Kick(scheduledKick->kickDescriptor);
    simulationBall.Step();
    ballStates.push_back(simulationBall.CurrentBallState());
  }
  return ballStates[size_t(tick)];
}

float PhysicalBallSimulation::CalculateBallHorizontalAngle(int32_t tick) {
  const Vector3 from = (*this)[tick];
  return GFUtil::ConvertDirectionToOrientation(from, (*this)[tick + 2]);
}

float PhysicalBallSimulation::CalculateBallHorizontalVelocity(int32_t tick) {
  const Vector3 from = (*this)[tick];
  return GFUtil::DistHorizontal(from, (*this)[tick + 2]) / (2 * TickDuration);
}

const BallTrajectory& PhysicalBallSimulation::GetTrajectory(int32_t numberOfPoints, float xLimit) {
  for (int32_t tick = 0; tick < numberOfPoints; ++tick)
    if (!(std::abs((*this)[tick].x) < xLimit)) break;
  return ballStates;
}

int32_t PhysicalBallSimulation::FindTickClosestToPositionHorizontal(Vector3 targetPosition, int32_t startTick) {
  constexpr int32_t SafetyLimit = 999;
  float nearest = std::numeric_limits<float>::max();
  for (int32_t tick = startTick; tick < SafetyLimit; ++tick) {
    const float squaredDistance = GFUtil::DistHorizontalSq((*this)[tick], targetPosition);
    if (!(squaredDistance < nearest)) return tick - 1;
    nearest = squaredDistance;
  }
  return SafetyLimit - 1;
}

}  // namespace football
