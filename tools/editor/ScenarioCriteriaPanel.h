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
  bool DrawNumber(const char* label, int32_t& value, int32_t min, int32_t max);
  void DrawSuccessCriteria();
  void DrawEndingCriteria();

  ScenarioEditor& editor;
  Page page = Page::Rules;
  std::string refusal;  // of the last number
};

}  // namespace editor
