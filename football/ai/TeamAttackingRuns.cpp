/*
 * Keeps the runs a team has ordered as a player and an end time, and lets them lapse by the clock
 * instead of clearing them. SelectAttackingRun tries twice a second to find a runner near the ball
 * carrier, while RigRunnerIfNeeded orders one straight from the rigging; both end in
 * ApplyAttackingRun, which fills only the first slot. RunnerOf turns a slot back into a player for
 * as long as it lasts.
 */
#include <algorithm>

#include "football/ai/AISystem.h"
#include "football/ai/Player.h"
#include "football/ai/Team.h"
#include "football/ai/TeamAIController.h"
#include "football/ai/rigging/ActionRiggingContext.h"
#include "football/match/FootballMatchContext.h"

// Runs that a team orders for a second and a half.
namespace football {
namespace {

constexpr float AttackingRunsPeriod_ms = 500;
constexpr float AttackingRunsDuration_ms = 1500;

}  // namespace

Player* TeamAIController::RunnerOf(const AttackingRun& run) const {
  return run.endTime_ms > AI().ActualTime_ms() ? run.player : nullptr;
}

// Setting the end to the present makes RunnerOf give null at once and lets SelectAttackingRun
// order the next run without waiting out the old one.
void TeamAIController::DisableAttackingRunIfHavingBallPossession() {
  for (AttackingRun* run : {&state.attackingRun, &state.attackingRun2})
    if (run->player && run->player->HasBall()) *run = {.player = nullptr, .endTime_ms = AI().ActualTime_ms()};
}

// The rigged player skips the checks for offside, AttackingRunEnabled and rating, and replaces a
// run under way.
void TeamAIController::RigRunnerIfNeeded(OpenUpForReceive runType) {
  const ActionRiggingContext& rigging = *team.MatchContext().actionRiggingContext;
  if (!TeamHasPossession() || rigging.OpenUpForReceive() != runType) return;
  Player* player = team.GetPlayerByIdentifier(rigging.OpenForReceivePlayerId());
  if (player && !player->HasBall()) ApplyAttackingRun(*player);
}

void TeamAIController::SelectAttackingRun() {
  if (state.calculateAttackingRunsTime >= AI().ActualTime_ms()) return;
  // Adding to the due time instead of the clock keeps the beat: a try at 510 ms puts the next one
  // after 1000, not 1010. A try without possession uses up its turn too.
  state.calculateAttackingRunsTime += AttackingRunsPeriod_ms;
  if (!TeamHasPossession() || state.attackingRun.endTime_ms > AI().ActualTime_ms()) return;
  Player* runner = SelectAttackingRunPlayer();
  if (runner && runner->AttackingRunEnabled() && ComputeRunConditionsRating(*runner) >= 0.5f)
    ApplyAttackingRun(*runner);
}

// The nearest to a point 20 m ahead of the player on the ball.
Player* TeamAIController::SelectAttackingRunPlayer() const {
  const Player& onBall = team.DesignatedTeamPossessionPlayer();
  Player* nearest = team.GetClosestPlayer(onBall.Position() - team.GetSideVector() * 20, &onBall);
  // If the nearest is offside nobody runs; the second nearest isn't tried.
  return nearest && !AI().IsPlayerInOffside(nearest->Id()) ? nearest : nullptr;
}

// Whether he is near the ball, and few opponents are where he would run. That spot lies behind him.
float TeamAIController::ComputeRunConditionsRating(const Player& runner) const {
  const Player& onBall = team.DesignatedTeamPossessionPlayer();
  const float closeness = std::sqrt(1 - GFUtil::NormalizedClamp(Distance(runner.Position(), onBall.Position()), 0, 40));
  const Vector3 spot = {runner.Position().x + 10 * float(team.GetSide()), 0, 0.8f * runner.Position().z};
  PlayerList opponents;
  team.OpponentTeam().GetClosestPlayers(spot, opponents, 4);
  float density = 0;
  for (const Player* opponent : opponents)
    density += std::sqrt(GFUtil::Curve(1 - GFUtil::NormalizedClamp(Distance(opponent->Position(), spot), 0, 15), 1));
  // Beside the ball, a density of 1 gives 0.7 and passes the 0.5 asked for, while 2 gives 0.4 and
  // fails.
  return (1 - 0.3f * density) * closeness;
}

void TeamAIController::ApplyAttackingRun(Player& player) {
  state.attackingRun = {.player = &player, .endTime_ms = AI().ActualTime_ms() + AttackingRunsDuration_ms};
}

}  // namespace football
