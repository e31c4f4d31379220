#include <gtest/gtest.h>

#include "football/match/PitchDeploymentData.h"

namespace football {
namespace {

TEST(DeploymentPosition, MovesWithThePitchWhenItIsNormalised) {
  const PitchDescription small = {.sizeZ = 50, .sizeX = 90};
  EXPECT_EQ(DeploymentPosition::Norm(1, -1).Get({}), Vector3(52.5f, 0, -34));
  EXPECT_EQ(DeploymentPosition::Norm(1, -1).Get(small), Vector3(45, 0, -25));
  EXPECT_EQ((DeploymentPosition{{0, 0.11f, 0}, true}).Get(small), Vector3(0, 0.11f, 0));
  EXPECT_EQ(DeploymentPosition::Abs({10, 1, 5}).Get(small), Vector3(10, 1, 5));
  EXPECT_EQ((DeploymentPosition::Norm(0, 0) + Vector2{0.5f, 0}).ToString(), "[26.25, 0]");
}

TEST(PitchDeploymentData, WantsEachGoalkeeperInHisGoalAndNobodyElseThere) {
  const auto nobody = PitchDeploymentData::GetAllDisabledDeploymentData();
  EXPECT_FALSE(nobody.IsValid());

  struct Case {
    const char* what;
    void (*change)(PitchDeploymentData&);
    bool isValid;
  };
  const Case cases[] = {
      {"nobody plays", [](auto&) {}, true},
      {"a goalkeeper", [](auto& data) { data.players[PlayerId{11}].isDisabled = false; }, true},
      {"a striker in goal",
       [](auto& data) {
         data.players[PlayerId{11}].isDisabled = false;
         data.players[PlayerId{11}].formationPositionData.role = e_PlayerRole::CF;
       },
       false},
      {"a goalkeeper in the field",
       [](auto& data) {
         data.players[PlayerId{4}].isDisabled = false;
         data.players[PlayerId{4}].formationPositionData.role = e_PlayerRole::GK;
       },
       false},
      {"one of them, who doesn't play",
       [](auto& data) { data.players[PlayerId{4}].formationPositionData.role = e_PlayerRole::GK; }, true},
      {"a player who can do nothing",
       [](auto& data) {
         data.players[PlayerId{4}].statsModel.runSpeed = data.players[PlayerId{4}].statsModel.goalkeeping = 0;
       },
       false},
      {"a ball that is nowhere", [](auto& data) { data.ball.position.z = std::nanf(""); }, false},
  };
  for (const Case& c : cases) {
    auto data = nobody;
    data.actionType = FootballActionType::FreePlay;
    c.change(data);
    EXPECT_EQ(data.IsValid(), c.isValid) << c.what;
  }
}

}  // namespace
}  // namespace football
