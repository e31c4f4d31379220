#include "football/views/DravelAnimationControllerView.h"

#include <gtest/gtest.h>

#include "base/Exception.h"
#include "football/match/DeploymentProviders.h"
#include "football/match/FootballMatch.h"
#include "football/match/FootballMath.h"
#include "football/match/FootballPlayer.h"
#include "football/tests/ShippedLibrary.h"
#include "platform/Services.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/scene/SceneNode.h"
#include "platform/scene/Scenes.h"
#include "platform/storage/TemporaryFolder.h"

namespace football {
namespace {

struct PlayerInTheScene : testing::Test {
  PlayerInTheScene() {
    StadiumSetupData stadium = StadiumSetupData::WithoutScene();
    controller = stadium.footballers[4];
    view.AssignDravelAnimationController(controller);
    match.Initialize(std::move(stadium), kickOff);
  }
  void Order(SpeedCategory speed, float orientation) {
    auto command = std::make_shared<DravelFootballerAnimationCommand>();
    command->AddEntry(0, {.speed = speed, .orientation = orientation});
    controller->SetCommand(command);
  }
  Vector3 Place(PlayerSkeleton::Bone bone) const { return view.Model().Bone(bone).Position(); }

  platform::HeadlessHost host;
  platform::TemporaryFolder folder;
  platform::Services services{platform::FolderPaths::Under(platform::ShippedFolder(), folder.path)};
  DravelAnimationControllerView& view =
      platform::Scenes().Create("Ana").AddComponent<DravelAnimationControllerView>(MakePlayerMesh(), PlayerLook());
  std::shared_ptr<DravelFootballerAnimationController> controller;
  DIdidizudDefaultDeploymentProvider kickOff;
  FootballMatch match{{.animationLibrary = ShippedLibrary()}};
};

TEST_F(PlayerInTheScene, MovesSmoothlyBetweenTicks) {
  Order(SpeedCategory::Run, -120);
  const auto joints = [&](float t) {
    view.ApplyStateToSceneNodes({match.MatchContext().CurrentTime().time, 0, 0}, t);
    return std::array{Place(PlayerSkeleton::LeftFoot), Place(PlayerSkeleton::RightHand), Place(PlayerSkeleton::Head)};
  };
  for (int tick = 0; tick < 150; ++tick) {  // starts, turns and runs, through all changes of clips
    match.Tick();
    const auto before = joints(0), between = joints(0.5f), after = joints(1);
    for (size_t i = 0; i < before.size(); ++i) {
      EXPECT_LT(Distance(before[i], after[i]), 0.35f) << tick;  // 20 m/s would be a fast foot
      EXPECT_LT(Distance(between[i], (before[i] + after[i]) / 2), 0.02f) << tick;
    }
  }
}

TEST_F(PlayerInTheScene, TurnsHisHeadAsFarAsHeCan) {
  match.Update(0.2f);
  const Vector3 here = controller->CurrentTransform().position;
  const float facing = controller->CurrentTransform().orientation;
  for (const auto& [target, seen] : {std::pair{30.0f, 30.0f}, {170.0f, 50.0f}, {-90.0f, -50.0f}}) {
    controller->SetLookAtTarget(here + GFUtil::ConvertOrientationToDirection(facing + target) * 10);
    for (int frame = 0; frame < 60; ++frame)
      view.ApplyStateToSceneNodes({match.MatchContext().CurrentTime().time, 1.0f / 60, 0}, 1);
    const float head = GFUtil::ConvertDirectionToOrientation(view.Model().Bone(PlayerSkeleton::Head).Forward());
    EXPECT_NEAR(base::DeltaAngle(facing, head), seen, 8) << target;
  }
}

TEST_F(PlayerInTheScene, ReachesForWhatHisHandIsToHold) {
  match.Update(0.2f);
  view.rightHandIk = {.enabled = true, .targetPosition = {0.25f, 1.3f, 0.35f}};
  view.ApplyStateToSceneNodes({}, 1);
  const Vector3 hand = controller->CurrentTransform().TransformPoint(view.rightHandIk.targetPosition);
  EXPECT_LT(Distance(Place(PlayerSkeleton::RightHand), hand), 0.01f);
  EXPECT_THROW(view.AssignDravelAnimationController(nullptr), base::Exception);
}

TEST_F(PlayerInTheScene, GivesWayToTheRoomThatHeTakesUp) {
  view.EnableCapsules(true);
  EXPECT_FALSE(view.Model().Node().IsActive());
  EXPECT_TRUE(view.Node().Find("Capsule")->IsActive());
  view.EnableCapsules(false);
  EXPECT_TRUE(view.Model().Node().IsActive());
  EXPECT_FALSE(view.Node().Find("Capsule")->IsActive());
}

}  // namespace
}  // namespace football
