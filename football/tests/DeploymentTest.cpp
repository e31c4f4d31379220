#include <gtest/gtest.h>

#include "football/animation/DravelTransform.h"
#include "football/match/DeploymentProviders.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FormationData.h"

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

// Where the players of a team stand, the goalkeeper first.
std::vector<Vector3> Places(const PitchDeploymentData& data, int32_t team) {
  std::vector<Vector3> places;
  for (int32_t i = 0; i < PlayersInTeam; ++i)
    places.push_back(data.players[PlayerId{team * PlayersInTeam + i}].initialPosition.Get({}));
  return places;
}

TEST(FormationData, KeepsPlayersOfOneLineApart) {
  const FormationData formation = FormationData::Default();
  for (const size_t first : {2u, 5u, 9u}) {
    EXPECT_NEAR(formation.positions[first].position.z, 0.25f, 1e-5f);
    EXPECT_NEAR(formation.positions[first + 1].position.z, -0.25f, 1e-5f);
  }
  EXPECT_EQ(formation.positions[0].position, Vector3(-1, 0, 0));
}

TEST(DeploymentProviders, KickOffWithBothTeamsInTheirHalves) {
  FootballMatchContext context;
  const auto data = DIdidizudDefaultDeploymentProvider().BuildDeploymentData(context);
  EXPECT_TRUE(data.IsValid());
  EXPECT_EQ(data.playerWithTheBallInTeamIndex, 9);
  EXPECT_FALSE(data.aiTeamHasTheBall);

  const auto home = Places(data, 0), away = Places(data, 1);
  EXPECT_EQ(home[9], Vector3(0.3f, 0, 0));
  EXPECT_NEAR(home[2].x, -26.25f, 1e-3f);
  EXPECT_NEAR(home[1].x, -23.1f, 1e-3f);
  for (size_t i = 0; i < home.size(); ++i) {
    EXPECT_TRUE(i == 9 || home[i].x < 0) << i;
    EXPECT_GT(away[i].x, 0) << i;
    EXPECT_GT(away[i].Length(), 9) << i;
  }
}

TEST(DeploymentProviders, TakeSetPiecesInFrontOfTheRightGoal) {
  const auto corner = [](CornerID id) { return std::make_shared<CornerKickDeploymentProvider>(id); };
  const auto freeKick = [](bool left) { return std::make_shared<FreeKickDeploymentProvider>(true, left); };
  struct Case {
    std::shared_ptr<PitchDeploymentProvider> provider;
    int32_t attackers;
    float goalX;
  };
  const Case cases[] = {{corner(CornerID::LeftClose), 1, -52.5f},
                        {corner(CornerID::LeftFar), 1, -52.5f},
                        {corner(CornerID::RightClose), 0, 52.5f},
                        {corner(CornerID::RightFar), 0, 52.5f},
                        {freeKick(true), 1, -52.5f},
                        {freeKick(false), 0, 52.5f}};
  for (const Case& c : cases) {
    FootballMatchContext context;
    const auto data = c.provider->BuildDeploymentData(context);
    EXPECT_TRUE(data.IsValid());
    EXPECT_EQ(data.aiTeamHasTheBall, c.attackers == 1);
    EXPECT_EQ(data.setPieceTakerInTeamIndex, 9);
    const Vector3 ball = data.ball.Get({});
    EXPECT_FALSE(PitchDescription().IsOutOfBounds(ball));
    EXPECT_LT(std::abs(ball.x - c.goalX), 30.01f);
    EXPECT_LT(Distance(Places(data, c.attackers)[9], ball), 4);  // he is about to run up
    for (size_t i = 1; i < 11; ++i) EXPECT_LT(std::abs(Places(data, 1 - c.attackers)[i].x - c.goalX), 25) << i;
    for (const PlayerId id : data.playersInDefenseWall) {
      EXPECT_NE(id.TeamId(), c.attackers);
      EXPECT_NEAR(Distance(data.players[id].initialPosition.Get({}), ball), 9.3f, 0.3f);
    }
    EXPECT_EQ(data.playersInDefenseWall.size(), data.actionType == FootballActionType::FreeKick ? 4u : 0u);
  }
}

TEST(DeploymentProviders, StartARunUpThatMeetsTheBall) {
  const SetPieceClip clip = {.startOrientation = 10,
                             .contactPosition = {0.5f, 0, 3},
                             .contactOrientation = 40,
                             .contactOffset = {0.2f, 0, 0.5f}};
  const Vector3 ball = {-20, 0, 7};
  const auto start = SetPieceDeploymentProvider::ComputeSetPieceTakerInitialPosition(clip, ball, 75);

  // The clip as it is played: what is left of its motion once its start has been turned to that of the player.
  DravelTransform taker = {start.position, start.orientation - clip.startOrientation};
  taker.ApplyDeltaMotion(clip.contactPosition, 0);
  taker.ApplyDeltaMotion({}, clip.contactOrientation);
  EXPECT_NEAR(taker.orientation, 75, 1e-3f);
  taker.ApplyDeltaMotion(clip.contactOffset, 0);
  EXPECT_LT(Distance(taker.position, ball), 1e-4f);
}

}  // namespace
}  // namespace football
