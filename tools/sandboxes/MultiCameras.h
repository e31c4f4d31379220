#pragma once

#include <array>

#include "base/Checked.h"
#include "tools/sandboxes/CameraMouseController.h"

namespace football {

// Keeps its node where another one is.
class DravelPointConstraint final : public platform::Behaviour {
 public:
  std::string constraintObject;  // its name; where there is none, the node stays
  float verticalOffset = 0;

 private:
  void OnLateUpdate() override;
};

// Four cameras around a player that share the screen, or one of them on the whole screen. The mouse moves the one that
// it is over (CameraMouseController). Scenes that load again come back as they were left.
//
//   G  changes between the two; the camera under the mouse fills the screen
//   C  puts them back where they began
class MultiCameras final : public platform::Behaviour, public IUIHandler {
 public:
  static constexpr const char* Help = "G four cameras   C cameras back   right button, wheel, W A S D Q E camera";

  enum Side : size_t { Left, Front, Back, Above };
  struct Settings {
    std::string playerName;       // of the node at which they look
    base::Vector2 roomForPanels;  // to the right and below, as a share of the screen
    Side fullScreen = Left;       // which one fills the screen at first
    float distance = 8;
  };
  static MultiCameras& Create(const Settings& settings);  // in the current scene

  void SetPlayerName(const std::string& name) { base::Deref(constraint).constraintObject = name; }
  void SetRoomForPanels(base::Vector2 room);
  // The one that shows the whole screen. It stays where somebody else puts it while it doesn't follow the others.
  platform::Camera& FullScreenCamera() const { return *fullScreenCamera; }
  bool doesFullScreenFollow = true;

  bool IsMultiCameraEnabled() const { return multiCameraEnabled; }
  void SetMultiCameraEnabled(bool value);
  void CameraModeSwitch();
  void ResetCameraPositions();

  float GetFocusDistance() const override { return distance; }
  ActiveCameras GetActiveCamera() const override;

 private:
  struct Place {
    Vector3 position;
    Quaternion rotation;
  };

  void OnUpdate() override;
  void OnLateUpdate() override;
  platform::Camera* UnderPointer() const;

  static bool multiCameraEnabled;

  float distance = 0;
  base::Rect area;                                // of the screen
  std::array<platform::Camera*, 4> cameras = {};  // top left, top right, bottom left, bottom right
  std::array<Place, 4> firstPlaces;
  platform::Camera* fullScreenCamera = nullptr;
  platform::Camera* focusedCamera = nullptr;
  base::Handle<DravelPointConstraint> constraint;
};

}  // namespace football
