#pragma once

#include "tools/sandboxes/PanelBehaviour.h"

namespace football {

// Stands where users see a match from, and so shows on a camera's node what they see: attacking, or defending if that
// is forced.
class CameraDebugger final : public PanelBehaviour {
 public:
  bool forceDefenceMode = false;

  static void Describe(base::Description<CameraDebugger>& type);

 private:
  void OnLateUpdate() override;
  void Draw() override;
};

}  // namespace football
