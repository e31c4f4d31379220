/*
 * Finds a defender for the player with the ball and draws whether he challenges or merely marks.
 * For a challenge the kind of tackle and its outcome are drawn too and stored in the context.
 * TryTackle and PrepareTackle share all of this through Challenge and differ only in the command
 * they create. The draws come from the simulation's generator, so an added or moved draw shifts
 * the later ones.
 */
#include "match/mechanics/TackleSystem.h"

#include "base/Checked.h"
#include "football/ai/AISystem.h"
#include "football/ai/Player.h"
#include "football/ai/Team.h"
#include "football/match/FootballPlayer.h"
#include "match/data/ScenarioData.h"
#include "match/highlight/HighlightContextBase.h"
#include "match/highlight/VeskPlayerController.h"
#include "match/intents/MovementIntentCommands.h"
#include "match/intents/NewIntentCommand.h"
#include "match/settings/SimulationSettings.h"
#include "model/traits/TraitsModel.h"

namespace match {
namespace {

constexpr float OnTheWay = 0.70710677f;  // the cosine of 45 degrees to either side

}  // namespace

// A failed draw gives a mark command and leaves the TackleContext untouched, so a command alone
// does not mean that a tackle is coming. None is returned where tackles are off or no defender
// qualifies.
template <class Prepared>
TackleSystem::Command TackleSystem::Challenge(football::Player& playerToGetTackled) {
  if (!TackleSettings::I().tacklesEnabled) return nullptr;
  const PlayerId defender = GetPlayerToDefend(playerToGetTackled);
  if (!defender.IsValid()) return nullptr;
  const ScenarioAIControlsWrapper* controls = context.AiControls();
  const float chance = controls && controls->hasTackleAggressiveness
                           ? 1
                           : Lerp(TackleSettings::I().tackleChance,
                                  model::TraitsModel::Instance().GetNormalizedTacklingStat(defender.id));
  if (!context.SimulationRandomGenerator().Proc(chance))
    return NewIntentCommand<MarkIntentCommand>(context, defender, playerToGetTackled.Id());
  // Done before the command is made, so that the outcome is already in the context when the
  // command exists.
  SetTackleContext(defender, playerToGetTackled.Id());
  return NewIntentCommand<Prepared>(context, defender);
}

TackleSystem::Command TackleSystem::TryTackle(football::Player& playerToGetTackled) {
  return Challenge<PrepareForTackleIntentCommand>(playerToGetTackled);
}

TackleSystem::Command TackleSystem::PrepareTackle(football::Player& playerToGetTackled) {
  return Challenge<TacklePendingIntentCommand>(playerToGetTackled);
}

PlayerId TackleSystem::GetPlayerToDefend(football::Player& playerToGetTackled) const {
  const Vector3 attacker = playerToGetTackled.Position();
  const football::Team& defenders = playerToGetTackled.Team().OpponentTeam();
  const Vector3 fromGoal = football::GetNormalized(attacker - defenders.MyGoalPosition());

  PlayerId best;
  std::pair<bool, float> bestRank;  // those beside the way to the goal come later, and then the farther ones
  for (const football::Player* defender : defenders.AllPlayers()) {
    if (!defender->IsActive() || defender->IsGoalkeeper() || context.IsWaiting(defender->Id())) continue;
    // Distance from the halfway line, which is x = 0: with the attacker at 30, a defender at 25 is
    // passed over.
    if (std::abs(defender->Position().x) < std::abs(attacker.x)) continue;
    const Vector3 toDefender = defender->Position() - attacker;
    // Straight towards the goal gives -1. With the goal directly ahead, a defender 4 ahead and 3
    // to the side gives -0.8 and is on the way.
    const bool isOnTheWay = Dot(fromGoal, football::GetNormalized(toDefender)) <= -OnTheWay;
    const std::pair rank = {!isOnTheWay, toDefender.Length()};
    // The first candidate is taken without comparing, because the initial rank of false and 0
    // could not be beaten. On a tie the earlier one stays.
    if (best.IsValid() && !(rank < bestRank)) continue;
    best = defender->Id();
    bestRank = rank;
  }
  return best;
}

void TackleSystem::SetTackleContext(PlayerId defender, PlayerId playerToGetTackled) {
  football::RandomGenerator& random = context.SimulationRandomGenerator();
  const bool isStanding = random.Proc(TackleSettings::I().standingTackleChance);
  // Drawn apart from the kind of tackle, so standing or sliding has no bearing on success.
  const bool isSuccessful = random.Proc(CalculateTackleSuccessChance(defender, playerToGetTackled));
  const auto playerOf = [&](PlayerId id) -> football::FootballPlayer& {
    return dynamic_cast<football::FootballPlayer&>(context.GetFootballPlayer(id));
  };
  context.SetTackleContext(std::make_unique<TackleContext>(
      playerOf(defender), playerOf(playerToGetTackled),
      isSuccessful ? football::TrickType::None : football::TrickType::Spin,
      isStanding ? football::BallContactType::StandingTackle : football::BallContactType::SlideTackle, isSuccessful));
}

float TackleSystem::CalculateTackleSuccessChance(PlayerId defender, PlayerId playerToGetTackled) {
  const auto& ovrs = model::TraitsModel::Instance().ovrs;
  // Overall ratings count here, while the tackling statistic only sways whether he tries. A
  // defender of 85 against 80 enters with 5.
  const int32_t difference = ovrs.at(size_t(defender.id)) - ovrs.at(size_t(playerToGetTackled.id));
  return Lerp(TackleSettings::I().tackleSuccessChance, model::TraitsModel::GetNormalizedStatDifference(difference));
}

}  // namespace match
