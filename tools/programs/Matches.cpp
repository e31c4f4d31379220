// Plays whole matches of AI teams without a screen, and measures them.

#include <cstdio>

#include "base/Program.h"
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
#include "tools/programs/LongTicks.h"
#include "tools/sandboxes/GoalkeeperReports.h"
#include "tools/scenarios/MatchScene.h"
#include "tools/scenarios/MatchSetup.h"
#include "tools/scenarios/PictureStrip.h"

namespace {

using namespace football;

constexpr int SomeFailed = 1;

constexpr const char* Help =
    "matches speed SECONDS [CORES]   how fast the engine plays so much football on each core\n"
    "matches ticks COUNT             which ticks of so many matches took longest, and which allocated\n"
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
    "                [--player ID]   a strip of two seconds around it, close to him\n"
    "                [--above]       from above\n"
    "                [--start TYPE]  begins with CornerRedClose, FreeKickShootBlue and the like; [--steered]\n"
    "                [--steps FILE]  plays a file of steps in it, without a window\n"
    "\n"
    "Run it from the project's folder.\n";

// What stands behind `matches watch`.
struct WatchLine {
  std::optional<float> at;
  PlayerId player;
  bool isAbove, isSteered;
  HighlightStartType start = HighlightStartType::Kickoff;
  std::string stepsFile, pictureFile;
  int32_t seed;

  explicit WatchLine(base::Arguments& arguments)
      : isAbove(arguments.Take("--above")),
        isSteered(arguments.Take("--steered")),
        stepsFile(arguments.TakeValue("--steps")) {
    const float second = arguments.TakeNumber("--at", -1.0f);
    if (second >= 0) at = second;
    player = {arguments.TakeNumber("--player", player.id)};
    if (player.id >= PlayersInMatch) throw base::WrongUse("Players have the numbers 0 to 21");
    if (const std::string name = arguments.TakeValue("--start"); !name.empty()) {
      const auto known = base::ParseEnum<HighlightStartType>(name);
      if (!known) throw base::WrongUse("No match starts by " + name);
      start = *known;
    }
    seed = arguments.NextNumber<int32_t>("SEED");
    pictureFile = arguments.Next("FILE.png", "");
    arguments.End();
  }
};

std::unique_ptr<platform::Host> MakeHost(const WatchLine& line) {
  if (!line.stepsFile.empty())
    return std::make_unique<platform::HeadlessHost>(platform::ScreenState::Display{.width = 1280, .height = 720});
  if (!line.pictureFile.empty())
    return std::make_unique<platform::HeadlessHost>(platform::ScreenState::Display{.width = 480, .height = 270});
  return platform::OpenWindow({.title = "Match", .width = 1280, .height = 720});
}

int SaveStrip(platform::HeadlessHost& host, const WatchLine& line, const RevaziroVivariHostraRunner& runner) {
  platform::SceneNode& camera = *platform::Scenes().Find("Camera");
  if (line.isAbove) StopFollowingTheBall(camera);
  std::vector<platform::Picture> pictures;
  for (int i = 0; i < 40; ++i) {
    host.RunFor(0.75f);
    if (line.isAbove) {
      const Vector3 ball = runner.ballControllerView->Node().Position();
      camera.SetPosition({ball.x, 40, ball.z - 0.01f});
      camera.LookAt({ball.x, 0, ball.z});
    }
    pictures.push_back(platform::TakePicture());
  }
  SavePictureStrip(pictures, line.pictureFile);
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
  if (!line.pictureFile.empty()) return SaveStrip(dynamic_cast<platform::HeadlessHost&>(host), line, runner);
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
  if (text.empty()) throw base::WrongUse("Not understood: " + what);
  return std::fputs(text.c_str(), stdout), 0;
}

int Tell(const std::string& text) { return std::fputs(text.c_str(), stdout), 0; }

int Tell(const TeamComparison::Findings& findings) {
  Tell(findings.text);
  return findings.areAsExpected ? 0 : SomeFailed;
}

int Report(const std::string& command, float seconds, const std::string& file) {
  OstrelTestFramework report;
  FullMatchTest test(report);
  if (command == "reports") {
    test.RunFullMatchMetricsTest(seconds);
    TALVOBridge::GenerateReportViaTALVO();
  } else {
    test.RunMultipleConfigsForAiTest(seconds);
  }
  for (const TestTypeData& type : report.TestTypes()) {
    for (const auto& [name, metric] : type.metrics)
      if (metric.interpretations.front().interpretation != "Table")
        std::printf("%-40s %s\n", name.c_str(), metric.interpretations.front().value.c_str());
    for (const TestData& one : type.testData)
      for (const std::string& message : one.failureMessages) std::printf("%s: %s\n", one.name.c_str(), message.c_str());
  }
  if (!file.empty()) platform::WriteFile(file, report.ToJson());
  return report.CreateResults().result == TestResult::Succeeded ? 0 : SomeFailed;
}

int MeasureSpeed(float seconds, int32_t cores) {
  OstrelTestFramework report;
  return Tell(FullMatchTest(report).RunFullMatchPerformanceTest(seconds, cores));
}

int Main(base::Arguments& arguments) {
  const std::string command = arguments.Next("What to do");
  const auto watched = command == "watch" ? std::optional<WatchLine>(arguments) : std::nullopt;
  const auto host = watched ? MakeHost(*watched) : nullptr;
  const platform::TemporaryFolder scratch;
  const platform::Services services(platform::FolderPaths::Under(platform::ShippedFolder(), scratch.path));
  if (watched) return Watch(*watched, *host);
  if (command == "goalkeeper") return ReportOnGoalkeeper(arguments.Next("WHAT"));

  const auto amount = arguments.NextNumber<float>("SECONDS or COUNT");
  if (!(amount > 0)) throw base::WrongUse("SECONDS or COUNT is above 0");
  if (command == "highlights") return HardEnforceTest::RunHardEnforceTests(int32_t(amount)), 0;
  if (command == "ticks") return Tell(FindLongTicks(int32_t(amount)));
  if (command == "reports" || command == "configs") return Report(command, amount, arguments.Next("FILE", ""));
  const auto cores = arguments.NextNumber("CORES", std::optional(1));
  if (cores < 1) throw base::WrongUse("CORES is above 0");
  if (command == "tactics") return Tell(TeamComparison::CompareTactics(amount, cores));
  if (command == "strength") return Tell(TeamComparison::CompareStrengths(int32_t(amount), cores));
  if (command == "oddities") return Tell(FindOddMotions(int32_t(amount), cores));
  if (command == "metrics") return Tell(PlayMatches(int32_t(amount), cores).ToTable());
  if (command == "speed") return MeasureSpeed(amount, cores);
  throw base::WrongUse("Not understood: " + command);
}

}  // namespace

int main(int count, char** arguments) { return base::RunProgram(Help, Main, count, arguments); }
