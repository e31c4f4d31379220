#pragma once

#include "screens/popups/FullscreenPopup.h"
#include "screens/results/MatchPopupHeader.h"

namespace screens {

// The base of popups about a match that cover the screen: the stadium, the match's header, and room below it for what a
// derived popup has to show. All of it fades in after a second.
class MatchFullScreenPopup : public FullscreenPopup {
 public:
  // Both sides in short, for derived popups.
  struct Data {
    std::shared_ptr<model::UserDataWrapper> leftUser, rightUser;
    bool isLeftFavorite = false, isRightFavorite = false;  // only where chances are percentages
    bool isPercentage = false;
    bool shouldShowInsights = false;  // the server has steered the match, and the user didn't win it
    bool isLeague = false;
    int32_t leagueRankHome = -1, leagueRankAway = -1;  // from 1; -1 for who isn't in the table
    int32_t scoreHome = 0, scoreAway = 0;
  };
  struct Goals {
    int32_t green = 0, yellow = 0, red = 0;
    friend bool operator==(const Goals&, const Goals&) = default;
  };

  static void Describe(base::Description<MatchFullScreenPopup>& type);

  // As if the best chances were taken first; what is left came from red ones.
  static Goals DistributeGoalsBasedOnChance(int32_t totalGoals, int32_t greenChances, int32_t yellowChances);

  float FadeInDuration = 0.6f;  // seconds

 protected:
  void OnConstructed(std::shared_ptr<const match::MatchData> matchData = nullptr);
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;

  virtual void FillPopup();
  void SetContentAlpha(float alpha);
  Data CreateChancesData(bool isPercentage) const;
  ui::Group& BottomGroup() const { return *bottomGroup; }

 private:
  std::shared_ptr<const match::MatchData> matchData;
  std::shared_ptr<MatchPopupHeader> matchPopupHeader;
  std::shared_ptr<ui::Group> bottomGroup;
  std::shared_ptr<ui::Image> fadeBackground;
};

}  // namespace screens
