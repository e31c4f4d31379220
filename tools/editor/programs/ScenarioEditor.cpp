// Edits how highlights begin: places players and props, sets the rules, plays the result, and saves it among the
// sources of the game.

#include <cstdio>

#include "base/Program.h"
#include "core/commands/CommandLine.h"
#include "core/commands/Commands.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/hosts/WindowHost.h"
#include "platform/input/Screen.h"
#include "platform/render/Camera.h"
#include "platform/steps/StepsPlayer.h"
#include "platform/storage/FolderLock.h"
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

// Takes its options out of the arguments one by one; End has to come last, when only unknown ones
// can be left.
struct CommandLine {
  std::string stepsFile;
  platform::Path scenarios;
  int width, height;

  explicit CommandLine(base::Arguments& arguments)
      : stepsFile(arguments.TakeValue("--steps")), scenarios(arguments.TakeValue("--scenarios")) {
    std::tie(width, height) = arguments.TakeSize("--size", {1280, 720});
    arguments.End();
  }
};

// Finds what stands in the editor's scene by its name.
class EditorStage final : public startup::GameStage {
 public:
  using GameStage::GameStage;

  // Controls on the screen come first, so a node of the same name is found only if no control has
  // it. Inactive nodes count as absent.
  std::optional<base::Vector2> Find(std::string_view id) override {
    if (const auto found = GameStage::Find(id)) return found;
    const auto* const scene = platform::Scenes().First<EditorScene>();
    const auto* const node = scene ? platform::Scenes().Find(id) : nullptr;
    if (!node || !node->IsActive()) return std::nullopt;
    constexpr base::Vector3 Middle = {0, 0.9f, 0};
    const auto place = scene->Camera().WorldToScreenPoint(node->Position() + Middle);
    // The camera counts y from the bottom and steps from the top, hence the flip; whole pixels
    // keep the taps the same from run to run.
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
  // Must happen before anything asks for the session, which copies the folder when it is made.
  // SourceFolder throws away from the source tree, so it is asked only if no folder was given.
  EditorSession::Folder = line.scenarios.empty() ? ScenarioFiles::SourceFolder() : line.scenarios;
  std::optional<platform::TemporaryFolder> scratch;  // steps begin with nothing and leave nothing
  std::vector<platform::Step> steps;
  if (!line.stepsFile.empty()) {
    scratch.emplace();
    // The added quit ends a run whose file doesn't do so itself. The line break keeps it apart
    // from a last line that has none.
    steps = platform::ParseSteps(line.stepsFile, platform::ReadText(line.stepsFile) + "\nquit");
  }
  const platform::Path& shipped = platform::ShippedFolder();
  const auto folders = scratch ? platform::FolderPaths::Under(shipped, scratch->path)
                               : platform::FolderPaths::OfUser(shipped, "football-editor");
  // Held over all rounds of the loop, since two editors would overwrite each other's kept
  // scenario. Declared after scratch, it is let go before that folder is removed.
  const platform::FolderLock lock(folders.persistentData, "The editor is open already.");
  int code = 0;
  // Steps left over when a run ends with 0 go on in a new game over the same folders, so a file
  // can test what a restart brings back. Any other code ends the loop and drops the rest.
  do {
    // The host is made first and so destroyed last, after the player, the stage and the game that
    // run on it.
    const auto host = MakeHost(line);
    startup::Game game(folders);
    platform::Frames().Update += &ScenarioEditorScreen::ReplaceStartMenu;
    EditorStage stage(game);
    const platform::StepsPlayer player(std::move(steps), &stage);
    code = host->Run();
    steps = player.Rest();
  } while (code == 0 && !steps.empty());
  return code;
}

int Main(base::Arguments& arguments) {
  if (!arguments.Take("do")) return Edit(CommandLine(arguments));
  const std::vector<std::string> words = arguments.Rest();
  if (words.empty()) throw base::WrongUse("COMMAND is missing");
  // The words are written back into one command line, because ExecuteCommand takes a single text.
  const std::string answer = core::ExecuteCommand(core::WriteCommandLine(words));
  if (!answer.empty()) std::puts(answer.c_str());
  return 0;
}

}  // namespace
}  // namespace editor

int main(int count, char** arguments) {
  core::AllowCommands(true);
  editor::RegisterScenarioCommands();
  std::string help = editor::Help;
  // Works only after RegisterScenarioCommands, or the editor's own commands would be absent from
  // the help.
  for (const core::Command& command : core::AllCommands()) help += "  " + command.FullName() + "\n";
  return base::RunProgram(help.c_str(), editor::Main, count, arguments);
}
