#include "tools/sandboxes/AnimationDebugUI.h"

#include "base/Text.h"
#include "football/views/RevaziroVivariHostraRunner.h"
#include "platform/debug/DebugGui.h"
#include "platform/debug/Widgets.h"
#include "platform/frame/FrameTime.h"
#include "platform/input/Input.h"
#include "platform/scene/Scenes.h"
#include "tools/sandboxes/SeedController.h"

namespace football {

namespace gui = platform::gui;

void AnimationDebugUI::OnEnabled() { platform::DebugGui().Drawing += {this, &AnimationDebugUI::DrawPanel}; }
void AnimationDebugUI::OnDisabled() { platform::DebugGui().Drawing -= {this, &AnimationDebugUI::DrawPanel}; }

void AnimationDebugUI::OnUpdate() {
  if (resetSceneOnSpace && platform::Input().HasKeyGoneUp(platform::KeyCode::Space))
    platform::Scenes().LoadLater(platform::Scenes().Active().Path());
}

float AnimationDebugUI::SimulationTime() const {
  if (const auto* runner = platform::Scenes().First<RevaziroVivariHostraRunner>()) return runner->AnimationTime();
  return simulationTime ? simulationTime() : 0;
}

void AnimationDebugUI::DrawPanel() {
  const gui::Panel panel("Simulation", {.corner = {1, 0}, .width = 250});
  if (!panel) return;
  if (const SeedController* seeds = SeedController::Instance()) gui::Label("Seed: " + std::to_string(seeds->seed));
  gui::Label("Simulation time: " + base::ToFixed(SimulationTime(), 2));
  float scale = platform::Time().Scale();
  if (gui::Slider("Timescale", scale, 0.01f, 2)) platform::Time().SetScale(scale);
  if (resetSceneOnSpace) gui::Note("Space loads the scene again");
}

}  // namespace football
