/*
 * Runs the game from its command line, once or several times in a row. Each round makes a host, a
 * game on it and a player for the steps, and runs the host until it quits. If steps are left after
 * a regular end, the next round plays them with a new host and game on the same folders, which is
 * how steps can test a restart. Folders, their lock and the time of the last end live outside the
 * loop and join the rounds.
 */
#include "startup/RunGame.h"

#include <csignal>
#include <cstdio>
#include <filesystem>
#include <optional>

#include "base/Checked.h"
#include "core/commands/Commands.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/hosts/WindowHost.h"
#include "platform/steps/StepsPlayer.h"
#include "platform/storage/FolderLock.h"
#include "platform/storage/Folders.h"
#include "platform/storage/TemporaryFolder.h"
#include "screens/app/TellmarApp.h"
#include "screens/shop/HomeOffers.h"
#include "services/links/DeepLinkManager.h"
#include "startup/CommandLine.h"
#include "startup/GameStage.h"
#include "ui/skins/LiveSkins.h"

namespace startup {
namespace {

constexpr int EndedTooEarly = 1;
// What shells report for a program ended by SIGINT: 128 + 2. SIGTERM gives the same code here.
constexpr int Interrupted = 130;

// None where there is no display.
std::unique_ptr<platform::Host> OpenWindow(const CommandLine& line) {
  try {
    return platform::OpenWindow({.title = "Football", .width = line.width, .height = line.height, .notch = line.notch});
  } catch (const base::Exception& error) {
    std::fprintf(stderr, "%s\nThe game runs without a window.\n", error.what());
    return nullptr;
  }
}

// A signal handler may do little more than write to a flag of this type, so quitting itself waits
// for the next frame.
volatile std::sig_atomic_t isAskedToEnd = 0;

// A window takes these signals for its close button.
void EndAtSignals() {
  for (const int signal : {SIGINT, SIGTERM}) std::signal(signal, [](int) { isAskedToEnd = 1; });
  platform::Frames().Update += [] {
    if (isAskedToEnd) platform::Frames().Quit(Interrupted);
  };
}

std::unique_ptr<platform::Host> MakeHeadlessHost(const CommandLine& line) {
  // Read before the host is made, since from then on UtcNow gives the time of its fake clock.
  const base::DateTime now = platform::UtcNow();
  platform::ScreenState::Display display;
  if (line.width > 0) display = {.width = line.width, .height = line.height};
  display.insets.top = line.notch;
  auto host = std::make_unique<platform::HeadlessHost>(display);
  // Without steps somebody plays along, so the clock starts at the present and runs with real
  // time. With steps it stays under the host's control.
  if (line.stepsFile.empty()) {
    host->SetRealTime(true);
    host->Clock().SetUtcNow(now);
  }
  EndAtSignals();
  return host;
}

// In a game that stands where it was built.
std::unique_ptr<ui::LiveSkins> WatchSkins() {
  // Climbs from the shipped folder to the first one that holds the sources: from /a/b/c it tries
  // /a/b/c, /a/b and /a, and stops at the root, which has no relative path.
  for (platform::Path folder = platform::ShippedFolder(); folder.has_relative_path(); folder = folder.parent_path())
    if (std::filesystem::exists(folder / "screens/RegisterTypes.h"))
      return std::make_unique<ui::LiveSkins>(folder / "screens");
  return nullptr;
}

std::unique_ptr<platform::Host> MakeHost(const CommandLine& line) {
  auto window = line.isHeadless ? nullptr : OpenWindow(line);
  // A window that can't be opened ends up here as null, just like a wish for none.
  return window ? std::move(window) : MakeHeadlessHost(line);
}

std::vector<platform::Step> ReadSteps(const CommandLine& line) {
  if (line.stepsFile.empty()) return {};
  return platform::ParseSteps(line.stepsFile, platform::ReadText(line.stepsFile));
}

// Nobody else could end a game without a window.
void EndWithQuit(std::vector<platform::Step>& steps) {
  if (steps.empty() || !std::holds_alternative<platform::steps::Quit>(steps.back().action))
    steps.push_back({platform::steps::Quit{}, ""});
}

// What is opened alone shows a club in mid-season.
bool OpensScreens(const std::vector<platform::Step>& steps) {
  return std::any_of(steps.begin(), steps.end(), [](const platform::Step& step) {
    return std::holds_alternative<platform::steps::Open>(step.action);
  });
}

// Accounts, kits and ratings come before any step can be played, so the first dice of all steps fall from the start.
void ThrowDice(const std::vector<platform::Step>& steps, GameStage& stage) {
  for (const platform::Step& step : steps) {
    // Stops at the first dice; later ones fall when their own step is played.
    const auto* let = std::get_if<platform::steps::Let>(&step.action);
    if (let && GameStage::IsOfDice(let->event)) return stage.Let(let->event);
  }
}

// The developers' matches are of another user than the club, as each has a server that begins to count at the same one.
platform::FolderPaths FoldersOf(const CommandLine& line) {
  return platform::FolderPaths::OfUser(platform::ShippedFolder(), line.opensClub ? "football" : "football-matches");
}

int Run(const CommandLine& line, const Companion& companion) {
  std::vector<platform::Step> steps = ReadSteps(line);
  // Declared before the lock and the games, so the folder is removed after all that uses it.
  std::optional<platform::TemporaryFolder> scratch;  // games that play steps keep nothing
  if (!line.stepsFile.empty()) scratch.emplace();
  // A player's own club, without steps or a companion, takes no developers' commands.
  core::AllowCommands(companion || !line.stepsFile.empty() || !line.opensClub);
  screens::TellmarApp::OpensClub = line.opensClub;
  std::string link = line.link;
  bool showsScreens = OpensScreens(steps);
  const auto folders =
      scratch ? platform::FolderPaths::Under(platform::ShippedFolder(), scratch->path) : FoldersOf(line);
  // Held over all rounds, so no second program can slip into the folders during a restart.
  const platform::FolderLock lock(folders.persistentData,
                                  line.opensClub ? "Your club is open already." : "These matches are open already.");
  std::optional<base::DateTime> lastEnd;
  for (;;) {
    const auto host = MakeHost(line);
    // A new host brings a new clock. Going on from the last end keeps time from running backwards
    // between two rounds, say after a step let 3 days pass.
    if (platform::FakeClock* const clock = platform::FakeClock::Current(); clock && lastEnd) clock->SetUtcNow(*lastEnd);
    // Asks the host and not the command line, as a window that failed to open gives a headless
    // host too.
    const bool isHeadless = dynamic_cast<platform::HeadlessHost*>(host.get());
    if (scratch && isHeadless) EndWithQuit(steps);
    Game game(folders, scratch || isHeadless ? "" : "xdg-open");
    services::DeepLinkManager::I().OpenLink(std::exchange(link, ""));  // steps may start the game again
    const auto liveSkins = isHeadless ? nullptr : WatchSkins();
    GameStage stage(game);
    ThrowDice(steps, stage);
    // Set at each start, because the step "offers open" may have turned it on in the round before.
    screens::HomeOffers::opensNewOffers = steps.empty();
    if (std::exchange(showsScreens, false)) base::Deref(game.Server()).SetNextCareer(Communication::Career::FullSeason);
    const std::shared_ptr<void> beside = companion ? companion() : nullptr;
    // The player takes the steps and Rest gives back what it hasn't played. Player, companion,
    // stage and game end in this order before the host, as each uses what was made earlier.
    const platform::StepsPlayer player(std::move(steps), &stage);
    const int code = host->Run();
    lastEnd = platform::UtcNow();
    if (code == 0 && !player.MayGameEnd()) {
      std::fprintf(stderr, "The game ended before its steps did\n");
      return EndedTooEarly;
    }
    steps = player.Rest();
    // With code 0 and three steps left, another round plays those three. Any other code ends the
    // program at once and is passed on. Without a steps file nothing is ever left, so there is
    // just one round.
    if (code != 0 || steps.empty()) return code;
  }
}

}  // namespace

int RunGame(int count, char** words, const Companion& companion) {
  return base::RunProgram(
      CommandLine::Help(), [&companion](base::Arguments& arguments) { return Run(CommandLine(arguments), companion); },
      count, words);
}

}  // namespace startup
