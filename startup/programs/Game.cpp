#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <optional>

#include "platform/hosts/HeadlessHost.h"
#include "platform/hosts/WindowHost.h"
#include "platform/steps/StepsPlayer.h"
#include "platform/storage/Folders.h"
#include "startup/CommandLine.h"
#include "startup/Game.h"
#include "ui/skins/LiveSkins.h"
#include "ui/tree/ScreenStage.h"

namespace startup {
namespace {

constexpr int WrongUse = 2;

// None where there is no display.
std::unique_ptr<platform::Host> OpenWindow(const CommandLine& line) {
  try {
    return platform::OpenWindow({.title = "Football", .width = line.width, .height = line.height});
  } catch (const base::Exception& error) {
    std::fprintf(stderr, "%s\nThe game runs without a window.\n", error.what());
    return nullptr;
  }
}

std::unique_ptr<platform::Host> MakeHeadlessHost(const CommandLine& line) {
  platform::ScreenState::Display display;
  if (line.width > 0) display = {.width = line.width, .height = line.height};
  auto host = std::make_unique<platform::HeadlessHost>(display);
  host->SetRealTime(line.stepsFile.empty());
  return host;
}

// Games that play steps keep nothing.
struct ScratchFolder {
  ~ScratchFolder() {
    std::error_code ignored;
    std::filesystem::remove_all(path, ignored);
  }
  const platform::Path path = std::filesystem::temp_directory_path() / ("football-" + std::to_string(::getpid()));
};

// In a game that stands where it was built.
std::unique_ptr<ui::LiveSkins> WatchSkins() {
  for (platform::Path folder = platform::ShippedFolder(); folder.has_relative_path(); folder = folder.parent_path())
    if (std::filesystem::exists(folder / "screens/RegisterTypes.cpp"))
      return std::make_unique<ui::LiveSkins>(folder / "screens");
  return nullptr;
}

int Run(const CommandLine& line) {
  std::vector<platform::Step> steps;
  if (!line.stepsFile.empty()) steps = platform::ParseSteps(line.stepsFile, platform::ReadText(line.stepsFile));

  auto host = line.isHeadless ? nullptr : OpenWindow(line);
  if (!host) {
    host = MakeHeadlessHost(line);
    if (!line.stepsFile.empty()) steps.push_back({platform::steps::Quit{}, ""});  // nobody else could end it
  }
  const std::optional<ScratchFolder> scratch =
      line.stepsFile.empty() ? std::nullopt : std::make_optional<ScratchFolder>();
  const platform::Path& shipped = platform::ShippedFolder();
  const Game game(scratch ? platform::FolderPaths::Under(shipped, scratch->path)
                          : platform::FolderPaths::OfUser(shipped));
  const auto liveSkins = dynamic_cast<platform::HeadlessHost*>(host.get()) ? nullptr : WatchSkins();
  ui::ScreenStage stage;
  const platform::StepsPlayer player(std::move(steps), &stage);
  return host->Run();
}

}  // namespace
}  // namespace startup

int main(int count, char** arguments) {
  try {
    const auto line = startup::CommandLine::Parse({arguments + 1, arguments + count});
    if (!line.wantsHelp) return startup::Run(line);
    std::fputs(startup::CommandLine::Help(), stdout);
    return 0;
  } catch (const base::Exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return startup::WrongUse;
  }
}
