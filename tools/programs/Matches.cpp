// Plays whole matches of AI teams without a screen, and measures them.

#include <cstdio>

#include "base/Exception.h"
#include "football/views/RevaziroVivariHostraRunner.h"
#include "platform/Services.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/hosts/WindowHost.h"
#include "platform/render/Camera.h"
#include "platform/storage/TemporaryFolder.h"
#include "tools/matches/FullMatchTest.h"
#include "tools/matches/TALVOBridge.h"
#include "tools/matches/TeamComparison.h"
#include "tools/scenarios/MatchScene.h"
#include "tools/scenarios/PictureStrip.h"

namespace {

using namespace football;

constexpr int SomeFailed = 1;
constexpr int WrongUse = 2;

constexpr const char* Help =
    "matches speed SECONDS [CORES]   how fast the engine plays so much football on each core\n"
    "matches metrics SECONDS [FILE]  writes what happens in it below DiagnosticReports/, with a page to look at, and\n"
    "                                a report for continuous integration where there is a file for it\n"
    "matches configs SECONDS [FILE]  the same for each of the game's configurations against the usual one\n"
    "matches highlights COUNT        how often steered scenes end with the goal that was chosen\n"
    "matches tactics SECONDS [CORES] whether each choice of a manager changes what it names\n"
    "matches strength COUNT [CORES]  whether better teams win more of so many matches\n"
    "matches watch SEED [FILE.png]   shows one in a window, or half a minute of it as a strip of pictures\n"
    "\n"
    "Run it from the project's folder.\n";

int Watch(const std::vector<std::string>& arguments, platform::Host& host) {
  RevaziroVivariHostraRunner& runner = LoadMatchScene();
  runner.config.randomSeed = std::stoi(arguments[1]);
  auto* headless = dynamic_cast<platform::HeadlessHost*>(&host);
  if (!headless) return host.Run();
  std::vector<platform::Picture> pictures;
  for (int i = 0; i < 40; ++i) {
    headless->RunFor(0.75f);
    pictures.push_back(platform::TakePicture());
  }
  SavePictureStrip(pictures, arguments[2]);
  return 0;
}

// None where nothing is shown.
std::unique_ptr<platform::Host> MakeHost(const std::vector<std::string>& arguments) {
  if (arguments.empty() || arguments[0] != "watch") return nullptr;
  if (arguments.size() == 2) return platform::OpenWindow({.title = "Match", .width = 1280, .height = 720});
  return std::make_unique<platform::HeadlessHost>(platform::ScreenState::Display{.width = 480, .height = 270});
}

int Main(const std::vector<std::string>& arguments) {
  const std::string command = arguments.size() < 2 ? "" : arguments[0];
  const auto host = MakeHost(arguments);
  const platform::TemporaryFolder scratch;
  const platform::Services services(platform::FolderPaths::Under(platform::ShippedFolder(), scratch.path));
  if (command == "watch") return Watch(arguments, *host);
  if (command == "highlights")
    return std::fputs(HardEnforceTest::RunHardEnforceTests(std::stoi(arguments[1])).c_str(), stdout), 0;

  const auto cores = [&] { return arguments.size() > 2 ? std::stoi(arguments[2]) : 1; };
  if (command == "tactics" || command == "strength") {
    const TeamComparison::Findings findings = command == "tactics"
                                                  ? TeamComparison::CompareTactics(std::stof(arguments[1]), cores())
                                                  : TeamComparison::CompareStrengths(std::stoi(arguments[1]), cores());
    std::fputs(findings.text.c_str(), stdout);
    return findings.areAsExpected ? 0 : SomeFailed;
  }

  OstrelTestFramework report;
  FullMatchTest test(report);
  if (command == "speed")
    return std::fputs(test.RunFullMatchPerformanceTest(std::stof(arguments[1]), cores()).c_str(), stdout), 0;
  if (command == "metrics")
    test.RunFullMatchMetricsTest(std::stof(arguments[1]));
  else if (command == "configs")
    test.RunMultipleConfigsForAiTest(std::stof(arguments[1]));
  else
    return std::fputs(Help, stderr), WrongUse;

  TALVOBridge::GenerateReportViaTALVO();
  for (const TestTypeData& type : report.TestTypes()) {
    for (const auto& [name, metric] : type.metrics)
      std::printf("%-40s %s\n", name.c_str(), metric.interpretations.front().value.c_str());
    for (const TestData& one : type.testData)
      for (const std::string& message : one.failureMessages) std::printf("%s: %s\n", one.name.c_str(), message.c_str());
  }
  if (arguments.size() > 2) platform::WriteFile(arguments[2], report.ToJson());
  return report.CreateResults().result == TestResult::Succeeded ? 0 : SomeFailed;
}

}  // namespace

int main(int count, char** arguments) {
  try {
    return Main({arguments + 1, arguments + count});
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return WrongUse;
  }
}
