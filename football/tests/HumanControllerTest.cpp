/*
 * Feeds pad input into a match with a human gamer and looks at the commands that the controller of
 * the selected player makes of it. Most checks ask the controller directly, without a tick; the
 * pass is played out by the match and read from its log.
 */
#include "football/behaviours/human/HumanController.h"

#include <gtest/gtest.h>

#include "football/ai/HumanGamer.h"
#include "football/match/DeploymentProviders.h"
#include "football/tests/ThinkingMatch.h"
#include "platform/input/Input.h"

namespace football {
namespace {

// The user's player has the ball near the side line, and a mate is before him.
struct FreePlay : DIdidizudDefaultDeploymentProvider {
  // Takes the default deployment and changes only what these tests need. The ball lies half a
  // metre before player 9, who faces it. Player 10 is 12 m ahead and 8 m to the side, about 34
  // degrees off the line straight ahead.
  PitchDeploymentData BuildDeploymentData(FootballMatchContext& context) override {
    PitchDeploymentData data = DIdidizudDefaultDeploymentProvider::BuildDeploymentData(context);
    data.actionType = FootballActionType::FreePlay;
    data.startsWithKickOff = false;
    data.ball = DeploymentPosition::Abs(0.5f, 30);
    data.players[PlayerId{9}].initialPosition = DeploymentPosition::Abs(0, 30);
    data.players[PlayerId{9}].initialOrientation = 90;
    data.players[PlayerId{10}].initialPosition = DeploymentPosition::Abs(12, 22);
    return data;
  }
};

struct HumanControllerTest : testing::Test {
  HumanControllerTest() {
    settings.enableHumanGamer = true;
    // Built only here because the flag for the human gamer has to be set first. The match gets
    // pointers to settings and input, which are declared before it and so outlive it.
    thinking.emplace(FootballMatchConfig{.proxyAiSettings = &settings, .input = &input}, &beginning);
    thinking->match.Tick();
    player = thinking->AI().GetTeam(0).HumanGamer()->GetSelectedPlayer();
  }

  std::vector<PlayerCommand> Wish() {
    PlayerCommandQueue queue(thinking->context);
    player->GetController().RequestCommand(queue);
    return queue.PlayerCommands();
  }
  void Do(platform::InputState::Change change) {
    input.Post(change);
    input.BeginFrame();
  }

  FreePlay beginning;
  platform::InputState input;
  ProxyAiSettings settings = ShippedAIAssets().DefaultProxyAiSettings();
  std::optional<ThinkingMatch> thinking;
  Player* player = nullptr;
};

TEST_F(HumanControllerTest, RunsWhereTheStickPoints) {
  EXPECT_EQ(Wish().back().desiredSpeedCategory, SpeedCategory::Stop);
  Do(platform::InputState::PadAxisChange{1, 0.5f});
  EXPECT_EQ(Wish().back().desiredSpeedCategory, SpeedCategory::Run);
  EXPECT_EQ(Wish().back().desiredDirection, Vector3(1, 0, 0));
  // The stick keeps its half tilt from before, so the button alone turns the run into a sprint.
  Do(platform::InputState::PadButtonChange{4, true});
  EXPECT_EQ(Wish().back().desiredSpeedCategory, SpeedCategory::Sprint);
  EXPECT_NE(HumanController::ShowHumanControlInputStatus(*player).find("L1: 1"), std::string::npos);
}

TEST_F(HumanControllerTest, PassesToWhomTheStickPointsAt) {
  static DummyGameHumanController standing;  // the match outlives the test
  thinking->AIPlayer(10).SetExternalController(&standing);
  Do(platform::InputState::PadAxisChange{1, 1});
  EXPECT_EQ(Wish().size(), 1);
  Do(platform::InputState::PadButtonChange{0, true});
  // A reference into the log of the match, so it shows the passes made during the update that
  // follows.
  const auto& passes = thinking->context.eventHub->MatchLog().State().playersWhoMadePasses;
  thinking->match.Update(3);
  ASSERT_FALSE(passes.empty());
  EXPECT_EQ(passes[0].fromPlayer->Id(), player->Id());
  EXPECT_EQ(passes[0].toPlayer->Id().id, 10);
  EXPECT_EQ(thinking->Errors(), "");
}

}  // namespace
}  // namespace football
