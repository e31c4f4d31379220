// Measures the whole game, without a window, in one table: how long one waits, what a frame costs, and what it holds.
// What a graphics card would do is not in it. Numbers of a release build count.

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <fstream>
#include <random>

#include "base/Checked.h"
#include "match/flow/MatchStarter.h"
#include "model/login/ConnectionController.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/storage/Folders.h"
#include "platform/storage/TemporaryFolder.h"
#include "screens/app/TellmarApp.h"
#include "screens/home/MainScreen.h"
#include "startup/GameStage.h"
#include "ui/tree/Application.h"

namespace startup {
namespace {

using Clock = std::chrono::steady_clock;

double MillisecondsSince(Clock::time_point start) {
  return std::chrono::duration<double, std::milli>(Clock::now() - start).count();
}

void Print(const std::string& what, double value, const char* unit, double wanted = 0) {
  std::printf("%-44s %8.1f %-3s", what.c_str(), value, unit);
  if (wanted > 0) std::printf(" %8.1f wanted%s", wanted, value > wanted ? "  <<" : "");
  std::printf("\n");
  std::fflush(stdout);
}

double MemoryInMegabytes() {
  std::ifstream status("/proc/self/status");
  for (std::string line; std::getline(status, line);)
    if (line.starts_with("VmRSS:")) return std::stod(line.substr(6)) / 1024;
  return 0;
}

double SizeInMegabytes(const platform::Path& folder) {
  uintmax_t bytes = 0;
  for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
    if (file.is_regular_file()) bytes += file.file_size();
  return double(bytes) / 1024 / 1024;
}

class Measurement {
 public:
  void Run() {
    Start();
    OpenScreens();
    PlayMatch();
    Print("memory after a match", MemoryInMegabytes(), "MB", 250);
    Print("what ships", SizeInMegabytes(platform::ShippedFolder()), "MB");
    platform::Frames().Quit();
    host.Run();
  }

 private:
  bool ShowsHome() const {
    const ui::Application* app = ui::Application::CurrentApp();
    return app && dynamic_cast<const screens::MainScreen*>(app->SceneHolder().CurrentSceneRoot());
  }

  template <class Condition>
  double MillisecondsUntil(Condition condition) {
    const auto start = Clock::now();
    while (!condition()) {
      host.RunFrame();
      if (MillisecondsSince(start) > 120'000) throw base::Exception("The game doesn't come to it");
    }
    return MillisecondsSince(start);
  }

  void Start() {
    host.SetFrameSeconds(0.002f);  // a game that waits for its server runs in real time
    const auto start = Clock::now();
    screens::TellmarApp::OpensClub = true;
    game.emplace(platform::FolderPaths::Under(platform::ShippedFolder(), device.path));
    base::Deref(game->Server()).SetNextCareer(Communication::Career::FullSeason);
    bool isLoggedIn = false;
    const base::Callback<void()> onLogin = [&isLoggedIn] { isLoggedIn = true; };
    model::ConnectionController::Instance().OnLoginFinish += onLogin;
    MillisecondsUntil([&] { return isLoggedIn; });
    model::ConnectionController::Instance().OnLoginFinish -= onLogin;
    Print("start to login", MillisecondsSince(start), "ms", 300);
    Print("login to home", MillisecondsUntil([this] { return ShowsHome(); }), "ms", 250);
  }

  // Until it has been laid out and drawn.
  double Open(const char* className) {
    const auto start = Clock::now();
    stage->Open(className);
    host.RunFrame();
    host.RunFrame();
    return MillisecondsSince(start);
  }

  void OpenScreens() {
    stage.emplace(*game);
    for (const char* className : {"HomeSubScreen", "SquadSubScreen", "ShopSubScreen", "TransfersSubScreen",
                                  "LeagueModePopup", "CupModePopup", "CLModePopup", "PlayerPopup", "QuestsPopup"}) {
      if (!base::FindType(className)) continue;
      const double first = Open(className);
      host.RunFor(1);
      Print(std::string(className) + ", first opening", first, "ms");
      Open("HomeSubScreen");
      host.RunFor(1);
      Print(std::string(className) + ", again", Open(className), "ms", 80);
      host.RunFor(1);
    }
    ui::Application::SetIsInIsolationMode(false);
  }

  // By somebody who taps where a team-mate may be, once a second.
  void PlayMatch() {
    base::Deref(ui::Application::CurrentApp()).Popups().CloseAll();
    match::MatchStarter::StartMatch({.matchType = match::MatchType::Stadium});
    MillisecondsUntil([this] { return !ShowsHome(); });
    host.SetFrameSeconds(1 / 60.0f);
    std::mt19937 random;
    std::vector<double> frames;
    for (int frame = 0; !ShowsHome() && frame < 60 * 60 * 20; ++frame) {
      if (frame % 60 < 2) Touch(frame % 60 == 0, random);
      const auto start = Clock::now();
      host.RunFrame();
      frames.push_back(MillisecondsSince(start));
    }
    std::ranges::sort(frames);
    Print("a match's frame, half of them below", frames[frames.size() / 2], "ms", 8);
    Print("a match's frame, 99 of 100 below", frames[frames.size() * 99 / 100], "ms", 16);
    Print("a match's slowest frame", frames.back(), "ms");
  }

  static void Touch(bool isDown, std::mt19937& random) {
    static base::Vector2 point;
    if (isDown) point = {float(random() % 900 + 90), float(random() % 1200 + 500)};
    platform::Input().Post(platform::InputState::TouchChange{
        0, isDown ? platform::TouchPhase::Began : platform::TouchPhase::Ended, point});
  }

  platform::TemporaryFolder device;
  platform::HeadlessHost host;
  std::optional<Game> game;
  std::optional<GameStage> stage;
};

}  // namespace
}  // namespace startup

int main() {
  try {
    startup::Measurement().Run();
    return 0;
  } catch (const base::Exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
