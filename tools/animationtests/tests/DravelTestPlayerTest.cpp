#include "tools/animationtests/DravelTestPanel.h"

#include "platform/hosts/HeadlessHost.h"
#include "platform/input/Input.h"
#include "platform/scene/Scenes.h"
#include "platform/steps/StepsPlayer.h"
#include "tools/scenarios/tests/ScenarioWorld.h"

namespace football {
namespace {

class DravelTestPlayerTest : public ScenarioWorld {
 protected:
  DravelTestPlayer& Play(const DravelTest& test) {
    DravelTestPlayer::PlayTest(std::make_shared<DravelTest>(test));
    host.RunFor(0.5f);
    return base::Deref(platform::Scenes().First<DravelTestPlayer>());
  }

  platform::HeadlessHost host;
};

TEST_F(DravelTestPlayerTest, GoesToAnyTimeWithAllThatHappenedBefore) {
  DravelTest test;
  test.playerDescriptors = {{.name = "Ann"}};
  test.ballInitialPositionX = "5";
  test.ballKickDescriptors = {{.time = "1", .velocityX = "9"}, {.time = "1", .velocityX = "10"}};
  DravelTestPlayer& player = Play(test);
  EXPECT_EQ(player.Run()->Match().MatchContext().ballController->GetPosition().x, 5);

  player.RewindTest(3);
  host.RunFrame();
  BallController& ball = *player.Run()->Match().MatchContext().ballController;
  EXPECT_NEAR(player.AnimationTime(), 3, 0.1f);
  EXPECT_GT(ball.GetPosition().x, 15);  // on its way for two seconds
  EXPECT_EQ(platform::Scenes().All<DravelAnimationControllerView>().size(), 1u);
}

TEST_F(DravelTestPlayerTest, BeginsAgainWhenTheFirstLeavesThePitch) {
  DravelTest test;
  test.playerDescriptors = {{.name = "Ann", .initialPositionX = "60"}, {.name = "Ben"}};
  EXPECT_LT(Play(test).AnimationTime(), 0.1f);
  test.playerDescriptors = {{.name = "Ben"}, {.name = "Ann", .initialPositionX = "60"}};
  EXPECT_GT(Play(test).AnimationTime(), 0.4f);
}

TEST_F(DravelTestPlayerTest, KeysGoBackInTimeButNotBeforeTheBeginning) {
  DravelTestPanel::Load();
  host.RunFor(1.5f);
  const auto& player = base::Deref(platform::Scenes().First<DravelTestPlayer>());
  const auto press = [&](platform::KeyCode key) {
    for (const bool isDown : {true, false}) {
      platform::Input().Post(platform::InputState::KeyChange{key, isDown});
      host.RunFrame();
    }
  };
  press(platform::KeyCode::O);
  EXPECT_NEAR(player.AnimationTime(), 0.5f, 0.1f);
  press(platform::KeyCode::O);
  EXPECT_NEAR(player.AnimationTime(), 0, 0.05f);
  EXPECT_GE(player.AnimationTime(), 0);
}

TEST_F(DravelTestPlayerTest, PlaysWhatItsPanelIsTold) {
  DravelTestPanel::Load();
  const platform::StepsPlayer player(
      platform::ParseSteps("panel",
                           "tap Test\ntap Dribble\nsee He takes the ball\ntap Sprint\nsee speed: Sprint\n"
                           "tap Restart\nwait 0.5\nkey L\nsee 00.100: dribble_fwd_s0007_a000_h00\nquit"),
      nullptr);
  EXPECT_EQ(host.Run(), 0);
}

TEST_F(DravelTestPlayerTest, PlaysWhatIsWrittenInItsEditor) {
  DravelTestPanel::Load("Accelerate");
  const platform::StepsPlayer player(
      platform::ParseSteps("editor",
                           "tap Edit\ntap BallInitialPositionZ\ntype nowhere\nkey Return\ntap Play\n"
                           "see There is no nowhere\n"
                           "tap BallInitialPositionZ\ntype 2 * 4\nkey Return\ntap Play\nwait 0.2\nquit"),
      nullptr);
  EXPECT_EQ(host.Run(), 0);
  DravelTestMatch& run = base::Deref(base::Deref(platform::Scenes().First<DravelTestPlayer>()).Run());
  EXPECT_EQ(run.Match().MatchContext().ballController->GetPosition().z, 8);
}

}  // namespace
}  // namespace football
