// Plays whole matches of AI teams without a screen, and measures them.

#include <cstdio>

#include "base/Exception.h"
#include "football/ai/AIAssets.h"
#include "football/animation/AnimationLibrary.h"
#include "football/match/DeploymentProviders.h"
#include "football/match/Goalkeeper.h"
#include "football/views/RevaziroVivariHostraRunner.h"
#include "platform/Services.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/hosts/WindowHost.h"
#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"
#include "platform/steps/StepsPlayer.h"
#include "platform/storage/TemporaryFolder.h"
#include "tools/matches/FullMatchTest.h"
#include "tools/matches/MatchFigures.h"
#include "tools/matches/OddMotions.h"
#include "tools/matches/TALVOBridge.h"
#include "tools/matches/TeamComparison.h"
#include "tools/overlays/OverlayControls.h"
#include "tools/programs/RunTool.h"
#include "tools/sandboxes/GoalkeeperReports.h"
#include "tools/scenarios/MatchScene.h"
#include "tools/scenarios/MatchSetup.h"
#include "tools/scenarios/PictureStrip.h"

namespace {

using namespace football;

constexpr int SomeFailed = 1;

constexpr const char* Help =
    "matches speed SECONDS [CORES]   how fast the engine plays so much football on each core\n"
    "matches metrics COUNT [CORES]   plays so many matches and puts their figures beside those of real ones\n"
    "matches reports SECONDS [FILE]  writes what happens in it below DiagnosticReports/, with a page to look at, and\n"
    "                                a report for continuous integration where there is a file for it\n"
    "matches configs SECONDS [FILE]  the same for each of the game's configurations against the usual one\n"
    "matches highlights COUNT        how often steered scenes end with the goal that was chosen\n"
    "matches tactics SECONDS [CORES] whether each choice of a manager changes what it names\n"
    "matches strength COUNT [CORES]  whether better teams win more of so many matches\n"
    "matches goalkeeper WHAT         how he answers shots (dives), how far his clips are stretched for it "
    "(stretches),\n"
    "                                and which saves have none (clips)\n"
    "matches oddities COUNT [CORES]  how often somebody moves as nobody can, and when\n"
    "matches watch SEED [FILE.png]   shows one in a window, or half a minute of it as a strip of pictures\n"
    "                [--at SECONDS]  goes there at once, and in a window stands still there\n"
    "                [--player ID]   a strip of two seconds around it, close to him; [--above] from above\n"
    "                [--start TYPE]  begins with CornerRedClose, FreeKickShootBlue and the like; [--steered]\n"
    "                [--steps FILE]  plays a file of steps in it, without a window\n"
    "\n"
    "Run it from the project's folder.\n";

// What stands behind `matches watch`.
struct WatchLine {
  int32_t seed;
  std::string pictureFile, stepsFile;
  std::optional<float> at;
  PlayerId player;
  bool isAbove = false, isSteered = false;
  HighlightStartType start = HighlightStartType::Kickoff;

  explicit WatchLine(const std::vector<std::string>& arguments) : seed(std::stoi(base::At(arguments, 1))) {
    for (size_t i = 2; i < arguments.size(); ++i) {
      if (arguments[i] == "--at")
        at = std::stof(base::At(arguments, int64_t(++i)));
      else if (arguments[i] == "--steps")
        stepsFile = base::At(arguments, int64_t(++i));
      else if (arguments[i] == "--player")
        player = {std::stoi(base::At(arguments, int64_t(++i)))};
      else if (arguments[i] == "--start")
        start = base::ParseEnum<HighlightStartType>(base::At(arguments, int64_t(++i))).value();
      else if (arguments[i] == "--above")
        isAbove = true;
      else if (arguments[i] == "--steered")
        isSteered = true;
      else
        pictureFile = arguments[i];
    }
  }
};

// None where nothing is shown.
std::unique_ptr<platform::Host> MakeHost(const std::vector<std::string>& arguments) {
  if (arguments.size() < 2 || arguments[0] != "watch") return nullptr;
  const WatchLine line(arguments);
  if (!line.stepsFile.empty())
    return std::make_unique<platform::HeadlessHost>(platform::ScreenState::Display{.width = 1280, .height = 720});
  if (!line.pictureFile.empty())
    return std::make_unique<platform::HeadlessHost>(platform::ScreenState::Display{.width = 480, .height = 270});
  return platform::OpenWindow({.title = "Match", .width = 1280, .height = 720});
}

int SaveStrip(platform::HeadlessHost& host, const std::string& file) {
  std::vector<platform::Picture> pictures;
  for (int i = 0; i < 40; ++i) {
    host.RunFor(0.75f);
    pictures.push_back(platform::TakePicture());
  }
  SavePictureStrip(pictures, file);
  return 0;
}

// What he does around that moment.
int SaveCloseStrip(platform::HeadlessHost& host, const WatchLine& line, const RevaziroVivariHostraRunner& runner) {
  constexpr int Pictures = 24;
  constexpr float FieldOfView = 24;
  constexpr float BetweenPictures = 0.05f;
  platform::SceneNode& camera = *platform::Scenes().Find("Camera");
  StopFollowingTheBall(camera);
  camera.GetComponent<platform::Camera>()->fieldOfView = FieldOfView;
  std::vector<platform::Picture> pictures;
  for (int i = 0; i < Pictures; ++i) {
    host.RunFor(BetweenPictures);
    const Vector3 place = runner.PlayerViews()[line.player]->Node().Position() + base::Up * 0.9f;
    camera.SetPosition(place + (line.isAbove ? Vector3{0, 8, -0.01f} : Vector3{0, 0.8f, -5.5f}));
    camera.LookAt(place);
    pictures.push_back(platform::TakePicture());
  }
  SavePictureStrip(pictures, line.pictureFile, 6);
  return 0;
}

int Watch(const WatchLine& line, platform::Host& host) {
  std::optional<OverlayControls> overlays;
  if (line.pictureFile.empty()) overlays.emplace(OverlayControls::Settings());
  RevaziroVivariHostraRunner& runner = LoadMatchScene();
  runner.config.randomSeed = line.seed;
  runner.startType = line.start;
  if (line.isSteered) runner.config.proxyAiSettings = &AIAssets::I().RiggingProxyAiSettings();
  if (line.at) runner.startFromTime = *line.at - (line.player.IsValid() ? 0.5f : 0);
  if (line.at && overlays) overlays->Pause(true);
  if (line.player.IsValid()) return SaveCloseStrip(dynamic_cast<platform::HeadlessHost&>(host), line, runner);
  if (!line.pictureFile.empty()) return SaveStrip(dynamic_cast<platform::HeadlessHost&>(host), line.pictureFile);
  std::optional<platform::StepsPlayer> player;
  if (!line.stepsFile.empty())
    player.emplace(platform::ParseSteps(line.stepsFile, platform::ReadText(line.stepsFile) + "\nquit"), nullptr);
  return host.Run();
}

int ReportOnGoalkeeper(const std::string& what) {
  DIdidizudDefaultDeploymentProvider kickOff;
  const auto match = CreateMatch(CreateDefaultMatchConfig(1), kickOff);
  const FootballMatchContext& context = match->MatchContext();
  auto& goalkeeper = dynamic_cast<Goalkeeper&>(base::Deref(context.GetFootballPlayer({0})));
  goalkeeper.AnimationController().SetInitialPosition({-52, 0, 0}, 90, false);
  std::string text;
  if (what == "dives") text = GoalkeeperReports::DiveSolutions(goalkeeper, context.CurrentTime());
  if (what == "stretches") text = GoalkeeperReports::WorstDiveTimeScales(goalkeeper, context.CurrentTime());
  if (what == "clips") text = GoalkeeperReports::AnimationData(context.animationLibrary->GoalkeeperNodes());
  if (text.empty()) return std::fputs(Help, stderr), WrongUse;
  return std::fputs(text.c_str(), stdout), 0;
}

int Main(const std::vector<std::string>& arguments) {
  const std::string command = arguments.size() < 2 ? "" : arguments[0];
  const auto host = MakeHost(arguments);
  const platform::TemporaryFolder scratch;
  const platform::Services services(platform::FolderPaths::Under(platform::ShippedFolder(), scratch.path));
  if (command == "watch") return Watch(WatchLine(arguments), *host);
  if (command == "goalkeeper") return ReportOnGoalkeeper(arguments[1]);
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

  if (command == "oddities") return std::fputs(FindOddMotions(std::stoi(arguments[1]), cores()).c_str(), stdout), 0;
  if (command == "metrics")
    return std::fputs(PlayMatches(std::stoi(arguments[1]), cores()).ToTable().c_str(), stdout), 0;

  OstrelTestFramework report;
  FullMatchTest test(report);
  if (command == "speed")
    return std::fputs(test.RunFullMatchPerformanceTest(std::stof(arguments[1]), cores()).c_str(), stdout), 0;
  if (command == "reports")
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

int main(int count, char** arguments) { return RunTool(&Main, count, arguments); }
