#include <gmock/gmock.h>

#include "football/ball/BallController.h"
#include "football/match/FootballMatchContext.h"
#include "football/views/DravelAnimationControllerView.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/input/Input.h"
#include "platform/scene/Scenes.h"
#include "tools/scenarios/tests/ScenarioWorld.h"
#include "tools/steering/DravelCustomCommandTestController.h"
#include "tools/steering/DravelFootballerGamepadInputController.h"
#include "tools/steering/SteeringSandboxes.h"

namespace football {
namespace {

using platform::InputState;
using platform::KeyCode;
using enum DravelFootballerGamepadInputController::InteractionDescriptor;

class SteeringTest : public ScenarioWorld {
 protected:
  DravelFootballerAnimationController& Footballer() {
    auto& view = base::Deref(platform::Scenes().First<DravelAnimationControllerView>());
    return dynamic_cast<DravelFootballerAnimationController&>(*view.AnimationController());
  }
  DravelFootballerGamepadInputController& Steered() {
    return base::Deref(platform::Scenes().First<DravelFootballerGamepadInputController>());
  }
  BallController& Ball() { return *Footballer().Context()->ballController; }

  void Press(KeyCode key, bool isDown = true) { platform::Input().Post(InputState::KeyChange{key, isDown}); }
  void Hold(KeyCode key, float seconds) {
    Press(key);
    host.RunFor(seconds);
    Press(key, false);
    host.RunFor(0.05f);
  }
  void Push(int axis, float value) {
    platform::Input().Post(InputState::PadAxisChange{axis, value});
    host.RunFrame();
  }
  // The speed with which the ball leaves him after he was told to kick.
  float KickedBall() {
    for (int tick = 0; Footballer().HasBall() && tick < 120; ++tick) host.RunFrame();
    return Ball().GetVelocity().Length();
  }

  platform::HeadlessHost host;
};

TEST_F(SteeringTest, SticksHaveADeadZoneAndKeysGoFirst) {
  host.RunFrame();
  for (const auto& [pushed, read] : {std::pair(0.05f, 0.0f), {0.55f, 0.5f}, {-1.0f, -1.0f}}) {
    Push(1, pushed);
    EXPECT_FLOAT_EQ(DravelFootballerGamepadInputController::GetAxis(Horizontal), read);
  }
  Press(KeyCode::RightArrow);
  host.RunFrame();
  EXPECT_EQ(DravelFootballerGamepadInputController::GetAxis(Horizontal), 1);
}

TEST_F(SteeringTest, GoesWhereTheStickPointsOnceThatHasLasted) {
  LoadSteeringSandbox();
  host.RunFor(0.5f);
  Push(1, 0.6f);
  Push(2, -0.3f);
  host.RunFor(0.1f);
  const FootballerInputState& wish = Steered().InputController().inputState;
  EXPECT_EQ(wish.speedCategory, SpeedCategory::Stop);
  host.RunFor(0.2f);
  EXPECT_EQ(wish.speedCategory, SpeedCategory::Run);
  EXPECT_NEAR(wish.inputDirection, 68.2f, 0.1f);
  Steered().discretizeGamePadDirection = true;
  host.RunFor(0.5f);
  EXPECT_FLOAT_EQ(wish.inputDirection, 90);
}

TEST_F(SteeringTest, KicksAsHardAsTheKeyWasHeldAndFetchesTheBall) {
  LoadSteeringSandbox();
  host.RunFor(0.1f);
  ASSERT_TRUE(Footballer().HasBall());
  Hold(KeyCode::X, 0.15f);
  const float soft = KickedBall();
  EXPECT_GT(soft, 5);
  EXPECT_LT(soft, 25);
  host.RunFor(1);
  EXPECT_FALSE(Footballer().HasBall());

  Press(KeyCode::Keypad0);
  Press(KeyCode::LeftShift);
  Press(KeyCode::RightArrow);
  for (int frame = 0; !Footballer().HasBall() && frame < 900; ++frame) host.RunFrame();
  ASSERT_TRUE(Footballer().HasBall());
  for (const KeyCode key : {KeyCode::Keypad0, KeyCode::LeftShift, KeyCode::RightArrow}) Press(key, false);
  host.RunFor(1);
  Hold(KeyCode::X, 0.5f);
  EXPECT_GT(KickedBall(), 2 * soft);
}

TEST_F(SteeringTest, CommandsBeginWhenTheyArePlayed) {
  LoadCommandSandbox();
  host.RunFor(2);
  EXPECT_EQ(Footballer().CurrentTransform().position.x, 0);
  Hold(KeyCode::J, 0.1f);
  host.RunFor(1.2f);  // he runs to the right, and turns later
  EXPECT_GT(Footballer().CurrentTransform().position.x, 2);
  EXPECT_NEAR(Footballer().CurrentTransform().position.z, 0, 0.3f);
  host.RunFor(2);
  EXPECT_GT(Footballer().CurrentTransform().position.z, 3);
  const auto& log = platform::Scenes().First<DravelCustomCommandTestController>()->Log().States();
  EXPECT_GT(log.size(), 3u);
}

TEST_F(SteeringTest, CommandsTellOfTouchesThatMissTheBall) {
  LoadCommandSandbox();
  host.RunFor(0.1f);
  auto& controller = base::Deref(platform::Scenes().First<DravelCustomCommandTestController>());
  controller.command.entries[0].parameters.ballContactType = BallContactType::Kick;
  for (const bool hasKickedItAway : {false, true}) {
    controller.Play();
    host.RunFor(0.8f);
    EXPECT_EQ(controller.Log().ErrorLogged(), hasKickedItAway);
  }
}

}  // namespace
}  // namespace football
