#include "tools/editor/EditorScene.h"

#include <gmock/gmock.h>

#include "core/registry/GenericSingleton.h"
#include "platform/Services.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/input/Input.h"
#include "platform/input/Screen.h"
#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"
#include "platform/storage/TemporaryFolder.h"
#include "tools/editor/CameraHandler.h"
#include "tools/editor/NewScenarios.h"
#include "tools/editor/ScenePointer.h"

namespace editor {
namespace {

using base::Vector2;
using platform::Input;
using platform::InputState;
using platform::TouchPhase;
using enum SelectedObjectType;

struct EditorSceneTest : testing::Test {
  EditorSceneTest() {
    pointer.ContextMenuOpen += [this](SelectedObject object) { menus.push_back(object); };
    editor.InitializeEditorWithScenario(CreateScenario({.attackingNum = 3, .defendingNum = 1}));
    host.RunFrame();
  }
  ~EditorSceneTest() override { core::Singletons::Clear(); }

  Vector2 OnScreen(Vector3 place) {
    const Vector3 point = scene.Camera().WorldToScreenPoint(place);
    return {point.x, 720 - point.y};
  }
  // From a player's chest, who is gripped a metre above the grass.
  void Drag(Vector3 from, Vector3 way, int button = 0) {
    constexpr Vector3 Chest = {0, 1, 0};
    for (int i = 0; i <= 10; ++i) Hold(OnScreen(from + Chest + way * (float(i) / 10)), i == 0, button);
    button == 0 ? Input().Post(InputState::TouchChange{0, TouchPhase::Ended, OnScreen(from + Chest + way)})
                : Input().Post(InputState::ButtonChange{button, false});
    host.RunFor(0.05f);
  }
  void Hold(Vector2 point, bool isFirst, int button) {
    if (button == 0) {
      Input().Post(InputState::TouchChange{0, isFirst ? TouchPhase::Began : TouchPhase::Moved, point});
    } else {
      Input().Post(InputState::MouseMove{point});
      if (isFirst) Input().Post(InputState::ButtonChange{button, true});
    }
    host.RunFrame();
  }
  Vector3 Attacker(size_t index) const { return editor.CurrentScenario().attackingTeamData.positions[index]; }

  platform::HeadlessHost host{{.width = 1280, .height = 720}};
  platform::TemporaryFolder folder;
  platform::Services services{platform::FolderPaths::Under(platform::ShippedFolder(), folder.path)};
  ScenarioEditor editor;
  EditorScene& scene = EditorScene::Build(editor);
  ScenePointer& pointer = scene.Node().AddComponent<ScenePointer>(editor, scene);
  CameraHandler& camera = scene.Camera().Node().AddComponent<CameraHandler>(pointer);
  std::vector<SelectedObject> menus;
};

TEST_F(EditorSceneTest, WhatIsSelectedMovesWithThePointer) {
  const Vector3 first = Attacker(0), second = Attacker(1), eye = camera.Node().Position();
  Drag(first, {6, 0, 4});
  EXPECT_EQ(Attacker(0), first) << "nobody had selected him";
  EXPECT_NE(camera.Node().Position(), eye) << "so it was the pitch";

  Drag(first, {});  // a click
  editor.OnObjectSelected({AttackingPlayer, 1}, true);
  const Vector3 before = camera.Node().Position();
  Drag(first, {6, 0, 4});
  EXPECT_LT(Distance(Attacker(0), first + Vector3{6, 0, 4}), 0.7f);
  EXPECT_LT(Distance(Attacker(1) - second, Attacker(0) - first), 0.01f) << "all of them";
  EXPECT_EQ(camera.Node().Position(), before);
  EXPECT_EQ(scene.PositionOf({AttackingPlayer, 0}), Attacker(0));
  editor.Undo();
  EXPECT_EQ(Attacker(0), first) << "it was one step";
}

TEST_F(EditorSceneTest, TheRightButtonTurnsOrAsksForMore) {
  editor.OnObjectSelected({AttackingPlayer, 0});
  Drag(Attacker(0), {0, -1, -5}, 1);
  EXPECT_NEAR(editor.CurrentScenario().attackingTeamData.orientations[0], 180, 10);
  EXPECT_TRUE(menus.empty());
  Drag(Attacker(1), {}, 1);
  EXPECT_THAT(menus, testing::ElementsAre(SelectedObject{AttackingPlayer, 1}));
}

TEST_F(EditorSceneTest, TheBallGoesToWhomeverItIsDroppedAt) {
  ASSERT_EQ(editor.CurrentScenario().playerWithBallIndex, 2);
  const Vector3 ball = scene.BallPosition() - Vector3{0, 0.8f, 0};  // it lies on the grass
  Drag(ball, Attacker(0) - Attacker(2) + Vector3{1, 0, 1});
  EXPECT_EQ(editor.CurrentScenario().playerWithBallIndex, 0);
  EXPECT_LT(Distance(scene.BallPosition(), Attacker(0)), 1);
}

TEST_F(EditorSceneTest, ShowsWhateverUndoBringsBack) {
  const auto namesOfProps = [] {
    const platform::SceneNode& props = *platform::Scenes().Find("/Scenario editor/Props");
    std::string names;
    for (int i = 0; i < props.ChildCount(); ++i) names += props.Child(i).Name() + ",";
    return names;
  };
  for (const PropKind& kind : PropKinds) editor.AddPropToScenario(CreateProp(kind));
  PropItemWrapper unknown;
  unknown.type = PropItemType(99);
  editor.AddPropToScenario(unknown);
  host.RunFrame();
  const std::string all = namesOfProps();
  EXPECT_THAT(all, testing::HasSubstr("Cone 1,Text 1,"));
  EXPECT_THAT(all, testing::HasSubstr("Unknown prop 1,"));
  editor.RemoveScenarioObject({Prop, 0});
  editor.RemoveScenarioObject({AttackingPlayer, 0});
  host.RunFor(0.1f);
  EXPECT_THAT(namesOfProps(), testing::StartsWith("Text 1,"));
  editor.Undo();
  editor.Undo();
  host.RunFor(0.1f);
  EXPECT_THAT(namesOfProps(), testing::HasSubstr("Cone 1,"));
  EXPECT_EQ(scene.PositionOf({AttackingPlayer, 2}), Attacker(2));
}

TEST_F(EditorSceneTest, ADummyShowsItsWayAndStaysWhereItIs) {
  PropItemWrapper dummy = CreateProp(*FindPropKind(PropItemType::DUMMY_PLAYER));
  dummy.isAnimated = true;
  dummy.animationSpeed = 2;
  dummy.animationPositions = {dummy.position - Vector3{0, 0, 3}, dummy.position + Vector3{0, 0, 3}};
  editor.AddPropToScenario(dummy);
  host.RunFrame();
  scene.PlayAnimation(0);
  host.RunFor(1);
  EXPECT_NEAR(scene.PositionOf({Prop, 0}).z, 2, 0.1f);
  host.RunFor(1);
  EXPECT_NEAR(scene.PositionOf({Prop, 0}).z, 2, 0.1f) << "it has turned round";
  EXPECT_EQ(editor.CurrentScenario().props[0].position, dummy.position);
  scene.StopAnimation(0);
  host.RunFrame();
  EXPECT_EQ(scene.PositionOf({Prop, 0}), dummy.position);
}

TEST_F(EditorSceneTest, TheCameraZoomsWithinItsBounds) {
  camera.ZoomBounds = {40, 60};
  Input().Post(InputState::WheelTurn{{0, 1}});
  host.RunFor(0.05f);
  EXPECT_LT(scene.Camera().fieldOfView, 42);
  for (int i = 0; i < 50; ++i) {
    Input().Post(InputState::WheelTurn{{0, 1}});
    host.RunFrame();
  }
  EXPECT_EQ(scene.Camera().fieldOfView, 40);
}

}  // namespace
}  // namespace editor
