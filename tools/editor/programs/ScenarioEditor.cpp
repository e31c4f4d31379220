// Edits how highlights begin: places players and props, sets the rules, plays the result, and saves it among the
// sources of the game.

#include <cstdio>

#include "core/commands/Commands.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/hosts/WindowHost.h"
#include "platform/input/Screen.h"
#include "platform/render/Camera.h"
#include "platform/steps/StepsPlayer.h"
#include "platform/storage/TemporaryFolder.h"
#include "startup/GameStage.h"
#include "tools/editor/EditorScene.h"
#include "tools/editor/ScenarioDataWrapperCommands.h"
#include "tools/editor/programs/ScenarioEditorScreen.h"

namespace editor {
namespace {

constexpr const char* Help =
    "scenario_editor                  opens a window\n"
    "  --scenarios FOLDER             edits those of another folder than assets/scenarios\n"
    "  --steps FILE                   plays the steps of the file without a window; \"tap Attacking Player 0\" works, "
    "too\n"
    "  --size WxH                     of the window, in pixels\n"
    "scenario_editor do COMMAND       runs a developers' command over many files:\n";

struct CommandLine {
  std::string stepsFile;
  platform::Path scenarios;
  int width = 1280, height = 720;
};

CommandLine Parse(const std::vector<std::string>& arguments) {
  CommandLine line;
  for (size_t i = 0; i + 1 < arguments.size(); i += 2) {
    const std::string &option = arguments[i], &value = arguments[i + 1];
    if (option == "--steps")
      line.stepsFile = value;
    else if (option == "--scenarios")
      line.scenarios = value;
    else if (option != "--size" || std::sscanf(value.c_str(), "%5dx%5d", &line.width, &line.height) != 2)
      throw base::ArgumentException("Unknown option " + option + " " + value);
  }
  if (arguments.size() % 2 != 0) throw base::ArgumentException("Unknown option " + arguments.back());
  return line;
}

// Finds what stands in the editor's scene by its name.
class EditorStage final : public startup::GameStage {
 public:
  using GameStage::GameStage;

  std::optional<base::Vector2> Find(std::string_view id) override {
    if (const auto found = GameStage::Find(id)) return found;
    const auto* const scene = platform::Scenes().First<EditorScene>();
    const auto* const node = scene ? platform::Scenes().Find(id) : nullptr;
    if (!node || !node->IsActive()) return std::nullopt;
    constexpr base::Vector3 Middle = {0, 0.9f, 0};
    const auto place = scene->Camera().WorldToScreenPoint(node->Position() + Middle);
    return base::Vector2{std::round(place.x), std::round(float(platform::Screen().Height()) - place.y)};
  }
};

std::unique_ptr<platform::Host> MakeHost(const CommandLine& line) {
  if (line.stepsFile.empty())
    return platform::OpenWindow({.title = "Scenario editor", .width = line.width, .height = line.height});
  return std::make_unique<platform::HeadlessHost>(
      platform::ScreenState::Display{.width = line.width, .height = line.height});
}

int Edit(const CommandLine& line) {
  EditorSession::Folder = line.scenarios.empty() ? ScenarioFiles::SourceFolder() : line.scenarios;
  std::optional<platform::TemporaryFolder> scratch;  // steps begin with nothing and leave nothing
  std::vector<platform::Step> steps;
  if (!line.stepsFile.empty()) {
    scratch.emplace();
    steps = platform::ParseSteps(line.stepsFile, platform::ReadText(line.stepsFile) + "\nquit");
  }
  const platform::Path& shipped = platform::ShippedFolder();
  int code = 0;
  do {
    const auto host = MakeHost(line);
    startup::Game game(scratch ? platform::FolderPaths::Under(shipped, scratch->path)
                               : platform::FolderPaths::OfUser(shipped));
    platform::Frames().Update += &ScenarioEditorScreen::ReplaceStartMenu;
    EditorStage stage(game);
    const platform::StepsPlayer player(std::move(steps), &stage);
    code = host->Run();
    steps = player.Rest();
  } while (code == 0 && !steps.empty());
  return code;
}

int Run(const std::vector<std::string>& arguments) {
  core::AllowCommands(true);
  RegisterScenarioCommands();
  if (!arguments.empty() && arguments[0] == "do") {
    const std::string answer = core::ExecuteCommand(base::Join({arguments.begin() + 1, arguments.end()}, " "));
    if (!answer.empty()) std::puts(answer.c_str());
    return 0;
  }
  if (arguments != std::vector<std::string>{"--help"}) return Edit(Parse(arguments));
  std::fputs(Help, stdout);
  for (const core::Command& command : core::AllCommands()) std::printf("  %s\n", command.FullName().c_str());
  return 0;
}

}  // namespace
}  // namespace editor

int main(int count, char** arguments) {
  try {
    return editor::Run({arguments + 1, arguments + count});
  } catch (...) {
    std::fprintf(stderr, "%s\n", base::Exception::Current().Text().c_str());
    return 1;
  }
}
