#pragma once

#include "base/Callback.h"
#include "platform/scene/Component.h"

namespace football {

// A small panel with seed, simulation time and time scale. Space loads the scene again.
class AnimationDebugUI final : public platform::Behaviour {
 public:
  bool resetSceneOnSpace = true;
  base::Callback<float()> simulationTime;  // of a scene whose match no runner plays

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnUpdate() override;
  void DrawPanel();
  float SimulationTime() const;
};

}  // namespace football
