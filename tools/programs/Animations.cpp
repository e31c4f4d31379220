// Plays the animation tests, which show whether players move as they are told.

#include <cstdio>

#include "base/Program.h"
#include "base/Text.h"
#include "football/animation/AnimationEngineResources.h"
#include "platform/Services.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/hosts/WindowHost.h"
#include "platform/render/Camera.h"
#include "platform/storage/TemporaryFolder.h"
#include "tools/animationtests/DravelTestPanel.h"
#include "tools/animationtests/DravelTestRunner.h"
#include "tools/blends/BlendTestFiles.h"
#include "tools/overlays/OverlayControls.h"
#include "tools/scenarios/PictureStrip.h"
#include "tools/selection/AnimationSelectionLookupManager.h"

namespace {

using namespace football;
using enum DravelTestWrapper::TestResultValue;

constexpr int SomeFailed = 1;

constexpr const char* ReportFolder = "DiagnosticReports/AnimationTests/";

constexpr const char* SelectionFolder = "DiagnosticReports/AnimationSelection/";

constexpr const char* Help =
    "animations list [WORD...]    names the tests\n"
    "animations run [WORD...]     plays them without a screen, and exits with 1 when one fails\n"
    "animations report [WORD...]  the same; tells what was measured, and writes it below "
    "DiagnosticReports/AnimationTests\n"
    "animations accept            makes what the last report measured the references of its tests\n"
    "animations show WORD...      plays one in a window\n"
    "\n"
    "animations selection         which clips are chosen otherwise than in the baseline, and which never can be\n"
    "animations selection accept  makes what is chosen now the baseline\n"
    "animations blends SECONDS    plays so much football, and writes which clips follow each other most often\n"
    "\n"
    "Words choose those whose name holds all of them, in any case. Without words, run plays all that are automated.\n"
    "Run it from the project's folder: the tests lie in assets/AnimationTests.\n"
    "  --smoke         only the few that show whether anything works\n"
    "  --picture FILE  shows it as a strip of pictures instead of a window, one for each quarter of a second\n";

struct CommandLine {
  std::string command;
  std::vector<std::string> words;
  std::string pictureFile;
  bool smoke;

  explicit CommandLine(base::Arguments& arguments)
      : pictureFile(arguments.TakeValue("--picture")), smoke(arguments.Take("--smoke")) {
    command = arguments.Next("list, run, report, accept, show, selection or blends");
    for (const std::string& word : arguments.Rest()) words.push_back(base::ToLower(word));
  }
};

bool IsChosen(const DravelTestWrapper& wrapper, const CommandLine& line) {
  if (line.smoke && !wrapper.test->useForSmokeTests) return false;
  if (line.words.empty()) return wrapper.test->ShouldUseInAutomatedTest() || line.command == "list";
  const std::string name = base::ToLower(wrapper.relativePath);
  return std::ranges::all_of(line.words, [&](const std::string& word) { return name.find(word) != name.npos; });
}

void List(const std::vector<DravelTestWrapper>& tests) {
  for (const DravelTestWrapper& wrapper : tests)
    std::printf("%-28s %3zu runs  %s%s\n", wrapper.name.c_str(), wrapper.test->GetAllParams().size(),
                wrapper.test->ShouldUseInAutomatedTest() ? "" : "(only watched) ", wrapper.test->comment.c_str());
}

void WriteReports(const DravelTestRunReport& report) {
  const platform::Path folder = ReportFolder;
  WriteReport(report, folder / "report.json");
  platform::WriteFile(folder / "conditions.txt", report.conditionsReport.FormatForExport());
  platform::WriteFile(folder / "metrics.txt", report.metricsReport.FormatForExport());
  platform::WriteFile(folder / "players.txt", report.playersLog.FormatForExport());
}

int Run(std::vector<DravelTestWrapper>& tests, bool writesReports) {
  const DravelTestRunReport report = RunTests(tests);
  if (writesReports) WriteReports(report);
  int failed = 0;
  for (const DravelTestWrapper& wrapper : tests) {
    const std::string reason(ReasonOfKnownAnimationFailure(wrapper.name));
    if (wrapper.testResult == Success) {
      std::printf("ok      %s\n", wrapper.name.c_str());
      if (!reason.empty()) std::printf("        It is no known failure any more: KnownFailures.cpp\n");
    } else if (!reason.empty()) {
      std::printf("known   %s\n        %s\n", wrapper.name.c_str(), reason.c_str());
    } else {
      std::printf("FAILED  %s\n%s", wrapper.name.c_str(), FormatFailures(report, *wrapper.test).c_str());
      ++failed;
    }
    if (writesReports) std::fputs(FormatTimes(report, *wrapper.test).c_str(), stdout);
  }
  std::printf("%zu tests, %d failed\n", tests.size(), failed);
  return failed ? SomeFailed : 0;
}

void Accept(const std::vector<DravelTestWrapper>& tests) {
  DravelTestRunReport report = ReadReport(platform::Path(ReportFolder) / "report.json");
  DravelTestRunReport::TestsByPath testsByPath;
  for (const DravelTestWrapper& wrapper : tests) testsByPath[wrapper.assetPath] = wrapper.test;
  report.UpdateTestObjects(testsByPath);
  report.metricsReport.StoreReferenceResults();
  for (const auto& test : report.metricsReport.results) WriteReferenceResults(*test.Test());
}

int CheckSelection(bool accepts) {
  const AnimationSelectionLookupManager manager(AnimationEngineResources::I().Library());
  if (accepts)
    AcceptSelections(manager, SelectionFolder);
  else
    std::fputs(CompareSelections(manager, SelectionFolder).c_str(), stdout);
  return 0;
}

int Show(const DravelTestWrapper& wrapper, const CommandLine& line, platform::Host& host) {
  auto* headless = dynamic_cast<platform::HeadlessHost*>(&host);
  if (!headless) {
    const OverlayControls overlays({});
    DravelTestPanel::Load(wrapper.name);
    return host.Run();
  }
  DravelTestPlayer::PlayTest(wrapper.test);
  std::vector<platform::Picture> pictures;
  for (int i = 0; i < 16; ++i) {
    headless->RunFor(0.25f);
    pictures.push_back(platform::TakePicture());
  }
  SavePictureStrip(pictures, line.pictureFile);
  return 0;
}

// None where nothing is shown.
std::unique_ptr<platform::Host> MakeHost(const CommandLine& line) {
  if (line.command != "show") return nullptr;
  if (line.pictureFile.empty()) return platform::OpenWindow({.title = "Animations", .width = 1280, .height = 720});
  return std::make_unique<platform::HeadlessHost>(platform::ScreenState::Display{.width = 480, .height = 270});
}

int Main(base::Arguments& arguments) {
  const CommandLine line(arguments);
  const auto host = MakeHost(line);
  const platform::TemporaryFolder scratch;
  const platform::Services services(platform::FolderPaths::Under(platform::ShippedFolder(), scratch.path));
  if (line.command == "selection") return CheckSelection(line.words == std::vector<std::string>{"accept"});
  if (line.command == "blends")
    return BlendTestFiles().CollectFromMatches(base::Arguments(line.words).NextNumber<float>("SECONDS")), 0;
  auto tests = ReadAllTests();
  if (line.command == "accept") return Accept(tests), 0;
  std::erase_if(tests, [&](const auto& test) { return !IsChosen(test, line); });
  if (tests.empty()) throw base::WrongUse("No test has such a name");
  if (line.command == "list") return List(tests), 0;
  if (line.command == "run" || line.command == "report") return Run(tests, line.command == "report");
  if (line.command == "show") return Show(tests.front(), line, *host);
  throw base::WrongUse("Not understood: " + line.command);
}

}  // namespace

int main(int count, char** arguments) { return base::RunProgram(Help, Main, count, arguments); }
