#include "football/behaviours/human/HumanController.h"

#include <gtest/gtest.h>

#include "football/ai/HumanGamer.h"
#include "football/tests/ThinkingMatch.h"
#include "platform/input/Input.h"

namespace football {
namespace {

struct HumanControllerTest : testing::Test {
  HumanControllerTest() {
    settings.enableHumanGamer = true;
    thinking.emplace(FootballMatchConfig{.proxyAiSettings = &settings, .input = &input});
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
  Do(platform::InputState::PadButtonChange{4, true});
  EXPECT_EQ(Wish().back().desiredSpeedCategory, SpeedCategory::Sprint);
  EXPECT_NE(HumanController::ShowHumanControlInputStatus(*player).find("L1: 1"), std::string::npos);
}

}  // namespace
}  // namespace football
