#include "football/animation/BallContactSolution.h"

namespace football {

Vector3 DravelFootballerBallContactSolutionParams::HorizontalOffsetPerSecond() const {
  return DravelSolverUtility::OffsetPerSecond(contactPositionHorizontalDiff,
                                              horizontalOffsetEndTime - horizontalOffsetStartTime);
}

Vector3 DravelSolverUtility::OffsetPerSecond(Vector3 difference, float seconds) {
  return seconds < HalfTick ? Vector3() : difference / seconds;
}

std::shared_ptr<DravelFootballerAnimationCommand> DravelSolverUtility::GenerateCommandFromParameter(
    MatchMemory& memory, const AnimationTime& time,
    const std::optional<DravelFootballerBallContactSolutionParams>& solution,
    const DravelFootballerStateMachineParameters& nextBallContactParamsWorld, const PlayerStatsModel& stats,
    BehaviourType behaviour) {
  if (!solution) return nullptr;
  auto command = memory.New<DravelFootballerAnimationCommand>();
  command->playerBehaviourType = behaviour;
  command->horizontalOffsetStartTime = solution->horizontalOffsetStartTime;
  command->horizontalOffsetEndTime = solution->horizontalOffsetEndTime;
  command->horizontalOffsetPerSecond = solution->HorizontalOffsetPerSecond();
  command->SetStats(stats);
  command->AddEntry(time.time, solution->beforeContactParamsWorld);
  if (solution->stopTime >= 0)
    command->AddEntry(solution->stopTime, {.orientation = solution->beforeContactParamsWorld.orientation});
  command->AddEntry(solution->kickStartTime, nextBallContactParamsWorld);
  return command;
}

}  // namespace football
