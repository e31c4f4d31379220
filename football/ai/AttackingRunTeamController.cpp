/*
 * Decides which players of a team make attacking runs. In each tick Process refreshes how much
 * every player wants to run, ends the runs that are over and then fills the free places, if the
 * team has the ball and the cooldown has passed. The runs themselves belong to the players'
 * movement behaviours; this class keeps only the number of active ones and the time of the last
 * end.
 */
#include "football/ai/AttackingRunTeamController.h"

#include "football/ai/AIDifficulty.h"
#include "football/ai/AISystem.h"
#include "football/ai/Player.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/ai/SupportPlayer.h"
#include "football/ai/Team.h"
#include "football/ai/TeamAIController.h"
#include "football/behaviours/AttackingRunBaseMovementBehavior.h"
#include "football/behaviours/MainMovementBehaviour.h"
#include "football/match/FEStateCollector.h"
#include "football/match/FootballMatchContext.h"

namespace football {
namespace {

AttackingRunBaseMovementBehavior& RunOf(const Player& player) {
  return player.MainMovementBehaviour().AttackingRunMovement();
}

}  // namespace

AttackingRunTeamController::AttackingRunTeamController(Team& team, FEStateCollector& collector)
    : CustomBehaviorTeamController(team) {
  const AttackingRunConfig& config = team.AiDifficulty().TacticalInfluence().attackingRunsConfig;
  state.cooldown = CooldownStopwatch(config.teamCooldownDurationSeconds);
  collector.AddState("AttackingRunTeamController", state);
}

// Does nothing at all when the new runs are switched off, so runs in progress aren't ended here
// either.
void AttackingRunTeamController::Process() {
  const FootballMatchContext& match = team.MatchContext();
  if (!match.proxyAiSettings->useNewAttackingRuns) return;
  const bool hasPossession =
      team.AISystem().BestPossessionTeam() == &team;  // without it all runs end, whoever likes to
  if (hasPossession)
    for (const Player* player : team.AllPlayers()) RunOf(*player).CalculateAttackingRunDesire();
  // Comes before the start of new ones because it frees places. It also restarts the cooldown,
  // which is checked right after.
  StopRuns();
  const int32_t maxRunners = team.AiDifficulty().TacticalInfluence().attackingRunsConfig.maxAllowedRunners;
  if (hasPossession && state.numberOfActiveAttackingRunners < maxRunners &&
      state.cooldown.IsCooldownExpired(match.CurrentTime()))
    StartRuns(maxRunners);
}

void AttackingRunTeamController::StopRuns() {
  for (const Player* player : team.AllPlayers()) {
    AttackingRunBaseMovementBehavior& run = RunOf(*player);
    if (!run.IsInProgress() || !run.ShouldStop()) continue;
    run.DeactivateBehavior();
    // The number is never recounted from the players. Each DeactivateBehavior and ActivateBehavior
    // here has to go with its step down or up, or the limit would drift.
    --state.numberOfActiveAttackingRunners;
    // The cooldown counts from the end of a run, not from its beginning.
    state.cooldown.RecordTime(team.MatchContext().CurrentTime());
  }
}

// Those who want it most go first.
void AttackingRunTeamController::StartRuns(int32_t maxRunners) {
  // The chosen support player is left out, as he already has another task.
  const Player* support = team.TeamAIController().SupportPlayerTeamController().ChosenSupportPlayer();
  base::FixedList<AttackingRunBaseMovementBehavior*, PlayersInTeam> candidates;
  for (const Player* player : team.AllPlayers()) {
    AttackingRunBaseMovementBehavior& run = RunOf(*player);
    if (player != support && !run.IsInProgress() && run.CanStart()) candidates.push_back(&run);
  }
  // Several may start in one tick. With two places free and desires of 0.4, 0.9 and 0.7, the
  // players with 0.9 and 0.7 go.
  while (state.numberOfActiveAttackingRunners < maxRunners && !candidates.empty()) {
    const auto most = std::max_element(candidates.begin(), candidates.end(), [](const auto* a, const auto* b) {
      return a->AttackingRunDesire() < b->AttackingRunDesire();
    });
    (*most)->ActivateBehavior();
    // Taken off the list, or the next round would choose him again.
    candidates.erase(size_t(most - candidates.begin()));
    ++state.numberOfActiveAttackingRunners;
  }
}

void AttackingRunTeamController::AttackingRunTeamControllerState::VisitFields(StateFields& fields) {
  fields("NumberOfActiveAttackingRunners", numberOfActiveAttackingRunners)("Cooldown", cooldown);
}

}  // namespace football
