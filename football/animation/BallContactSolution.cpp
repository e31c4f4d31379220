#include "football/animation/BallContactSolution.h"

#include "football/animation/FootballerAnimationNode.h"
#include "football/match/FootballMath.h"

namespace football {

Vector3 DravelFootballerBallContactSolutionParams::HorizontalOffsetPerSecond() const {
  return DravelSolverUtility::OffsetPerSecond(contactPositionHorizontalDiff,
                                              horizontalOffsetEndTime - horizontalOffsetStartTime);
}

Vector3 DravelSolverUtility::OffsetPerSecond(Vector3 difference, float seconds) {
  return seconds < HalfTick ? Vector3() : difference / seconds;
}

ContactProblem::Command ContactProblem::NewCommand(BehaviourType behaviour) const {
  auto command = memory.New<DravelFootballerAnimationCommand>();
  command->playerBehaviourType = behaviour;
  command->SetStats(player.stats);
  return command;
}

std::shared_ptr<FootballerAnimationQueryResult> ContactProblem::NewResult(
    Command command, const ActualBallContactPositionResult& contact) const {
  auto result = memory.New<FootballerAnimationQueryResult>();
  result->isPossible = true;
  result->isPassAndMove = contact.isPassAndMove;
  result->orientationAtPosition = contact.orientationAtBallContact;
  result->command = std::move(command);
  return result;
}

std::optional<ActualBallContactPositionResult> ContactProblem::CalculateActualBallContactPosition(
    DravelFootballerAnimationCommand& command, int32_t contactIndex, bool applyOffsetting) const {
  constexpr int32_t MaxTicks = 900;
  FootballerSimulation simulated = Simulation();
  for (int32_t i = 0; i < MaxTicks; ++i) {
    const float now = time.time + time.deltaTime * float(i);
    if (applyOffsetting) simulated.transform.position += command.HorizontalOffsetAt({now, time.deltaTime});
    simulated.Tick(*command.GetParametersForTime(now));
    if (simulated.context.CurrentAnimationEvent().type != AnimationEventType::Kick || --contactIndex > 0) continue;

    const FootballerAnimationMetadata& clip = simulated.context.CurrentNode()->Metadata();
    const DravelAnimationSequence& sequence = simulated.context.CurrentNodeContext().animationSequence;
    return ActualBallContactPositionResult{
        .ballContactTime = now,
        .ballContactPosition = simulated.transform.TransformPoint(sequence.CurrentBallContactInfo().contactPosition),
        .orientationAtBallContact = simulated.transform.orientation,
        .isPassAndMove = clip.ballContactType == BallContactType::Kick && clip.outSpeed != SpeedCategory::Stop,
    };
  }
  return std::nullopt;
}

void ContactProblem::UpdateHorizontalOffset(ActualBallContactPositionResult& contact,
                                            DravelFootballerAnimationCommand& command) const {
  const auto tick = int32_t(std::nearbyint((contact.ballContactTime - time.time) / TickDuration));
  const Vector3 target = ball[std::max(tick, 0)];
  contact.ballPositionAtContact = target;
  command.horizontalOffsetStartTime = time.time;
  command.horizontalOffsetEndTime = command.horizontalOffsetEndTime == 0
                                        ? contact.ballContactTime
                                        : std::min(contact.ballContactTime, command.horizontalOffsetEndTime);
  command.horizontalOffsetPerSecond = DravelSolverUtility::OffsetPerSecond(Get2D(target - contact.ballContactPosition),
                                                                           command.HorizontalOffsetDuration());
  command.completionTime = contact.ballContactTime;
  command.reachedPosition = target;
}

ContactProblem::Command DravelSolverUtility::GenerateCommandFromParameter(
    const ContactProblem& problem, const std::optional<DravelFootballerBallContactSolutionParams>& solution,
    const DravelFootballerStateMachineParameters& contactWorld, BehaviourType behaviour) {
  if (!solution) return nullptr;
  auto command = problem.NewCommand(behaviour);
  command->horizontalOffsetStartTime = solution->horizontalOffsetStartTime;
  command->horizontalOffsetEndTime = solution->horizontalOffsetEndTime;
  command->horizontalOffsetPerSecond = solution->HorizontalOffsetPerSecond();
  command->AddEntry(problem.time.time, solution->beforeContactParamsWorld);
  if (solution->stopTime >= 0)
    command->AddEntry(solution->stopTime, {.orientation = solution->beforeContactParamsWorld.orientation});
  command->AddEntry(solution->kickStartTime, contactWorld);
  command->entries.back().parameters.ballContactHeight = solution->ballContactHeight;
  return command;
}

}  // namespace football
