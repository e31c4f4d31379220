#include "tools/sandboxes/Sandboxes.h"

#include "tools/sandboxes/MatchSandboxes.h"

namespace football {

std::span<const Sandbox> AllSandboxes() {
  static constexpr Sandbox Sandboxes[] = {
      {"match", "AI teams play from one seed after the other", &LoadMatchSandbox},
      {"performance", "switches of the engine, and how fast it is with them", &LoadPerformanceSandbox},
      {"scenarios", "how highlights begin, played by AI teams", &LoadScenarioSandbox},
  };
  return Sandboxes;
}

}  // namespace football
