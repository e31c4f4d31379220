#include "tools/scenarios/IntegrationTestDiagnosticSystem.h"

#include "football/diagnostics/DebugService.h"
#include "football/match/FootballMatch.h"

namespace football {

void IntegrationTestDiagnosticSystem::Initialize(FootballMatch& match) {
  DiagnosticSystem::Initialize(match);
  systemStartTimeSecs = MatchContext()->CurrentTime().time;
  DebugService* debugService = MatchContext()->debugService;
  if (!debugService) return;
  debugService->RegisterGlobalGizmo("Integration Test Gizmos", {this, &IntegrationTestDiagnosticSystem::DrawGizmos},
                                    true);
  debugService->SetEnabled(true);
}

void IntegrationTestDiagnosticSystem::DrawGizmos(FootballMatchContext& context) {
  for (int32_t id = 0; id < PlayersInMatch; ++id) {
    const BaseFootballPlayer* player = context.GetFootballPlayer({id});
    ScriptedController* controller = integrationTest->players[PlayerId{id}].GetScriptedController();
    if (controller && player && player->IsActive()) controller->DrawGizmos();
  }
}

void IntegrationTestDiagnosticSystem::SetInformationReporting(const ScriptedController::MessageLogger& logger) {
  for (const IntegrationTestPlayer& player : integrationTest->players)
    if (ScriptedController* controller = player.GetScriptedController()) controller->SetInformationReporting(logger);
}

float IntegrationTestDiagnosticSystem::ElapsedTimeSinceSystemStartSecs() const {
  return base::Deref(MatchContext()).CurrentTime().time - systemStartTimeSecs;
}

void IntegrationTestDiagnosticSystem::OnBeforeAIUpdate() {
  FootballMatchContext& context = *MatchContext();
  integrationTest->TickGlobalConditions(context);
  if (!isComplete)
    isComplete = (integrationTest->isDynamicTimeout && integrationTest->AreAllScriptedControllersDone()) ||
                 ElapsedTimeSinceSystemStartSecs() > integrationTest->timeoutDuration;
  if (isComplete && !integrationTest->scenarioPostConditionsEvaluated)
    integrationTest->EvaluateGlobalScenarioConditions(context);
}

}  // namespace football
