/*
 * Turns touches, mouse and keys into movements of the camera's node and changes of its field of
 * view, once a frame. Each handler reads the node's present state and writes it back, so their
 * effects add up within a frame. Panning, turning and zooming keep what they need from earlier
 * frames in members; flying keeps nothing.
 */
#include "tools/editor/CameraHandler.h"

#include "base/Checked.h"
#include "platform/input/Input.h"
#include "platform/input/Screen.h"
#include "platform/render/Camera.h"
#include "tools/editor/ScenePointer.h"

namespace editor {

using base::Vector2;
using base::Vector3;
using platform::Input;
using platform::KeyCode;
using platform::TouchPhase;

void CameraHandler::OnCreated() { cam = &base::Deref(Node().GetComponent<platform::Camera>()); }

void CameraHandler::OnUpdate() {
  HandleTouch();
  HandleMouse();
  HandleMovement();
}

bool CameraHandler::IsObjectHeld() const { return pointer.IsMovingObject() || pointer.IsRotatingObject(); }

// The left button is a finger, too.
void CameraHandler::HandleTouch() {
  const auto touches = Input().Touches();
  if (touches.size() == 2) {
    const float distance = Distance(touches[0].position, touches[1].position);
    // The first frame with two fingers just records their distance, as there is nothing to compare
    // it with. Any other number of fingers forgets it, so a new pinch doesn't jump.
    if (lastZoomDistance) ZoomCamera(distance - *lastZoomDistance, ZoomSpeedTouch);
    lastZoomDistance = distance;
    return;
  }
  lastZoomDistance.reset();
  if (touches.size() != 1 || IsObjectHeld()) return;
  const platform::Touch& touch = touches.front();
  if (touch.phase == TouchPhase::Began) {
    lastPanPosition = touch.position;
    panFingerId = touch.fingerId;
  }
  if (touch.phase == TouchPhase::Moved && touch.fingerId == panFingerId) PanCamera(touch.position);
}

void CameraHandler::HandleMouse() {
  constexpr float Sensitivity = 0.2f;  // degrees a pixel
  const Vector2 mouse = Input().MousePosition();
  if (Input().HasButtonGoneDown(1)) {
    anchorPoint = mouse;
    anchorRot = Node().Rotation().EulerAngles();
  }
  if (Input().IsButtonHeld(1) && !IsObjectHeld()) {
    // The turn is measured from where the button went down, not from the last frame: 100 pixels to
    // the right are 20 degrees of yaw from anchorRot, however many frames they took.
    const Vector2 way = (mouse - anchorPoint) * Sensitivity;
    Node().SetRotation(base::Quaternion::Euler(anchorRot + Vector3{way.y, way.x, 0}));
  }
  ZoomCamera(Input().Axis("Mouse ScrollWheel"), ZoomSpeedMouse);
}

void CameraHandler::HandleMovement() {
  constexpr float Speed = 0.5f;  // metres a frame
  constexpr struct {
    KeyCode key, arrow;
    Vector3 way;
  } Ways[] = {{KeyCode::W, KeyCode::UpArrow, base::Forward},
              {KeyCode::S, KeyCode::DownArrow, -base::Forward},
              {KeyCode::D, KeyCode::RightArrow, base::Right},
              {KeyCode::A, KeyCode::LeftArrow, -base::Right},
              {KeyCode::E, KeyCode::E, base::Up},
              {KeyCode::Q, KeyCode::Q, -base::Up}};
  if (pointer.IsMovingObject() || Input().HeldFlags() != platform::KeyFlags::None) return;
  Vector3 movement;
  // Ways add up: W with D goes about 0.71 metres a frame, W with S nowhere. A key and its arrow
  // together count once.
  for (const auto& [key, arrow, way] : Ways)
    if (Input().IsKeyHeld(key) || Input().IsKeyHeld(arrow)) movement += way * Speed;
  Node().SetPosition(Node().Position() + Node().Rotation() * movement);
}

void CameraHandler::PanCamera(Vector2 point) {
  const Vector2 way = point - std::exchange(lastPanPosition, point);
  Vector3 place = Node().Position();
  // A drag of 480 pixels on a screen 1920 wide moves the camera by 480 / 1920 * 40 = 10 metres,
  // against the drag.
  place.x = std::clamp(place.x - way.x / float(platform::Screen().Width()) * PanSpeed, BoundsX.min, BoundsX.max);
  place.z = std::clamp(place.z + way.y / float(platform::Screen().Height()) * PanSpeed, BoundsZ.min, BoundsZ.max);
  Node().SetPosition(place);
}

void CameraHandler::ZoomCamera(float offset, float speed) {
  if (offset == 0) return;
  // A positive offset narrows the view and so magnifies: fingers that part by 50 pixels take off
  // 50 * 0.1 = 5 degrees.
  cam->fieldOfView = std::clamp(cam->fieldOfView - offset * speed, ZoomBounds.min, ZoomBounds.max);
}

}  // namespace editor
