#pragma once

#include <array>
#include <set>
#include <string>
#include <vector>

#include "base/EnumNames.h"
#include "football/views/GoalNet.h"
#include "platform/render/Light.h"
#include "platform/render/Material.h"
#include "platform/render/Renderer.h"
#include "platform/scene/SceneNode.h"

// Small components that make a stadium of scene nodes.
namespace match {

// Moves the people in the stands. The trigger "Goal" makes them jump; they calm down by themselves.
class StandsAnimator final : public platform::Behaviour {
 public:
  void SetTrigger(std::string_view name);
  void ResetTrigger(std::string_view name);

 private:
  void OnUpdate() override;

  float joy = 0;
};

class GoalTriggerCollider;

// The place of all that happens. Whoever plays highlights tells it when one starts, and of each goal that counts. In
// other matches the stands see the ball in either goal by themselves.
class Stadium final : public platform::Behaviour {
 public:
  std::vector<base::Handle<GoalTriggerCollider>> goalTriggers;
  std::vector<base::Handle<football::NetCollider>> homeNetColliders;  // of the goal that the home side keeps
  std::vector<base::Handle<football::NetCollider>> awayNetColliders;
  std::vector<base::Handle<StandsAnimator>> standsAnimatorList;

  void OnHighlightStart();
  void OnGoalScored();
  void OnBallEntered();
  void OnMatchHalfTime();  // the sides have changed
};

// The room inside of a goal, around its node. It tells when the ball is in it, once for each highlight.
class GoalTriggerCollider final : public platform::Behaviour {
 public:
  bool isHomeGoal = false;
  base::Vector3 size;
  base::Event<> BallEntered;

  void OnHighlightStart() { isTriggerEnabled = true; }
  void OnTriggerEnter(const platform::SceneNode* other);

 private:
  void OnUpdate() override;

  bool isTriggerEnabled = false;
};

// Sits on a post or the bar.
class PostTriggerCollider final : public football::PhysicalCollisionListener {
 public:
  void OnCollision(base::Vector3 hitPosition, base::Vector3 velocity) override;
  void OnHit(base::Vector3 hitPosition, base::Vector3 direction, float speed);
};

// The turf in three patterns, of which one shows.
struct Arena final : platform::Component {
  base::Handle<platform::MeshRenderer> defaultPitchRenderer;
  base::Handle<platform::MeshRenderer> circularPatternPitchRenderer;
  base::Handle<platform::MeshRenderer> complexPatternPitchRenderer;
};

// Hands up to four lights of the scene to the shaders, in each frame. Developers who have lines drawn over the scene
// may also make them brighter and darker.
class MultiLightManager final : public platform::Behaviour {
 public:
  struct Entry {
    base::Handle<platform::Light> light;
    float intensity = 1;
  };
  std::array<Entry, 4> lights;
  std::array<std::string, 4> positionUniformNames = {"custom_LightPosition0", "custom_LightPosition1",
                                                     "custom_LightPosition2", "custom_LightPosition3"};
  std::array<std::string, 4> colorUniformNames = {"custom_LightColor0", "custom_LightColor1", "custom_LightColor2",
                                                  "custom_LightColor3"};

  void SetLightData(const platform::Light* light, float intensity, size_t index) const;

 private:
  void OnUpdate() override;
  void OnDisabled() override { ShowPanel(false); }
  void ShowPanel(bool value);
  void DrawPanel();

  bool isPanelShown = false, areSlidersShown = false;
};

// Turns its node to the camera: on a node that is drawn whenever that happens, on others in each frame.
class Billboard final : public platform::Behaviour {
 public:
  bool useLockAxis = false;  // it only turns about that axis
  base::Vector3 lockAxis = base::Up;
  bool allowRotation = false;

  void DoBillboarding(const platform::Camera& camera);

 private:
  void OnStart() override;
  void OnUpdate() override;

  bool useUpdate = false;
  base::Handle<platform::Camera> main;
};

// Turns its node, and the sky with it if wanted.
class Rotator final : public platform::Behaviour {
 public:
  float spinSpeed = 1;  // degrees in each physics step
  base::Vector3 axis = base::Up;
  std::shared_ptr<platform::Material> skybox;
  bool rotateSky = false;
  float time = 0;

 private:
  void OnFixedUpdate() override;
};

// Keeps its node on the grass below the ball.
class FakeBallShadow final : public platform::Behaviour {
 public:
  base::Handle<platform::SceneNode> ballTransform;

 private:
  void OnUpdate() override;
};

// Keeps its node lying flat, however its parent turns.
class StarController final : public platform::Behaviour {
  void OnLateUpdate() override;
};

enum class ObjectDetailType : int32_t { None, Crowd, FogVolume, Flags };
constexpr auto EnumNames(ObjectDetailType) {
  using enum ObjectDetailType;
  return std::to_array<base::EnumName<ObjectDetailType>>(
      {{None, "None"}, {Crowd, "Crowd"}, {FogVolume, "FogVolume"}, {Flags, "Flags"}});
}

// Leaves out what a slow device can't draw. It counts for scenes that are built from then on.
class ObjectDetailController final : public platform::Behaviour {
 public:
  explicit ObjectDetailController(ObjectDetailType type) : type(type) {}

  static void DisableDetail(ObjectDetailType type) { DisabledTypes().insert(type); }
  static void EnableDetail(ObjectDetailType type) { DisabledTypes().erase(type); }
  static bool IsEnabled(ObjectDetailType type) { return !DisabledTypes().contains(type); }

 private:
  static std::set<ObjectDetailType>& DisabledTypes();
  void OnCreated() override;

  const ObjectDetailType type;
};

// Turns the stadium about so that the user's fans are always behind his own goal: at the start for guests, and at
// half-time for all. One for each match.
class StadiumRotationController {
 public:
  struct Parts {
    base::Handle<platform::SceneNode> arena, crowd, flags, directionalLightPlayers, directionalLightPitch;
  };
  explicit StadiumRotationController(Parts parts) : parts(std::move(parts)) {}

  void RotateStadiumIfNeeded(int32_t minute, bool isUserHome);
  bool ShouldRotate(int32_t minute, bool isUserHome);  // asking counts as turning
  static void RotateObjectAroundYAxis(platform::SceneNode& node, float degrees);

 private:
  Parts parts;
  bool rotatedAtMatchStart = false;
  bool rotatedAfterHalftime = false;
};

}  // namespace match
