#include <gtest/gtest.h>

#include "core/registry/AppInfo.h"
#include "core/registry/GenericMonoSingleton.h"
#include "core/registry/GenericSingletonEventDispatcher.h"
#include "core/scene/AnimationCurveExtensions.h"
#include "core/scene/AnimationKeeper.h"
#include "core/scene/SceneNodeExtensions.h"
#include "core/tests/TestWorld.h"
#include "platform/Services.h"
#include "platform/storage/TemporaryFolder.h"

namespace core {
namespace {

using platform::SceneNode;
using platform::Scenes;

struct Controller : GenericMonoSingleton<Controller> {
  void Init() override { ++inits; }
  static inline int inits = 0;
};
struct GameController : Controller {};
struct Stranger : platform::Component {};

struct SceneSingletonTest : testing::Test {
  SceneSingletonTest() { Controller::inits = 0; }
  TestWorld world;
};

TEST_F(SceneSingletonTest, LivesOnANodeThatOutlivesScenes) {
  EXPECT_EQ(Controller::PeekInstance(), nullptr);
  Controller& controller = Controller::Instance();
  EXPECT_EQ(Scenes().Find("/_Singletons/core.Controller"), &controller.Node());

  Scenes().Register("Next", [] {});
  Scenes().Load("Next");
  world.Frame();
  EXPECT_EQ(&Controller::Instance(), &controller);

  SceneNode& second = Scenes().Create("Second");
  second.AddComponent<Controller>();
  const base::Handle<SceneNode> node = &second;
  world.Frame();
  EXPECT_FALSE(node) << "a second one takes itself away";
  EXPECT_EQ(Controller::inits, 1);

  controller.Node().DestroyNow();
  EXPECT_EQ(Controller::PeekInstance(), nullptr);
  Controller::Instance();
  world.Frame();
  EXPECT_TRUE(Controller::PeekInstance());
}

TEST_F(SceneSingletonTest, TakesTheBehaviourThatASceneHolds) {
  auto& placed = Scenes().Create("Placed").AddComponent<Controller>();
  EXPECT_EQ(Controller::PeekInstance(), nullptr);
  EXPECT_EQ(&Controller::Instance(), &placed);
  EXPECT_EQ(placed.Node().Path(), "/_Singletons/core.Controller");
}

TEST_F(SceneSingletonTest, IsOfTheTypeThatTheGameWants) {
  InjectionMapper::RegisterType<Controller, Stranger>();
  EXPECT_THROW(Controller::Instance(), base::Exception);
  InjectionMapper::RegisterType<Controller, GameController>();
  EXPECT_TRUE(dynamic_cast<GameController*>(&Controller::Instance()));
  EXPECT_EQ(Controller::Instance().Node().Name(), "core.Controller");
}

struct Mails : BaseModel<Mails> {
  static inline constexpr EventType Changed{"changed"};
};

TEST_F(SceneSingletonTest, ModelsLoseTheirSubscribersWhenTheyAreCleared) {
  int heard = 0;
  Mails::Instance().Subscribe(Mails::Changed, [&] { ++heard; });
  Mails::Instance().Dispatch(Mails::Changed);
  Mails::Instance().Clear();
  Mails::Instance().Dispatch(Mails::Changed);
  EXPECT_EQ(heard, 1);
}

TEST_F(SceneSingletonTest, SettingsAssetsComeFromTheResources) {
  const platform::TemporaryFolder folder;
  const auto folders = platform::FolderPaths::Under(folder / "game", folder / "user");
  EXPECT_THROW(
      {
        const platform::Services services(folders);
        AppInfo::I();
      },
      base::Exception);

  platform::MakeFolder(folders.resources / "DataAssetSingletons");
  platform::WriteFile(folders.resources / "DataAssetSingletons/AppInfo.json",
                      R"({"versionCode":"12","CommitHash":"ab"})");
  const platform::Services services(folders);
  EXPECT_EQ(AppInfo::I().versionCode, "12");
  EXPECT_EQ(AppInfo::I().commitHash, "ab");
}

TEST_F(SceneSingletonTest, NodesFindAndLoseTheirChildren) {
  SceneNode& parent = Scenes().Create("Parent");
  parent.SetLayer(23);
  parent.SetPosition({1, 2, 3});
  SceneNode& child = AddChild(&parent, "Child");
  SceneNode& inner = AddChild(&child, "Inner");
  AddChild(&parent, "Other");
  EXPECT_EQ(inner.Layer(), 23);
  EXPECT_EQ(inner.LocalPosition(), base::Vector3());
  EXPECT_EQ(&GetOrCreate<Stranger>(inner), &GetOrCreate<Stranger>(inner));

  EXPECT_EQ(GetChildByName(parent, "Parent", false), &parent);
  EXPECT_EQ(GetChildByName(parent, "Inner", false), &inner);
  child.SetActive(false);
  EXPECT_EQ(GetChildByName(parent, "Inner", false), nullptr);
  EXPECT_EQ(GetChildByName(parent, "Inner", true), &inner);

  RemoveComponents<Stranger>(&inner);
  DeleteAllChildren(parent, [](SceneNode& node) { return node.Name() == "Other"; });
  world.Frame();
  EXPECT_EQ(inner.GetComponent<Stranger>(), nullptr);
  EXPECT_EQ(parent.ChildCount(), 1);
  DeleteAllChildren(parent);
  world.Frame();
  EXPECT_EQ(parent.ChildCount(), 0);
}

struct Tween {
  QvDelegate<> OnFinish{"OnFinish"};
  bool isStopped = false;
  void Stop() { isStopped = true; }
};

TEST_F(SceneSingletonTest, AKeeperStopsWhatStillRuns) {
  const auto finished = std::make_shared<Tween>(), running = std::make_shared<Tween>();
  auto stopped = std::make_shared<Tween>();
  const auto stoppedTween = stopped;
  AnimationKeeper<Tween> keeper;
  for (const auto& tween : {finished, running, stopped}) keeper.Add(tween);
  finished->OnFinish.Dispatch();
  keeper.StopAndClear(stopped);
  EXPECT_EQ(stopped, nullptr);
  EXPECT_TRUE(stoppedTween->isStopped);
  keeper.StopAll();
  EXPECT_TRUE(running->isStopped);
  EXPECT_FALSE(finished->isStopped);
}

TEST(AnimationCurveExtensions, CountTheDurationFromTheFirstKey) {
  const platform::Curve curve = platform::Curve::Linear(2, 10, 6, 20);
  EXPECT_EQ(StartTime(curve), 2);
  EXPECT_EQ(EndTime(curve), 6);
  EXPECT_FLOAT_EQ(EvaluatePercent(curve, 0.5f), 15);
  EXPECT_EQ(StartTime({}), 0);
}

}  // namespace
}  // namespace core
