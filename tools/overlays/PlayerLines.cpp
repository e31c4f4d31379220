#include "core/helpers/StringFormat.h"
#include "football/ai/AISystem.h"
#include "football/ai/Player.h"
#include "football/ai/Team.h"
#include "football/ai/TeamAIController.h"
#include "football/animation/FootballerAnimationNode.h"
#include "football/behaviours/AttackingRunBaseMovementBehavior.h"
#include "football/behaviours/MainMovementBehaviour.h"
#include "football/decisions/Humanoid.h"
#include "football/decisions/PlayerAction.h"
#include "football/decisions/TackleSolverAPI.h"
#include "football/diagnostics/MovementDiagnosticsReporter.h"
#include "football/diagnostics/StatsTrackingEventHub.h"
#include "football/match/FootballMath.h"
#include "tools/overlays/Catalogue.h"
#include "tools/overlays/PlayerGizmos.h"
#include "tools/overlays/PlayerLine.h"

// Lines above a player's head: who he is, what he does, and how he moves.
namespace football {
namespace {

using namespace FootballPlayerGizmo;
using core::Substitute;

using Match = FootballMatchContext;

// --- Who he is -------------------------------------------------------------------------------------------------------

Line Identity(const FootballPlayer& player, const std::string& text) {
  const std::string name = player.HasBall() ? "<" + text + ">" : text;
  if (!MindOf(player).IsTeamDesignatedPlayer()) return Plain(name);
  return Coloured(name, player.GetTeamID() == 0 ? TextBlue : Red);
}

Line ShowPlayerId(Match&, FootballPlayer& player) { return Identity(player, std::to_string(player.Id().id)); }

Line ShowPlayerIdAndRole(Match&, FootballPlayer& player) {
  return Identity(player, Substitute("{0} {1}", player.Id().id, MindOf(player).GetFormationPositionData().role));
}

Line PlayerRole(Match&, FootballPlayer& player) {
  return Plain(base::ToText(MindOf(player).GetFormationPositionData().role));
}

Line DynamicPlayerRole(Match&, FootballPlayer& player) {
  return Plain(base::ToText(MindOf(player).GetDynamicFormationPositionData().role));
}

// --- What he does ----------------------------------------------------------------------------------------------------

Line ShowPlayerAction(Match&, FootballPlayer& player) {
  Humanoid& decisions = DecisionsOf(player);
  const PlayerAction* action = decisions.Context().currentAction;
  std::vector<std::string> wishes;
  for (const PlayerCommand& command : decisions.CommandQueue().PlayerCommands())
    wishes.push_back(base::ToText(command.desiredFunctionType));
  return Plain((action ? std::string(action->Name()) : "None") + "[" + base::Join(wishes, ", ") + "]");
}

Line PlayerCommandType(Match&, FootballPlayer& player) {
  if (!player.BaseHumanoid()) return std::nullopt;
  return Coloured("A: " + base::ToText(player.BaseHumanoid()->CurrentActionType()), Yellow);
}

Line PlayerBehaviour(Match&, FootballPlayer& player) {
  const auto& command = player.AnimationController().CurrentCommand();
  return Plain(command ? base::ToText(command->playerBehaviourType) : "None");
}

Line TackleAttempt(Match& match, FootballPlayer& player) {
  constexpr float ShownFor = 0.2f;  // seconds
  const Humanoid& decisions = DecisionsOf(player);
  const TackleSolverAPI& solver = base::Deref(decisions.TackleSolverAPI());
  const auto attempt = solver.LastAttemptTime();
  if (!decisions.IsTackling() && !(attempt && *attempt > match.CurrentTime().time - ShownFor)) return std::nullopt;
  switch (solver.LastSolveResult()) {
    case TackleSolveResult::None: return Plain("None");
    case TackleSolveResult::SuccessfulTackle: return Plain("Solved Tackle");
    case TackleSolveResult::FailedToSolve: return Plain("Failed To Solve Tackle");
    case TackleSolveResult::TackleBlocked: return Plain("Tackle Blocked");
    case TackleSolveResult::ForceAborted: return Plain("Tackle Forced To Fail");
    case TackleSolveResult::CantSolveNow: return Plain("Cant Solve Now");
  }
  return std::nullopt;
}

Line TimeToBallEstimate(Match&, FootballPlayer& player) {
  if (!player.AIPlayer()) return std::nullopt;
  return Coloured(base::ToFixed(player.AIPlayer()->GetTimeNeededToGetToBall_ms(), 2), Red);
}

// --- His clip --------------------------------------------------------------------------------------------------------

Line ShowTrapOrientation(Match&, FootballPlayer& player) {
  const auto& command = player.AnimationController().CurrentCommand();
  const FootballerAnimationCommandEntry* trap = command ? command->TrapEntry() : nullptr;
  return trap ? Plain(base::ToText(trap->parameters.orientation)) : std::nullopt;
}

Line ShowWhenPlayerIsTurning(Match&, FootballPlayer& player) {
  const float turn =
      base::Deref(player.AnimationController().StateMachineContext().CurrentNode()).Metadata().outOrientation;
  if (turn == 0 || player.GetNextContactAnimation().IsValid()) return std::nullopt;
  return Coloured("T: " + base::ToText(turn), Yellow);
}

Line TextPanelMovementAnimationMatchesAI(Match& match, FootballPlayer& player) {
  if (!MovesByCommand(DecisionsOf(player).CurrentCommand())) return std::nullopt;
  const auto [matches, reason] = AnimationMatchesAIMovement(player);
  base::Deref(match.statsTrackingEventHub)
      .ReportOnAnimationMatchesAIMovement(player, match.CurrentTime(), matches, reason);
  return Plain(reason);
}

// --- How he moves ----------------------------------------------------------------------------------------------------

Line ShowGetMovementVectorLength(Match&, FootballPlayer& player) {
  return Plain(Substitute("Movement: {0:F3}", MindOf(player).GetMovement().Length()));
}

Line ShowDesiredVelocityFromCurrentCommand(Match&, FootballPlayer& player) {
  const PlayerCommand& command = DecisionsOf(player).CurrentCommand();
  const e_FunctionType type = command.desiredFunctionType;
  if (type != e_FunctionType::Movement && type != e_FunctionType::SupportPlayerMovement) return std::nullopt;
  return Plain(Substitute("{0:F0}: {1}", GFUtil::EnumToFloatVelocity(command.desiredSpeedCategory),
                          command.desiredSpeedCategory));
}

Line ShowDesiredVelocityFromDribbleCommand(Match&, FootballPlayer& player) {
  const PlayerCommand& command = DecisionsOf(player).CurrentCommand();
  if (command.desiredFunctionType != e_FunctionType::BallControl) return std::nullopt;
  return Plain(base::ToText(command.desiredSpeedCategory));
}

Line ShowVelocityInStateMachineParams(Match&, FootballPlayer& player) {
  const DravelFootballerAnimationController& body = player.AnimationController();
  if (!body.CurrentCommand()) return std::nullopt;
  return Plain(Substitute("SMP Velocity: {0:F3}", GFUtil::EnumToFloatVelocity(body.StateMachineParameters().speed)));
}

Line ShowApproachAndMirror(Match&, FootballPlayer& player) {
  const MovementLogData& log = MovementLogOf(player);
  if (!log.shouldApproachAndMirror) return std::nullopt;
  return Coloured(
      Substitute("bias: {0}\n marking bias: {1}", log.approachAndMirrorBias, log.approachAndMirrorMarkingBias),
      log.approachAndMirrorMarkingBias > 0.8f ? Green : Magenta);
}

Line MoveTowardsMarkingPositionBias(Match&, FootballPlayer& player) {
  const auto& bias = MovementLogOf(player).markingLogData.markingBias;
  if (!MindOf(player).GetManMarkingId().IsValid() || !bias) return std::nullopt;
  return Coloured(base::ToFixed(*bias, 1), MarkingColour(player.GetTeamID()));
}

// --- His runs --------------------------------------------------------------------------------------------------------

Line ShowAttackingRuns(Match&, FootballPlayer& player) {
  const Player& mind = MindOf(player);
  const TeamAIController& controller = mind.Team().TeamAIController();
  const float now = mind.AISystem().ActualTime_ms();
  if (controller.AttackingRunPlayer2() == &mind)
    return Plain(Substitute("Attacking runner 2\ntime left: {0}", controller.GetEndApplyAttackingRun2_ms() - now));
  if (controller.AttackingRunPlayer() == &mind)
    return Plain(Substitute("Attacking runner 1\ntime left: {0}", controller.GetEndApplyAttackingRun_ms() - now));
  return std::nullopt;
}

// With the seconds since his last run, while he may not begin one.
Line AttackingRunDesire(Match& match, FootballPlayer& player) {
  if (!GetActivePassForDrawing(match).player) return std::nullopt;
  const Player& mind = MindOf(player);
  AttackingRunBaseMovementBehavior& run = mind.MainMovementBehaviour().AttackingRunMovement();
  if (run.CanStart()) return Plain(base::ToFixed(run.AttackingRunDesire(), 2));
  const CooldownStopwatch& cooldown = mind.ResolverState().attackingRunPerPlayerCooldown;
  return Plain(
      Substitute("{0:F2}\n{1:F1}", run.AttackingRunDesire(), cooldown.ElapsedTimeSinceLastRecord(match.CurrentTime())));
}

}  // namespace

void AddPlayerLines(Catalogue& catalogue) {
  catalogue.AddTextLine("Player ID", &ShowPlayerId);
  catalogue.AddTextLine("Player ID And Role", &ShowPlayerIdAndRole);
  catalogue.AddTextLine("Player Role", &PlayerRole);
  catalogue.AddTextLine("Dynamic Player Role", &DynamicPlayerRole);
  catalogue.AddTextLine("Current Action", &ShowPlayerAction);
  catalogue.AddTextLine("Player command type", &PlayerCommandType);
  catalogue.AddTextLine("Player Behaviour", &PlayerBehaviour);
  catalogue.AddTextLine("Animation matches AI input", &TextPanelMovementAnimationMatchesAI);
  catalogue.AddTextLine("Player generated turn", &ShowWhenPlayerIsTurning);
  catalogue.AddTextLine("Trap Orientation", &ShowTrapOrientation);
  catalogue.AddTextLine("Tackle Attempt", &TackleAttempt);
  catalogue.AddTextLine("Time to ball estimate", &TimeToBallEstimate);
  catalogue.AddTextLine("GetMovement vector", &ShowGetMovementVectorLength);
  catalogue.AddTextLine("Desired velocity from current command", &ShowDesiredVelocityFromCurrentCommand);
  catalogue.AddTextLine("Desired velocity from dribble command", &ShowDesiredVelocityFromDribbleCommand);
  catalogue.AddTextLine("Velocity in DravelStateMachine params", &ShowVelocityInStateMachineParams);
  catalogue.AddTextLine("Approach and Mirror", &ShowApproachAndMirror);
  catalogue.AddTextLine("Move Towards Marking Position Bias", &MoveTowardsMarkingPositionBias);
  catalogue.AddTextLine("Attacking runs", &ShowAttackingRuns);
  catalogue.AddTextLine("Attacking Run Desire", &AttackingRunDesire);
}

}  // namespace football
