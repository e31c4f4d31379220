/*
 * Draws a panel that switches parts of the AI on and off, starts matches with or without a scene,
 * and shows what was measured. The switches are one static object: the panel edits it, OnUpdate
 * copies it into the running match, and both headless runs and newly built scenes take it over.
 * Statistics are shown where a DiagnosticSystemsHolder exists.
 */
#include "tools/sandboxes/PerformanceMenuUI.h"

#include <imgui/imgui.h>

#include "core/QvLog.h"
#include "core/QvProfiler.h"
#include "core/helpers/StringFormat.h"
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
using core::Substitute;

namespace {

// The report is taken by value because the list is sorted in place.
void DrawUsedClips(AnimationUsageStatsCollector::Report report) {
  constexpr size_t MostShown = 5;
  if (report.usageList.empty()) return;
  gui::Label(Substitute("{0} clips, played {1} times", report.usageList.size(), report.totalNumberOfUsedAnimations));
  using Usage = AnimationUsageStatsCollector::Usage;
  std::ranges::sort(report.usageList, std::greater(), &Usage::numberOfUses);
  std::string text;
  // A span may not give more than it has, so the count is limited: with 3 clips, 3 are listed, and
  // with 40, the 5 most used.
  for (const Usage& usage : std::span(report.usageList).first(std::min(MostShown, report.usageList.size())))
    text += Substitute("{0}  {1}\n", usage.numberOfUses, usage.animationName);
  gui::Note(text);
}

void DrawPassSpeeds(const PassKickBallSpeedCollector::Report& report) {
  if (report.collectedSpeeds.empty()) return;
  std::vector<float> counts;
  for (const auto& cluster : report.clusters) counts.push_back(float(cluster.count));
  gui::Label(Substitute("{0} passes, from 0 to 50 m/s", report.collectedSpeeds.size()));
  const float scale = platform::DebugGui().Scale();
  // The two hashes keep the label as an identifier but hide it. The lower bound is fixed at 0, so
  // the height of a bar is in proportion to its count.
  ImGui::PlotHistogram("##speeds", counts.data(), int(counts.size()), 0, nullptr, 0, std::ranges::max(counts),
                       {300 * scale, 60 * scale});
}

}  // namespace

// Created at the first call and kept until the program ends, so the choices survive when a scene
// loads again.
AISwitches& PerformanceMenuUI::Switches() {
  static AISwitches switches;
  return switches;
}

void PerformanceMenuUI::OnEnabled() { platform::DebugGui().Drawing += {this, &PerformanceMenuUI::DrawPanel}; }
// This has to name the same object and method as OnEnabled, or the panel would still be called
// after it is disabled.
void PerformanceMenuUI::OnDisabled() { platform::DebugGui().Drawing -= {this, &PerformanceMenuUI::DrawPanel}; }

void PerformanceMenuUI::OnStart() {
  platform::WriteToConsole(platform::ConsoleEntry::Info, "Logger info and warning levels are disabled for profiling");
  // The settings are copied, changed and set as a whole, which leaves the logger's other settings
  // as they were. The notice above goes straight to the console, so it doesn't depend on them.
  auto settings = *core::QvLog::Logger()->Settings();
  settings.globalInfoDisabled = settings.globalWarningDisabled = true;
  core::QvLog::Logger()->SetSettings(std::move(settings));
}

void PerformanceMenuUI::OnUpdate() {
  // Done in every frame, because a new match may bring another aiMaster and the panel may have
  // changed a switch. Between matches the runner can be there without one.
  const auto* runner = platform::Scenes().First<RevaziroVivariHostraRunner>();
  if (runner && runner->Match()) base::Deref(runner->Match()->MatchContext().aiMaster).switches = Switches();
}

void PerformanceMenuUI::RunHeadless() {
  // Earlier measurements are cleared first, so that they don't mix with those of this run.
  core::QvProfiler::ResetAllProfilers();
  OstrelTestFramework report;
  FullMatchTest test(report);
  test.switches = Switches();
  // The match is played within this call, so the frame waits until the result is there.
  previousRunResult = test.RunFullMatchPerformanceTest(float(headlessRunTime));
}

void PerformanceMenuUI::DrawPanel() {
  const gui::Panel panel("Performance", {.corner = {1, 1}, .width = 328});
  if (!panel) return;
  if (gui::Button("Load AI scene", 150)) {
    core::QvProfiler::ResetAllProfilers();
    LoadMatchSandbox();
  }
  gui::SameLine();
  if (gui::Button("Run headless", 150)) RunHeadless();
  gui::Number("Seconds", headlessRunTime);

  gui::Heading("Engine");
  gui::Toggle("Passing", Switches().enablePassing);
  gui::SameLine();
  gui::Toggle("Shooting", Switches().enableShooting);
  gui::SameLine();
  gui::Toggle("Optimized Tick", Switches().useOptimizedTick);
  gui::Number("Request Cmd. Ticks", Switches().tickCountBetweenRequestCommand);

  // Scenes without a holder leave out this part but keep the rest of the panel.
  if (auto* holder = DiagnosticSystemsHolder::Instance()) {
    gui::Heading("From the next match on");
    gui::Toggle("Collect animation usage", holder->collectAnimationUsageStats);
    gui::Toggle("Collect speeds of passes", holder->collectPassKickSpeedStats);
    gui::Toggle("Keep the state of every tick", holder->enableStateLoggingAndReplaying);
    DrawUsedClips(holder->animationUsageStatsCollector->GetReport());
    DrawPassSpeeds(holder->passKickBallSpeedCollector->GetReport());
  }
  if (previousRunResult.empty()) return;
  gui::Heading("Last run");
  gui::Note(previousRunResult);
}

}  // namespace football
