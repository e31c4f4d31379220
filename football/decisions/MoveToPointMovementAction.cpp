#include "football/decisions/MoveToPointMovementAction.h"

#include "football/ai/ProxyAiSettings.h"
#include "football/animation/FootballerAnimationCommandGenerator.h"
#include "football/decisions/MovementAction.h"
#include "football/diagnostics/StatsTrackingEventHub.h"
#include "football/match/FootballMatchConfig.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMath.h"
#include "football/match/FootballPlayer.h"

namespace football {
namespace {

constexpr float MaxDrift = 1;  // m/s

}  // namespace

bool MoveToPointMovementAction::TryEnter(const PlayerCommand& command, const PlayerAction&,
                                         PlayerActionContext& context) {
  Move(command, context);
  return true;
}

bool MoveToPointMovementAction::TryContinue(const PlayerCommand& command, PlayerActionContext& context) {
  Move(command, context);
  return true;
}

bool MoveToPointMovementAction::CanBeInterrupted(const PlayerCommand&, const PlayerAction&,
                                                 PlayerActionContext& context) {
  return context.currentCommand.trickType == TrickType::None;
}

void MoveToPointMovementAction::OnLeave(const PlayerCommand&, const PlayerAction&, PlayerActionContext& context) {
  context.moveToPoint = {};
}

void MoveToPointMovementAction::Move(const PlayerCommand& command, PlayerActionContext& context) {
  const float near = MatchContext().proxyAiSettings->distanceThresholdForSolver;
  const bool isNear = command.desiredPoint && Distance(Player().Position(), *command.desiredPoint) <= near;
  if (!isNear || !MoveWithSolver(command, context)) MoveSimply(command, context);
}

// The search is dear: it is not repeated while the target stays about the same, nor soon after it has failed.
bool MoveToPointMovementAction::MoveWithSolver(const PlayerCommand& command, PlayerActionContext& context) {
  const ProxyAiSettings& settings = *MatchContext().proxyAiSettings;
  MoveToPointActionContext& solved = context.moveToPoint;
  const float orientation = GFUtil::ConvertDirectionToOrientation(*command.desiredPoint, command.desiredLookAt);
  if (solved.lastSolvedTargetPoint && solved.lastSolvedOrientation &&
      Distance(*solved.lastSolvedTargetPoint, *command.desiredPoint) < settings.distanceThresholdForResolve &&
      std::abs(base::DeltaAngle(*solved.lastSolvedOrientation, orientation)) < settings.orientationThresholdForResolve)
    return true;

  const float now = MatchContext().CurrentTime().time;
  if (now < solved.nextSolverInvocationTime) return false;
  const SpeedCategory speed = command.desiredSpeedCategory;
  if (TrySolve(command, orientation, speed, context)) return true;
  if (speed != SpeedCategory::Run && TrySolve(command, orientation, SpeedCategory::Run, context)) return true;
  solved.nextSolverInvocationTime = now + settings.positioningSolverBackOffInterval;
  return false;
}

bool MoveToPointMovementAction::TrySolve(const PlayerCommand& command, float orientation, SpeedCategory speed,
                                         PlayerActionContext& context) {
  if (speed == SpeedCategory::Stop || Player().Staggered()) return false;
  auto result = base::Deref(MatchContext().footballerCommandGenerator)
                    .ProcessLocomotionQuery(MatchContext().CurrentTime(),
                                            {.footballPlayer = &Player(),
                                             .position = *command.desiredPoint,
                                             .shouldStop = true,
                                             .orientation = orientation,
                                             .speed = speed,
                                             .maxHorizontalOffsetPerSecond = MaxDrift,
                                             .turnAngleSharpness = command.turnAngleSharpness},
                                            WarpingType::Offset);
  if (!result || result->command->horizontalOffsetPerSecond.Length() > MaxDrift) return false;
  context.SetAnimationCommandFromQuery(std::move(result));
  context.moveToPoint.lastSolvedTargetPoint = command.desiredPoint;
  context.moveToPoint.lastSolvedOrientation = orientation;
  return true;
}

void MoveToPointMovementAction::MoveSimply(const PlayerCommand& command, PlayerActionContext& context) {
  const AnimationTime& now = MatchContext().CurrentTime();
  MoveToPointActionContext& solved = context.moveToPoint;
  if (now.time < solved.nextSampleTime) return;
  if (MatchContext().config->statCollectionSupportPlayers)
    MatchContext().statsTrackingEventHub->ReportOnSimpleMovementCommandGeneration(
        Player(), command, now, Player().AnimationController().StateMachineContext().CurrentNode());
  solved.nextSampleTime = now.time + MatchContext().proxyAiSettings->playerMovementSamplingRate;
  context.SetAnimationCommandManual(MovementAction::BuildAnimationCommand(Player(), command));
  solved.lastSolvedTargetPoint = std::nullopt;
  solved.lastSolvedOrientation = std::nullopt;
}

}  // namespace football
