#include "match/scene/ArchController.h"

#include <numbers>

#include "base/Checked.h"
#include "core/helpers/RandomUtil.h"
#include "match/highlight/HighlightContextBase.h"
#include "match/mechanics/SlingshotUtil.h"
#include "match/scene/MatchSceneReferences.h"
#include "match/stadium/MeshBuilder.h"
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

void AddPicture(platform::SceneNode& node, const MeshBuilder& mesh) {
  node.AddComponent<platform::MeshRenderer>(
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

  platform::SceneNode& pivot = platform::Scenes().Create("Arrow", &arch);
  MeshBuilder arrow;
  const Color white = {1, 1, 1, 1};
  const int32_t tip = arrow.Add({.position = {Inner + 0.08f, 0, 0}, .color = white});
  const int32_t left = arrow.Add({.position = {Inner - 0.3f, 0.11f, 0}, .color = white});
  const int32_t right = arrow.Add({.position = {Inner - 0.3f, -0.11f, 0}, .color = white});
  arrow.Triangle(tip, left, right);
  AddPicture(pivot, arrow);
  root.AddComponent<ArchController>().rotationCenter = &pivot;
}

}  // namespace

void ArchController::RegisterBlueprint() { platform::Scenes().RegisterBlueprint(BlueprintPath, &BuildArch); }

void ArchController::OnEnabled() {
  rotationDirection = 1;
  currentAngle = 180;
}

void ArchController::OnUpdate() {
  if (!shouldMove || !rotationCenter) return;
  currentAngle += rotationSpeed * platform::Time().Delta() * rotationDirection;
  if (std::abs(currentAngle - CenterAngle) > MaxOffset) rotationDirection = currentAngle < CenterAngle ? 1 : -1;
  currentAngle = std::clamp(currentAngle, CenterAngle - MaxOffset, CenterAngle + MaxOffset);
  rotationCenter->SetLocalRotation(base::Quaternion::AngleAxis(currentAngle, {0, 0, 1}));
}

ArchZone ArchController::Zone() const {
  const float offset = std::abs(currentAngle - CenterAngle);
  for (const match::Zone& zone : Zones)
    if (offset < zone.offset) return zone.zone;
  return ArchZone::Miss;
}

void ArchController::UpdateSpeed(float normalizedStat) {
  constexpr float BaseRotationSpeed = 90;
  rotationSpeed = SlingshotUtil::GetArrowSpeed(normalizedStat) * BaseRotationSpeed;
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
