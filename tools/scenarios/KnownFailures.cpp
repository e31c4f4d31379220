#include "tools/scenarios/ScenarioRuns.h"

namespace football {
namespace {

struct KnownFailure {
  std::string_view fullName;
  std::string_view reason;
};

constexpr std::string_view NoThroughPass =
    "The AI passes into a run in a direction, never to a point, which is what this passer is to do";

// Situations that the engine isn't good enough for yet, or that can't succeed as they are. When one passes, its line
// goes.
constexpr KnownFailure KnownFailures[] = {
    {"Integration Tests/Hunting Tests/Hunt baller going straight ahead",
     "The hunter is there in time, but turns to run along and is left behind"},
    {"Integration Tests/Hunting Tests/Hunt baller sprinting in circle",
     "The hunter catches up and sprints beside him, where the ball stays just outside the reach of a tackle"},
    {"Integration Tests/GoalkeeperTests/Through pass towards goal goalkeeper gets the ball", NoThroughPass},
    {"Integration Tests/GoalkeeperTests/Through pass towards goal player gets the ball", NoThroughPass},
    {"Integration Tests/GoalkeeperTests/Through pass towards goal player gets the ball and scores", NoThroughPass},
};

}  // namespace

std::string_view ReasonOfKnownFailure(std::string_view fullName) {
  for (const KnownFailure& known : KnownFailures)
    if (known.fullName == fullName) return known.reason;
  return {};
}

}  // namespace football
