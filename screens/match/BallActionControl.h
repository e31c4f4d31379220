#pragma once

#include "base/Routine.h"
#include "match/data/MatchData.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"

namespace screens {

// Calls out how a highlight ended that brought no goal.
class BallActionControl : public ui::Control {
 public:
  static void Describe(base::Description<BallActionControl>& type);

  // Where the next highlight follows at once, it ends with the screen covered, until ResetToInitialState.
  base::Routine ShowRenderer(match::HighlightOutcome outcome, bool endsCovered);
  base::Routine ResetToInitialState();
  static bool ShouldCoverScreen(const match::Highlight& highlight, const match::MatchData& matchData);
  static std::string GetHighlightResultName(match::HighlightOutcome outcome);  // throws for none

 protected:
  void OnStartInIsolationMode() override;

 private:
  std::shared_ptr<ui::Label> actionLabel;
  std::shared_ptr<ui::Image> fadeImage;
};

}  // namespace screens
