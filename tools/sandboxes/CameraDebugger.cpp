#include "tools/sandboxes/CameraDebugger.h"

#include "football/ball/BallControllerView.h"
#include "football/match/PitchDescription.h"
#include "match/scene/CameraPlaces.h"
#include "platform/debug/Widgets.h"
#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"

namespace football {

void CameraDebugger::Describe(base::Description<CameraDebugger>& type) {
  type.Name("CameraDebugger").Field<&CameraDebugger::forceDefenceMode>("ForceDefenceMode");
}

void CameraDebugger::OnLateUpdate() {
  auto* const ball = platform::Scenes().First<BallControllerView>();
  if (!ball) return;
  // The user attacks the right goal and keeps the left one.
  const Vector3 goal = PitchDescription().GetGoalPosition(forceDefenceMode);
  const match::CameraPlace place =
      match::PlaceOfCamera(forceDefenceMode ? "DefendingCam" : "DefaultCam", {ball->Node().Position(), goal});
  Node().SetPosition(place.from);
  Node().LookAt(place.to);
  if (auto* camera = Node().GetComponent<platform::Camera>()) camera->fieldOfView = place.fieldOfView;
}

void CameraDebugger::Draw() {
  const platform::gui::Panel panel("Camera", {.corner = {1, 1}});
  if (panel) platform::gui::Inspector(*this);
}

}  // namespace football
