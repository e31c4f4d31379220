#pragma once

#include "base/Routine.h"
#include "match/data/HighlightScenario.h"
#include "ui/controls/Button.h"
#include "ui/controls/LayoutGroups.h"

namespace screens {

struct ChanceDifficultyControlData {
  match::ScenarioDifficulty scenarioDifficulty = match::ScenarioDifficulty::EASY;
  int32_t highlightIndex = 0;
  bool isLastHighlight = false;
  bool isPenalty = false;
  bool isUser = false;  // who shoots it
};

// Announces a chance: how good it is, or whose turn it is in a penalty shootout.
class ChanceDifficultyControl : public ui::Control {
 public:
  static void Describe(base::Description<ChanceDifficultyControl>& type);

  base::Routine StartAnimation(ChanceDifficultyControlData data);

 protected:
  void OnStartInIsolationMode() override;

 private:
  void Fill(const ChanceDifficultyControlData& data);

  std::shared_ptr<ui::Group> container;
  std::shared_ptr<ui::Label> smallLabel, largeLabel;
  std::shared_ptr<ui::Button> lastChanceLabel;
};

}  // namespace screens
