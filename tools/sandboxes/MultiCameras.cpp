/*
 * Shows a player through four cameras or through one that fills the screen. The full-screen camera
 * is a fifth one that copies the place of the focused camera in each late update, so the mouse
 * moves the same four cameras in both modes. Create wires everything up; afterwards the keys, the
 * mouse controller and the panels' owner change the state through the public methods.
 */
#include "tools/sandboxes/MultiCameras.h"

#include "platform/input/Input.h"
#include "platform/input/Screen.h"
#include "platform/scene/Scenes.h"

namespace football {

using platform::Camera;
using platform::SceneNode;
using platform::Scenes;

namespace {

constexpr float FieldOfView = 22;

// What they look at is at the height of a player's hips.
constexpr const char* FocusName = "VerificationPlayer";
constexpr float FocusHeight = 0.95f;

Camera& AddCamera(const std::string& name) {
  Camera& camera = Scenes().Create(name).AddComponent<Camera>();
  camera.fieldOfView = FieldOfView;
  return camera;
}

}  // namespace

// The node is looked up by name each time, so a player who is created later or replaced under the
// same name is picked up without further calls.
void DravelPointConstraint::OnLateUpdate() {
  if (const SceneNode* node = Scenes().Find(constraintObject))
    Node().SetPosition(node->Position() + base::Up * verticalOffset);
}

// It is static so that the chosen mode outlives the scene; Create applies it to the new cameras.
bool MultiCameras::multiCameraEnabled = false;

MultiCameras& MultiCameras::Create(const Settings& settings) {
  // The order is that of Side, which also indexes cameras. The last direction leans a little off
  // the vertical, because looking straight down leaves no clear upward direction for the picture.
  constexpr Vector3 Directions[] = {{1, 0.1f, 0}, {-0.4f, 0.15f, 1}, {0, 0.25f, -1}, {0.01f, 1, -0.3f}};
  SceneNode& focus = Scenes().Create(FocusName);
  auto& constraint = focus.AddComponent<DravelPointConstraint>();
  constraint.constraintObject = settings.playerName;
  constraint.verticalOffset = FocusHeight;

  auto& mouse = Scenes().Create("CameraMouse").AddComponent<CameraMouseController>();
  mouse.focusPlayerOnStart = true;
  auto& self = Scenes().Create("MultiCameras").AddComponent<MultiCameras>();
  mouse.iUiHandler = &self;
  self.constraint = &constraint;
  self.distance = settings.distance;
  for (size_t i = 0; i < self.cameras.size(); ++i) {
    Camera& camera = AddCamera("MultiCamera" + std::to_string(i + 1));
    camera.Node().SetPosition(Directions[i].Normalized() * settings.distance);
    camera.Node().LookAt({});
    self.cameras[i] = &camera;
    self.firstPlaces[i] = {camera.Node().Position(), camera.Node().Rotation()};
  }
  Camera& background = AddCamera("Background");  // of the panels
  // It draws before the others and shows no objects, so it just clears the strips that the panels
  // leave uncovered.
  background.depth = -1;
  background.cullingMask = 0;
  background.clearFlags = platform::ClearFlags::SolidColor;
  background.backgroundColor = {0.05f, 0.06f, 0.08f, 1};
  self.fullScreenCamera = &AddCamera("FullScreenCamera");
  self.fullScreenCamera->Node().SetTag("MainCamera");
  // This sets the viewport of the full-screen camera too, so that camera has to exist already.
  self.SetRoomForPanels(settings.roomForPanels);
  self.focusedCamera = self.cameras[settings.fullScreen];
  self.SetMultiCameraEnabled(multiCameraEnabled);
  return self;
}

void MultiCameras::SetRoomForPanels(base::Vector2 room) {
  // Viewports count from the bottom left. Room of {0.25, 0.2} gives the area {0, 0.2, 0.75, 0.8},
  // and each quarter is 0.375 by 0.4. Camera 0 then starts at {0, 0.6} and camera 3 at {0.375,
  // 0.2}.
  area = {0, room.y, 1 - room.x, 1 - room.y};
  const base::Vector2 half = {area.width / 2, area.height / 2};
  for (size_t i = 0; i < cameras.size(); ++i)
    cameras[i]->viewport = {i % 2 ? half.x : 0, area.y + (i < 2 ? half.y : 0), half.x, half.y};
  fullScreenCamera->viewport = area;
}

void MultiCameras::SetMultiCameraEnabled(bool value) {
  multiCameraEnabled = value;
  for (Camera* camera : cameras) camera->SetEnabled(value);
  fullScreenCamera->SetEnabled(!value);
}

void MultiCameras::CameraModeSwitch() {
  // The active camera has to be read before the mode changes, since the pointer counts only while
  // four cameras are shown.
  focusedCamera = GetActiveCamera().main;
  SetMultiCameraEnabled(!multiCameraEnabled);
}

void MultiCameras::ResetCameraPositions() {
  for (size_t i = 0; i < cameras.size(); ++i) {
    cameras[i]->Node().SetPosition(firstPlaces[i].position);
    cameras[i]->Node().SetRotation(firstPlaces[i].rotation);
  }
}

IUIHandler::ActiveCameras MultiCameras::GetActiveCamera() const {
  return {multiCameraEnabled ? UnderPointer() : focusedCamera, {cameras.begin(), cameras.end()}};
}

Camera* MultiCameras::UnderPointer() const {
  const base::Vector2 pointer = platform::Input().MousePosition();
  // The pointer counts from the top left, where the area begins, so no offset is needed. With the
  // area above on a screen of 1000 by 1000, the borders are at 375 and 400, and a pointer at {500,
  // 100} gives camera 1. Over the panels it gives the nearest column or row.
  const bool isRight = pointer.x >= area.width / 2 * float(platform::Screen().Width());
  const bool isBelow = pointer.y > area.height / 2 * float(platform::Screen().Height());
  return cameras[size_t(2 * isBelow + isRight)];
}

void MultiCameras::OnUpdate() {
  if (platform::Input().HasKeyGoneUp(platform::KeyCode::G)) CameraModeSwitch();
  if (platform::Input().HasKeyGoneUp(platform::KeyCode::C)) ResetCameraPositions();
}

void MultiCameras::OnLateUpdate() {
  if (!doesFullScreenFollow) return;
  fullScreenCamera->Node().SetPosition(focusedCamera->Node().Position());
  fullScreenCamera->Node().SetRotation(focusedCamera->Node().Rotation());
}

}  // namespace football
