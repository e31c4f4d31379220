/*
 * Builds a match from a situation, ticks it without a pause until the situation is complete, and
 * judges it. Verdicts reach the descriptor in two ways: those reported during play come through a
 * callback, and CollectVerdicts adds the rest at the end. One that failed is enough to fail the
 * whole. CollectVerdicts stands on its own because the scene that shows a situation judges with it
 * too.
 */
#include "tools/scenarios/ScenarioEngineIntegrator.h"

#include "core/QvLog.h"
#include "football/animation/DravelPlayerConsts.h"
#include "tools/scenarios/IntegrationTestDiagnosticSystem.h"
#include "tools/scenarios/IntegrationTestEngineDeploymentProvider.h"
#include "tools/scenarios/MatchSetup.h"

namespace football::ScenarioEngineIntegrator {
namespace {

using ResultValue = ScenarioTestDescriptor::ResultValue;

constexpr float LongestUsualRun = 100;  // seconds

void PlayToTheEnd(FootballMatch& match, const IntegrationTestDiagnosticSystem& system) {
  bool isLate = false;
  while (!system.IsScenarioComplete()) {
    match.Tick();
    // The exchange returns the old value, so the error is logged on just the one tick that passes
    // the limit: old false, new true. After that both are true, and play goes on without another
    // message.
    if (!std::exchange(isLate, match.MatchContext().CurrentTime().time > LongestUsualRun) && isLate)
      core::QvLog::Error("Scenario failed to finish in 100 seconds!", "Scenarios");
  }
}

}  // namespace

void CollectVerdicts(std::vector<PredicateStatus>& messages, const IntegrationTest& test,
                     FootballMatchContext& context) {
  for (const IntegrationTestPlayer& player : test.players)
    if (ScriptedController* controller = player.GetScriptedController()) controller->ReportOwnVerdict();
  for (const auto& predicate : test.scenarioPostConditions) messages.push_back(predicate->Evaluate(context, nullptr));
  // Makes a run fail even if all its predicates hold. All errors together give one verdict, which
  // counts them and quotes the first.
  if (const GuardedErrors& errors = context.guardedErrors; errors.Count() > 0)
    messages.push_back(PredicateStatus::Fail(std::to_string(errors.Count()) + " errors, the first: " + errors.First()));
}

void RunScenario(ScenarioTestDescriptor& descriptor,
                 const std::vector<std::shared_ptr<DiagnosticSystem>>& additionalDiagnosticSystems) {
  // Verdicts of an earlier run must not count for this one.
  descriptor.result = ResultValue::None;
  descriptor.messages.clear();
  const auto test = descriptor.scenarioDynamicBuilder();  // outlives the match
  const auto system = std::make_shared<IntegrationTestDiagnosticSystem>(test);

  FootballMatchConfig config = CreateDefaultMatchConfig(0);
  config.diagnosticSystems = {system};
  config.diagnosticSystems.insert(config.diagnosticSystems.end(), additionalDiagnosticSystems.begin(),
                                  additionalDiagnosticSystems.end());
  IntegrationTestEngineDeploymentProvider deployment(test);
  const auto match = CreateMatch(std::move(config), deployment);
  // Set before the first tick, so that nothing reported during play is missed.
  system->SetInformationReporting([&](const PredicateStatus& status) { descriptor.messages.push_back(status); });

  PlayToTheEnd(*match, *system);
  CollectVerdicts(descriptor.messages, *test, match->MatchContext());
  const bool allHold = std::ranges::all_of(descriptor.messages, &PredicateStatus::status);
  descriptor.result = allHold ? ResultValue::Success : ResultValue::Failure;
  // Only now, since the verdicts are drawn from the match's context.
  match->Dispose();
}

void ReportIntegrationTestFailure(ScenarioTestDescriptor& descriptor, std::string message) {
  descriptor.result = ResultValue::Failure;
  descriptor.messages.push_back(PredicateStatus::Fail(std::move(message)));
}

// The run rate multiplies the usual speeds, but the acceleration rate is itself the factor: with
// 1.2 and 1, all four speeds rise by a fifth and the three factors are 1. What isn't set here
// keeps the model's defaults.
PlayerStatsModel BuildModel(float runRate, float accelRate) {
  using DravelPlayerConsts::GetPlayerSpeed;
  PlayerStatsModel model;
  model.runSpeed = GetPlayerSpeed(SpeedCategory::Run, false) * runRate;
  model.sprintSpeed = GetPlayerSpeed(SpeedCategory::Sprint, false) * runRate;
  model.dribbleRunSpeed = GetPlayerSpeed(SpeedCategory::Run, true) * runRate;
  model.dribbleSprintSpeed = GetPlayerSpeed(SpeedCategory::Sprint, true) * runRate;
  model.dribbleAccelerationFactor = accelRate;
  model.locomotionFakeAccelerationFactor = accelRate;
  model.locomotionFrom0AccelerationFactor = accelRate;
  return model;
}

}  // namespace football::ScenarioEngineIntegrator
