#pragma once

#include "match/scene/PropManager.h"
#include "match/stadium/Kits.h"
#include "tools/editor/ScenarioEditor.h"

namespace platform {
class Camera;
}

namespace editor {

// What a finger can take hold of. A dummy that walks has two ends besides itself.
enum class Grip { Object, Ball, LeftLimiter, RightLimiter };

class ScenarioEditorObject final : public platform::Component {
 public:
  explicit ScenarioEditorObject(Grip grip, SelectedObject object = {}) : grip(grip), object(object) {}

  const Grip grip;
  const SelectedObject object;
};

// Shows the editor's scenario in a stadium: after each frame's updates all that stands there is where the scenario
// says. The editor must outlive it.
class EditorScene final : public platform::Behaviour {
 public:
  static EditorScene& Build(ScenarioEditor& editor);  // with its camera, into the current scene

  explicit EditorScene(ScenarioEditor& editor) : editor(editor) {}

  platform::Camera& Camera() const { return *camera; }
  Vector3 PositionOf(SelectedObject object) const;  // where one sees it

  // Shows how a dummy walks to and fro. The scenario stays as it is.
  void PlayAnimation(int32_t prop);
  void StopAnimation(int32_t prop);
  bool IsAnimationInProgress(int32_t prop) const;

  Vector3 BallPosition() const { return ball->Position(); }
  std::optional<Vector3> carriedBall;  // while somebody carries it to another player

 private:
  using NodeRef = base::Handle<platform::SceneNode>;

  struct PlayerView {
    bool isGoalkeeper;
    NodeRef node, selectedView;
    football::PlayerModel model;
  };
  struct PropView {
    PropItemType type;
    NodeRef node, selectedView, grip;
    NodeRef limiters[2];  // of those that can walk
    std::string text;     // that its label was made of
    std::optional<Vector3> walksAt;
    bool moveToLeft = false;
  };

  void OnLateUpdate() override { RefreshAllObjectsOnScene(); }
  void RefreshAllObjectsOnScene();
  PlayerView CreatePlayer(SelectedObject player, bool isGoalkeeper);
  void RefreshPlayers(SelectedObjectType side);
  void RefreshAllProps();
  void RefreshBall();
  PropView CreatePropObject(const PropItemWrapper& prop, int32_t index);
  static void DestroyProp(PropView& view);
  static void RefreshProp(PropView& view, const PropItemWrapper& prop);
  static void Walk(PropView& view, const PropItemWrapper& prop);

  ScenarioEditor& editor;
  const match::MatchKits kits = match::MatchKits::Of(0, 1);
  base::Handle<platform::Camera> camera;
  NodeRef playerParent, propParent, ball;
  std::vector<PlayerView> players[2];  // by their side
  std::vector<PropView> props;
  std::map<PropItemType, match::PropManager::Blueprint> blueprints;
};

}  // namespace editor
