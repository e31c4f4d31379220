#include "match/scene/CameraPlaces.h"

#include "base/Exception.h"
#include "football/match/PitchDescription.h"
#include "match/scene/MatchSceneReferences.h"
#include "platform/frame/FrameTime.h"
#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"

namespace match {

using base::Up;

CameraPlace PlaceOfCamera(std::string_view node, const CameraTargets& targets) {
  constexpr float BallRadius = 0.11f;
  const Vector3 ball = {targets.ball.x, 0, targets.ball.z}, goal = targets.goal;
  const Vector3 way = goal - ball;
  const Vector3 forward = way.Length() > 1 ? way.Normalized() : Vector3{goal.x < 0 ? -1.0f : 1.0f, 0, 0};
  const Vector3 aside = {-forward.z, 0, forward.x};
  if (node == "DefaultCam") return {ball - forward * 12 + Up * 7.5f, ball + forward * 5, 52};
  if (node == "PassingCam") return {ball - forward * 9 + Up * 12, ball + forward * 7, 58};
  if (node == "ShootingCam") {
    const Vector3 low = targets.ball.y > BallRadius ? Up * (targets.ball.y - BallRadius) : Vector3();
    return {ball - forward * 1.3f + low + Up * 0.3f, goal + Up * 1.4f, 50};
  }
  if (node == "AfterShotCam") return {ball - forward * 6 + aside * 3 + Up * 2.2f, (ball + goal) / 2 + Up, 46};
  if (node == "DefendingCam") return {ball + forward * 13 + Up * 8.5f, ball - forward * 2, 52};
  if (node == "GoalkeeperCam") return {goal + Vector3{goal.x < 0 ? -4.2f : 4.2f, 2.5f, 0}, goal + Up * 1.3f, 84};
  throw base::ArgumentException("A match has no camera " + std::string(node));
}

void CameraMount::SetPriority(int32_t value) {
  static constexpr int32_t DefaultCameras = 21;  // they are raised again and again
  if (value > priority && value > DefaultCameras) raisedAt = platform::Time().FrameCount();
  priority = value;
}

void CameraMount::OnLateUpdate() {
  constexpr float FollowSpeed = 4;    // the larger, the sooner it is there
  constexpr float RecentreSpeed = 1;  // likewise
  const MatchSceneReferences* scene = MatchSceneReferences::Instance();
  if (!scene || !scene->ball) return;
  const float delta = platform::Time().UnscaledDelta();
  const Vector3 ball = static_cast<const platform::Component&>(*scene->ball).Node().Position();
  // The user attacks the right goal and keeps the left one.
  const bool looksAtOwnGoal = camera == "DefendingCam" || camera == "GoalkeeperCam";
  const Vector3 goal = football::PitchDescription().GetGoalPosition(looksAtOwnGoal);
  CameraPlace wanted = PlaceOfCamera(camera, {ball, goal});
  if (followOffset) {
    const Vector3 foot = {ball.x, 0, ball.z};
    const Vector3 forward = (goal - foot).Normalized();
    wanted.from = foot + Vector3{forward.z, 0, -forward.x} * followOffset->x + Up * followOffset->y +
                  forward * followOffset->z;
  }
  if (standsAt) wanted.from = *standsAt;
  wanted.to += Up * lookHeight;

  orbit.degrees += std::exchange(orbit.input, 0);
  if (orbit.recentres) orbit.degrees *= std::exp(-RecentreSpeed * delta);
  const base::Quaternion turn = base::Quaternion::AngleAxis(orbit.degrees, Up);
  wanted.from = ball + turn * (wanted.from - ball);
  wanted.to = ball + turn * (wanted.to - ball);

  const float follow = std::exchange(isSettled, true) ? 1 - std::exp(-FollowSpeed * delta) : 1;
  place = {base::Lerp(place.from, wanted.from, follow), base::Lerp(place.to, wanted.to, follow), wanted.fieldOfView};
  Node().SetPosition(place.from);
  Node().LookAt(place.to);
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
