#pragma once

#include <map>
#include <vector>

#include "football/match/Vectors.h"
#include "platform/render/Camera.h"

namespace football {

// What a test scene says to the mouse camera.
class IUIHandler {
 public:
  struct ActiveCameras {
    platform::Camera* main = nullptr;
    std::vector<platform::Camera*> others;
  };
  virtual ~IUIHandler() = default;
  virtual float GetFocusDistance() const = 0;  // between a locked camera and what it looks at
  virtual ActiveCameras GetActiveCamera() const = 0;
};

// A camera that flies by mouse and keys, or circles around a player or the ball.
//
//   middle button   drags it sideways and up; it lets go of what it was locked onto
//   right button    turns it
//   wheel, W, S     forwards and back, or nearer and farther
//   A, D, Q, E      to the left, to the right, down, up
//   F, B            locks it onto the player or the ball, and lets go again
class CameraMouseController final : public platform::Behaviour {
 public:
  float translationSensitivity = 2;
  float zoomSensitivity = 10;
  float rotationSensitivity = 2;
  float lockedDist = 10;
  base::Handle<platform::Camera> camera;  // where there is no handler
  bool focusPlayerOnStart = false;        // with the other cameras, not the main one
  const IUIHandler* iUiHandler = nullptr;

  void LockOnto(platform::Camera& locked, platform::SceneNode* node);

 private:
  void OnStart() override;
  void OnLateUpdate() override;

  IUIHandler::ActiveCameras GetActiveCameras() const;
  float GetFocusDistance() const { return iUiHandler ? iUiHandler->GetFocusDistance() : 10; }
  void UpdateCameraInFocus(platform::Camera& moved);
  void UpdateCameraGeneric(platform::Camera& moved);
  void ReadLockKeys(platform::Camera& moved);
  void Turn(platform::SceneNode& node) const;

  std::map<platform::Camera*, base::Handle<platform::SceneNode>> lockedObjects;
};

}  // namespace football
