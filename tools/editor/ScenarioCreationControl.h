#pragma once

#include "tools/editor/NewScenarios.h"
#include "tools/editor/ScenarioEditor.h"
#include "tools/editor/ScenarioFiles.h"

namespace editor {

// The editor's left panel: opens, makes and saves scenarios, and puts players and props on the pitch.
class ScenarioCreationControl {
 public:
  ScenarioCreationControl(ScenarioEditor& editor, const ScenarioFiles& files);  // which outlive it

  void Draw();
  void Tell(std::string text) { message = std::move(text); }  // below the buttons, until the next one is pressed

 private:
  static constexpr const char* TemplateScenario = "demo1";

  static std::string ShownName(const std::string& name);
  void DrawFile();
  void DrawCreation();
  void DrawAdding();
  void OnOpenScenarioButtonClick(const std::string& name);
  void OnSaveScenarioButtonClick();
  void OnCreateNewButtonClick();
  void OnScenarioChanged();
  template <class Action>
  void Attempt(Action action);

  ScenarioEditor& editor;
  const ScenarioFiles& files;
  InputInfo input;  // for the next new one
  bool withProps = false;
  std::string shownName;     // of the scenario for which the fields were filled
  std::string saveScenario;  // without its folder
  int32_t audience = 0;
  std::string message;
};

}  // namespace editor
