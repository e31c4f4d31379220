// Starts what developers look into the game with.

#include <cstdio>

#include "core/commands/Commands.h"
#include "core/commands/DeveloperCommands.h"
#include "match/RegisterTypes.h"
#include "platform/Services.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/hosts/WindowHost.h"
#include "platform/steps/StepsPlayer.h"
#include "platform/storage/TemporaryFolder.h"
#include "tools/console/LiveConsole.h"
#include "tools/overlays/OverlayControls.h"
#include "tools/programs/RunTool.h"
#include "tools/recorder/ScreenRecorder.h"
#include "tools/sandboxes/Sandboxes.h"

namespace {

constexpr const char* Help =
    "developer list                    names the sandboxes\n"
    "developer NAME                    starts one in a window\n"
    "developer NAME --steps FILE       plays a file of steps in it without a window\n"
    "  --size WIDTHxHEIGHT             of the window or the steps' pictures, 1280x720 if not given\n"
    "\n"
    "developer_game has the same overlays over the game's own matches.\n";

struct CommandLine {
  std::string name;
  std::string stepsFile;
  int32_t width = 1280, height = 720;

  // Throws for what it doesn't know.
  explicit CommandLine(const std::vector<std::string>& arguments) {
    for (size_t i = 0; i < arguments.size(); ++i) {
      const auto value = [&]() -> const std::string& { return base::At(arguments, int64_t(++i)); };
      if (arguments[i] == "--steps")
        stepsFile = value();
      else if (arguments[i] == "--size" && std::sscanf(value().c_str(), "%dx%d", &width, &height) == 2)
        continue;
      else if (arguments[i].starts_with("--") || !name.empty())
        throw base::ArgumentException(std::string("Not understood: ") + arguments[std::min(i, arguments.size() - 1)]);
      else
        name = arguments[i];
    }
  }
};

int List() {
  for (const football::Sandbox& sandbox : football::AllSandboxes())
    std::printf("%-16s %s\n", std::string(sandbox.name).c_str(), std::string(sandbox.purpose).c_str());
  return 0;
}

std::unique_ptr<platform::Host> MakeHost(const CommandLine& line) {
  if (line.stepsFile.empty())
    return platform::OpenWindow({.title = "Football: " + line.name, .width = line.width, .height = line.height});
  return std::make_unique<platform::HeadlessHost>(
      platform::ScreenState::Display{.width = line.width, .height = line.height});
}

int Main(const CommandLine& line) {
  if (line.name == "list") return List();
  const auto sandboxes = football::AllSandboxes();
  const auto sandbox = std::ranges::find(sandboxes, line.name, &football::Sandbox::name);
  if (sandbox == sandboxes.end()) return std::fputs(Help, stderr), WrongUse;

  const auto host = MakeHost(line);
  const platform::TemporaryFolder scratch;
  const platform::Services services(platform::FolderPaths::Under(platform::ShippedFolder(), scratch.path));
  const football::OverlayControls overlays({.showsPanel = sandbox->showsOverlays});
  core::AllowCommands(true);
  core::RegisterDeveloperCommands();
  match::RegisterTypes();
  const tools::LiveConsole console;
  platform::SceneNode& recorder = platform::Scenes().Create("ScreenRecorder");
  recorder.KeepAcrossLoads();
  recorder.AddComponent<tools::ScreenRecorder>();
  sandbox->load();
  std::optional<platform::StepsPlayer> player;
  if (!line.stepsFile.empty())
    player.emplace(platform::ParseSteps(line.stepsFile, platform::ReadText(line.stepsFile) + "\nquit"), nullptr);
  return host->Run();
}

}  // namespace

int main(int count, char** arguments) { return RunTool(&Main, count, arguments); }
