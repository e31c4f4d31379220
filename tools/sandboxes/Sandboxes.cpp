#include "tools/sandboxes/Sandboxes.h"

#include "tools/animationtests/DravelTestPanel.h"
#include "tools/blends/VisualVerificationUIHandlers.h"
#include "tools/sandboxes/MatchSandboxes.h"

namespace football {
namespace {

void LoadAnimationSandbox() { DravelTestPanel::Load(); }

}  // namespace

std::span<const Sandbox> AllSandboxes() {
  static constexpr Sandbox Sandboxes[] = {
      {"animations", "players do what a time line tells them, with other parameters on request", &LoadAnimationSandbox},
      {"blends", "one clip after the other, at any time, and how the ball is met", &VisualVerificationUIHandlers::Load},
      {"match", "AI teams play from one seed after the other", &LoadMatchSandbox},
      {"performance", "switches of the engine, and how fast it is with them", &LoadPerformanceSandbox},
      {"scenarios", "how highlights begin, played by AI teams", &LoadScenarioSandbox},
  };
  return Sandboxes;
}

}  // namespace football
