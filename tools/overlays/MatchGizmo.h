#pragma once

#include "base/Handle.h"
#include "platform/scene/Component.h"
#include "tools/overlays/RevaziroVivariGizmoController.h"

namespace football {

// Has a controller draw in each frame, after the updates. It leaves the scene with its match.
class MatchGizmo final : public platform::Behaviour {
 public:
  std::shared_ptr<RevaziroVivariGizmoController> gizmoController;

  static MatchGizmo& Init(std::shared_ptr<RevaziroVivariGizmoController> controller);
  // Goes on with one that is still there.
  static MatchGizmo& Init(std::shared_ptr<RevaziroVivariGizmoController> controller,
                          base::Handle<MatchGizmo>& matchGizmo);

 private:
  void OnLateUpdate() override;
  void OnDisabled() override { ListenToPanels(false); }
  void ListenToPanels(bool value);
  void DrawTextPanels() { gizmoController->DrawTextPanels(); }

  bool listensToPanels = false;
};

}  // namespace football
