#include "match/scene/ArchController.h"

#include <numbers>

#include "base/Checked.h"
#include "core/helpers/RandomUtil.h"
#include "match/highlight/HighlightContextBase.h"
#include "match/mechanics/SlingshotUtil.h"
#include "match/scene/MatchSceneReferences.h"
#include "match/stadium/MeshBuilder.h"
#include "model/visuals/VisualSettings.h"
#include "platform/frame/FrameTime.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Scenes.h"

namespace match {
namespace {

using base::Color;

struct Zone {
  ArchZone zone;
  float offset;  // degrees from the middle, at which it ends
  Color color;
  float scatter;  // of the target's size
};
constexpr Zone Zones[] = {{ArchZone::Green, 2, {0.2f, 1, 0.3f, 1}, 0},
                          {ArchZone::Blue, 4, {0.2f, 0.75f, 1, 1}, 0.125f},
                          {ArchZone::Yellow, 8, {1, 0.85f, 0.1f, 1}, 0.25f},
                          {ArchZone::Red, 16.2f, {1, 0.3f, 0.2f, 1}, 0.4f}};
constexpr float MaxOffset = 35;  // how far it swings to either side

Vector3 At(float degrees, float radius) {
  const float angle = degrees * std::numbers::pi_v<float> / 180;
  return {radius * std::cos(angle), radius * std::sin(angle), 0};
}

void AddBand(MeshBuilder& mesh, float from, float to, float inner, float outer, Color color) {
  constexpr float Step = 1;
  for (float angle = from; angle < to; angle += Step) {
    const float next = std::min(angle + Step, to);
    mesh.Quad({.position = At(angle, inner), .color = color}, {.position = At(next, inner), .color = color},
              {.position = At(angle, outer), .color = color}, {.position = At(next, outer), .color = color});
  }
}

platform::Renderer& AddPicture(platform::SceneNode& node, const MeshBuilder& mesh) {
  return node.AddComponent<platform::MeshRenderer>(
      mesh.Build(node.Name()),
      std::make_shared<platform::Material>(platform::Shader::Find("Unlit/UnlitTransparentColor")));
}

// The arch lies around the middle of its control, whose upper border is at a height of 1.
void BuildArch(platform::SceneNode& root) {
  constexpr float Inner = 1.7f, Outer = 1.95f, Below = -1.2f;
  platform::SceneNode& arch = platform::Scenes().Create("Arch", &root);
  arch.SetLocalPosition({0, Below, 0});
  MeshBuilder bands;
  AddBand(bands, 90 - MaxOffset, 90 + MaxOffset, Inner - 0.03f, Outer + 0.03f, {0.05f, 0.09f, 0.16f, 0.9f});
  float from = 0;
  for (const Zone& zone : Zones) {
    AddBand(bands, 90 + from, 90 + zone.offset, Inner, Outer, zone.color);
    AddBand(bands, 90 - zone.offset, 90 - from, Inner, Outer, zone.color);
    from = zone.offset;
  }
  AddPicture(arch, bands);

  platform::SceneNode& pivot = platform::Scenes().Create("Arrow's pivot", &arch);
  platform::SceneNode& arrow = platform::Scenes().Create("Arrow", &pivot);
  arrow.SetLocalPosition({Inner + 0.08f, 0, 0});  // of its tip
  MeshBuilder shape;
  const Color white = {1, 1, 1, 1};
  const int32_t tip = shape.Add({.color = white});
  const int32_t left = shape.Add({.position = {-0.38f, 0.11f, 0}, .color = white});
  const int32_t right = shape.Add({.position = {-0.38f, -0.11f, 0}, .color = white});
  shape.Triangle(tip, left, right);
  auto& controller = root.AddComponent<ArchController>();
  controller.rotationCenter = &pivot;
  controller.arrow = &AddPicture(arrow, shape);
}

}  // namespace

void ArchController::RegisterBlueprint() { platform::Scenes().RegisterBlueprint(BlueprintPath, &BuildArch); }

void ArchController::OnEnabled() {
  constexpr float BesideTheArch = 180;
  rotationDirection = 1;
  SetLocalRotationAngle(BesideTheArch);
}

void ArchController::SetLocalRotationAngle(float degrees) {
  currentAngle = degrees;
  if (rotationCenter) rotationCenter->SetLocalRotation(base::Quaternion::AngleAxis(degrees, {0, 0, 1}));
}

void ArchController::OnUpdate() {
  if (!shouldMove) return;
  const float angle = currentAngle + rotationSpeed * platform::Time().Delta() * rotationDirection;
  if (std::abs(angle - CenterAngle) > MaxOffset) rotationDirection = angle < CenterAngle ? 1 : -1;
  SetLocalRotationAngle(std::clamp(angle, CenterAngle - MaxOffset, CenterAngle + MaxOffset));
}

ArchZone ArchController::Zone() const {
  const float offset = std::abs(currentAngle - CenterAngle);
  for (const match::Zone& zone : Zones)
    if (offset < zone.offset) return zone.zone;
  return ArchZone::Miss;
}

void ArchController::UpdateVisualsAndSpeed(float normalizedStat) {
  UpdateArrowSpeed(SlingshotUtil::GetArrowSpeed(normalizedStat));
  UpdateArrowColor();
}

void ArchController::UpdateArrowSpeed(float multiplier) {
  constexpr float BaseRotationSpeed = 90;
  rotationSpeed = multiplier * BaseRotationSpeed;
}

void ArchController::UpdateArrowColor() {
  constexpr float Longest = 1.16f;
  const platform::SceneNode& mark = base::Deref(base::Deref(MatchSceneReferences::Instance()).goalTarget.Get());
  const float penalty = SlingshotUtil::GetNormalizedShootingPenalty(mark.Position().y);
  if (!arrow) return;
  arrow->Node().SetLocalScale({base::Lerp(1, Longest, penalty), 1, 1});
  arrow->OwnMaterial().SetColor(model::VisualSettings::I().slingshotArrowOverPowerColor.Evaluate(penalty));
}

Vector3 ArchController::GetTarget() const {
  constexpr float MissBy = 5;  // metres
  const platform::SceneNode& mark = base::Deref(base::Deref(MatchSceneReferences::Instance()).goalTarget.Get());
  const auto* zone = std::ranges::find(Zones, Zone(), &match::Zone::zone);
  const float scatter = zone == std::end(Zones) ? MissBy : zone->scatter * mark.LocalScale().x;
  const Vector3 offset = At(core::RandomUtil::GetRandomFloat(0, 360), scatter);
  const Vector3 aim = mark.Position();
  const float height = aim.y + offset.y;
  return {HighlightContextBase::GoalLineX, height < 0 ? aim.y - offset.y : height,
          aim.z + std::abs(offset.x) * (IsArrowLeft() ? -1.f : 1.f)};
}

}  // namespace match
