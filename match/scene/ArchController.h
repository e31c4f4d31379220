#pragma once

#include "match/FootballTypes.h"
#include "match/input/InputData.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Component.h"
#include "platform/scene/SceneNode.h"

namespace match {

// An arrow that swings over an arch while the user aims. The nearer to its middle he lets go, the truer the shot.
class ArchController final : public platform::Behaviour {
 public:
  static constexpr const char* BlueprintPath = "Pendulum.blueprint";
  static void RegisterBlueprint();

  base::Handle<platform::SceneNode> rotationCenter;
  base::Handle<platform::Renderer> arrow;  // that turns about it
  bool shouldMove = false;

  ArchZone Zone() const;
  bool IsArrowLeft() const { return currentAngle < CenterAngle; }
  // The harder the goal target's height is to hit, the longer and redder the arrow is. It is as fast as the shooter and
  // his target make it.
  void UpdateVisualsAndSpeed(float normalizedStat);
  void UpdateArrowSpeed(float multiplier);
  void UpdateArrowColor();
  void SetLocalRotationAngle(float degrees);  // 90 is the middle

  // Where the ball will really go: the goal target in the middle zone, and else beside it.
  Vector3 GetTarget() const;

 private:
  static constexpr float CenterAngle = 90;

  void OnEnabled() override;
  void OnUpdate() override;

  float rotationDirection = 1;
  float currentAngle = 180;
  float rotationSpeed = 0;  // degrees per second
};

}  // namespace match
