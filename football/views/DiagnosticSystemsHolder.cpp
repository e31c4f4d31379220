#include "football/views/DiagnosticSystemsHolder.h"

#include <imgui/imgui.h>

#include "platform/Services.h"
#include "platform/debug/DebugGui.h"
#include "platform/frame/FrameTime.h"
#include "platform/render/Texture.h"
#include "platform/scene/Scenes.h"

namespace football {

DiagnosticSystemsHolder* DiagnosticSystemsHolder::Instance() {
  return platform::Scenes().First<DiagnosticSystemsHolder>();
}

void DiagnosticSystemsHolder::OnCreated() {
  if (const auto* first = Instance(); first && first != this) return Node().Destroy();
  Node().KeepAcrossLoads();
}

std::vector<std::shared_ptr<DiagnosticSystem>> DiagnosticSystemsHolder::GetAllDiagnosticsSystems() const {
  std::vector<std::shared_ptr<DiagnosticSystem>> systems;
  if (collectAnimationUsageStats) systems.push_back(animationUsageStatsCollector);
  if (collectPassKickSpeedStats) systems.push_back(passKickBallSpeedCollector);
  return systems;
}

void DiagnosticSystemsHolder::OnUpdate() { ShowLogo(enableStateLoggingAndReplaying); }

// Panels cost something as long as anybody draws them.
void DiagnosticSystemsHolder::ShowLogo(bool value) {
  if (std::exchange(isLogoShown, value) == value) return;
  if (value)
    platform::DebugGui().Drawing += {this, &DiagnosticSystemsHolder::DrawLogo};
  else
    platform::DebugGui().Drawing -= {this, &DiagnosticSystemsHolder::DrawLogo};
}

void DiagnosticSystemsHolder::DrawLogo() {
  constexpr float X = 260, Y = 3, Size = 40;
  if (int64_t(platform::Time().UnscaledNow() * 2) % 2 != 0) return;
  if (!diagnosticsLogo) diagnosticsLogo = platform::Resources().Load<platform::Texture>("MatchScene/Diagnostics.png");
  platform::DebugPanels& gui = platform::DebugGui();
  const float scale = gui.Scale();
  ImGui::GetForegroundDrawList()->AddImage(gui.ImageOf(diagnosticsLogo), {X * scale, Y * scale},
                                           {(X + Size) * scale, (Y + Size) * scale});
}

}  // namespace football
