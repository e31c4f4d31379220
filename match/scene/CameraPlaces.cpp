#include "match/scene/CameraPlaces.h"

#include "base/Exception.h"
#include "football/match/PitchDescription.h"
#include "match/scene/MatchSceneReferences.h"
#include "platform/frame/FrameTime.h"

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
  if (node == "GoalkeeperCam") return {goal + Vector3{goal.x < 0 ? -4.2f : 4.2f, 2.5f, 0}, ball + Up * 0.9f, 52};
  throw base::ArgumentException("A match has no camera " + std::string(node));
}

void CameraMount::OnLateUpdate() {
  constexpr float FollowSpeed = 4;  // the larger, the sooner it is there
  const MatchSceneReferences* scene = MatchSceneReferences::Instance();
  if (!scene || !scene->ball) return;
  // The user attacks the right goal and keeps the left one.
  const bool looksAtOwnGoal = camera == "DefendingCam" || camera == "GoalkeeperCam";
  const CameraPlace wanted =
      PlaceOfCamera(camera, {static_cast<const platform::Component&>(*scene->ball).Node().Position(),
                             football::PitchDescription().GetGoalPosition(looksAtOwnGoal)});
  const float share = std::exchange(isSettled, true) ? 1 - std::exp(-FollowSpeed * platform::Time().Delta()) : 1;
  place = {base::Lerp(place.from, wanted.from, share), base::Lerp(place.to, wanted.to, share), wanted.fieldOfView};
  Node().SetPosition(place.from);
  Node().LookAt(place.to);
}

}  // namespace match
