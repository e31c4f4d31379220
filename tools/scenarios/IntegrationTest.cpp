#include "tools/scenarios/IntegrationTest.h"

#include "football/match/FormationData.h"

namespace football {

Vector3 IntegrationTestPlayer::FormationPosition() const {
  return formationPosition ? *formationPosition : FormationData::GetDefaultRolePosition(role);
}

ScriptedController* IntegrationTestPlayer::GetScriptedController() const {
  return playerLogic == e_PlayerLogic::Scripted ? base::Cast<ScriptedController>(controller.get()) : nullptr;
}

void IntegrationTest::TickGlobalConditions(FootballMatchContext& context) {
  for (const auto& predicate : scenarioPostConditions) predicate->Tick(context, nullptr);
}

bool IntegrationTest::EvaluateGlobalScenarioConditions(FootballMatchContext& context) {
  scenarioPostConditionsEvaluated = true;
  bool allHold = true;
  for (const auto& predicate : scenarioPostConditions) allHold &= predicate->Evaluate(context, nullptr).status;
  return allHold;
}

bool IntegrationTest::AreAllScriptedControllersDone() const {
  return std::ranges::none_of(players, [](const IntegrationTestPlayer& player) {
    const ScriptedController* controller = player.GetScriptedController();
    return controller && !controller->IsScriptComplete();
  });
}

bool IntegrationTest::HasPlayerAsserts() const {
  return std::ranges::any_of(players, [](const IntegrationTestPlayer& player) {
    return player.aiOptionScript &&
           std::ranges::any_of(*player.aiOptionScript->scriptedAiOptions,
                               [](const auto& option) { return !option->PostConditions().empty(); });
  });
}

}  // namespace football
