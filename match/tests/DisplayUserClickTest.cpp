#include "match/settings/DisplayUserClick.h"

#include <gtest/gtest.h>

#include "match/settings/SimulationSettings.h"
#include "match/tests/MatchWorld.h"
#include "platform/input/Input.h"
#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"

namespace match {
namespace {

TEST(DisplayUserClick, MarksATouchForAMoment) {
  using platform::InputState;
  constexpr base::Vector2 Place = {200, 300};
  MatchWorld world;
  const auto isMarked = [&Place] { return platform::TakePicture().At(int32_t(Place.x), int32_t(Place.y)).r > 0.1f; };
  auto& camera = platform::Scenes().Create("Camera").AddComponent<platform::Camera>();
  camera.clearFlags = platform::ClearFlags::SolidColor;
  camera.backgroundColor = {0, 0, 0, 1};

  SimulationSettings::I().shouldDisplayClick = true;
  DisplayUserClick::Initialize();
  DisplayUserClick::Initialize();
  EXPECT_EQ(platform::Scenes().All<DisplayUserClick>().size(), 1u);
  world.Frame();
  for (const auto phase : {platform::TouchPhase::Began, platform::TouchPhase::Ended}) {
    platform::Input().Post(InputState::TouchChange{0, phase, Place});
    world.Frame();
  }
  EXPECT_TRUE(isMarked());
  for (int i = 0; i < 20; ++i) world.Frame();
  EXPECT_FALSE(isMarked());

  SimulationSettings::I().shouldDisplayClick = false;
  DisplayUserClick::Initialize();
  world.Frame();
  EXPECT_TRUE(platform::Scenes().All<DisplayUserClick>().empty());
}

}  // namespace
}  // namespace match
