#pragma once

#include "base/Routine.h"
#include "match/data/Highlight.h"
#include "ui/controls/Label.h"

namespace screens {

// Calls out how a highlight ended that brought no goal.
class BallActionControl : public ui::Control {
 public:
  static void Describe(base::Description<BallActionControl>& type);

  base::Routine ShowRenderer(match::HighlightOutcome outcome);
  static std::string GetHighlightResultName(match::HighlightOutcome outcome);  // throws for none

 private:
  std::shared_ptr<ui::Label> actionLabel;
};

}  // namespace screens
