/*
 * Makes developers' tools callable as named commands, in groups. Most entries point to small
 * wrappers that build a fresh test or tool object for each call, so no state is carried from one
 * run to the next in those objects; the others point straight to a static function.
 * RegisterToolCommands has to run before the commands can be found.
 */
#include "tools/console/ToolCommands.h"

#include "core/QvProfiler.h"
#include "core/commands/Commands.h"
#include "tools/blends/BlendTestFiles.h"
#include "tools/matches/FullMatchTest.h"
#include "tools/matches/TALVOBridge.h"
#include "tools/scripting/MiniScript.h"

namespace tools {
namespace {

using namespace football;

std::string CreateAndRunFullMatchPerformanceTest(float matchDuration) {
  // The profilers are shared by the whole program, so they are emptied first; the figures printed
  // below then begin with this match.
  core::QvProfiler::ResetAllProfilers();
  OstrelTestFramework report;
  // The match has to be over before the profilers are printed, hence a statement of its own.
  const std::string result = FullMatchTest(report).RunFullMatchPerformanceTest(matchDuration);
  return result + "\n" + core::QvProfiler::PrintAllProfilers();
}

void CreateAndRunFullMatchMetricsTest(float matchDuration) {
  OstrelTestFramework report;
  FullMatchTest(report).RunFullMatchMetricsTest(matchDuration);
}

void RunMultipleConfigsForAiTest(float matchDuration) {
  OstrelTestFramework report;
  FullMatchTest(report).RunMultipleConfigsForAiTest(matchDuration);
}

// Figures and a page of the reports that are there.
void RunFDM() { TALVOBridge::CalculateMetricsViaTalvo(""); }

void MergeStatsFiles() { BlendTestFiles().MergeStatsFiles(); }
void GenerateBlendTestFile() { BlendTestFiles().GenerateBlendTestFile(); }

}  // namespace

void RegisterToolCommands() {
  core::RegisterCommands("MiniScript", {{"Run", &scripting::MiniScript::Run, {"file"}}});
  // The names in the last braces stand for the function's parameters in order; RunFDM takes none
  // and so lists none.
  core::RegisterCommands("FullMatchTest",
                         {{"CreateAndRunFullMatchPerformanceTest", &CreateAndRunFullMatchPerformanceTest, {"seconds"}},
                          {"CreateAndRunFullMatchMetricsTest", &CreateAndRunFullMatchMetricsTest, {"seconds"}},
                          {"RunMultipleConfigsForAiTest", &RunMultipleConfigsForAiTest, {"seconds"}},
                          {"RunFDM", &RunFDM}});
  core::RegisterCommands("HardEnforceTest",
                         {{"RunHardEnforceTests", &HardEnforceTest::RunHardEnforceTests, {"highlights"}}});
  core::RegisterCommands("VisualVerificationUIHandlers",
                         {{"MergeStatsFiles", &MergeStatsFiles}, {"GenerateBlendTestFile", &GenerateBlendTestFile}});
}

}  // namespace tools
