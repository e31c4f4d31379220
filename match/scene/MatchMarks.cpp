#include "match/scene/MatchMarks.h"

#include <numbers>

#include "match/scene/GoalkeeperRainbowTarget.h"
#include "match/stadium/MeshBuilder.h"
#include "platform/frame/FrameTime.h"
#include "platform/scene/Scenes.h"

namespace match {
namespace {

using base::Color;
using platform::SceneNode;

constexpr int32_t MarkOrder = 5;  // over the pitch and its players
constexpr Color White = {1, 1, 1, 0.9f}, Green = {0.2f, 1, 0.3f, 0.5f}, Yellow = {1, 0.85f, 0.1f, 0.35f};
constexpr Color Red = {1, 0.25f, 0.2f, 0.85f}, Blue = {0.3f, 0.75f, 1, 0.9f};

// For what grows in x and y: the goal's plane is that of y and z.
const base::Quaternion InGoal = base::Quaternion::AngleAxis(90, base::Up);

enum class Plane { Ground, Goal };

Vector3 On(Plane plane, float radius, float angle) {
  const float a = radius * std::cos(angle), b = radius * std::sin(angle);
  return plane == Plane::Ground ? Vector3{a, 0, b} : Vector3{0, a, b};
}

// A flat ring, or a disc without an inner radius, of diameter 1 for a radius of 0.5.
void AddRing(MeshBuilder& mesh, Plane plane, float inner, float outer, Color color) {
  constexpr int32_t Sides = 40;
  for (int32_t i = 0; i < Sides; ++i) {
    const auto at = [&](int32_t side, float radius) {
      return MeshBuilder::Vertex{.position = On(plane, radius, float(side) * 2 * std::numbers::pi_v<float> / Sides),
                                 .color = color};
    };
    mesh.Quad(at(i, inner), at(i + 1, inner), at(i, outer), at(i + 1, outer));
  }
}

platform::MeshRenderer& AddMark(SceneNode& node, const MeshBuilder& mesh) {
  auto& renderer = node.AddComponent<platform::MeshRenderer>(
      mesh.Build("Mark"), std::make_shared<platform::Material>(platform::Shader::Find("Unlit/UnlitTransparentColor")));
  renderer.sortingOrder = MarkOrder;
  return renderer;
}

SceneNode& AddRingNode(std::string name, SceneNode& parent, Plane plane, float inner, Color color) {
  SceneNode& node = platform::Scenes().Create(std::move(name), &parent);
  MeshBuilder mesh;
  AddRing(mesh, plane, inner, 0.5f, color);
  AddMark(node, mesh);
  return node;
}

TapMarker* AddTapMarker(std::string name, SceneNode& parent, Color color) {
  SceneNode& node = platform::Scenes().Create(std::move(name), &parent);
  auto& marker = node.AddComponent<TapMarker>();
  marker.pulse = AddRingNode("Pulse", node, Plane::Ground, 0.42f, color).GetComponent<platform::Renderer>();
  marker.innerCircle = &AddRingNode("Inner circle", node, Plane::Ground, 0.3f, color);
  node.SetActive(false);
  return &marker;
}

MovementArrows* AddMovementArrows(SceneNode& parent) {
  SceneNode& node = platform::Scenes().Create("Movement arrows", &parent);
  auto& marker = node.AddComponent<MovementArrows>();
  MeshBuilder ring, arrows;
  AddRing(ring, Plane::Ground, 0.62f, 0.75f, Blue);
  AddMark(node, ring);
  SceneNode& around = platform::Scenes().Create("Arrows", &node);
  for (int32_t i = 0; i < 4; ++i) {
    const float angle = float(i) * std::numbers::pi_v<float> / 2;
    const auto corner = [&](float radius, float aside) {
      return arrows.Add({.position = On(Plane::Ground, radius, angle + aside), .color = Blue});
    };
    const int32_t tip = corner(1.35f, 0), left = corner(0.95f, -0.28f), right = corner(0.95f, 0.28f);
    arrows.Triangle(tip, left, right);
  }
  AddMark(around, arrows);
  marker.arrows = &around;
  node.SetActive(false);
  return &marker;
}

GoalkeeperRainbowTarget* AddRainbowTarget(SceneNode& parent) {
  SceneNode& node = platform::Scenes().Create("Goalkeeper target", &parent);
  SceneNode& turned = platform::Scenes().Create("Parts", &node);
  turned.SetLocalRotation(InGoal);
  auto& target = node.AddComponent<GoalkeeperRainbowTarget>();
  const auto part = [&](std::string name, float inner, Color color) {
    SceneNode& disc = platform::Scenes().Create(std::move(name), &turned);
    AddRingNode("Disc", disc, Plane::Goal, inner, color).SetLocalRotation(base::Quaternion::AngleAxis(-90, base::Up));
    return &disc;
  };
  target.yellowPart = part("Yellow", 0, Yellow);
  target.greenPart = part("Green", 0, Green);
  target.timerPart = part("Outline", 0.47f, White);
  node.SetActive(false);
  return &target;
}

SceneNode* AddGoalMark(std::string name, SceneNode& parent, Color color) {
  SceneNode& node = platform::Scenes().Create(std::move(name), &parent);
  AddRingNode("Centre", node, Plane::Goal, 0, Green).SetLocalScale({1, 0.5f, 0.5f});
  AddRingNode("Outline", node, Plane::Goal, 0.44f, color);
  node.SetActive(false);
  return &node;
}

}  // namespace

void TapMarker::ShowTapMarker(Vector3 position, bool autoHide, float scale, bool animate, bool showPulseSprite) {
  constexpr float Height = 0.1f;  // over the grass
  isActive = true;
  Node().SetPosition({position.x, Height, position.z});
  Node().SetActive(true);
  Node().SetLocalScale({scale, scale, scale});
  pulse->Node().SetActive(showPulseSprite);
  animation.Stop();
  if (animate)
    animation = StartRoutine(FadeIn(autoHide));
  else
    SetScaleAndAlpha(0.5f, 1);
}

void TapMarker::HideTapMarker() {
  if (!std::exchange(isActive, false)) return;
  animation.Stop();
  animation = StartRoutine(FadeOut());
}

void TapMarker::SetScaleAndAlpha(float scale, float alpha) {
  pulse->Node().SetLocalScale({4 * scale, 1, 4 * scale});
  innerCircle->SetLocalScale({2 * scale, 1, 2 * scale});
  pulse->OwnMaterial().SetFloat("_Alpha", alpha);
}

base::Routine TapMarker::FadeIn(bool autoHide) {
  constexpr float Seconds = 0.4f;
  for (float way = 0; way < 1;) {
    way = std::min(way + platform::Time().Delta() / Seconds, 1.f);
    SetScaleAndAlpha(0.5f * (1 - (1 - way) * (1 - way)), 1 - way * way * (3 - 2 * way));
    co_await base::NextFrame();
  }
  if (autoHide) co_await FadeOut();
}

base::Routine TapMarker::FadeOut() {
  constexpr float Seconds = 0.2f;
  for (float way = 0; way < 1; way += platform::Time().Delta() / Seconds) {
    SetScaleAndAlpha(0.5f * (1 - way), 1 - way);
    co_await base::NextFrame();
  }
  isActive = false;
  Node().SetActive(false);
}

void MovementArrows::UpdateVisuals(Vector3 position, bool isMovementAllowed) {
  Node().SetPosition(position);
  arrows->SetActive(isMovementAllowed);
}

void AddMatchMarks(MatchSceneReferences& scene) {
  SceneNode& parent = platform::Scenes().Create("Marks", &scene.Node());
  scene.passMarker = AddTapMarker("Pass marker", parent, Green);
  scene.tapMarker = AddTapMarker("Run marker", parent, Blue);
  scene.movementArrows = AddMovementArrows(parent);
  scene.goalTarget = AddGoalMark("Goal target", parent, White);
  scene.opponentGoalShootMark = AddGoalMark("Shot mark", parent, Red);
  scene.goalkeeperRainbowTarget = AddRainbowTarget(parent);
  scene.goalkeeperReactionTarget = &AddRingNode("Reaction hint", parent, Plane::Goal, 0.45f, Yellow);
  scene.goalkeeperReactionTarget->SetActive(false);
  SceneNode& target = platform::Scenes().Create("Goalkeeper joystick target", &parent);
  target.SetLocalRotation(InGoal);
  AddRingNode("Disc", target, Plane::Goal, 0.42f, Yellow).SetLocalRotation(base::Quaternion::AngleAxis(-90, base::Up));
  target.SetActive(false);
  scene.goalkeeperTarget = &target;
}

}  // namespace match
