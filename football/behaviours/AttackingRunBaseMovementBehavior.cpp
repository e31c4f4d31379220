/*
 * Decides whether a player makes an attacking run past the opponents' offside line, and steers him
 * while he does. One predicate guards the start and a looser one the continuation. While a run is
 * in progress, TryMovement lays out candidate targets beyond the line, rates them, and has him
 * sprint for the best. The progress flag and the cooldown live in the resolver state, and the
 * candidates in the movement log, which thus serves as working storage as well as for diagnostics.
 */
#include "football/behaviours/AttackingRunBaseMovementBehavior.h"

#include "football/ai/AIDifficulty.h"
#include "football/ai/PlayerPredicate.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/ai/Team.h"
#include "football/ball/BallController.h"
#include "football/behaviours/TacticalPlayerSituationAnalyzer.h"
#include "football/behaviours/UtilityCalculator.h"
#include "football/diagnostics/MovementDiagnosticsReporter.h"
#include "football/match/BaseFootballPlayer.h"

namespace football {
namespace {

using GFUtil::NormalizedClamp;

std::shared_ptr<PlayerPredicate> BuildDefaultShouldStartAttackingRunPredicate() {
  using namespace Predicates;
  // Stricter than the invariant below, so that a run doesn't stop again on the first small change:
  // with the ball retainer 35 away no run starts, but one under way goes on. The goal distance and
  // the cooldown matter for the start alone.
  return AllTrue({AttackingRunDesireGreaterThan(0), DistanceFromBallRetainerSmallerThan(30), TeamHasBallPossession(),
                  BallRetainerOnOpponentHalf(), DistanceFromOffsideLargerThan(2),
                  BallRetainerHorizontalDistanceFromOpponentGoalSmallerThan(40), AttackingRunCooldownExpired(),
                  AngleSmallerThan(150)});
}

std::shared_ptr<PlayerPredicate> BuildDefaultActiveAttackingRunInvariant() {
  using namespace Predicates;
  return AllTrue({AttackingRunDesireGreaterThan(0), DistanceFromBallRetainerSmallerThan(40), TeamHasBallPossession(),
                  BallRetainerOnOpponentHalf(), DistanceFromOffsideLargerThan(0), AngleSmallerThan(150)});
}

float GetDynamicRoleFactor(e_PlayerRole role) {
  using enum e_PlayerRole;
  // The further forward the role, the more it adds to the desire to run.
  switch (role) {
    case LB:
    case RB:
    case DM: return 0.3f;
    case CM: return 0.5f;
    case LM:
    case RM:
    case AM: return 0.7f;
    case CF: return 1;
    default: return 0;
  }
}

bool PlaysWide(e_PlayerRole role) {
  using enum e_PlayerRole;
  return role == LB || role == RB || role == LM || role == RM;
}

// 1 at the same place, 0 from a distance of 50 on.
float Nearness(Vector3 a, Vector3 b) { return 1 - NormalizedClamp(Distance(a, b), 0, 50); }

}  // namespace

AttackingRunBaseMovementBehavior::AttackingRunBaseMovementBehavior(Player& player,
                                                                   PlayerCommandResolverState& resolverState)
    : CustomBaseMovementBehavior(player, resolverState),
      canStart(BuildDefaultShouldStartAttackingRunPredicate()),
      invariant(BuildDefaultActiveAttackingRunInvariant()) {
  // Puts a new stopwatch into the shared state, with the duration from the team's difficulty.
  resolverState.attackingRunPerPlayerCooldown = CooldownStopwatch(
      player.Team().AiDifficulty().TacticalInfluence().attackingRunsConfig.playerCooldownDurationSeconds);
}

AttackingRunBaseMovementBehavior::~AttackingRunBaseMovementBehavior() = default;

void AttackingRunBaseMovementBehavior::DeactivateBehavior() {
  // The exchange clears the flag and tells whether a run was on. Without that check, a repeated
  // call would restart the cooldown.
  if (!std::exchange(resolverState.isAttackingRunInProgress, false)) return;
  resolverState.attackingRunPerPlayerCooldown.RecordTime(MatchContext().CurrentTime());
}

bool AttackingRunBaseMovementBehavior::CanStart() { return canStart->Evaluate(player); }
bool AttackingRunBaseMovementBehavior::ShouldStop() { return !invariant->Evaluate(player); }

// --- Whether ---------------------------------------------------------------------------------------------------------

float AttackingRunBaseMovementBehavior::DistanceToOffsideLine(Vector3 position) const {
  // Positive before the line and negative beyond it, whichever way the team plays. With side -1
  // and the line at 30, a player at 25 gets 5 and one at 32 gets -2.
  return (Team().OpponentTeam().TeamOffsideLine() - position.x) * float(-Team().GetSide());
}

bool AttackingRunBaseMovementBehavior::EvaluateIsPlayerInOffside() const {
  // Being past the line by less than the tolerance doesn't count.
  return -DistanceToOffsideLine(player.Position()) >= ProxyAiSettings().offsideTolerance;
}

float AttackingRunBaseMovementBehavior::DesireToExecuteAttackingRun() const {
  const AttackingRunConfig& config = Team().AiDifficulty().TacticalInfluence().attackingRunsConfig;
  const Vector3 position = player.Position();
  const e_PlayerRole role = player.GetDynamicFormationPositionData().role;
  const float toGoal = std::abs(position.x - Team().OpponentGoalPosition().x);
  // How far he is behind the ball retainer, seen in the direction of attack; negative when he is
  // ahead.
  const float behindRetainer = (TeamBallRetainer().Position().x - position.x) * float(-Team().GetSide());
  // Any of these rules the run out, whatever the weights say, as both predicates ask for a desire
  // above 0. Of the two configured distances, the one named max is the lower bound for toGoal and
  // the one named min the upper.
  if (player.HasBall() || DistanceToOffsideLine(position) <= 0 || role == e_PlayerRole::CM ||
      role == e_PlayerRole::DM || behindRetainer > 5 || toGoal < config.maxDistanceToGoalToConsiderAttackingRun ||
      toGoal > config.minDistanceToGoalToConsiderAttackingRun)
    return 0;

  UtilityCalculator desire;
  // Counts in full, since players too far behind the retainer have already returned 0.
  desire.Add(1, config.weightInFrontOfBallRetainer, "inFrontOfBallRetainer");
  desire.Add(GetFocusPassingFactor(), config.weightFocusPassing, "focusPassing");
  desire.Add(GetDynamicRoleFactor(role), config.weightDynamicRole, "dynamicRole");
  // Rises towards the goal: 26 away on a pitch 104 long gives 0.75.
  desire.Add(1 - base::Clamp01(toGoal / MatchContext().pitchDescription.sizeX), config.weightForwardRating,
             "forwardRating");
  return desire.Evaluate(true);
}

// Whether he runs where his manager wants the passes to go.
float AttackingRunBaseMovementBehavior::GetFocusPassingFactor() const {
  using Analyzer = TacticalPlayerSituationAnalyzer;
  const FocusPassing focus = Team().AiDifficulty().focusPassing;
  const bool isInTheMiddle = Analyzer::IsPlayerOnTheMiddle(player);
  switch (focus) {
    case FocusPassing::Mixed:
    case FocusPassing::ThroughTheMiddle: return 1;
    case FocusPassing::DownBothFlanks: return isInTheMiddle ? 0 : 1;
    case FocusPassing::LeftFlank:
    case FocusPassing::RightFlank: break;
  }
  // One flank is wanted from here on. The middle gets half, the opposite flank nothing, and a
  // player who is in neither place still gets 1.
  if (isInTheMiddle) return 0.5f;
  const auto otherFlank = focus == FocusPassing::LeftFlank ? Analyzer::Flank::Right : Analyzer::Flank::Left;
  return Analyzer::IsPlayerOnTheFlank(otherFlank, player) ? 0 : 1;
}

// --- Where to --------------------------------------------------------------------------------------------------------

bool AttackingRunBaseMovementBehavior::TryMovement(const InputVelocity&, PlayerCommand& command, bool forceMovement) {
  // Forcing skips the setting, but not the need for a run in progress. Where this returns false,
  // the command is left as it was.
  if ((!forceMovement && !ProxyAiSettings().useNewAttackingRuns) || !IsInProgress()) return false;
  football::MovementLogData& log = MovementLogData();
  GenerateAttackingRunTargetPositions();
  // The candidates are made and rated anew on each call, so the target may change during a run. Of
  // equal ratings the first wins.
  const auto best = std::max_element(log.attackingRunPositionIdeas.begin(), log.attackingRunPositionIdeas.end(),
                                     [](const auto& a, const auto& b) { return a.rating < b.rating; });
  // There are no candidates when the setting asks for fewer than one.
  if (best == log.attackingRunPositionIdeas.end()) return false;
  log.bestIdea = *best;
  command = NewMovement();
  command.desiredDirection = RunAroundOthers(best->targetPosition);
  command.desiredSpeedCategory = SpeedCategory::Sprint;
  command.desiredLookAt = best->targetPosition;
  return true;
}

// All across the pitch, a little beyond the line.
void AttackingRunBaseMovementBehavior::GenerateAttackingRunTargetPositions() const {
  const football::ProxyAiSettings& settings = ProxyAiSettings();
  const float beyond = settings.targetPositionDistanceFromOffsideLine + settings.targetPositionRunningOffset;
  // Minus the side is the direction of attack: with side -1, the line at 30 and 3 beyond, x is 33.
  const float x = Team().OpponentTeam().GetOffsideLine(0) - beyond * float(Team().GetSide());
  const float width = MatchContext().pitchDescription.sizeZ;
  auto& ideas = MovementLogData().attackingRunPositionIdeas;
  ideas.clear();
  for (int32_t i = 1; i <= settings.candidatePointsForAttackingRun; ++i) {
    // Dividing by one more than the count keeps the points off the sidelines: 3 points on a width
    // of 68 lie at -17, 0 and 17.
    const Vector3 target = {x, 0, width / float(settings.candidatePointsForAttackingRun + 1) * float(i) - width / 2};
    ideas.push_back({target, Rate(target)});
  }
}

float AttackingRunBaseMovementBehavior::Rate(Vector3 target) const {
  const football::ProxyAiSettings& settings = ProxyAiSettings();
  const auto awayFrom = [&](const Player* other) {
    // With nobody there, the target counts as fully free.
    return other ? NormalizedClamp(Distance(target, other->Position()), 0, 5) : 1;
  };
  UtilityCalculator rating;
  rating.Add(Nearness(target, Team().OpponentGoalPosition()), settings.weightDistanceToGoal, "toGoal");
  rating.Add(awayFrom(Team().OpponentTeam().GetClosestPlayer(target, nullptr, true)), settings.weightOpponentDistance,
             "avoidOpponent");
  // Shares its weight with the opponents' term, so changing that setting moves both.
  rating.Add(awayFrom(Team().GetClosestPlayer(target, &player, true)), settings.weightOpponentDistance, "avoidMate");
  // Nearness is highest at the ball itself, so a positive weight draws the target towards the
  // ball.
  rating.Add(Nearness(target, MatchContext().ballController->GetPosition()), settings.weightAfraidOfBall, "nearBall");
  const float toTarget = Nearness(player.Position(), target);
  rating.Add(toTarget, settings.weightDistanceToTarget, "toTarget");
  // Wide players have the nearness of the target weighted three times in all, which favours points
  // level with where they already are.
  if (PlaysWide(player.GetDynamicFormationPositionData().role))
    rating.Add(toTarget, 2 * settings.weightDistanceToTarget, "stickToWing");
  return rating.Evaluate(true);
}

}  // namespace football
