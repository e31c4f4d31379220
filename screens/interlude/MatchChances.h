#pragma once

#include "base/Routine.h"
#include "match/data/MatchData.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/lists/ListControl.h"

// How the chances of a match divide between both sides, as lists show it.
namespace screens {

// One chance: of the user where its data is true, and else of the opponent.
class MatchChanceIndicatorListItem : public ui::ListItem {
 public:
  static void Describe(base::Description<MatchChanceIndicatorListItem>& type);

  ui::UiColor UserColor, OpponentColor;

 protected:
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Image> mainImage;
};

// How many chances of one difficulty each side has.
class MatchChancesListItem : public ui::ListItem {
 public:
  struct MatchChancesData {
    MatchChancesData() = default;
    MatchChancesData(match::ScenarioDifficulty difficulty, const match::MatchData& matchData);
    static void Describe(base::Description<MatchChancesData>& type) { type.Name("MatchChancesData"); }

    match::ScenarioDifficulty highlightDifficulty = match::ScenarioDifficulty::EASY;
    int32_t userCount = 0, opponentCount = 0;
  };

  static void Describe(base::Description<MatchChancesListItem>& type);

  base::Routine Show();  // the row grows, and then its dots pop up

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::ListControl> leftIndicatorList, rightIndicatorList;
  std::shared_ptr<ui::Label> leftCountLabel, chanceLabel, rightCountLabel;
};

}  // namespace screens
