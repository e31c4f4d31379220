#include <gtest/gtest.h>

#include "platform/input/Screen.h"
#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"
#include "screens/match/BotController.h"
#include "screens/match/PlayerIndicatorRenderer.h"
#include "screens/tests/ScreenWorld.h"

namespace screens {
namespace {

TEST(BotController, ShootsAtBothSidesOfTheGoal) {
  constexpr match::Vector2 Goal = {7.3f, 2.44f};
  constexpr int Shots = 2000, Parts = 4;
  football::RandomGenerator random(7);
  int hits[Parts] = {};  // from post to post
  for (int i = 0; i < Shots; ++i) {
    const float share = BotController::ChooseTarget(random, Goal).z / Goal.x + 0.5f;
    ASSERT_TRUE(share > 0 && share < 1);
    ++hits[int(share * Parts)];
  }
  EXPECT_NEAR(hits[0], hits[3], Shots / 10);
  EXPECT_NEAR(hits[1], hits[2], Shots / 10);
  EXPECT_GT(hits[1], Shots / 10);
}

TEST(PlayerIndicator, SaysWholeWordsOverAPlayerAtTheEdgeOfTheScreen) {
  testing::ScreenWorld world;
  platform::SceneNode& eye = platform::Scenes().Create("Eye");
  eye.SetTag("MainCamera");
  const auto& camera = eye.AddComponent<platform::Camera>();
  const auto pointer = world.app->AddChild<PlayerIndicatorRenderer>();
  pointer->ShowTackleResult(true, false);
  const ui::Control& word = base::Deref(pointer->GetById("tackleResultLabel"));
  for (const float x : {-2.f, 0.f, 2.f}) {
    const match::Vector3 place = {x, -2, 10};
    ASSERT_GT(camera.WorldToViewportPoint(place).x, 0);
    for (int frame = 0; frame < 2; ++frame) {
      pointer->ShowIndicator(place, {}, PlayerIndicatorRenderer::IndicatorType::Selected);
      world.Frame();
    }
    EXPECT_GT(word.BoundsOnScreen().width, 50);
    EXPECT_GE(word.BoundsOnScreen().Left(), 0) << x;
    EXPECT_LE(word.BoundsOnScreen().Right(), float(platform::Screen().Width())) << x;
  }
}

}  // namespace
}  // namespace screens
