#pragma once

#include "tools/animationtests/DravelTestPlayer.h"

namespace football {

// Runs beside the first player of a test, or beside the ball, and looks at it.
class DTECameraController final : public platform::Behaviour {
 public:
  bool lookAt = true;
  bool fallowBall = false;
  Vector3 cameraOffset = {0, 8, -10};
  float smoothFactor = 0.5f;  // how much nearer it comes in each frame

  explicit DTECameraController(const DravelTestPlayer& player) : player(player) {}

 private:
  void OnLateUpdate() override;

  const DravelTestPlayer& player;
};

// The keys of a scene that shows animation tests:
//
//   R        begins the test again     U, I, O  go back by 0.2, 0.5 and 1 second
//   1 to 8   time scale                H        more help
//
// MultiCameras has those of the cameras.
class DravelTestEnvironmentUIHandlers final : public platform::Behaviour {
 public:
  explicit DravelTestEnvironmentUIHandlers(DravelTestPlayer& player) : player(player) {}

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnStart() override;
  void OnUpdate() override;

  void Draw();
  void SetFollowing(bool value);

  DravelTestPlayer& player;
  base::Handle<DTECameraController> follower;
  bool showHelp = false;
};

}  // namespace football
