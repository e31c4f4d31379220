#pragma once

#include <array>

#include "base/Routine.h"
#include "match/FootballTypes.h"
#include "platform/render/Camera.h"
#include "platform/render/Renderer.h"
#include "platform/scene/SceneNode.h"

// What hangs over players or lies at their feet: who was chosen, who gets the ball, what somebody does.
namespace match {

class MatchSceneReferences;

// A sign that grows over a player's head, faces the camera, and shrinks when it goes.
class IndicatorRenderer final : public platform::Behaviour {
 public:
  base::Handle<platform::Renderer> renderer;
  float speed = 4;  // the larger, the sooner it is there
  float size = 0.75f;
  float height = 2.5f;  // over his feet
  float aside = 0;      // of him, as the camera sees it, and not where he shoots

  void Show(PlayerId value);
  void Hide() { targetScale = 0; }

 private:
  void OnLateUpdate() override;
  float WayPastOthers(Vector3 place, const platform::Camera& eye) const;

  PlayerId player;
  bool isLeft = false;
  float targetScale = 0;
  float lerpParameter = 0;
};

// Four arrows on the grass that point to the middle between them.
using GroundArrows = std::array<base::Handle<platform::Renderer>, 4>;

// They fly in on the player whom the user leads from now on, on whose mark they lie.
class SelectIndicatorRenderer final : public platform::Behaviour {
 public:
  GroundArrows arrows;

  void StartSelectAnimation();
  void Hide() { Node().SetActive(false); }

 private:
  base::Routine Select();
  base::Routine selectAnimation;
};

// They close in on the player who gets a pass, and stay with him.
class PassLockRenderer final : public platform::Behaviour {
 public:
  GroundArrows arrows;

  void Activate(PlayerId value);
  void Deactivate() { Node().SetActive(false); }

 private:
  void OnLateUpdate() override;
  base::Routine CloseIn();

  PlayerId player;
  base::Routine animation;
};

// The way of a shot that is coming, which fills up until it comes.
class ShootingCone final : public platform::Behaviour {
 public:
  base::Handle<platform::Renderer> colorMeshRenderer;

  void Show(Vector3 goal, Vector3 player);
  void Hide() { Node().SetActive(false); }
  void ResetColorFill();
  void IncrementPower(float multiplier);  // in each frame; by 1 it takes 1.2 seconds

 private:
  void Fill(float value);

  float power = 0;
};

// The colours of a renderer that shines by itself change all the time.
class ColorAnimation final : public platform::Behaviour {
 public:
  float speed = 6;
  float intensity = 1;

 private:
  void OnEnabled() override;
  void OnUpdate() override;

  Vector3 rates;
  float phase = 0;
};

// Leaves a trail behind a team-mate who runs for a pass, or into space.
class SprintVFXController final : public platform::Behaviour {
 public:
  base::Handle<platform::SceneNode> sprintVfx;
  PlayerId player;

 private:
  void OnUpdate() override;
  bool IsPlayerAnAttackingRunner() const;
};

enum class SpecialMove : int32_t { Shot, DoublePass, Loft, Hinting, QuickTackling, SlideTackling, AttackingRun };

// All signs over players' heads.
struct PlayerIndicators final : platform::Component {
  base::Handle<IndicatorRenderer> shootIndicator;  // over an opponent who is about to
  std::array<base::Handle<IndicatorRenderer>, 7> specialIndicators;

  IndicatorRenderer& Of(SpecialMove move) const { return *specialIndicators.at(size_t(move)); }
};

// Adds them to the scene, and enters them into the references, which have the other marks already.
void AddPlayerIndicators(MatchSceneReferences& scene);
void AddSprintEffect(platform::SceneNode& figure, PlayerId player);

}  // namespace match
