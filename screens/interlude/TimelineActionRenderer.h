#pragma once

#include "match/data/MatchData.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/lists/ListItem.h"

namespace screens {

// A highlight on the line of a match: who attacked, how hard it was, and how it ended. Where the defending side took
// the ball, it has a ring in that side's colour.
class TimelineActionRenderer : public ui::ListItem {
 public:
  struct TimelineActionRendererData {
    TimelineActionRendererData() = default;
    TimelineActionRendererData(const match::Highlight& highlight, const match::MatchData& matchData);
    static void Describe(base::Description<TimelineActionRendererData>& type) {
      type.Name("TimelineActionRendererData");
    }

    match::HighlightOutcome outcome = match::HighlightOutcome::Invalid;  // of one that was played
    match::ScenarioDifficulty highlightDifficulty = match::ScenarioDifficulty::EASY;
    bool isSuperChance = false;
    bool isUser = false;           // has attacked
    bool isOffside = false;        // was its end
    bool isCounterAttack = false;  // the last word had who defended
  };

  static void Describe(base::Description<TimelineActionRenderer>& type);

  ui::UiColor UserReportColor, OpponentReportColor, CurrentColor;  // of played ones, and of their lines
  ui::UiColor NotCompletedUserColor, NotCompletedOpponentColor;    // of the others

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Image> lineImage, circleImage, actionIconImage, counterAttackImage;
  std::shared_ptr<ui::Label> difficultyLabel;
};

}  // namespace screens
