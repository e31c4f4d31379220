#pragma once

#include "core/registry/GenericSingleton.h"
#include "tools/editor/ContextMenu.h"
#include "tools/editor/ScenarioCreationControl.h"
#include "tools/editor/ScenarioCriteriaPanel.h"
#include "ui/tree/SceneHolder.h"

namespace editor {

// What is being edited, with the panels around it. It lives as long as the game, so a match in between changes nothing.
// Each step is also kept on the device, and the next start goes on from there.
class EditorSession : public core::GenericSingleton<EditorSession> {
 public:
  inline static platform::Path Folder;  // of the scenarios, set before the first use

  EditorSession();
  ~EditorSession();

  void BuildScene();
  void PlayScenario(bool isUserAttacking);
  void ExitFromMatch();  // when it is over, or somebody has left it

 private:
  void Draw();
  void DrawPanels(EditorScene& scene);
  void DrawSteps();
  void Keep();
  void Restore();

  ScenarioEditor editor;
  ScenarioFiles files{Folder};
  ScenarioCreationControl creation{editor, files};
  ScenarioCriteriaPanel criteria{editor};
  ContextMenu contextMenu{editor};
  bool isInPanel = false;                           // what changes
  std::optional<std::pair<int, int>> sizeOfEditor;  // while a match is played
};

// The editor's stadium.
class ScenarioEditorScreen : public ui::UiScreen {
 public:
  static void Describe(base::Description<ScenarioEditorScreen>& type);

  // Shows the editor when the game shows its start menu: at the start, and after a match. Call it in each frame.
  static void ReplaceStartMenu();

 protected:
  void OnStartInRuntime() override;
};

}  // namespace editor
