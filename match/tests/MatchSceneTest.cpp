#include "match/scene/MatchScene.h"

#include <gtest/gtest.h>

#include "match/data/MatchData.h"
#include "match/data/MatchEvents.h"
#include "match/scene/CameraHolder.h"
#include "match/scene/KeepOnlyOneCameraAlive.h"
#include "match/scene/SoundManager.h"
#include "platform/Services.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/storage/TemporaryFolder.h"

namespace match {
namespace {

TEST(MatchScene, HasAllThatAHighlightNeeds) {
  platform::HeadlessHost host;
  const platform::TemporaryFolder folder;
  const platform::Services services(platform::FolderPaths::Under(platform::ShippedFolder(), folder.path));
  MatchEvents::Initialize();
  MatchSceneReferences& scene = BuildMatchScene(std::make_shared<MatchData>());
  for (int round = 0; round < 2; ++round)  // each highlight makes its players anew
    for (int32_t id = 0; id < football::PlayersInMatch; ++id) EXPECT_TRUE(scene.GetBlueprint(id)());
  scene.soundManager->InitializeAll();
  MatchEvents::I().OnHighlightActionAdded({.highlightAction = {.highlightActionType = HighlightActionType::Goal}});
  host.RunFor(0.2f);
  EXPECT_TRUE(scene.ball && scene.mainCamera && scene.goalNetAway && scene.propManager);
  EXPECT_TRUE(scene.soundManager->bgAudioSource->IsPlaying());
  for (const std::string_view name : CameraNodes) {
    platform::SceneNode* node = platform::Scenes().Find(name);
    ASSERT_TRUE(node) << name;
    if (node->ChildCount() > 0) node = &node->Child(0);
    EXPECT_GT(node->Position().y, 0.2f) << name;
  }

  // They go with the ball, and don't swing round when it lies in a goal.
  CameraHolder::Initialize();
  for (const float x : {20.f, 54.f, -54.f}) {
    const Vector3 ball = {x, 0.1f, 2};
    scene.ball->Node().SetPosition(ball);
    host.RunFor(2);
    for (const CameraType type : {CameraType::Default, CameraType::Passing, CameraType::Defending}) {
      const CameraPlace& place = CameraHolder::GetCamera(type)->Place();
      EXPECT_LT(place.from.x, place.to.x) << int32_t(type);
      EXPECT_LT(Distance(place.to, ball), 8) << int32_t(type);
    }
  }
  CameraHolder::ResetState();
}

TEST(KeepOnlyOneCameraAlive, TheFirstOneOutlivesItsSceneAndAllLaterOnes) {
  platform::HeadlessHost host;
  platform::Scenes().Register("Round",
                              [] { platform::Scenes().Create("Camera").AddComponent<KeepOnlyOneCameraAlive>(); });
  platform::Scenes().Load("Round");
  host.RunFor(0.1f);
  const base::Handle<KeepOnlyOneCameraAlive> first = KeepOnlyOneCameraAlive::I();
  ASSERT_TRUE(first);
  platform::Scenes().Load("Round");
  host.RunFor(0.1f);
  EXPECT_EQ(KeepOnlyOneCameraAlive::I(), first.Get());
  EXPECT_EQ(platform::Scenes().All<KeepOnlyOneCameraAlive>().size(), 1u);
}

}  // namespace
}  // namespace match
