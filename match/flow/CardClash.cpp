#include "match/flow/CardClash.h"

#include "base/Checked.h"
#include "football/match/PitchDescription.h"
#include "match/clash/VodaRarezedaSettings.h"
#include "model/squad/SquadDataWrapper.h"
#include "model/user/UserDataWrapper.h"

namespace match {
namespace {

constexpr int32_t Goalkeeper = 0;

VodaRarezedaSimulationExecutor ExecutorFor(const MatchData& match) {
  return {match.homeUser->squad->OverallQualityOnPitchFloored(), match.awayUser->squad->OverallQualityOnPitchFloored()};
}

// The greatest ones count among the great.
ScenarioDifficulty ChanceOf(HighlightDifficulty difficulty) {
  switch (difficulty) {
    case HighlightDifficulty::Medium: return ScenarioDifficulty::MEDIUM;
    case HighlightDifficulty::Hard: return ScenarioDifficulty::HARD;
    default: return ScenarioDifficulty::EASY;
  }
}

int32_t PlaceOf(const VodaRarezeda::PlayerData& player) { return player.index % football::PlayersInTeam; }

}  // namespace

void PlanChances(const MatchData& match) {
  HighlightDifficultyDecider chances(match.homeUser->squad->OverallQualityOnPitchFloored(),
                                     match.awayUser->squad->OverallQualityOnPitchFloored());
  for (const auto& highlight : match.highlightData.highlights)
    if (highlight->highlightScenario && highlight->highlightState == HighlightState::NotStarted)
      highlight->highlightScenario->difficulty = ChanceOf(chances.Execute(highlight->isHomeAttacking));
}

CardClash::CardClash(const MatchData& match) : match(match), executor(ExecutorFor(match)) {}

const ClashSequence& CardClash::GenerateNext() {
  if (generated == 2 * VodaRarezedaSimulationExecutor::HighlightsOfEachSide) {
    executor = ExecutorFor(match);
    generated = 0;
  }
  ++generated;
  const auto& teams = VodaRarezedaSettings::I();
  sequence = &executor.GenerateNextClashSequenceHighlight(teams.homeTeam, teams.awayTeam).clashSequence;
  return *sequence;
}

const VodaRarezeda::PlayerData& CardClash::Carrier() const {
  const ClashData& last = Sequence().clashes.back();
  if (!last.attackerWonBattle) return *last.defender;
  return last.attackerActionType == ActionType::Pass && last.passReceiver ? *last.passReceiver : *last.attacker;
}

std::shared_ptr<model::PlayerDataWrapper> CardClash::Winner() const {
  const auto lineup = (HomeWon() ? match.homeUser : match.awayUser)->squad->PlayersOnPitch();
  const auto place = size_t(PlaceOf(Carrier()));
  return place < lineup.size() ? lineup[place] : nullptr;
}

SquadFormation CardClash::FormationOf(bool isHome) const {
  return (isHome ? match.homeUser : match.awayUser)->squad->Formation();
}

MatchDataHelper::Scenarios& CardClash::ScenariosLeft() {
  const HighlightDifficulty difficulty = Sequence().highlightDifficulty;
  auto& left = scenarios[difficulty];
  if (left.empty()) left = MatchDataHelper::FetchGeneratedScenariosByDifficulty(difficulty);
  return left;
}

void CardClash::Decide(Highlight& highlight, Vector2 ball) {
  constexpr football::PitchDescription pitch = {};
  const bool attacksToTheRight = HomeWon() == match.isUserHome;
  highlight.isHomeAttacking = HomeWon();

  auto& left = ScenariosLeft();
  const Vector3 place = {(2 * ball.x - 1) * pitch.HalfSizeX(), 0, (1 - 2 * ball.y) * pitch.HalfSizeZ()};
  const auto best = MatchDataHelper::GetBestScenario(place, attacksToTheRight, left);
  if (best.scenario) {
    highlight.highlightScenario =
        MatchDataHelper::ConvertScenarioToHighlight(*best.scenario, attacksToTheRight, FormationOf(HomeWon()),
                                                    FormationOf(!HomeWon()), ChanceOf(Sequence().highlightDifficulty));
    highlight.isSuperChance = Sequence().highlightDifficulty == HighlightDifficulty::SuperEasy;
    if (best.mustBeMirrored) highlight.highlightScenario->Mirror();
    highlight.scenarioId = best.scenario->scenarioName;
    std::erase(left, best.scenario);
  }
  if (!highlight.highlightScenario) return;
  HighlightScenario& scenario = *highlight.highlightScenario;
  if (scenario.isAttackingOnRightGoal != attacksToTheRight) scenario.Flip();

  // A goalkeeper who has won the ball has thrown it out.
  const int32_t carrier = PlaceOf(Carrier());
  if (carrier == Goalkeeper || scenario.playerWithBallIndex < 0 || !scenario.attackingTeamData.HasAllPlayers()) return;
  scenario.attackingTeamData.SwapPlayersInTeam(carrier, scenario.playerWithBallIndex);
  scenario.playerWithBallIndex = carrier;
}

}  // namespace match
