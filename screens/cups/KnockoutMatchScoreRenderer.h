#pragma once

#include "model/matches/MatchWrapper.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"

namespace screens {

// The goals of one side in one match of a tie, coloured as a win, a draw or a defeat.
class KnockoutMatchScoreRenderer : public ui::Control {
 public:
  static void Describe(base::Description<KnockoutMatchScoreRenderer>& type);

  void Show(const model::MatchWrapper* match, bool isHome);  // null, or not played yet: empty

  ui::UiColor WinColorBg, WinColorLine, LoseColorBg, LoseColorLine, DrawColorBg, DrawColorLine, MatchNotPlayerColorBg;

 private:
  std::shared_ptr<ui::Image> matchBg, matchLine;
  std::shared_ptr<ui::Label> matchResult;
};

}  // namespace screens
