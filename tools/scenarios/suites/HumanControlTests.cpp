/*
 * Sets up scenes for a person to play. They carry no asserts, so success is for him to judge, and
 * the batch stays out of automated testing. The helpers return a builder that isn't built yet, so
 * that a test can still add an opponent or place the ball before it calls Build.
 */
#include "football/behaviours/human/InputProviders.h"
#include "tools/scenarios/TestBuilder.h"
#include "tools/scenarios/suites/Suites.h"

// For a person with a mouse and a keyboard, or with a gamepad.
namespace football {
namespace {

using enum e_PlayerRole;

DeploymentPosition Norm(float x, float z) { return DeploymentPosition::Norm(x, z); }

// His team-mate gives every pass back.
TestBuilder PassWithMouseAndKeyboard() {
  auto builder = TestBuilder::CreateBuilder();
  // Sixty seconds and a script without a limit keep the exchange going, so he can try many passes
  // in one run.
  builder.AddPlayerToLeftTeam(9, Norm(0, 0), CF, true)
      .AddPlayerToLeftTeam(8, Norm(0.2f, 0.2f), CM)
      .ScriptBegin(0, 8)
      .PassTheBallBackAsap({9}, Unlimited)
      .ScriptEnd()
      .CreateBallAtTheCenter()
      .ControlledByHuman<MouseKeyboardPassingProvider>(0, 9)
      .SetDuration(60);
  return builder;
}

TestBuilder MoveWithGamepad(bool hasBall) {
  auto builder = TestBuilder::CreateBuilder();
  builder.AddPlayerToLeftTeam(9, Norm(0, 0), CF, hasBall).ControlledByHuman<GamepadMovementInputProvider>(0, 9);
  return builder;
}

}  // namespace

void AddHumanControlTests(ScenarioCatalogue& catalogue) {
  TestBatch batch(catalogue, "Human Control Tests", {.useForAutomatedTesting = false});
  batch.Add("KeyboardMousePassingTest2v0", [] { return PassWithMouseAndKeyboard().Build(); });
  batch.Add("KeyboardMousePassingTest2v1",
            [] { return PassWithMouseAndKeyboard().AddPlayerToRightTeam(8, Norm(0.3f, -0.5f), CM).Build(); });
  batch.Add("GamepadOnePlayerOnlyWithoutTheBall", [] { return MoveWithGamepad(false).Build(); });
  batch.Add("GamepadOnePlayerOnlyWithTheBall", [] { return MoveWithGamepad(true).Build(); });
  batch.Add("GamepadApproachAndMirror", [] {
    // Team 1 is the right team, and the number given to ScriptBegin has to match the player added
    // just before. His script is unlimited, so he doesn't stop while the scene lasts.
    return MoveWithGamepad(true)
        .SetBallPosition(DeploymentPosition::Abs(0, 1))
        .AddPlayerToRightTeam(3, Norm(0.4f, 0), DM)
        .ScriptBegin(1, 3)
        .MoveByApproachAndMirror(Unlimited, false)
        .ScriptEnd()
        .Build();
  });
}

}  // namespace football
