#pragma once

#include <optional>

#include "base/math/Quaternion.h"
#include "base/math/Vector.h"
#include "platform/scene/Component.h"

namespace platform {
class Camera;
}

namespace editor {

class ScenePointer;

// Lets one look around the pitch from the camera on whose node it lies: a finger or the left button pans, two fingers
// or the wheel zoom, the right button turns, and keys fly. While the pointer holds something, it moves that instead.
class CameraHandler final : public platform::Behaviour {
 public:
  struct Range {
    float min = -2147483648.f, max = 2147483648.f;
  };
  float PanSpeed = 40;          // metres for a drag across the whole screen
  float ZoomSpeedTouch = 0.1f;  // degrees a pixel
  float ZoomSpeedMouse = 10;    // degrees a unit of the wheel's axis
  Range BoundsX, BoundsZ;       // of where a pan leads to
  Range ZoomBounds = {0};       // degrees of the view

  explicit CameraHandler(const ScenePointer& pointer) : pointer(pointer) {}  // which outlives it

 private:
  void OnCreated() override;
  void OnUpdate() override;
  bool IsObjectHeld() const;
  void HandleTouch();
  void HandleMouse();
  void HandleMovement();
  void PanCamera(base::Vector2 point);
  void ZoomCamera(float offset, float speed);

  const ScenePointer& pointer;
  platform::Camera* cam = nullptr;
  base::Vector2 lastPanPosition;
  int32_t panFingerId = -1;
  std::optional<float> lastZoomDistance;  // of two fingers in the last frame
  base::Vector2 anchorPoint;              // where the right button went down
  base::Vector3 anchorRot;                // and how the camera was turned then
};

}  // namespace editor
