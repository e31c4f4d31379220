#include "platform/scene/Scenes.h"

#include <gmock/gmock.h>

#include "platform/hosts/HeadlessHost.h"
#include "platform/tests/Recorder.h"

namespace platform {
namespace {

using base::Handle;
using base::Quaternion;
using base::Vector3;
using testing::ElementsAre;

struct SceneTest : testing::Test {
  SceneTest() { Time().SetFixedDelta(1000); }  // no fixed steps in the log

  std::string log;
  HeadlessHost host;

  std::string Log() { return std::exchange(log, ""); }
};

TEST_F(SceneTest, FindsNodesByPathAndName) {
  SceneNode& proxy = Scenes().Create("Game.Common.Proxy");
  SceneNode& first = Scenes().Create("Player", &proxy);
  SceneNode& second = Scenes().Create("Player", &proxy);
  SceneNode& head = Scenes().Create("Head", &second);
  head.SetActive(false);

  EXPECT_EQ(head.Path(), "/Game.Common.Proxy/Player/Head");
  EXPECT_EQ(Scenes().Find(head.Path()), &head);  // although the first Player has none
  EXPECT_EQ(Scenes().Find("/Game.Common.Proxy/Player"), &first);
  EXPECT_EQ(Scenes().Find("Head"), &head);
  EXPECT_EQ(proxy.Find("Player/Head"), &head);
  for (const char* absent : {"/Head", "/Game", "/Game.Common.Proxy/", "", "/", "Player/Head"})
    EXPECT_EQ(Scenes().Find(absent), nullptr) << absent;

  second.SetSiblingIndex(0);
  EXPECT_EQ(Scenes().Find("/Game.Common.Proxy/Player"), &second);
  EXPECT_THROW(second.SetParent(&head), base::ArgumentException);
}

TEST_F(SceneTest, KeepsTheWorldOrTheLocalPlacementOfAMovedNode) {
  SceneNode& field = Scenes().Create("Field");
  field.SetPosition({10, 0, 0});
  field.SetRotation(Quaternion::Euler(0, 90, 0));
  field.SetLocalScale({2, 2, 2});
  SceneNode& ball = Scenes().Create("Ball", &field);
  SceneNode& seam = Scenes().Create("Seam", &ball);
  ball.SetLocalPosition({0, 0, 3});
  EXPECT_EQ(ball.Position(), (Vector3{16, 0, 0}));  // left-handed: a turn by 90 degrees takes forward to the right
  EXPECT_EQ(ball.Forward(), base::Right);

  const Quaternion turned = Quaternion::Euler(30, 40, 50);
  ball.SetRotation(turned);
  ball.SetParent(nullptr);
  EXPECT_EQ(ball.LocalPosition(), (Vector3{16, 0, 0}));
  EXPECT_EQ(ball.LocalScale(), (Vector3{2, 2, 2}));
  EXPECT_EQ(ball.LocalRotation(), turned);

  ball.SetParent(&field);
  EXPECT_LT(Distance(ball.LocalPosition(), {0, 0, 3}), 1e-5f);
  EXPECT_EQ(ball.Rotation(), turned);

  ball.SetParent(nullptr, SceneNode::Keep::Local);
  EXPECT_LT(Distance(ball.Position(), {0, 0, 3}), 1e-5f);
  ball.LookAt({0, 0, -5});
  EXPECT_LT(Distance(seam.Forward(), -base::Forward), 1e-5f);
}

TEST_F(SceneTest, RestsWhatIsInactive) {
  SceneNode& parent = Scenes().Create("Parent");
  SceneNode& child = Scenes().Create("Child", &parent);
  parent.SetActive(false);
  auto& recorder = child.AddComponent<Recorder>(log);
  host.RunFrame();
  EXPECT_EQ(Log(), "created ");
  EXPECT_THAT(Scenes().All<Recorder>(), ElementsAre());
  EXPECT_EQ(Scenes().First<Recorder>(true), &recorder);
  EXPECT_ANY_THROW(recorder.StartRoutine({}));

  parent.SetActive(true);
  EXPECT_EQ(Log(), "enabled ");
  const auto count = [](std::string& log) -> base::Routine {
    for (;;) {
      log += "tick ";
      co_await base::NextFrame();
    }
  };
  recorder.StartRoutine(count(log));
  host.RunFrame();
  EXPECT_EQ(Log(), "tick start update tick late ");
  host.RunFrame();
  EXPECT_EQ(Log(), "update tick late ");

  child.SetActive(false);
  child.SetActive(true);
  host.RunFrame();
  EXPECT_EQ(Log(), "disabled enabled update late ");  // the routine ended
}

TEST_F(SceneTest, KeepsDestroyedNodesUntilTheUpdatesAreDone) {
  SceneNode& team = Scenes().Create("Team");
  Scenes().Create("Player", &team).AddComponent<Recorder>(log, "p:", "update", [&team] {
    team.Destroy();
    team.Destroy();
  });
  const Handle<Recorder> player = Scenes().First<Recorder>();
  const Handle<SceneNode> node = &team;
  // Created last, so it is called after the node was destroyed.
  Scenes().Create("Watcher").AddComponent<Recorder>(log, "w:", "late", [&] { log += node ? "there " : "gone "; });
  Frames().Draw += [&] { log += node || player ? "drawn " : "not drawn "; };
  log.clear();

  host.RunFrame();
  EXPECT_EQ(Log(), "p:start w:start p:update w:update p:late w:late there p:disabled p:destroyed not drawn ");
  EXPECT_EQ(Scenes().Find("Player"), nullptr);
  host.RunFrame();
  EXPECT_EQ(Log(), "w:update w:late gone not drawn ");
}

TEST_F(SceneTest, LetsCallbacksDestroyTheirOwnAndOthers) {
  SceneNode& parent = Scenes().Create("Parent");
  Handle<SceneNode> self = &Scenes().Create("Self", &parent);
  Handle<SceneNode> other = &Scenes().Create("Other", &parent);
  auto& recorder = self->AddComponent<Recorder>(log, "s:", "update", [&] {
    other->DestroyNow();
    self->DestroyNow();
    EXPECT_FALSE(self);
  });
  other->AddComponent<Recorder>(log, "o:");
  const auto endless = [](std::string& log, std::shared_ptr<int>) -> base::Routine {
    for (;;) co_await base::NextFrame();
    log += "never";
  };
  auto held = std::make_shared<int>(0);
  const std::weak_ptr<int> watch = held;
  recorder.StartRoutine(endless(log, std::move(held)));
  log.clear();

  host.RunFrame();
  EXPECT_EQ(Log(), "s:start o:start s:update o:disabled o:destroyed s:disabled s:destroyed ");
  EXPECT_TRUE(watch.expired());

  // What is on its way out neither starts nor takes anything in.
  auto& doomed =
      parent.AddComponent<Recorder>(log, "d:", "destroyed", [&] { parent.AddComponent<Recorder>(log, "never"); });
  doomed.Destroy();
  host.RunFrame();
  EXPECT_EQ(Log(), "d:created d:enabled d:disabled d:destroyed nevercreated neverenabled ");
  parent.AddComponent<Recorder>(log, "x:", "destroyed", [&] { parent.AddComponent<Recorder>(log, "refused"); });
  log.clear();
  parent.DestroyNow();
  EXPECT_EQ(Log(), "neverdisabled x:disabled neverdestroyed x:destroyed ");
}

TEST_F(SceneTest, LoadsScenesByName) {
  Scenes().Loaded += [this](Scene& scene) { log += "loaded " + scene.Path() + " "; };
  Scenes().Unloaded += [this](Scene& scene) { log += "unloaded " + scene.Path() + " "; };
  Scenes().Register("Menu", [] { Scenes().Create("Menu"); });
  Scenes().Register("Scenes/Match", [this] { Scenes().Create("Pitch").AddComponent<Recorder>(log, "pitch:"); });
  SceneNode& root = Scenes().Create("Root");
  SceneNode& proxy = Scenes().Create("Proxy", &root);
  proxy.KeepAcrossLoads();
  const Handle<SceneNode> old = &Scenes().Create("Old");

  Scenes().Load("Menu");
  EXPECT_EQ(Log(), "unloaded  loaded Menu ");
  EXPECT_FALSE(old);
  EXPECT_EQ(Scenes().Find("/Root/Proxy"), &proxy);
  EXPECT_THROW(Scenes().Load("Nowhere"), base::ArgumentException);
  EXPECT_NE(Scenes().Find("/Menu"), nullptr);

  // Later, into its own scene; what others create meanwhile stays in the active one.
  const SceneOperation loading = Scenes().LoadLater("Scenes/Match", LoadMode::Add);
  EXPECT_FALSE(loading.IsDone());
  host.RunFrame();
  EXPECT_TRUE(loading.IsDone());
  EXPECT_EQ(Log(), "pitch:created pitch:enabled loaded Scenes/Match pitch:start pitch:update pitch:late ");
  EXPECT_EQ(Scenes().Active().Path(), "Menu");
  Scene* match = Scenes().FindScene("Scenes/Match");
  ASSERT_NE(match, nullptr);
  EXPECT_EQ(match->Find("Menu"), nullptr);
  EXPECT_EQ(match->RootCount(), 1);

  // A behaviour may replace the scene that it lives in.
  Scenes().Find("Pitch")->AddComponent<Recorder>(log, "r:", "update", [] { Scenes().Load("Menu"); });
  Log();
  host.RunFrame();
  EXPECT_EQ(Log(),
            "r:start pitch:update r:update unloaded Menu pitch:disabled r:disabled pitch:destroyed r:destroyed "
            "unloaded Scenes/Match loaded Menu ");
  EXPECT_EQ(Scenes().Find("Pitch"), nullptr);
  Scenes().Unload("Menu");
  EXPECT_EQ(Log(), "unloaded Menu ");
  EXPECT_EQ(Scenes().Create("New").InScene().Path(), "");
}

TEST_F(SceneTest, MakesNodesFromBlueprints) {
  EXPECT_EQ(Scenes().FindBlueprint("3D/Cup"), nullptr);
  Scenes().RegisterBlueprint("3D/Cup", [](SceneNode&) {});
  Scenes().RegisterBlueprint("3D/Cup", [](SceneNode& cup) { Scenes().Create("Handle", &cup); });
  SceneNode& shelf = Scenes().Create("Shelf");
  const auto cup = Scenes().FindBlueprint("3D/Cup");
  ASSERT_NE(cup, nullptr);
  EXPECT_NE(&cup->Instantiate(&shelf), &cup->Instantiate(&shelf));
  EXPECT_EQ(shelf.ChildCount(), 2);
  EXPECT_NE(Scenes().Find("/Shelf/Cup/Handle"), nullptr);
}

}  // namespace
}  // namespace platform
