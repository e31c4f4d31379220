#include "ui/skins/LiveSkins.h"

#include "base/Text.h"
#include "core/Alerts.h"
#include "core/QvLog.h"
#include "core/registry/IoCContainer.h"
#include "ui/skins/ScreenState.h"
#include "ui/skins/SkinLibrary.h"
#include "ui/tree/Application.h"

namespace ui {
namespace {

constexpr float SecondsBetweenChecks = 0.25f;

// All of it in the log; the screen has room for the first line.
void Tell(const std::string& message) {
  core::QvLog::Error(message);
  const auto lines = base::Split(message, "\n");
  const std::string others = lines.size() > 1 ? " (and " + std::to_string(lines.size() - 1) + " more)" : "";
  if (core::InjectionMapper::HasInstance<core::IToaster>()) core::ToastManager::Show(lines[0] + others);
}

using Controls = std::vector<std::shared_ptr<Control>>;

bool IsOnScreen(const Control& control, const Control& screen) {
  const Control* above = &control;
  while (above && above != &screen) above = above->Parent();
  return above != nullptr;
}

// Popups can't open anew: only those who opened them know with what, and wait for them to close.
bool IsOnScreenThatCanReopen(const Control& control) {
  return std::ranges::any_of(Application::AllInstances(), [&](Application* app) {
    const Control* const screen = app->CurrentScreenRoot();
    return screen && base::FindType(app->SceneHolder().CurrentSceneName()) && IsOnScreen(control, *screen);
  });
}

// Those that show one of the controls, or nothing, because they couldn't be made the last time.
void ReopenScreens(const Controls& outdated) {
  for (Application* app : Application::AllInstances()) {
    const base::Type* type = base::FindType(app->SceneHolder().CurrentSceneName());
    Control* const old = app->CurrentScreenRoot();
    const auto isShown = [old](const auto& control) { return IsOnScreen(*control, *old); };
    if (!type || (old && std::ranges::none_of(outdated, isShown))) continue;
    const auto state = old ? std::make_optional<ScreenState>(*old) : std::nullopt;
    Control* const anew = app->OpenScene(*type, true);
    if (state && anew) state->Restore(*anew);
  }
}

}  // namespace

// Stands in for the skin that the game has for a class, and remembers which controls it has built.
class LiveSkins::Skin : public IControlSkin {
 public:
  Skin(platform::Path file, const base::Type& type)
      : type(type), file(std::move(file)), shipped(ClassSkins().Get(type)), saved(SavedAt()), seen(saved) {}

  void ApplyTo(Control& control) const override {
    if (!isLoaded) Load();
    std::erase_if(built, [](const auto& each) { return each->control.expired(); });
    const auto made = std::make_shared<Built>(Weak(&control), program);
    if (program)
      program->Build(control, &made->worked);
    else
      shipped->ApplyTo(control);
    built.push_back(made);
  }
  const CssFile& Css() const override { return program ? program->Css() : shipped->Css(); }

  // Once for each time that it was saved, and not while it is still being written.
  bool WasSaved() {
    const auto now = SavedAt();
    const bool isComplete = now == std::exchange(seen, now);
    if (!isComplete || now == saved) return false;
    saved = now;
    return true;
  }

  // What was right before stays when the file is wrong.
  bool Load() const {
    isLoaded = true;  // first, because the report of an error makes controls too
    try {
      program = SkinProgram::Compile(XmlParser::ParseUnsafe(platform::ReadText(file), file.filename().string()));
      return true;
    } catch (const base::Exception& error) {
      Tell(error.Message());
      return false;
    }
  }

  // Adds the controls that have to be made anew.
  void Update(Controls& outdated) const {
    for (const auto& each : std::vector(built)) {  // it may make more of them
      const auto control = each->control.lock();
      if (!control || control->IsDestroyed()) continue;
      const bool canChange = each->program && program->ChangesOnlyValues(*each->program);
      if (!canChange && IsOnScreenThatCanReopen(*control)) {
        outdated.push_back(control);
        continue;
      }
      if (!each->program) continue;  // the game's own skin has built it
      each->worked = program->Change(*control, *each->program, each->worked);
      each->program = program;
      ApplyClassStyles(*control);
      control->ReapplyCss();
    }
  }

  const std::shared_ptr<const IControlSkin>& Shipped() const { return shipped; }

  const base::Type& type;

 private:
  struct Built {
    Built(std::weak_ptr<Control> control, std::shared_ptr<const SkinProgram> program)
        : control(std::move(control)), program(std::move(program)) {}

    std::weak_ptr<Control> control;
    std::shared_ptr<const SkinProgram> program;
    SkinProgram::Worked worked;
  };

  std::filesystem::file_time_type SavedAt() const {
    std::error_code isMissing;
    const auto time = std::filesystem::last_write_time(file, isMissing);
    return isMissing ? saved : time;
  }

  const platform::Path file;
  const std::shared_ptr<const IControlSkin> shipped;
  std::filesystem::file_time_type saved, seen;
  mutable bool isLoaded = false;
  mutable std::shared_ptr<const SkinProgram> program;  // none as long as the file has always been wrong
  mutable std::vector<std::shared_ptr<Built>> built;
};

LiveSkins::LiveSkins(const platform::Path& folder) {
  for (const platform::Path& file : SkinLibrary::FilesIn(folder)) {
    const base::Type* type = base::FindType(file.stem().string());
    if (!type || !ClassSkins().Get(*type)) continue;  // newer than the game
    skins.push_back(std::make_shared<Skin>(file, *type));
    ClassSkins().Replace(*type, skins.back());
  }
  timer = core::QvTimer::Starter().Repeat(SecondsBetweenChecks, {this, &LiveSkins::Check});
}

LiveSkins::~LiveSkins() {
  timer->Terminate();
  for (const auto& skin : skins) ClassSkins().Replace(skin->type, skin->Shipped());
}

void LiveSkins::Check() {
  std::vector<Skin*> changed;
  for (const auto& skin : skins)
    if (skin->WasSaved() && skin->Load()) changed.push_back(skin.get());
  if (changed.empty()) return;

  for (Application* app : Application::AllInstances()) app->CssCache().Clear();
  try {
    Controls outdated;
    for (const Skin* skin : changed) skin->Update(outdated);
    ReopenScreens(outdated);
  } catch (const base::Exception& error) {
    Tell(error.Message());
  }
}

}  // namespace ui
