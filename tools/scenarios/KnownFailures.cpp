#include "tools/scenarios/ScenarioRuns.h"

namespace football {
namespace {

struct KnownFailure {
  std::string_view fullName;
  std::string_view reason;
};

constexpr std::string_view SlowDribble =
    "Who starts to dribble out of standing never gets faster than a walk, and is caught";

// Situations that the engine isn't good enough for yet, or that can't succeed as they are. When one passes, its line
// goes.
constexpr KnownFailure KnownFailures[] = {
    {"Integration Tests/Movement Tests/Direction Movement/Sideways run",
     "To stop out of a run and turn half round takes him 1.1 seconds, and he has one"},
    {"Integration Tests/Hunting Tests/Hunting should not be triggered_ behind_01", SlowDribble},
    {"Integration Tests/Hunting Tests/Hunting should not be triggered_01", SlowDribble},
    {"Integration Tests/Hunting Tests/Hunting should not be triggered_02", SlowDribble},
};

}  // namespace

std::string_view ReasonOfKnownFailure(std::string_view fullName) {
  for (const KnownFailure& known : KnownFailures)
    if (known.fullName == fullName) return known.reason;
  return {};
}

}  // namespace football
