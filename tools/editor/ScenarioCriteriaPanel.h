#pragma once

#include "tools/editor/ScenarioEditor.h"

namespace editor {

// The editor's right panel: what the user may do, how good his opponents are, what wins the highlight and what ends it.
class ScenarioCriteriaPanel {
 public:
  explicit ScenarioCriteriaPanel(ScenarioEditor& editor) : editor(editor) {}  // which outlives it

  void Draw();

 private:
  enum class Page { Rules, Success, Ending };

  void DrawRules();
  void DrawSuccessCriteria();
  void DrawEndingCriteria();

  ScenarioEditor& editor;
  Page page = Page::Rules;
};

}  // namespace editor
