#pragma once

#include <string_view>

#include "match/FootballTypes.h"
#include "platform/scene/Component.h"
#include "platform/scene/SceneNode.h"

namespace match {

// What the cameras of a match look at.
struct CameraTargets {
  Vector3 ball;
  Vector3 goal;  // that is attacked, on its line
};

// From where a camera sees them, upright phones in mind.
struct CameraPlace {
  Vector3 from;
  Vector3 to;
  float fieldOfView = 50;  // from bottom to top
};

// The nodes of the match's cameras, and where each wants to be. Behind the ball lies where the attack comes from:
//
//   DefaultCam     above and behind the ball, with the way to the goal in sight
//   PassingCam     higher, so that nobody who is free hides behind another
//   ShootingCam    on the grass behind the ball
//   AfterShotCam   beside it, following the shot
//   DefendingCam   from the goal's side, with the attackers coming
//   GoalkeeperCam  behind the net, which is nearly transparent then
constexpr std::string_view CameraNodes[] = {"DefaultCam",   "PassingCam",   "ShootingCam",
                                            "AfterShotCam", "DefendingCam", "GoalkeeperCam"};
CameraPlace PlaceOfCamera(std::string_view node, const CameraTargets& targets);  // throws for an unknown one

// Keeps the node of a camera at its place, and follows softly.
class CameraMount final : public platform::Behaviour {
 public:
  explicit CameraMount(std::string_view camera) : camera(camera) {}

  float FieldOfView() const { return place.fieldOfView; }
  void Jump() { isSettled = false; }  // in the next frame it is there at once

 private:
  void OnLateUpdate() override;

  const std::string_view camera;
  CameraPlace place;
  bool isSettled = false;
};

}  // namespace match
