/*
 * Draws the runner's animation time as minutes and seconds in a small panel at the top.
 */
#include "tools/sandboxes/SimulationDebugUI.h"

#include <imgui/imgui.h>

#include "core/helpers/StringFormat.h"
#include "football/views/RevaziroVivariHostraRunner.h"
#include "platform/debug/Widgets.h"
#include "platform/scene/Scenes.h"

namespace football {

void SimulationDebugUI::Draw() {
  const auto* runner = platform::Scenes().First<RevaziroVivariHostraRunner>();
  // Without a runner, or before time 0, the clock shows 00:00. After 125.9 seconds it shows 02:05.
  const int32_t seconds = runner ? std::max(int32_t(runner->AnimationTime()), 0) : 0;
  const platform::gui::Panel panel("Clock", {.corner = {0.5f, 0}, .width = 140});
  if (!panel) return;
  ImGui::SetWindowFontScale(2);
  platform::gui::Label(core::Substitute("{0:00}:{1:00}", seconds / 60, seconds % 60));
  ImGui::SetWindowFontScale(1);
}

}  // namespace football
