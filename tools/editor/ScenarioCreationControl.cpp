/*
 * Draws the panel that opens, creates and saves scenarios, and passes what the user presses on to
 * the editor and the scenario files. The button handlers run inside Attempt, which turns a failure
 * into the message below the buttons. The text fields aren't read from the scenario in each frame:
 * OnScenarioChanged fills them when the editor reports a scenario with another name. A scenario's
 * full name is its audience's folder followed by its own name, which the panel splits for display
 * and joins again when it saves.
 */
#include "tools/editor/ScenarioCreationControl.h"

#include <imgui/imgui.h>

#include "base/Exception.h"
#include "platform/debug/Widgets.h"

namespace editor {

namespace gui = platform::gui;

ScenarioCreationControl::ScenarioCreationControl(ScenarioEditor& editor, const ScenarioFiles& files)
    : editor(editor), files(files) {
  editor.Changed += {this, &ScenarioCreationControl::OnScenarioChanged};
}

// The name goes with the scenario, also back.
void ScenarioCreationControl::OnScenarioChanged() {
  const std::string& name = editor.CurrentScenario().scenarioName;
  // The editor reports each step, also a mere selection. Unless the name differs from the last one
  // shown, the fields stay as they are, or a half-typed name would be lost.
  if (std::exchange(shownName, name) == name) return;
  // Without a slash rfind gives npos, and adding 1 wraps it to 0: the folder is then empty and the
  // whole name is the scenario's own.
  const size_t folder = name.rfind('/') + 1;
  saveScenario = name.substr(folder);
  audience = 0;
  for (size_t i = 0; i < std::size(Audiences); ++i)
    if (name.substr(0, folder) == Audiences[i].folder) audience = int32_t(i);
}

// "Counter (Matches, easy)"
std::string ScenarioCreationControl::ShownName(const std::string& name) {
  const size_t own = name.rfind('/') + 1;
  for (const Audience& each : Audiences)
    if (own > 0 && name.substr(0, own) == each.folder) return name.substr(own) + " (" + each.players + ")";
  return name;
}

template <class Action>
void ScenarioCreationControl::Attempt(Action action) {
  // Cleared before the action and not after it, since an action may leave a message of its own, as
  // saving does.
  message.clear();
  try {
    action();
  } catch (...) {
    message = base::Exception::Current().Message();
  }
}

void ScenarioCreationControl::Draw() {
  const gui::Panel panel("Scenario", {.width = withProps ? 270.f : 236.f});
  if (!panel) return;
  DrawFile();
  DrawCreation();
  if (editor.IsOpen() && !withProps) DrawAdding();  // there isn't room for everything
}

void ScenarioCreationControl::DrawFile() {
  static const auto audiences = [] {
    std::vector<std::string> names;
    for (const Audience& each : Audiences) names.emplace_back(each.players);
    return names;
  }();
  const auto names = files.Names();
  std::vector<std::string> shownNames;
  for (const std::string& name : names) shownNames.push_back(ShownName(name));
  // A scenario that isn't among the files, such as a new one, gives names.size() here, one past
  // the last choice. The index is used for a name only after the user has chosen one.
  int32_t opened = int32_t(std::ranges::find(names, editor.CurrentScenario().scenarioName) - names.begin());
  if (gui::Choice("Open", opened, shownNames)) OnOpenScenarioButtonClick(names[size_t(opened)]);
  ImGui::BeginDisabled(!editor.IsOpen());
  gui::TextField("Name", saveScenario);
  gui::Choice("Played by", audience, audiences);
  if (gui::Button("Save")) OnSaveScenarioButtonClick();
  ImGui::EndDisabled();
  if (!message.empty()) gui::Note(message);
}

void ScenarioCreationControl::DrawCreation() {
  gui::Heading("New");
  gui::Number("Attackers", input.attackingNum);
  gui::Number("Defenders", input.defendingNum);
  // Counts are dropped whichever way the switch goes, so hidden ones can't slip into the next
  // scenario.
  if (gui::Toggle("With props", withProps)) input.propNums = {};
  for (size_t i = 0; withProps && i < PropKinds.size(); ++i)
    gui::Number(PropKinds[i].name + std::string("s"), input.propNums[i]);
  if (gui::Button("Create")) OnCreateNewButtonClick();
}

void ScenarioCreationControl::DrawAdding() {
  constexpr float Width = 106;
  gui::Heading("Add");
  if (gui::Button("Attacker", Width)) editor.AddPlayer(true);
  gui::SameLine();
  if (gui::Button("Defender", Width)) editor.AddPlayer(false);
  for (size_t i = 0; i < PropKinds.size(); ++i) {
    if (i % 2 == 1) gui::SameLine();
    if (gui::Button(PropKinds[i].name, Width)) editor.AddPropToScenario(CreateProp(PropKinds[i]));
  }
}

void ScenarioCreationControl::OnOpenScenarioButtonClick(const std::string& name) {
  Attempt([&] { editor.InitializeEditorWithScenario(files.Open(name)); });
}

void ScenarioCreationControl::OnSaveScenarioButtonClick() {
  Attempt([&] {
    const std::string name = Audiences[size_t(audience)].folder + saveScenario;
    files.Save(editor.CurrentScenario(), name);
    // The file is written first: if that fails, the scenario keeps its old name. Renaming makes a
    // step that can be undone, so saving under the same name skips it.
    if (name != editor.CurrentScenario().scenarioName) {
      editor.Change([&](ScenarioDataWrapper& scenario) { scenario.scenarioName = name; });
      editor.SaveToScenario();
    }
    message = "Saved. The next build takes it into the game.";
    if (audience == 0) message = "Saved";
  });
}

void ScenarioCreationControl::OnCreateNewButtonClick() {
  Attempt([&] {
    for (int32_t* const players : {&input.attackingNum, &input.defendingNum}) *players = std::clamp(*players, 0, 11);
    for (int32_t& props : input.propNums) props = std::max(props, 0);
    if (input.attackingNum == 0) throw base::ArgumentException("Somebody has to attack");
    // Compared after clamping: 14 attackers typed beside 11 defenders and no props become 11, and
    // the template is opened instead of two plain lines.
    auto scenario = input.AllValuesAreDefault() ? files.Open(TemplateScenario) : CreateScenario(input);
    scenario.scenarioName = "new_scenario";
    shownName.clear();  // so that the field gets it, whatever was typed there
    editor.InitializeEditorWithScenario(std::move(scenario));
    // Reached only when the scenario was made, so after a failure the user finds his numbers
    // unchanged.
    withProps = false;
    input.propNums = {};
  });
}

}  // namespace editor
