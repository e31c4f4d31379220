#include "match/data/ScenarioData.h"

#include <gmock/gmock.h>

#include "core/json/JsonMapper.h"

namespace match {
namespace {

using namespace Communication;
using testing::ElementsAre;

TeamScenarioDataWrapper Side(std::vector<PositionOnPitch> positions) {
  TeamScenarioDataWrapper side;
  side.positions.resize(positions.size());
  side.orientations.resize(positions.size());
  side.positionsOnPitch = std::move(positions);
  return side;
}

TEST(ScenarioData, IsWrittenAsScenarioFilesAre) {
  ScenarioDataWrapper scenario;
  scenario.playerWithBallIndex = 1;
  scenario.attackingTeamData.positions = {{1.5f, 0, -2}};
  scenario.attackingTeamData.positionsOnPitch = {PositionOnPitch::ST};
  scenario.attackingTeamData.specialTraitsNeeded = {{3, PlayerSpecialTrait::ShootingFriend}};
  scenario.successCriteria = {{HighlightActionType::Goal}, true};
  scenario.scenarioName = "not written";
  EXPECT_EQ(
      core::JsonMapper::ToJson(scenario),
      R"({"PlayerWithBallIndex":1,"AttackingTeamData":{"Positions":[{"x":1.5,"y":0.0,"z":-2.0}],"Orientations":[],)"
      R"("ControllerTypes":[],"PositionsOnPitch":[3],"SpecialTraitsNeeded":[{"scenarioPlayerIndex":3,)"
      R"("specialTrait":1}]},"DefendingTeamData":{"Positions":[],"Orientations":[],"ControllerTypes":[],)"
      R"("PositionsOnPitch":[],"SpecialTraitsNeeded":[]},"IsAttackingOnRightGoal":false,"Props":[],)"
      R"("MechanicOptions":{"DisablePassing":false,"DisableAutoShoot":false,"AlwaysAutoShoot":false,)"
      R"("DisableMove":false},"AiControls":{"HasTackleAggressiveness":false,"SwitchingLogicValue":0,)"
      R"("InterceptionAggressivenessValue":0,"SafeSpaceValue":0,"UseDefaultControls":false},)"
      R"("AiDifficultyControls":{"useAiDifficultyControls":false,"aiDifficulty":1},"SuccessCriteria":{)"
      R"("actionTypes":[12],"hasToPass":true,"hasToShoot":false,"hasToLeadInMatch":false},)"
      R"("EndingCriteria":{"actionTypes":[]}})");
}

TEST(ScenarioData, TravelsWholeButForWhatTheUserMayNotDo) {
  ScenarioData message;
  message.playerWithTheBallIndex = 1;
  message.attackingTeamData = New<TeamScenarioData>({.positions = {New<Float3>({.x = 1}), New<Float3>({.z = 2})},
                                                     .orientations = {90, -45},
                                                     .positionsOnPitch = {PositionOnPitch::ML, PositionOnPitch::ST}});
  message.aiDifficultyControls = New<AiDifficultyControls>({.useAiDifficultyControls = true, .aiDifficulty = 7});
  message.props = {New<PropItem>({.type = PropItemType::RAIL, .width = 7}), New<PropItem>()};

  ScenarioDataWrapper scenario(message);
  EXPECT_THAT(scenario.attackingTeamData.controllerTypes,
              ElementsAre(ControllerType::VostraneRavikController, ControllerType::VostraneRavikController));
  EXPECT_EQ(scenario.props[1].id, scenario.props[0].id + 1);
  EXPECT_TRUE(scenario.defendingTeamData.positions.empty()) << "what a message leaves out is empty";

  scenario.mechanicOptions.disablePassing = true;
  const ScenarioData sent = scenario.ToProto();
  EXPECT_EQ(*sent.mechanicOptions, ScenarioMechanicOptions());
  EXPECT_EQ(sent.attackingTeamData->positions[1]->z, 2);
  EXPECT_THAT(sent.attackingTeamData->orientations, ElementsAre(90, -45));
  EXPECT_EQ(sent.aiDifficultyControls->aiDifficulty, 7);
  EXPECT_EQ(sent.props[0]->width, 7);
}

TEST(ScenarioData, KnowsWhetherASideCanPlay) {
  using enum PositionOnPitch;
  const std::vector<PositionOnPitch> full = {GK, DL, DC, DC, DR, ML, MC, MC, MR, ST, ST};
  auto keeperSecond = full;
  std::swap(keeperSecond[0], keeperSecond[1]);
  auto twoKeepers = full;
  twoKeepers[4] = GK;
  auto unnamed = Side(full);
  unnamed.positionsOnPitch.clear();
  auto oneUnnamed = Side({DC, MC, ST});
  oneUnnamed.positionsOnPitch.pop_back();
  auto oneWithoutFacing = Side({DC, MC, ST});
  oneWithoutFacing.orientations.pop_back();

  EXPECT_TRUE(Side(full).IsValid());
  EXPECT_FALSE(Side(keeperSecond).IsValid());
  EXPECT_FALSE(Side(twoKeepers).IsValid());
  EXPECT_TRUE(unnamed.IsValid());
  EXPECT_TRUE(Side({DC, MC, ST}).IsValid());
  EXPECT_FALSE(oneUnnamed.IsValid());
  EXPECT_FALSE(oneWithoutFacing.IsValid());
}

TEST(ScenarioData, APlayerLeavesWithAllThatIsHis) {
  auto side = Side({PositionOnPitch::GK, PositionOnPitch::DC, PositionOnPitch::MC, PositionOnPitch::ST});
  side.specialTraitsNeeded = {{1}, {3}};
  side.RemoveAt(1);
  EXPECT_EQ(side.positions.size(), 3u);
  EXPECT_THAT(side.positionsOnPitch, ElementsAre(PositionOnPitch::GK, PositionOnPitch::MC, PositionOnPitch::ST));
  ASSERT_EQ(side.specialTraitsNeeded.size(), 1u);
  EXPECT_EQ(side.specialTraitsNeeded[0].scenarioPlayerIndex, 2) << "still the striker's";
  EXPECT_ANY_THROW(side.RemoveAt(3));
}

}  // namespace
}  // namespace match
