#include "match/stadium/StadiumParts.h"

#include <gtest/gtest.h>

#include "football/ball/BallControllerView.h"
#include "match/stadium/GoalPosts.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"

namespace match {
namespace {

using platform::Scenes;

struct StadiumPartsTest : testing::Test {
  platform::HeadlessHost host;
  platform::SceneNode& node = Scenes().Create("Part");
};

TEST_F(StadiumPartsTest, TheStadiumTurnsForGuestsAtTheStartAndForAllAtHalfTime) {
  struct Request {
    int32_t minute;
    bool turns;
  };
  const std::pair<bool, std::vector<Request>> matches[] = {
      {true, {{0, false}, {30, false}, {45, true}, {60, false}}},
      {false, {{0, true}, {44, false}, {45, true}, {90, false}}},
      {true, {{50, false}, {50, true}, {51, false}}},  // whoever comes late first asks once
  };
  for (const auto& [isUserHome, requests] : matches) {
    StadiumRotationController controller({.arena = &node});
    for (const Request& request : requests) {
      const float before = node.Rotation().EulerAngles().y;
      controller.RotateStadiumIfNeeded(request.minute, isUserHome);
      const float turned = std::abs(base::DeltaAngle(before, node.Rotation().EulerAngles().y));
      EXPECT_NEAR(turned, request.turns ? 180 : 0, 0.1f) << isUserHome << " " << request.minute;
    }
  }
}

TEST_F(StadiumPartsTest, GoalsTellOnceAHighlightThatTheBallIsInThem) {
  auto& goal = AddGoal({}, true, node);
  int32_t goals = 0;
  goal.BallEntered += [&] { ++goals; };
  platform::SceneNode& ball = Scenes().Create("Ball");
  ball.SetTag("Ball");
  ball.AddComponent<football::BallControllerView>();
  const auto roll = [&](float x, float z) {
    ball.SetPosition({x, 0.11f, z});
    host.RunFor(0.1f);
  };
  roll(-53.5f, 0);
  EXPECT_EQ(goals, 0) << "nobody plays";
  for (const int32_t expected : {1, 2}) {
    roll(-40, 0);
    goal.OnHighlightStart();
    for (const auto& [x, z] : {std::pair{-52.5f, 0.f}, {-53.5f, 4.5f}}) {  // on the line, and beside the post
      roll(x, z);
      EXPECT_EQ(goals, expected - 1) << x << " " << z;
    }
    roll(-53.5f, 0);
    roll(-52.5f, 0);
    roll(-53.5f, 0);
    EXPECT_EQ(goals, expected);
  }
}

TEST_F(StadiumPartsTest, LightsReachTheShadersWhileTheyAreOn) {
  auto& lights = node.AddComponent<MultiLightManager>();
  auto& lamp = Scenes().Create("Lamp").AddComponent<platform::Light>();
  lamp.Node().LookAt({0, -1, 0}, base::Forward);
  lamp.color = {1, 0.5f, 0.25f, 1};
  lights.lights[2] = {&lamp, 2};
  host.RunFor(0.1f);
  EXPECT_EQ(platform::GlobalVector("custom_LightColor2"), (base::Vector4{2, 1, 0.5f, 2}));
  EXPECT_NEAR(platform::GlobalVector("custom_LightPosition2").y, 1, 0.001f);
  EXPECT_EQ(platform::GlobalVector("custom_LightColor0"), (base::Vector4{0, 0, 0, 1}));

  lamp.Node().SetActive(false);
  host.RunFor(0.1f);
  EXPECT_EQ(platform::GlobalVector("custom_LightColor2"), (base::Vector4{0, 0, 0, 1}));
}

TEST_F(StadiumPartsTest, BillboardsFaceTheCameraAboutTheirAxis) {
  auto& camera = Scenes().Create("Camera").AddComponent<platform::Camera>();
  camera.Node().SetTag("MainCamera");
  camera.Node().SetPosition({3, 4, 0});
  auto& free = node.AddComponent<Billboard>();
  free.DoBillboarding(camera);
  EXPECT_GT(Dot(node.Forward(), base::Vector3{0.6f, 0.8f, 0}), 0.999f);

  auto& upright = Scenes().Create("Upright").AddComponent<Billboard>();
  upright.useLockAxis = true;
  host.RunFor(0.1f);  // nothing draws it, so it turns by itself
  EXPECT_GT(Dot(upright.Node().Up(), base::Up), 0.999f);
  EXPECT_GT(std::abs(upright.Node().Forward().x), 0.999f);
}

TEST_F(StadiumPartsTest, DetailsThatAreSwitchedOffLeaveTheScene) {
  const auto isBuilt = [] {
    platform::SceneNode& flags = Scenes().Create("Flags");
    flags.AddComponent<ObjectDetailController>(ObjectDetailType::Flags);
    const base::Handle<platform::SceneNode> handle = &flags;
    platform::Scenes().Update();
    platform::Scenes().RemoveDestroyed();
    return bool(handle);
  };
  EXPECT_TRUE(isBuilt());
  ObjectDetailController::DisableDetail(ObjectDetailType::Flags);
  EXPECT_FALSE(isBuilt());
  ObjectDetailController::EnableDetail(ObjectDetailType::Flags);
  EXPECT_TRUE(isBuilt());
}

}  // namespace
}  // namespace match
