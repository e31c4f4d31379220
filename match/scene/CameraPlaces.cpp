#include "match/scene/CameraPlaces.h"

#include "match/scene/GoalFollowers.h"
#include "platform/frame/FrameTime.h"
#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"

namespace match {

using base::Up;
using platform::SceneNode;

void CameraMount::SetPriority(int32_t value) {
  static constexpr int32_t DefaultCameras = 21;  // they are raised again and again
  if (value > priority && value > DefaultCameras) raisedAt = platform::Time().FrameCount();
  priority = value;
  if (priority == 0) standsAt.reset();
}

void CameraMount::OnLateUpdate() {
  constexpr float RecentreSpeed = 1;  // the larger, the sooner it is there
  if (!follow) return;
  orbit.degrees += std::exchange(orbit.input, 0);
  if (orbit.recentres) orbit.degrees *= std::exp(-RecentreSpeed * platform::Time().UnscaledDelta());
  const Vector3 ahead = follow->Forward();
  const base::Quaternion turn =
      base::Quaternion::LookRotation({ahead.x, 0, ahead.z}) * base::Quaternion::AngleAxis(orbit.degrees, Up);
  place = {.from = follow->Position() + turn * view.from,
           .to = (lookAt ? lookAt->Position() : follow->Position()) + turn * view.to,
           .fieldOfView = view.fieldOfView};
  place.to += Up * lookHeight;
  if (standsAt) place = *standsAt;
  Node().SetPosition(place.from);
  Node().LookAt(place.to);
}

void AddCameras(SceneNode& parent, SceneNode& ball, Vector3 attackedGoal, Vector3 ownGoal) {
  const auto add = [&parent](std::string_view name) -> SceneNode& {
    return platform::Scenes().Create(std::string(name), &parent);
  };
  SceneNode &attack = add("Ball to goal on the grass"), &shot = add("Ball to goal"), &aim = add("Aim of the shot");
  SceneNode &defence = add("Goal to ball"), &shooter = add("Shooter");
  attack.AddComponent<Ball2dToGoalFollow>(ball, attackedGoal);
  defence.AddComponent<GoalToBall2dFollow>(ball, ownGoal);
  shot.AddComponent<BallToGoalFollow>(ball, attackedGoal);
  aim.AddComponent<BallToGoalLookAt>(ball, attackedGoal).SetPosition(1);
  shooter.AddComponent<ShooterFollow>(ownGoal);

  add("DefaultCam").AddComponent<CameraMount>(attack, CameraPlace{{0, 7.5f, -12}, {0, 0, 5}, 52});
  add("PassingCam").AddComponent<CameraMount>(attack, CameraPlace{{0, 12, -9}, {0, 0, 7}, 58});
  add("ShootingCam").AddComponent<CameraMount>(shot, CameraPlace{{0, 0.29f, -1.3f}, {0, 1.4f, 0}, 50}).lookAt = &aim;
  // These hang below a node of their camera's name.
  const auto addBelow = [&add](std::string_view name, SceneNode& follow, const CameraPlace& view) -> CameraMount& {
    return platform::Scenes().Create("Camera", &add(name)).AddComponent<CameraMount>(follow, view);
  };
  addBelow("AfterShotCam", attack, {{-1.1f, 2.2f, -6}, {0, 1.4f, 0}, 46}).lookAt = &aim;
  addBelow("DefendingCam", defence, {{0, 8.5f, -13}, {0, 0, 2}, 52});
  addBelow("GoalkeeperCam", shooter, {{0, 2.5f, 14}, {0, 1.3f, 10}, 84});
}

void MainCameraRig::OnLateUpdate() {
  constexpr float BlendSeconds = 0.6f;
  CameraMount* best = nullptr;
  for (CameraMount* mount : platform::Scenes().All<CameraMount>())
    if (!best || std::pair(mount->Priority(), mount->RaisedAt()) > std::pair(best->Priority(), best->RaisedAt()))
      best = mount;
  if (!best) return;
  if (best != live.Get()) {
    share = live ? 0 : 1;
    from = now;
    live = best;
  }
  share = std::min(share + platform::Time().UnscaledDelta() / BlendSeconds, 1.f);
  const float way = share * share * (3 - 2 * share);
  const CameraPlace& to = best->Place();
  now = {base::Lerp(from.from, to.from, way), base::Lerp(from.to, to.to, way),
         base::Lerp(from.fieldOfView, to.fieldOfView, way)};
  Node().SetPosition(now.from);
  Node().LookAt(now.to);
  Node().GetComponent<platform::Camera>()->fieldOfView = now.fieldOfView;
}

}  // namespace match
