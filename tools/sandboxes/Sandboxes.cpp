#include "tools/sandboxes/Sandboxes.h"

#include "tools/animationtests/DravelTestPanel.h"
#include "tools/blends/VisualVerificationUIHandlers.h"
#include "tools/sandboxes/MatchSandboxes.h"
#include "tools/stats/StatsEditor.h"
#include "tools/steering/SteeringSandboxes.h"

namespace football {
namespace {

void LoadAnimationSandbox() { DravelTestPanel::Load(); }

}  // namespace

std::span<const Sandbox> AllSandboxes() {
  static constexpr Sandbox Sandboxes[] = {
      {"animations", "players do what a time line tells them, with other parameters on request", &LoadAnimationSandbox},
      {"blends", "one clip after the other, at any time, and how the ball is met", &VisualVerificationUIHandlers::Load},
      {"commands", "a footballer carries out a command that is written by hand", &LoadCommandSandbox},
      {"match", "AI teams play from one seed after the other", &LoadMatchSandbox},
      {"performance", "switches of the engine, and how fast it is with them", &LoadPerformanceSandbox},
      {"scenarios", "how highlights begin, played by AI teams", &LoadScenarioSandbox},
      {"stats", "a table of what the players of two teams can do", &tools::StatsEditor::Load},
      {"steering", "a footballer and a ball, steered by keys or a game pad", &LoadSteeringSandbox},
  };
  return Sandboxes;
}

}  // namespace football
