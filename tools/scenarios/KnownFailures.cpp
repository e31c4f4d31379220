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
    {"Integration Tests/Hunting Tests/Hunt baller sprinting in circle",
     "Who sprints with the ball needs a circle of 20 metres in place of the 4 that he is to run, and gets away"},
    {"Integration Tests/Hunting Tests/Hunting should not be triggered_ behind_01",
     "Nobody takes the ball from him, but after eleven seconds he runs into the goal with it and loses it in the net"},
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
