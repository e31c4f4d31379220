/*
 * Ties a gizmo controller to a scene node, so that it draws in each late update, and its text
 * panels whenever the debug GUI draws. OnLateUpdate() decides each time whether to listen to the
 * GUI, and destroys the node once the controller is disposed of.
 */
#include "tools/overlays/MatchGizmo.h"

#include "platform/debug/DebugGui.h"
#include "platform/scene/Scenes.h"

namespace football {

MatchGizmo& MatchGizmo::Init(std::shared_ptr<RevaziroVivariGizmoController> controller) {
  auto& made = platform::Scenes().Create("MatchGizmos").AddComponent<MatchGizmo>();
  made.gizmoController = std::move(controller);
  return made;
}

MatchGizmo& MatchGizmo::Init(std::shared_ptr<RevaziroVivariGizmoController> controller,
                             base::Handle<MatchGizmo>& matchGizmo) {
  // Made without a controller, because the next line sets it for new and old ones alike.
  if (!matchGizmo) matchGizmo = &Init(nullptr);
  matchGizmo->gizmoController = std::move(controller);
  return *matchGizmo;
}

void MatchGizmo::OnLateUpdate() {
  ListenToPanels(gizmoController && gizmoController->Enabled() && !gizmoController->IsDisposed());
  if (!gizmoController) return;
  if (gizmoController->IsDisposed()) return Node().Destroy();
  gizmoController->DrawOnGizmo();
  gizmoController->DrawUpdateGizmos();
}

// Panels cost something as long as anybody listens.
void MatchGizmo::ListenToPanels(bool value) {
  // Only a change gets past here, so the handler is never added twice.
  if (std::exchange(listensToPanels, value) == value) return;
  if (value)
    platform::DebugGui().Drawing += {this, &MatchGizmo::DrawTextPanels};
  else
    platform::DebugGui().Drawing -= {this, &MatchGizmo::DrawTextPanels};
}

}  // namespace football
