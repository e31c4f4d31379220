#pragma once

#include <optional>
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

// Keeps the node of a camera at its place, and follows softly. The main camera goes to the one with the highest
// priority; of equal ones to that which was raised last.
class CameraMount final : public platform::Behaviour {
 public:
  explicit CameraMount(std::string_view camera) : camera(camera) {}

  int32_t Priority() const { return priority; }
  void SetPriority(int32_t value);
  int32_t RaisedAt() const { return raisedAt; }

  const CameraPlace& Place() const { return place; }
  float FieldOfView() const { return place.fieldOfView; }
  void Jump() { isSettled = false; }  // in the next frame it is there at once

  // A finger turns it about the ball.
  struct Orbit {
    float degrees = 0;
    float input = 0;       // since the last frame
    bool recentres = true;  // slowly, behind the ball again
  };
  Orbit orbit;

  // In place of its own: to the right of the ball, above it, and towards the goal.
  std::optional<Vector3> followOffset;
  float lookHeight = 0;  // by how much higher it looks
  std::optional<Vector3> standsAt;

 private:
  void OnLateUpdate() override;

  const std::string_view camera;
  int32_t priority = 0;
  int32_t raisedAt = 0;
  CameraPlace place;
  bool isSettled = false;
};

// Takes the main camera, on whose node it lies, from place to place. It is made after all mounts.
class MainCameraRig final : public platform::Behaviour {
 public:
  void Cut() { live = nullptr; }  // in the next frame it is there at once

 private:
  void OnLateUpdate() override;

  base::Handle<CameraMount> live;
  CameraPlace from;  // where it began to move
  CameraPlace now;
  float share = 1;  // of the way
};

}  // namespace match
