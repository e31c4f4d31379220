#include "football/views/DiagnosticSystemsHolder.h"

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

}  // namespace football
