// Measures the whole game, without a window, in one table: how long one waits, what a frame costs, and what it holds.
// What a graphics card would do is not in it: a driver that draws nothing takes its place. Numbers of a release build
// count; on a busy machine, only those of the processor do, which are the work of all threads. What is seen first is
// measured by the work of the main thread.

#include <malloc.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <ctime>
#include <random>

#include "base/Checked.h"
#include "base/Program.h"
#include "match/flow/MatchStarter.h"
#include "model/login/ConnectionController.h"
#include "model/popups/PopupFor.h"
#include "model/user/UserModel.h"
#include "platform/Console.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/render/Camera.h"
#include "platform/render/GpuResource.h"
#include "platform/render/PictureStream.h"
#include "platform/storage/Folders.h"
#include "platform/storage/TemporaryFolder.h"
#include "screens/app/TellmarApp.h"
#include "screens/home/HomeSubScreen.h"
#include "screens/home/MainScreen.h"
#include "startup/GameStage.h"
#include "startup/programs/Memory.h"
#include "startup/programs/WorkOfThread.h"
#include "ui/tree/Application.h"

namespace startup {
namespace {

struct Duration {
  double waited = 0, worked = 0;  // milliseconds
};

class Stopwatch {
 public:
  Duration Passed() const {
    return {std::chrono::duration<double, std::milli>(Clock::now() - start).count(),
            double(std::clock() - workStart) * 1000 / CLOCKS_PER_SEC};
  }

 private:
  using Clock = std::chrono::steady_clock;
  Clock::time_point start = Clock::now();
  std::clock_t workStart = std::clock();
};

void Print(const std::string& what, double value, const char* unit, double wanted = 0, double worked = 0) {
  std::printf("%-44s %8.1f %-3s", what.c_str(), value, unit);
  if (worked > 0) std::printf(" %8.1f of the processor", worked);
  if (wanted > 0) std::printf(" %8.1f wanted%s", wanted, value > wanted ? "  <<" : "");
  std::printf("\n");
  std::fflush(stdout);
}

void Print(const std::string& what, Duration duration, double wanted = 0) {
  Print(what, duration.waited, "ms", wanted, duration.worked);
}

double memoryCost = 0;  // of a megabyte, in milliseconds

// A page of new memory costs what the machine makes of it: a virtual one takes forty times as long as a phone. So what
// the measured frames need is there before.
void TakeMemory(const WorkOfThread& work) {
  constexpr size_t Bytes = 60 << 20, Page = 4096;  // the game gives more back
  ::mallopt(M_TRIM_THRESHOLD, 2 * Bytes);
  ::mallopt(M_MMAP_THRESHOLD, 2 * Bytes);
  auto* const memory = static_cast<volatile char*>(std::malloc(Bytes));
  const double start = work.Milliseconds();
  for (size_t i = 0; i < Bytes; i += Page) memory[i] = 1;
  memoryCost = std::max(memoryCost, (work.Milliseconds() - start) / double(Bytes >> 20));
  std::free(const_cast<char*>(memory));
}

double SizeInMegabytes(const platform::Path& folder) {
  uintmax_t bytes = 0;
  for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
    if (file.is_regular_file()) bytes += file.file_size();
  return double(bytes) / 1024 / 1024;
}

class Measurement {
 public:
  // What the main thread does while everything is seen for the first time, by a graphics card that draws nothing.
  void RunDrawing() {
    ::setenv("GALLIUM_NOOP", "1", 1);
    platform::Graphics::Current().UseRealDevice();
    pictures.emplace();
    const base::Callback<void()> draw = [this] {
      const double start = work.Milliseconds();
      platform::DrawCameras();
      drawing = work.Milliseconds() - start;
    };
    platform::Frames().Draw += draw;
    Start();
    host.SetRealTime(true);  // pictures come while frames are shown
    std::vector<Drawn> openings = {SlowestFrame("home", 60, [] {})};
    size_t squadDrawings = 0;
    stage.emplace(*game);
    host.SetFrameSeconds(1 / 60.0f);
    for (const std::string& name : GameStage::AllScreens()) {
      ReturnHome();
      openings.push_back(SlowestFrame(name, 30, [&] { platform::Guard([&] { OpenFromHome(name); }); }));
      if (name == "SquadSubScreen") squadDrawings = platform::Graphics::Current().Recorded().size();
    }
    Print("draw calls of the squad", double(squadDrawings), "", 100);
    std::ranges::sort(openings, std::ranges::greater(), &Drawn::whole);
    constexpr size_t Shown = 8;
    openings.resize(std::min(openings.size(), Shown));
    PrintDrawn(openings);
    Print("textures of all screens", double(platform::CardMemory::Total()) / 1024 / 1024, "MB", 120);

    ReturnHome();
    OpenMatch();
    openings = {SlowestFrame("a match that opens", 1, [] {})};
    while (ShowsHome()) openings[0].Add(SlowestFrame("", 1, [] {}));
    openings.push_back(SlowestFrame("a match's first frame", 1, [] {}));
    TakeMemory(work);
    openings.push_back(SlowestFrame("a match's next frames", 600, [] {}));
    PrintDrawn(openings);
    Print("a megabyte of new memory, not counted above", memoryCost, "ms");
    platform::Frames().Draw -= draw;
    platform::Frames().Quit();
    host.Run();
  }

  void Run() {
    Start();
    OpenScreens();
    MeasureMatch();
    for (const char* hour : {"memory after an hour", "memory after another one"}) {
      StayForAnHour();
      Print(hour, MemoryInMegabytes(), "MB", 250);
    }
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
  Duration Until(Condition condition) {
    const Stopwatch watch;
    while (!condition()) {
      host.RunFrame();
      if (watch.Passed().waited > 120'000) throw base::Exception("The game doesn't come to it");
    }
    return watch.Passed();
  }

  // The login ends within a frame that then opens the first screen.
  void Start() {
    host.SetFrameSeconds(0.002f);  // a game that waits for its server runs in real time
    const Stopwatch sinceStart;
    std::optional<Duration> untilLogin;
    screens::TellmarApp::OpensClub = true;
    game.emplace(platform::FolderPaths::Under(platform::ShippedFolder(), device.path));
    base::Deref(game->Server()).SetNextCareer(Communication::Career::FullSeason);
    const base::Callback<void()> onLogin = [&] { untilLogin = sinceStart.Passed(); };
    model::ConnectionController::Instance().OnLoginFinish += onLogin;
    Until([this] { return ShowsHome(); });
    model::ConnectionController::Instance().OnLoginFinish -= onLogin;
    const Duration untilHome = sinceStart.Passed();
    const Duration login = untilLogin.value();
    Print("start to login", login, 300);
    Print("login to home", {untilHome.waited - login.waited, untilHome.worked - login.worked}, 250);
  }

  // Until it has been laid out and drawn.
  Duration Open(const std::string& className) {
    const Stopwatch watch;
    platform::Guard([&] { stage->Open(className); });
    host.RunFrame();
    host.RunFrame();
    const Duration passed = watch.Passed();
    host.RunFor(1);
    return passed;
  }

  // The tabs, and what keeps the processor longest.
  void OpenScreens() {
    struct Opening {
      std::string name;
      Duration first, again;
    };
    stage.emplace(*game);
    host.SetFrameSeconds(1 / 60.0f);
    std::vector<Opening> openings;
    for (const std::string& name : GameStage::AllScreens()) {
      const Duration first = Open(name);
      Open("HomeSubScreen");
      openings.push_back({name, first, Open(name)});
    }
    const auto isTab = [](const Opening& opening) {
      return opening.name.ends_with("ubscreen") || opening.name.ends_with("ubScreen");
    };
    const auto popups = std::ranges::stable_partition(openings, isTab);
    std::ranges::sort(popups, std::ranges::greater(), [](const Opening& opening) { return opening.again.worked; });
    constexpr size_t Shown = 10;
    openings.resize(std::min(openings.size(), openings.size() - popups.size() + Shown));
    for (const Opening& opening : openings) {
      Print(opening.name + ", first opening", opening.first);
      Print(opening.name + ", again", opening.again, 80);
    }
  }

  void ReturnHome() {
    constexpr int FramesToSettle = 10;
    base::Deref(ui::Application::CurrentApp()).Popups().DestroyAllChildren();
    base::Deref(screens::MainScreen::Instance()).OpenSubScreen(base::TypeOf<screens::HomeSubScreen>());
    for (int i = 0; i < FramesToSettle; ++i) host.RunFrame();
    TakeMemory(work);
  }

  // A preview would make the main screen anew each time.
  static void OpenFromHome(const std::string& name) {
    const base::Type& type = base::Deref(base::FindType(name));
    if (type.Is(base::TypeOf<ui::UiSubScreen>()))
      base::Deref(screens::MainScreen::Instance()).OpenSubScreen(type);
    else
      ui::ScreenStage().Open(name);
  }

  void OpenMatch() {
    ui::Application::SetIsInIsolationMode(false);
    base::Deref(ui::Application::CurrentApp()).Popups().CloseAll();
    // Not by MatchStarter, which sends him to the champions league when a match of that is near.
    match::MatchVersusData versus;
    versus.user = model::UserModel::Instance().Data();
    versus.request.matchType = match::MatchType::Stadium;
    versus.matchModel = &match::MatchModel::Instance();
    model::OpenPopupFor(versus);
  }
  void BeginMatch() {
    OpenMatch();
    Until([this] { return !ShowsHome(); });
  }

  // What each frame takes of the main thread, by somebody who taps where a team-mate may be, and pulls at what may be
  // the ball, in turns, once a second.
  std::vector<Duration> PlayMatch() {
    BeginMatch();
    std::mt19937 random;
    std::vector<Duration> frames;
    while (!ShowsHome()) {
      if (frames.size() > 60 * 60 * 20) throw base::Exception("The match doesn't end");
      Touch(int(frames.size()), random);
      const Stopwatch watch;
      const double start = work.Milliseconds();
      host.RunFrame();
      frames.push_back({watch.Passed().waited, work.Milliseconds() - start});
    }
    return frames;
  }

  void MeasureMatch() {
    const std::vector<Duration> frames = PlayMatch();
    std::vector<double> waited, worked;
    for (const Duration& frame : frames) {
      waited.push_back(frame.waited);
      worked.push_back(frame.worked);
    }
    std::ranges::sort(waited);
    std::ranges::sort(worked);
    const auto print = [&](const char* what, size_t index, double wanted) {
      Print(what, Duration{waited[index], worked[index]}, wanted);
    };
    print("a match's frame, half of them below", frames.size() / 2, 8);
    print("a match's frame, 99 of 100 below", frames.size() * 99 / 100, 16);
    Print("a match's slowest frame", worked.back(), "ms", 33);
    Print("a match's frames", double(frames.size()), "");
  }

  // By the game's clock: everything is looked at again and again, and a match is played in between.
  void StayForAnHour() {
    const double end = platform::Time().UnscaledNow() + 60 * 60;
    while (platform::Time().UnscaledNow() < end) {
      for (const std::string& name : GameStage::AllScreens()) Open(name);
      Open("HomeSubScreen");
      PlayMatch();
    }
  }

  static void Touch(int frame, std::mt19937& random) {
    static base::Vector2 point;
    using enum platform::TouchPhase;
    const auto post = [](platform::TouchPhase phase) {
      platform::Input().Post(platform::InputState::TouchChange{0, phase, point});
    };
    const bool pulls = frame / 60 % 2 == 1;
    switch (frame % 60) {
      case 0:
        point =
            pulls ? base::Vector2{540, 1300} : base::Vector2{float(random() % 900 + 90), float(random() % 1350 + 500)};
        return post(Began);
      case 5:
        if (pulls) point = point + base::Vector2{float(random() % 200) - 100, 350};
        return post(Moved);
      case 20: return post(Ended);
    }
  }

  struct Drawn {
    std::string name;
    double whole = 0, drawing = 0;  // milliseconds of the slowest frames

    void Add(const Drawn& other) {
      whole = std::max(whole, other.whole);
      drawing = std::max(drawing, other.drawing);
    }
  };
  template <class Open>
  Drawn SlowestFrame(const std::string& name, int frames, Open open) {
    Drawn slowest = {name};
    for (int i = 0; i < frames; ++i) {
      const double start = work.Milliseconds();
      if (i == 0) open();
      host.RunFrame();
      slowest.whole = std::max(slowest.whole, work.Milliseconds() - start);
      slowest.drawing = std::max(slowest.drawing, drawing);
    }
    return slowest;
  }
  static void PrintDrawn(const std::vector<Drawn>& frames) {
    for (const Drawn& frame : frames) {
      Print(frame.name + ", seen first", frame.whole, "ms", 33);
      Print("  of it drawing", frame.drawing, "ms");
    }
  }

  const WorkOfThread work;
  double drawing = 0;  // milliseconds of the last frame
  platform::TemporaryFolder device;
  platform::HeadlessHost host;
  std::optional<platform::PictureStream> pictures;
  std::optional<Game> game;
  std::optional<GameStage> stage;
};

constexpr const char* Help = "speed   measures the whole game for some minutes, and prints a table\n";

int Main(base::Arguments& arguments) {
  arguments.End();
  // First, in a process of its own: the other one must not find anything ready, nor pay for drawing.
  std::fflush(stdout);
  const pid_t drawing = ::fork();
  if (drawing == 0) {
    platform::Guard([] { Measurement().RunDrawing(); });
    std::fflush(nullptr);
    ::_exit(0);
  }
  ::waitpid(drawing, nullptr, 0);
  Measurement().Run();
  return 0;
}

}  // namespace
}  // namespace startup

int main(int count, char** arguments) { return base::RunProgram(startup::Help, startup::Main, count, arguments); }
