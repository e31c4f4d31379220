#pragma once

#include "football/match/DiagnosticSystem.h"
#include "tools/scenarios/ScenarioTestDescriptor.h"

// Plays situations on the engine. They need the game's services (platform::Services), for the files that the engine
// ships with.
namespace football::ScenarioEngineIntegrator {

// All that there are, in the order of their suites.
std::vector<ScenarioTestDescriptor> GetAllTestBatches();

// As fast as the machine can, without a screen. The result is a failure when one verdict was, or when the engine had to
// swallow an error. What throws goes on to the caller, and there is no result then.
void RunScenario(ScenarioTestDescriptor& integrationTestDescriptor,
                 const std::vector<std::shared_ptr<DiagnosticSystem>>& additionalDiagnosticSystems = {});

// What is to be judged when a situation is over, besides the options that ended before.
void CollectVerdicts(std::vector<PredicateStatus>& messages, const IntegrationTest& test,
                     FootballMatchContext& context);

// For what went wrong outside of the run.
void ReportIntegrationTestFailure(ScenarioTestDescriptor& integrationTestDescriptor, std::string message);

// A player whose speeds are so many times the usual ones.
PlayerStatsModel BuildModel(float runRate, float accelRate = 1);

}  // namespace football::ScenarioEngineIntegrator
