#include "tools/sandboxes/PerformanceMenuUI.h"

#include "core/QvLog.h"
#include "core/QvProfiler.h"
#include "football/ai/AISystem.h"
#include "football/views/DiagnosticSystemsHolder.h"
#include "football/views/RevaziroVivariHostraRunner.h"
#include "platform/Console.h"
#include "platform/debug/DebugGui.h"
#include "platform/debug/Widgets.h"
#include "platform/scene/Scenes.h"
#include "tools/matches/FullMatchTest.h"
#include "tools/sandboxes/MatchSandboxes.h"

namespace football {

namespace gui = platform::gui;

void PerformanceMenuUI::OnEnabled() { platform::DebugGui().Drawing += {this, &PerformanceMenuUI::DrawPanel}; }
void PerformanceMenuUI::OnDisabled() { platform::DebugGui().Drawing -= {this, &PerformanceMenuUI::DrawPanel}; }

void PerformanceMenuUI::OnStart() {
  platform::WriteToConsole(platform::ConsoleEntry::Info, "Logger info and warning levels are disabled for profiling");
  auto settings = *core::QvLog::Logger()->Settings();
  settings.globalInfoDisabled = settings.globalWarningDisabled = true;
  core::QvLog::Logger()->SetSettings(std::move(settings));
}

void PerformanceMenuUI::RunHeadless() {
  core::QvProfiler::ResetAllProfilers();
  OstrelTestFramework report;
  previousRunResult = FullMatchTest(report).RunFullMatchPerformanceTest(float(headlessRunTime));
}

void PerformanceMenuUI::DrawPanel() {
  const gui::Panel panel("Performance", {.corner = {1, 1}, .width = 320});
  if (!panel) return;
  if (gui::Button("Load AI scene", 150)) {
    core::QvProfiler::ResetAllProfilers();
    LoadMatchSandbox();
  }
  gui::SameLine();
  if (gui::Button("Run headless", 150)) RunHeadless();
  gui::Number("Seconds", headlessRunTime);

  const auto* runner = platform::Scenes().First<RevaziroVivariHostraRunner>();
  if (runner && runner->Match() && runner->Match()->MatchContext().aiMaster) {
    AISwitches& switches = runner->Match()->MatchContext().aiMaster->switches;
    gui::Heading("This match");
    gui::Toggle("Passing", switches.enablePassing);
    gui::SameLine();
    gui::Toggle("Shooting", switches.enableShooting);
    gui::Number("Request Cmd. Ticks", switches.tickCountBetweenRequestCommand);
  }
  if (auto* holder = DiagnosticSystemsHolder::Instance()) {
    gui::Heading("From the next match on");
    gui::Toggle("Collect animation usage", holder->collectAnimationUsageStats);
    gui::Toggle("Collect speeds of passes", holder->collectPassKickSpeedStats);
    gui::Toggle("Keep the state of every tick", holder->enableStateLoggingAndReplaying);
  }
  if (previousRunResult.empty()) return;
  gui::Heading("Last run");
  gui::Note(previousRunResult);
}

}  // namespace football
