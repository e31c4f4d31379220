/*
 * Moves the full-screen camera along with a running test and gives its scene keys and a small
 * panel. OnStart puts the following component on the camera's node and leaves it switched off.
 * From then on SetFollowing passes the camera between that component and MultiCameras, so that
 * they don't both move it. Keys are read in each update and act on the player of the test.
 */
#include "tools/animationtests/DravelTestEnvironmentUIHandlers.h"

#include <algorithm>
#include <cmath>

#include "platform/debug/DebugGui.h"
#include "platform/debug/Widgets.h"
#include "platform/input/Input.h"
#include "platform/scene/Scenes.h"
#include "tools/sandboxes/MultiCameras.h"
#include "tools/sandboxes/TimeKeys.h"

namespace football {

namespace gui = platform::gui;
using platform::KeyCode;
using platform::SceneNode;
using platform::Scenes;

namespace {

// On an arc around the middle of the pitch: a camera that swings round stays as far away as it was.
Vector3 Slerp(Vector3 from, Vector3 to, float t) {
  // Halfway between directions at a right angle, both weights are 0.707 and the sum has length 1
  // again. The distance is mixed separately: 10 and 20 give 15.
  const Vector3 a = from.Normalized(), b = to.Normalized();
  // Rounding can bring the product of two unit vectors slightly above 1, where acos has no result.
  const float angle = std::acos(std::clamp(Dot(a, b), -1.0f, 1.0f));
  // Equal or opposite directions would mean dividing by almost zero, so the camera takes the
  // straight line.
  if (std::sin(angle) < 0.001f) return base::Lerp(from, to, t);
  const Vector3 direction = (a * std::sin((1 - t) * angle) + b * std::sin(t * angle)) / std::sin(angle);
  return direction * std::lerp(from.Length(), to.Length(), t);
}

}  // namespace

void DTECameraController::OnLateUpdate() {
  const SceneNode* target = nullptr;
  if (fallowBall)
    target = &base::Deref(Scenes().First<BallControllerView>()).Node();
  else if (!player.PlayerViews().empty() && player.PlayerViews().front())
    target = &player.PlayerViews().front()->Node();
  // Before there is a player to look at, the camera stays where it is.
  if (!target) return;
  // Goes a part of the remaining way in each frame: with 0.5, a gap of 8 shrinks to 4, then 2. The
  // pace therefore depends on the frame rate.
  Node().SetPosition(Slerp(Node().Position(), target->Position() + cameraOffset, smoothFactor));
  if (lookAt) Node().LookAt(target->Position());
}

void DravelTestEnvironmentUIHandlers::OnEnabled() {
  platform::DebugGui().Drawing += {this, &DravelTestEnvironmentUIHandlers::Draw};
}
void DravelTestEnvironmentUIHandlers::OnDisabled() {
  platform::DebugGui().Drawing -= {this, &DravelTestEnvironmentUIHandlers::Draw};
}

void DravelTestEnvironmentUIHandlers::OnStart() {
  SceneNode& camera = base::Deref(Scenes().First<MultiCameras>()).FullScreenCamera().Node();
  follower = &camera.AddComponent<DTECameraController>(player);
  SetFollowing(false);
}

void DravelTestEnvironmentUIHandlers::SetFollowing(bool value) {
  // The two switches are always set to opposite values; change them together.
  follower->SetEnabled(value);
  base::Deref(Scenes().First<MultiCameras>()).doesFullScreenFollow = !value;
}

void DravelTestEnvironmentUIHandlers::OnUpdate() {
  TimeKeys::ReadTimeScale();
  const platform::InputState& input = platform::Input();
  if (input.HasKeyGoneUp(KeyCode::H)) showHelp = !showHelp;
  if (input.HasKeyGoneUp(KeyCode::R)) DravelTestPlayer::RestartTest();
  const float back = TimeKeys::SecondsToGoBack();
  if (back == 0) return;
  // At 2 seconds, going back by 0.5 rewinds to 1.5. At 0.3 it would be before the beginning, so
  // the test starts again instead.
  const float time = player.AnimationTime() - back;
  if (time > 0)
    player.RewindTest(time);
  else
    DravelTestPlayer::RestartTest();
}

void DravelTestEnvironmentUIHandlers::Draw() {
  // Drawing is subscribed in OnEnabled, but the follower comes in OnStart; until then there is
  // nothing to switch.
  if (!follower) return;
  const gui::Panel panel("Cameras and keys", {.corner = {0, 1}});
  if (!panel) return;
  bool follows = follower->IsEnabled();
  if (gui::Toggle("Run along", follows)) SetFollowing(follows);
  gui::SameLine();
  gui::Toggle("with the ball", follower->fallowBall);
  gui::SameLine();
  gui::Label(showHelp ? "H less help" : "H help");
  if (showHelp) gui::Label(std::string("R restart   ") + TimeKeys::Help + "\n" + MultiCameras::Help);
}

}  // namespace football
