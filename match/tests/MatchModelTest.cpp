#include "match/flow/MatchModel.h"

#include <gmock/gmock.h>

#include <set>

#include "match/clash/CardClashDataMocker.h"
#include "match/clash/VodaRarezedaSettings.h"
#include "match/data/MatchEvents.h"
#include "match/scenarios/MatchDataHelper.h"
#include "match/tests/MatchWorld.h"
#include "model/squad/SquadDataWrapper.h"
#include "model/user/UserDataWrapper.h"

namespace match {
namespace {

// A stadium match between made-up squads. Its result has nowhere to go, so no test comes to the very end.
struct MatchModelTest : testing::Test {
  MatchModelTest() {
    VodaRarezedaSettings::I().homeTeam.players = CardClashDataMocker::GetRandomPlayers(true);
    VodaRarezedaSettings::I().awayTeam.players = CardClashDataMocker::GetRandomPlayers(false);
    data = MatchDataHelper::CreateDummyMatchData(MatchType::Stadium, {}, 6, false);
    for (int32_t i = 0; i < 8; ++i) {
      HighlightScenario scenario = {.successCriteria = {.actionTypes = {HighlightActionType::Goal}}};
      data->highlightData.highlights.push_back(std::make_shared<Highlight>(
          Highlight{.highlightIndex = i, .isHomeAttacking = i % 2 == 0, .highlightScenario = scenario}));
    }
    match.emplace(data);
  }

  MatchWorld world;
  std::shared_ptr<MatchData> data;
  std::optional<MatchModel> match;
};

TEST_F(MatchModelTest, PenaltiesGoOnUntilSomebodyWins) {
  for (int32_t i = 0; i < 8; ++i) match->FinishCurrentHighlight(match->StartNextHighlight());
  EXPECT_TRUE(data->IsInPenaltyMode());
  EXPECT_EQ(data->highlightData.PenaltyHighlightsCount(), 6) << "three for each side";

  std::vector<int32_t> takers;
  for (int32_t kick = 0; kick < 16; ++kick) {  // everybody scores
    const auto penalty = match->StartNextHighlight();
    ASSERT_TRUE(penalty && penalty->isPenalty);
    if (penalty->isHomeAttacking) takers.push_back(penalty->highlightScenario->playerWithBallIndex);
    match->OnGoalScored(penalty, penalty->isHomeAttacking);
    match->FinishCurrentHighlight(penalty);
  }
  EXPECT_EQ(data->matchScore, (MatchScore{0, 0, 8, 8}));
  EXPECT_EQ(data->matchState, MatchState::NotStarted);
  EXPECT_EQ(std::set(takers.begin(), takers.end()).size(), 8u) << "nobody kicks twice before everybody did once";
  EXPECT_EQ(data->highlightData.highlights.back()->scenarioId, "PenaltiesRound7");
  data->matchState = MatchState::Finished;
  EXPECT_EQ(match->StartNextHighlight(), nullptr) << "kicks that can't change anything aren't taken";
}

TEST_F(MatchModelTest, OnlyWhatTheScenarioAsksForCounts) {
  const auto highlight = match->StartNextHighlight();
  highlight->highlightScenario->successCriteria.hasToPass = true;
  match->OnGoalScored(highlight, true);
  EXPECT_EQ(data->matchScore, MatchScore());
  highlight->highlightActions.push_back(HighlightAction::Create(HighlightActionType::Pass, true, {}, {9}));
  match->OnGoalScored(highlight, true);
  EXPECT_EQ(data->matchScore, MatchScore{1});
  highlight->highlightActions.push_back(HighlightAction::Create(HighlightActionType::Offside, true, {}, {9}));
  match->OnGoalScored(highlight, true);
  EXPECT_EQ(data->matchScore, MatchScore{1});
}

TEST_F(MatchModelTest, OpponentsAreLedTowardsThePlan) {
  const struct {
    int32_t wantedLead, level;
    float factor;
  } cases[] = {{3, 4, 0.5f}, {-3, 8, 0.5f}, {0, 6, 0.5f}, {9, 1, 1}, {-9, 10, 1}};
  for (const auto& [wantedLead, level, factor] : cases) {
    data->desiredMatchScore = {std::max(wantedLead, 0), std::max(-wantedLead, 0)};
    data->highlightData.highlights.front()->highlightState = HighlightState::NotStarted;
    EXPECT_EQ(MatchModel(data).StartNextHighlight(factor)->opponentTeamAiLevel, level) << wantedLead;
  }
  auto& controls = data->highlightData.highlights.front()->highlightScenario->aiDifficultyControls;
  controls = {true, 2};
  data->highlightData.highlights.front()->highlightState = HighlightState::NotStarted;
  EXPECT_EQ(match->StartNextHighlight()->opponentTeamAiLevel, 2) << "the scenario's own level goes first";

  const std::pair<int32_t, float> chances[] = {{-4, 0}, {-1, 0.3f}, {0, 0.4f}, {1, 0.6f}, {4, 0.9f}, {5, 1}};
  data->desiredMatchScore = {};
  for (const auto& [lead, chance] : chances) {
    data->matchScore = {std::max(lead, 0), std::max(-lead, 0)};
    EXPECT_FLOAT_EQ(match->GetOpponentGoalProbability(10), chance) << lead;
  }
  data->matchScore = {};
  EXPECT_FLOAT_EQ(match->GetOpponentGoalProbability(1), 0.22f);
}

TEST_F(MatchModelTest, OpponentsPlayTheirHighlightsByThemselves) {
  std::vector<int32_t> ended;
  MatchEvents::I().OnHighlightEnded +=
      [&](const HighlightEnded& event) { ended.push_back(event.activeHighlight->highlightIndex); };
  data->matchScore = {7, 0};  // so far from the plan that each one ends with a goal
  match->FinishCurrentHighlight(match->StartUserNextHighlight());
  EXPECT_EQ(match->FinishAllNeededOpponentHighlights(), 1);
  match->FinishCurrentHighlight(match->StartUserNextHighlight());
  EXPECT_EQ(match->FinishAllNeededOpponentHighlights(), 1);
  EXPECT_THAT(ended, testing::ElementsAre(1, 3));
  EXPECT_EQ(data->matchScore, (MatchScore{7, 2}));
  EXPECT_EQ(data->highlightData.highlights[1]->highlightActions.Last()->highlightActionType, HighlightActionType::Goal);
}

}  // namespace
}  // namespace match
