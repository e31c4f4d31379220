#include "match/scene/ShotEffects.h"

#include "football/match/PitchDescription.h"
#include "match/scene/MarkShapes.h"
#include "match/scene/MatchSceneReferences.h"
#include "match/scene/PlayerIndicators.h"
#include "match/stadium/SceneParts.h"
#include "platform/frame/FrameTime.h"
#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"

namespace match {
namespace {

using base::Color;
using platform::SceneNode;

constexpr float TrailSeconds = 0.6f;

platform::TrailRenderer* AddTrail(std::string name, SceneNode& parent, Color color, float width) {
  SceneNode& node = platform::Scenes().Create(std::move(name), &parent);
  auto& trail = node.AddComponent<platform::TrailRenderer>(SceneMaterial("Trail"));
  trail.sortingOrder = MarkOrder;
  trail.time = TrailSeconds;
  trail.startWidth = width;
  trail.endWidth = width / 4;
  trail.startColor = color;
  trail.endColor = {color.r, color.g, color.b, 0};
  node.SetActive(false);
  return &trail;
}

platform::ParticleSystem* AddSparks(SceneNode& parent, Color color) {
  SceneNode& node = platform::Scenes().Create("Sparks", &parent);
  auto& sparks = node.AddComponent<platform::ParticleSystem>();
  sparks.sortingOrder = MarkOrder;
  sparks.startColor = color;
  sparks.endColor = {color.r, color.g, color.b, 0};
  node.SetActive(false);
  return &sparks;
}

GoalScoredRenderer* AddGoalGlow(SceneNode& parent) {
  constexpr float Around = 2;  // times the goal's size
  const football::PitchDescription pitch;
  const float halfWidth = Around * pitch.GoalFrameHalfWidth(), halfHeight = Around * pitch.goalFrameHeight / 2;
  SceneNode& node = platform::Scenes().Create("Goal glow", &parent);
  auto& effect = node.AddComponent<GoalScoredRenderer>();
  MeshBuilder mesh;
  const auto corner = [&](float y, float z) {
    return MeshBuilder::Vertex{.position = {0, y * halfHeight, z * halfWidth}, .uv = {z, y}};
  };
  mesh.Quad(corner(-1, -1), corner(-1, 1), corner(1, -1), corner(1, 1));
  SceneNode& glow = platform::Scenes().Create("Glow", &node);
  effect.glow = &AddMark(glow, mesh, SceneMaterial("Glow"));
  glow.SetActive(false);
  effect.sparks = AddSparks(node, {1, 0.85f, 0.25f, 1});
  effect.sparks->burstCount = 90;
  effect.sparks->speed = {4, 11};
  effect.sparks->size = {0.06f, 0.16f};
  effect.sparks->lifetime = {0.5f, 1.2f};
  return &effect;
}

GoalSavedRenderer* AddBurst(std::string name, SceneNode& parent, Color color) {
  SceneNode& node = platform::Scenes().Create(std::move(name), &parent);
  auto& effect = node.AddComponent<GoalSavedRenderer>();
  SceneNode& ring = AddRingNode("Ring", node, Plane::Upright, 0.4f, color);
  ring.SetActive(false);
  effect.ring = ring.GetComponent<platform::Renderer>();
  effect.sparks = AddSparks(node, color);
  effect.sparks->burstCount = 24;
  effect.sparks->lifetime = {0.25f, 0.5f};
  effect.sparks->size = {0.06f, 0.14f};
  return &effect;
}

}  // namespace

// --- The trail -------------------------------------------------------------------------------------------------------

void BallTrail::ShowTrailRenderer(bool isActive, bool isPrecise, bool isWhite) {
  trailRenderer->Node().SetActive(isActive && !isPrecise);
  highlightTrailRenderer->Node().SetActive(isActive && isPrecise);
  whiteTrailRenderer->Node().SetActive(isActive && isWhite);
}

void BallTrail::SetTrailTime(float seconds) {
  for (const auto& trail : {trailRenderer, highlightTrailRenderer, whiteTrailRenderer}) {
    trail->time = seconds;
    trail->Clear();
  }
}

void BallTrail::ResetTimeToDefault() {
  for (const auto& trail : {trailRenderer, highlightTrailRenderer, whiteTrailRenderer}) trail->time = TrailSeconds;
}

void BallTrail::UpdateWhiteTrailColor(Color color) {
  whiteTrailRenderer->startColor = whiteTrailRenderer->endColor = color;
}

// --- A goal ----------------------------------------------------------------------------------------------------------

void GoalScoredRenderer::Play(bool inRightGoal) {
  const football::PitchDescription pitch;
  Node().SetPosition(pitch.GetGoalPosition(!inRightGoal) + base::Up * (pitch.goalFrameHeight / 2));
  sparks->Node().SetActive(false);
  sparks->Node().SetActive(inRightGoal);  // the user's; at the other one they would fly into the camera
  shining.Stop();
  shining = StartRoutine(Shine());
}

void GoalScoredRenderer::Hide() {
  shining.Stop();
  glow->Node().SetActive(false);
  sparks->Node().SetActive(false);
}

base::Routine GoalScoredRenderer::Shine() {
  constexpr float Seconds = 1.6f, Brightest = 0.1f;  // of its time
  constexpr Color Gold = {1, 0.82f, 0.3f, 1.6f};
  glow->Node().SetActive(true);
  for (float way = 0; way < 1; way += platform::Time().UnscaledDelta() / Seconds) {
    const float light = way < Brightest ? way / Brightest : (1 - way) / (1 - Brightest);
    glow->OwnMaterial().SetColor({Gold.r, Gold.g, Gold.b, Gold.a * light});
    co_await base::NextFrame();
  }
  glow->Node().SetActive(false);
}

// --- A save ----------------------------------------------------------------------------------------------------------

void GoalSavedRenderer::Play(Vector3 position) {
  Node().SetPosition(position);
  if (const platform::Camera* eye = platform::Camera::Main()) Node().LookAt(eye->Node().Position());
  sparks->Node().SetActive(false);
  sparks->Node().SetActive(true);
  bursting.Stop();
  bursting = StartRoutine(Burst());
}

void GoalSavedRenderer::Hide() {
  bursting.Stop();
  ring->Node().SetActive(false);
  sparks->Node().SetActive(false);
}

base::Routine GoalSavedRenderer::Burst() {
  constexpr float Seconds = 0.45f, Smallest = 0.4f, Largest = 2.4f;  // metres
  ring->Node().SetActive(true);
  for (float way = 0; way < 1; way += platform::Time().UnscaledDelta() / Seconds) {
    const float size = base::Lerp(Smallest, Largest, 1 - (1 - way) * (1 - way));
    ring->Node().SetLocalScale({size, size, 1});
    ring->OwnMaterial().SetFloat("_Alpha", 1 - way * way);
    co_await base::NextFrame();
  }
  ring->Node().SetActive(false);
}

void AddShotEffects(MatchSceneReferences& scene) {
  SceneNode& trails = platform::Scenes().Create("Shot trails", &scene.ball->Node());
  auto& trail = trails.AddComponent<BallTrail>();
  trail.trailRenderer = AddTrail("Trail", trails, {1, 0.9f, 0.45f, 0.8f}, 0.34f);
  trail.highlightTrailRenderer = AddTrail("Precise trail", trails, {0.8f, 0.55f, 0.1f, 1}, 0.5f);
  auto& colors = trail.highlightTrailRenderer->Node().AddComponent<ColorAnimation>();
  colors.speed = 16;  // a shot doesn't take long
  colors.intensity = 1.1f;
  trail.whiteTrailRenderer = AddTrail("White trail", trails, {1, 1, 1, 0.9f}, 0.34f);
  scene.ballTrailRenderer = &trail;

  SceneNode& effects = platform::Scenes().Create("Effects", &scene.Node());
  scene.goalScoredVfx = AddGoalGlow(effects);
  scene.goalSavedVfx = AddBurst("Save", effects, {0.55f, 0.95f, 1, 0.95f});
  scene.perfectZoneVfx = AddBurst("Perfect moment", effects, {0.35f, 1, 0.45f, 0.95f});
}

}  // namespace match
