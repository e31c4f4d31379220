#pragma once

#include "football/match/DiagnosticSystem.h"
#include "tools/scenarios/IntegrationTest.h"

namespace football {

// Runs a situation inside a match that was deployed for it: ticks what must hold, and says when it is over.
class IntegrationTestDiagnosticSystem final : public DiagnosticSystem {
 public:
  explicit IntegrationTestDiagnosticSystem(std::shared_ptr<football::IntegrationTest> integrationTest)
      : integrationTest(std::move(integrationTest)) {}

  football::IntegrationTest& IntegrationTest() const { return *integrationTest; }

  void Initialize(FootballMatch& match) override;
  void OnBeforeAIUpdate() override;

  // Gets the verdicts of the scripted players' options as they come.
  void SetInformationReporting(const ScriptedController::MessageLogger& logger);

  float ElapsedTimeSinceSystemStartSecs() const;
  bool IsScenarioComplete() const { return isComplete; }

 private:
  void DrawGizmos(FootballMatchContext& context);

  const std::shared_ptr<football::IntegrationTest> integrationTest;
  float systemStartTimeSecs = 0;
  bool isComplete = false;
};

}  // namespace football
