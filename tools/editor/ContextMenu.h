#pragma once

#include "tools/editor/EditorScene.h"

namespace editor {

// What a right click on a player or prop opens beside it: all that only this one has. It closes when something else is
// selected, or when others come and go.
class ContextMenu {
 public:
  explicit ContextMenu(ScenarioEditor& editor) : editor(editor) {}  // which outlives it

  void Show(SelectedObject object);
  void Hide() { selectedControl.reset(); }
  void Draw(EditorScene& scene);

 private:
  void DrawPlayer(SelectedObject player);
  void DrawProp(int32_t index, EditorScene& scene);

  struct Surroundings {
    std::vector<SelectedObject> selected;
    int32_t attackers, defenders, props;
    std::string scenario;

    friend bool operator==(const Surroundings&, const Surroundings&) = default;
  };
  Surroundings Now() const;

  ScenarioEditor& editor;
  std::optional<SelectedObject> selectedControl;
  Surroundings whenOpened;
};

// The positions of the players of incomplete sides, above their heads.
void DrawPositionLabels(const ScenarioEditor& editor, const EditorScene& scene);

}  // namespace editor
