#include "football/decisions/MovementAction.h"

#include "football/ai/AISystem.h"
#include "football/animation/FootballerAnimationCommandGenerator.h"
#include "football/ball/BallController.h"
#include "football/diagnostics/MovementDiagnosticsReporter.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballPlayer.h"

namespace football {
namespace {

PlayerSpecialActionType GetSpecialActionType(const PlayerCommand& command) {
  if (command.desiredFunctionType == e_FunctionType::WallIdle) return PlayerSpecialActionType::DefenseWallIdle;
  if (command.desiredFunctionType == e_FunctionType::WallJump) return PlayerSpecialActionType::DefenseWallJump;
  return PlayerSpecialActionType::None;
}

}  // namespace

std::shared_ptr<DravelFootballerAnimationCommand> MovementAction::BuildAnimationCommand(FootballPlayer& player,
                                                                                        const PlayerCommand& command) {
  FootballMatchContext& match = player.MatchContext();
  const Vector3 look = (command.desiredLookAt - player.Position()).Normalized();
  const GFUtil::MovementAngles angles =
      GFUtil::CalculateMovementAngles(command.desiredSpeedCategory, command.desiredDirection, look, false);
  auto animation = base::Deref(match.footballerCommandGenerator)
                       .BuildMovementCommand({
                           .speed = command.desiredSpeedCategory,
                           .orientation = angles.targetOrientation,
                           .direction = angles.directionAngleLocalRounded,
                           .lookAtDirection = angles.lookAtAngleLocal,
                           .defensivePosture = command.isDefensiveMovement,
                           .specialActionType = GetSpecialActionType(command),
                           .animationVariantSeed = command.desiredVariant,
                           .distanceToBall = Distance(player.Position(), match.ballController->GetPosition()),
                           .turnAngleSharpness = command.turnAngleSharpness,
                       });
  animation->SetStats(player.Stats());
  return animation;
}

bool MovementAction::TryContinue(const PlayerCommand& command, PlayerActionContext& context) {
  if (!context.currentCommand.MatchingMovementCommand(command))
    context.lastTimeMovementChanged = MatchContext().CurrentTime().time;
  Apply(command, context);
  return true;
}

bool MovementAction::CanBeInterrupted(const PlayerCommand&, const PlayerAction&, PlayerActionContext& context) {
  return context.currentCommand.trickType == TrickType::None;
}

bool MovementAction::TryEnter(const PlayerCommand& command, const PlayerAction&, PlayerActionContext& context) {
  context.lastTimeMovementChanged = MatchContext().CurrentTime().time;
  Apply(command, context);
  return true;
}

void MovementAction::Apply(const PlayerCommand& command, PlayerActionContext& context) {
  if (auto* reporter = MatchContext().aiMaster->MovementDiagnosticsReporter())
    reporter->ReportAppliedMovement(Player(), command, MatchContext().CurrentTime().time,
                                    context.lastTimeMovementChanged);
  context.SetAnimationCommandManual(BuildAnimationCommand(Player(), command));
}

}  // namespace football
