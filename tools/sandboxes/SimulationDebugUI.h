#pragma once

#include "tools/sandboxes/PanelBehaviour.h"

namespace football {

// The clock of the scene's match, large enough for videos.
class SimulationDebugUI final : public PanelBehaviour {
  void Draw() override;
};

}  // namespace football
