/*
 * Plays a situation in the match scene and hands over its verdicts once, when it is over.
 * PlayScenario leaves the deployment and the diagnostic system in a static that must be filled
 * before the scene is loaded. EndWatcher holds the same diagnostic system and asks it at each
 * update whether the situation is complete.
 */
#include "tools/scenarios/ScenarioScene.h"

#include "football/ai/AIAssets.h"
#include "football/views/RevaziroVivariHostraRunner.h"
#include "platform/scene/Scenes.h"
#include "tools/scenarios/IntegrationTestDiagnosticSystem.h"
#include "tools/scenarios/IntegrationTestEngineDeploymentProvider.h"
#include "tools/scenarios/MatchScene.h"
#include "tools/scenarios/ScenarioEngineIntegrator.h"

namespace football {
namespace {

class EndWatcher final : public platform::Behaviour {
 public:
  using OnEnded = base::Callback<void(const std::vector<PredicateStatus>&)>;

  EndWatcher(std::shared_ptr<IntegrationTestDiagnosticSystem> system, OnEnded onEnded)
      : system(std::move(system)), onEnded(std::move(onEnded)) {}

 private:
  void OnUpdate() override {
    // There may be no match yet in the first updates. Listening begins with the first update that
    // finds one.
    if (!system->MatchContext()) return;
    if (!std::exchange(listens, true))
      system->SetInformationReporting([this](const PredicateStatus& status) { messages.push_back(status); });
    // The order matters: hasEnded is set only once the situation is complete. The other way round,
    // the first update would set it and the end would never be told.
    if (!system->IsScenarioComplete() || std::exchange(hasEnded, true)) return;
    ScenarioEngineIntegrator::CollectVerdicts(messages, system->IntegrationTest(), *system->MatchContext());
    onEnded(messages);
  }

  const std::shared_ptr<IntegrationTestDiagnosticSystem> system;
  const OnEnded onEnded;
  std::vector<PredicateStatus> messages;
  bool listens = false;
  bool hasEnded = false;
};

}  // namespace

void PlayScenario(const ScenarioTestDescriptor& test, EndWatcher::OnEnded onEnded) {
  const auto situation = test.scenarioDynamicBuilder();
  const auto system = std::make_shared<IntegrationTestDiagnosticSystem>(situation);
  // Both teams point to this one difficulty, so neither has an advantage.
  const AIDifficulty& difficulty = AIAssets::I().GetAiVsAIDifficulty();
  RevaziroVivariHostraRunner::dynamicScenario = {
      .deploymentProvider = std::make_shared<IntegrationTestEngineDeploymentProvider>(situation),
      .diagnosticSystem = system,
      .leftTeamDifficulty = &difficulty,
      .rightTeamDifficulty = &difficulty};
  LoadMatchScene();
  platform::Scenes().Create("End").AddComponent<EndWatcher>(system, std::move(onEnded));
}

}  // namespace football
