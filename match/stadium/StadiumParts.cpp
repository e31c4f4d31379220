#include "match/stadium/StadiumParts.h"

#include "core/QvLog.h"
#include "football/ball/BallControllerView.h"
#include "match/highlight/HighlightContextBase.h"
#include "platform/Console.h"
#include "platform/debug/DebugGui.h"
#include "platform/debug/Gizmos.h"
#include "platform/debug/Widgets.h"
#include "platform/frame/FrameTime.h"
#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"

namespace match {

using base::Quaternion;
using base::Vector3;

void StandsAnimator::SetTrigger(std::string_view name) {
  if (name == "Goal") joy = 1;
}

void StandsAnimator::ResetTrigger(std::string_view name) {
  if (name == "Goal") joy = 0;
}

void StandsAnimator::OnUpdate() {
  constexpr float Calm = 0.14f, CheeringTime = 7;
  constexpr double LoopTime = 1000;  // shaders lose their precision later on
  joy = std::max(joy - platform::Time().Delta() / CheeringTime, 0.0f);
  const float shown = std::max(Calm, std::min(joy * 2, 1.0f));
  platform::SetGlobalVector("match_Crowd", {float(std::fmod(platform::Time().Now(), LoopTime)), shown, shown, 0});
}

void Stadium::OnHighlightStart() {
  for (const auto& stands : standsAnimatorList)
    if (stands) stands->ResetTrigger("Goal");
  for (const auto& trigger : goalTriggers)
    if (trigger) trigger->OnHighlightStart();
}

void Stadium::OnGoalScored() {
  for (const auto& stands : standsAnimatorList)
    if (stands) stands->SetTrigger("Goal");
}

void Stadium::OnBallEntered() {
  if (!HighlightContextBase::I()) OnGoalScored();
}

void Stadium::OnMatchHalfTime() { Node().SetLocalRotation(Quaternion::Euler(0, 180, 0)); }

void GoalTriggerCollider::OnTriggerEnter(const platform::SceneNode* other) {
  if (!isTriggerEnabled || !other || other->Tag() != "Ball") return;
  isTriggerEnabled = false;
  BallEntered();
}

void GoalTriggerCollider::OnUpdate() {
  if (!isTriggerEnabled) return;
  for (const football::BallControllerView* view : platform::Scenes().All<football::BallControllerView>()) {
    const platform::SceneNode& ball = view->Node();
    const Vector3 away = ball.Position() - Node().Position();
    const bool isIn = std::abs(away.x) < size.x / 2 && std::abs(away.y) < size.y / 2 && std::abs(away.z) < size.z / 2;
    if (isIn) OnTriggerEnter(&ball);
  }
}

void PostTriggerCollider::OnCollision(Vector3 hitPosition, Vector3 velocity) {
  const float speed = velocity.Length();
  OnHit(hitPosition, speed > 0 ? velocity / speed : Vector3(), speed);
}

void PostTriggerCollider::OnHit(Vector3 /*hitPosition*/, Vector3 /*direction*/, float /*speed*/) {
  platform::WriteToConsole(platform::ConsoleEntry::Warning, "POST HIT!");
}

void MultiLightManager::OnUpdate() {
  for (size_t i = 0; i < lights.size(); ++i) SetLightData(lights[i].light.Get(), lights[i].intensity, i);
  ShowPanel(platform::DebugGizmos().IsOn());
}

void MultiLightManager::ShowPanel(bool value) {
  if (std::exchange(isPanelShown, value) == value) return;
  const base::Callback<void()> draw(this, &MultiLightManager::DrawPanel);
  if (value)
    platform::DebugGui().Drawing += draw;
  else
    platform::DebugGui().Drawing -= draw;
}

void MultiLightManager::DrawPanel() {
  namespace gui = platform::gui;
  constexpr float Brightest = 4;
  const gui::Panel panel("Lights", {.offset = {252, 8}, .isFolded = true});  // beside the overlays
  if (!panel) return;
  if (gui::Button("4LIGHTS SHADER IS NOT FOR PRODUCTION")) areSlidersShown = !areSlidersShown;
  for (size_t i = 0; areSlidersShown && i < lights.size(); ++i)
    gui::Slider("Light " + std::to_string(i), lights[i].intensity, 0, Brightest);
}

void MultiLightManager::SetLightData(const platform::Light* light, float intensity, size_t index) const {
  base::Vector4 towards, color = {0, 0, 0, 1};
  if (light && light->IsActive()) {
    const Vector3 way = -light->Node().Forward();
    towards = {way.x, way.y, way.z, 0};
    color = {light->color.r * intensity, light->color.g * intensity, light->color.b * intensity,
             light->color.a * intensity};
  }
  platform::SetGlobalVector(positionUniformNames[index], towards);
  platform::SetGlobalVector(colorUniformNames[index], color);
}

void Billboard::OnStart() {
  auto* renderer = Node().GetComponent<platform::Renderer>();
  useUpdate = !renderer;
  main = platform::Camera::Main();
  if (renderer) renderer->WillBeDrawn += {this, &Billboard::DoBillboarding};
}

void Billboard::OnUpdate() {
  if (useUpdate && main) DoBillboarding(*main);
}

void Billboard::DoBillboarding(const platform::Camera& camera) {
  const Vector3 toCamera = camera.Node().Position() - Node().Position();
  if (allowRotation) {
    const Vector3 right = Node().Right(), up = Cross(toCamera, right);
    return Node().SetRotation(Quaternion::LookRotation(Cross(right, up), up));
  }
  if (!useLockAxis) return Node().LookAt(camera.Node().Position());
  const Vector3 right = Cross(toCamera.Normalized(), lockAxis);
  if (right != Vector3()) Node().SetRotation(Quaternion::LookRotation(Cross(lockAxis, right)));
}

void Rotator::OnFixedUpdate() {
  time += platform::Time().Delta();
  Node().SetRotation(Quaternion::AngleAxis(spinSpeed, axis) * Node().Rotation());
  if (rotateSky && skybox) skybox->SetFloat("_Rotation", -Node().Rotation().EulerAngles().y);
}

void FakeBallShadow::OnUpdate() {
  if (!ballTransform) return;
  const Vector3 ball = ballTransform->Position();
  Node().SetPosition({ball.x, 0.01f, ball.z});
}

void StarController::OnLateUpdate() { Node().SetRotation(Quaternion::Euler(90, 0, 0)); }

std::set<ObjectDetailType>& ObjectDetailController::DisabledTypes() {
  static std::set<ObjectDetailType> types;
  return types;
}

void ObjectDetailController::OnCreated() {
  if (!IsEnabled(type)) Node().Destroy();
}

void StadiumRotationController::RotateStadiumIfNeeded(int32_t minute, bool isUserHome) {
  if (!ShouldRotate(minute, isUserHome)) return;
  constexpr float Angle = 180;
  for (const auto& node :
       {parts.arena, parts.crowd, parts.flags, parts.directionalLightPitch, parts.directionalLightPlayers})
    if (node) RotateObjectAroundYAxis(*node, Angle);
  core::QvLog::Logger()->Info("ROTATION: 180");
}

bool StadiumRotationController::ShouldRotate(int32_t minute, bool isUserHome) {
  constexpr int32_t HalfTime = 45;
  if (!std::exchange(rotatedAtMatchStart, true)) return !isUserHome;
  return minute >= HalfTime && !std::exchange(rotatedAfterHalftime, true);
}

void StadiumRotationController::RotateObjectAroundYAxis(platform::SceneNode& node, float degrees) {
  const Vector3 angles = node.Rotation().EulerAngles();
  node.SetRotation(Quaternion::Euler(angles.x, angles.y + degrees, angles.z));
}

}  // namespace match
