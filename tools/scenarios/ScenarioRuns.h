#pragma once

#include "base/Callback.h"
#include "tools/scenarios/ScenarioTestDescriptor.h"

namespace football {

// One situation that was played, and what is known of it besides its own result.
struct ScenarioRun {
  enum class Outcome : int32_t { Passed, OnlyWatched, Failed, KnownFailure, PassesNow };

  ScenarioTestDescriptor test;
  float seconds = 0;
  std::string log;  // what the engine reported meanwhile

  Outcome GetOutcome() const;
};

// Why a situation is known to fail, or nothing. KnownFailures.cpp lists them.
std::string_view ReasonOfKnownFailure(std::string_view fullName);

// Plays situations side by side, each in a process of its own: one that crashes or hangs fails alone. The runs keep the
// order of the tests; who waits is told of each as it ends.
std::vector<ScenarioRun> RunInProcesses(const std::vector<ScenarioTestDescriptor>& tests, int32_t processes,
                                        const base::Callback<void(const ScenarioRun&)>& onEnded);

// All that a person has to know: what failed and why, what fails as expected, and how many there are of each.
std::string Summarise(const std::vector<ScenarioRun>& runs);
// The same for continuous integration, as JUnit writes it.
std::string ToJUnitXml(const std::vector<ScenarioRun>& runs);

}  // namespace football
