#include "match/scenarios/MatchDirector.h"

#include <gmock/gmock.h>

#include "match/scenarios/MatchDataHelper.h"
#include "match/scenarios/ScenarioLibrary.h"
#include "match/tests/MatchWorld.h"

namespace match {
namespace {

using enum SquadFormation;
using testing::ElementsAre;

struct MatchDirectorTest : testing::Test {
  MatchWorld world;
};

std::vector<int32_t> Minutes(const HighlightData& data) {
  std::vector<int32_t> minutes;
  for (const auto& highlight : data.highlights) minutes.push_back(highlight->minute);
  return minutes;
}

TEST_F(MatchDirectorTest, WholeLocalMatchesGrowHarder) {
  const auto data = MatchDirector::CreateHighlightDataForUserTest(F433, F442, false, true);
  EXPECT_THAT(Minutes(data), ElementsAre(9, 18, 27, 36, 45, 54, 63, 72));
  for (const auto& highlight : data.highlights) {
    ASSERT_TRUE(highlight->highlightScenario) << highlight->scenarioId;
    EXPECT_FALSE(highlight->isHomeAttacking);
    EXPECT_FALSE(highlight->highlightScenario->isAttackingOnRightGoal);
    EXPECT_EQ(highlight->highlightScenario->attackingTeamData.formation, F442);
  }
  EXPECT_EQ(data.highlights[3]->highlightScenario->difficulty, ScenarioDifficulty::EASY);
  EXPECT_EQ(data.highlights[7]->highlightScenario->difficulty, ScenarioDifficulty::HARD);
}

TEST_F(MatchDirectorTest, TheUserAttacksTheRightGoal) {
  const auto scenario = ScenarioLibrary::Instance().Generated(HighlightDifficulty::Easy).front();
  for (const bool isUserHome : {true, false}) {
    Communication::MatchScenarios sent;
    for (const bool isHomeAttacking : {true, false})
      sent.scenarios.push_back(Communication::New<Communication::Scenario>(
          {.id = "x", .data = Communication::New(scenario->ToProto()), .isHomeAttacking = isHomeAttacking}));
    const auto data = MatchDirector::CreateHighlightData(sent, F442, F442, isUserHome);
    EXPECT_EQ(data.highlights[0]->highlightScenario->isAttackingOnRightGoal, isUserHome);
    EXPECT_EQ(data.highlights[1]->highlightScenario->isAttackingOnRightGoal, !isUserHome);
    const auto& ball = data.highlights[0]->highlightScenario->ballPosition;
    EXPECT_EQ(ball.x > 0, isUserHome);
  }
  Communication::MatchScenarios broken;
  broken.scenarios = {Communication::New<Communication::Scenario>({.id = "nobody has the ball"})};
  EXPECT_ANY_THROW(MatchDirector::CreateHighlightData(broken, F442, F442, true));
}

TEST_F(MatchDirectorTest, SidesKickPenaltiesByTurns) {
  const auto kicks = MatchDirector::GetHighlightsForPenalty(F433, F442, {9, 8, 7}, {10, 6, 5, 4, 3}, 8, false, 1);
  ASSERT_EQ(kicks.size(), 6u);
  for (size_t i = 0; i < kicks.size(); ++i) {
    EXPECT_EQ(kicks[i]->highlightIndex, int32_t(8 + i));
    EXPECT_EQ(kicks[i]->isHomeAttacking, i % 2 == 1) << "the user, who plays away, is the first";
    EXPECT_EQ(kicks[i]->scenarioId, "PenaltiesRound2");
    EXPECT_TRUE(kicks[i]->isPenaltyTieBreak);
  }
  EXPECT_EQ(kicks[0]->highlightScenario->playerWithBallIndex, 10);
  EXPECT_EQ(kicks[1]->highlightScenario->playerWithBallIndex, 9);
  EXPECT_EQ(kicks[0]->duration, 15);
}

TEST_F(MatchDirectorTest, TheNearestScenarioMayBeMirrored) {
  const auto at = [](float x, float z) {
    ScenarioDataWrapper scenario;
    scenario.attackingTeamData.positions = {{x, 0, z}};
    return std::make_shared<const ScenarioDataWrapper>(scenario);
  };
  const MatchDataHelper::Scenarios scenarios = {at(30, 10), at(20, -5)};
  const struct {
    Vector3 ball;
    bool isRight;
    size_t best;
    bool isMirrored;
  } cases[] = {{{29, 0, 11}, true, 0, false},
               {{29, 0, -11}, true, 0, true},
               {{-21, 0, -6}, false, 1, true},
               {{-21, 0, 6}, false, 1, false}};
  for (const auto& [ball, isRight, best, isMirrored] : cases) {
    const auto found = MatchDataHelper::GetBestScenario(ball, isRight, scenarios);
    EXPECT_EQ(found.scenario, scenarios[best]) << ball.x << ", " << ball.z;
    EXPECT_EQ(found.mustBeMirrored, isMirrored) << ball.x << ", " << ball.z;
  }
  EXPECT_EQ(MatchDataHelper::GetBestScenario({}, true, {}).scenario, nullptr);
}

TEST_F(MatchDirectorTest, EveryLocalMatchHasHighlights) {
  using enum MatchType;
  const struct {
    MatchDataHelper::LocalMatch match;
    size_t highlights;
  } cases[] = {{{.matchType = PlaySession}, 8},
               {{.matchType = Penalties}, 6},
               {{.matchType = Tutorial}, 15},
               {{.matchType = Practice}, MatchDirector::TestingDefenseScenarios().size()},
               {{.matchType = Practice, .shouldRandomizeScenarios = true}, 1},
               {{.matchType = Practice, .scenarioName = "Easy_0", .shouldRepeatScenarios = true}, 101}};
  for (const auto& [match, count] : cases) {
    const auto [data, tutorial] = MatchDataHelper::CreateHighlightData(match);
    EXPECT_EQ(data.highlights.size(), count) << base::ToText(match.matchType);
    for (const auto& highlight : data.highlights) EXPECT_TRUE(highlight->highlightScenario) << highlight->scenarioId;
    EXPECT_EQ(tutorial.allPhases.size(), match.matchType == Tutorial ? count : 0);
  }
}

}  // namespace
}  // namespace match
