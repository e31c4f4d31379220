#include "match/data/Highlight.h"

#include <gmock/gmock.h>

#include "core/json/JsonMapper.h"
#include "core/tests/TestWorld.h"
#include "football/match/FormationData.h"
#include "match/data/HighlightData.h"
#include "match/data/MatchTutorialState.h"
#include "match/data/RoleMapper.h"
#include "model/matches/MatchWrapper.h"

namespace match {
namespace {

using enum HighlightActionType;
using testing::ElementsAre;

HighlightAction Home(HighlightActionType type, int32_t player = 9) {
  return HighlightAction::Create(type, true, {}, {player});
}
HighlightAction Away(HighlightActionType type) { return HighlightAction::Create(type, false, {}, {20}); }

struct HighlightTest : testing::Test {
  core::TestWorld world;  // has the time that actions note
};

TEST_F(HighlightTest, FindsWhatBeganAMove) {
  const struct {
    HighlightActions before;
    HighlightAction action;
    std::optional<HighlightActionType> began;
  } cases[] = {
      {{Home(ShotStart, 7), Home(ShotStart), Away(ShotStart)}, Home(Goal), ShotStart},
      {{Away(ShotStart)}, Home(Goal), Goal},
      {{Home(PassStarted)}, Home(OutOfBounds), PassStarted},
      {{Home(PassStarted), Home(Pass)}, Home(OutOfBounds), OutOfBounds},
      {{Home(SlideTackleInitiated)}, Home(Pass), SlideTackleInitiated},
      {{Home(StandTackleInitiated)}, Home(Pass), std::nullopt},
      {{Home(StandTackleInitiated)}, Home(TackleFailed), StandTackleInitiated},
      {{Home(ShotStart)}, Home(TargetHit), std::nullopt},
      {{}, Home(Sprint), Sprint},
  };
  for (const auto& [before, action, began] : cases) {
    const auto found = before.GetStartingHighlightAction(action);
    EXPECT_EQ(found ? std::optional(found->highlightActionType) : std::nullopt, began) << action.ToString();
    if (found) {
      EXPECT_EQ(found->playerWithBall.id, 9) << "the newest counts";
    }
  }
}

TEST_F(HighlightTest, IsWonAsItsScenarioAsks) {
  const struct {
    ScenarioSuccessCriteriaWrapper criteria;
    HighlightActions before;
    int32_t lead;
    bool isWon;
  } cases[] = {
      {{{Goal}}, {}, 0, true},
      {{{TargetHit}}, {}, 1, false},
      {{{Goal}, true}, {Away(Pass)}, 1, false},
      {{{Goal}, true}, {Home(Pass)}, 1, true},
      {{{Goal}, true, true}, {Home(Pass)}, 1, false},
      {{{Goal}, false, false, true}, {}, 0, false},
      {{{Goal}, false, false, true}, {}, 1, true},
  };
  for (const auto& [criteria, before, lead, isWon] : cases) {
    Highlight highlight = {.highlightScenario = HighlightScenario{.successCriteria = criteria},
                           .highlightActions = before};
    EXPECT_EQ(highlight.ShouldFinishHighlight(Home(Goal), {.homeScore = lead}), isWon)
        << core::JsonMapper::ToJson(criteria) << " after " << before.size() << " actions, leading by " << lead;
  }
  EXPECT_FALSE(Highlight().ShouldFinishHighlight(Home(Goal), {}));
}

TEST(HighlightData, CountsAndTurnsBack) {
  HighlightData data;
  EXPECT_EQ(data.CurrentHighlightInProgress(), nullptr);
  for (int32_t i = 0; i < 5; ++i)
    data.highlights.push_back(
        std::make_shared<Highlight>(Highlight{.highlightIndex = i, .isHomeAttacking = i % 2 == 0}));
  data.highlights[0]->highlightState = HighlightState::Finished;
  data.highlights[0]->opponentTeamAiLevel = 4;
  data.highlights[1]->highlightState = HighlightState::InProgress;
  data.highlights[1]->opponentTeamAiLevel = 6;

  EXPECT_EQ(data.NextHighlight()->highlightIndex, 2);
  EXPECT_EQ(data.NextHighlight(false)->highlightIndex, 3);
  EXPECT_EQ(data.LastFinished()->highlightIndex, 0);
  EXPECT_EQ(data.LastFinished(false), nullptr);
  EXPECT_THAT(data.AllOpponentAiLevels(), ElementsAre(4, 6));
  EXPECT_FALSE(data.RegularHighlightsFinished());
  EXPECT_TRUE(data.AreAllPenaltiesFinished());

  EXPECT_ANY_THROW(data.AddPenaltyHighlights({std::make_shared<Highlight>()}));
  EXPECT_EQ(data.highlights.size(), 5u);

  data.RewindHighlights(2);
  EXPECT_EQ(data.highlights.size(), 3u);
  EXPECT_EQ(data.FirstHighlight()->highlightIndex, 0);
}

TEST(MatchTutorialState, TeachesOnePhaseAfterTheOther) {
  const MatchTutorialState state = {{{TutorialPhase::V2_Shoot1}, {TutorialPhase::V2_Shoot2}}};
  EXPECT_EQ(state.CurrentPhase(), TutorialPhase::V2_Shoot1);
  EXPECT_EQ(state.Next().CurrentPhase(), TutorialPhase::V2_Shoot2);
  EXPECT_EQ(state.Next().Next().CurrentPhase(), TutorialPhase::None);
  EXPECT_EQ(state.allPhases.size(), 2u);
}

TEST(HighlightScenario, TurnsAndMirrors) {
  HighlightScenario scenario = {.ballPosition = {0.5f, 0, 0.2f}, .isAttackingOnRightGoal = true};
  scenario.attackingTeamData = {.positions = {{0.5f, 0, 0.2f}}, .orientations = {90}};
  PropItemWrapper prop;
  prop.position = {30, 0, 5};
  prop.orientation = 90;
  scenario.props = {prop};
  scenario.Flip();
  EXPECT_EQ(scenario.ballPosition, base::Vector3(-0.5f, 0, -0.2f));
  EXPECT_FALSE(scenario.isAttackingOnRightGoal);
  EXPECT_EQ(scenario.attackingTeamData.positions[0], base::Vector3(-0.5f, 0, -0.2f));
  EXPECT_EQ(scenario.attackingTeamData.orientations[0], 270);
  scenario.Mirror();
  EXPECT_EQ(scenario.ballPosition, base::Vector3(-0.5f, 0, 0.2f));
  EXPECT_EQ(scenario.props[0].position, base::Vector3(30, 0, 5));
  EXPECT_EQ(scenario.props[0].orientation, 90);
  EXPECT_EQ(scenario.attackingTeamData.orientations[0], -90)
      << "half a turn and left for right keep him facing the goal";
}

// Everybody stands near the place of another one in the formation.
TEST(HighlightScenario, GivesEachPlaceToWhomItSuits) {
  const auto slots = FormationDataMapper::MapPositions(SquadFormation::F442).positions;
  HighlightScenario scenario;
  TeamHighlightData& attackers = scenario.attackingTeamData;
  attackers.formation = SquadFormation::F442;
  attackers.positions.push_back(slots[0].position);
  attackers.orientations.push_back(0);
  for (int32_t slot = 10; slot > 0; --slot) {
    attackers.positions.push_back(slots[size_t(slot)].position);
    attackers.orientations.push_back(float(slot));
  }
  scenario.defendingTeamData = attackers;
  scenario.defendingTeamData.Flip();
  scenario.playerWithBallIndex = 2;  // who stands where the ninth belongs

  scenario.RemapWithFormations();
  EXPECT_EQ(scenario.playerWithBallIndex, 9);
  for (size_t slot = 1; slot < 11; ++slot) {
    EXPECT_EQ(attackers.positions[slot], slots[slot].position);
    EXPECT_EQ(attackers.orientations[slot], float(slot));
    EXPECT_EQ(scenario.defendingTeamData.positions[slot], -1 * slots[slot].position);
  }

  attackers.positions.pop_back();
  attackers.orientations.pop_back();
  std::swap(attackers.positions[3], attackers.positions[4]);
  const auto places = attackers.positions;
  scenario.RemapWithFormations();
  EXPECT_TRUE(attackers.positions == places) << "ten players stay where they are";
}

TEST(TeamHighlightData, AFewPlayersAreThoseWhosePlacesTheseAre) {
  using enum PositionOnPitch;
  const auto numbers = [](std::vector<PositionOnPitch> positions) {
    return TeamHighlightData{.positionsOnPitch = std::move(positions), .formation = SquadFormation::F442}.Numbers();
  };
  EXPECT_EQ(numbers({MC, ST, ST}), (std::vector{6, 9, 10}));
  EXPECT_EQ(numbers({GK, DC, ST, ST, ST}), (std::vector{0, 2, 9, 10, 1})) << "the third one is somebody else";
}

TEST(TeamHighlightData, PlayersChangePlacesWithTheirNeeds) {
  TeamHighlightData side = {.positions = std::vector<base::Vector3>(11), .orientations = {0, 1, 2}};
  side.specialTraitsNeeded = {{2}};
  side.SwapPlayersInTeam(1, 2);
  EXPECT_THAT(side.orientations, ElementsAre(0, 2, 1));
  EXPECT_EQ(side.specialTraitsNeeded[0].scenarioPlayerIndex, 1);
  side.SwapPlayersInTeam(0, 12);
  EXPECT_THAT(side.orientations, ElementsAre(0, 2, 1));
}

}  // namespace
}  // namespace match
