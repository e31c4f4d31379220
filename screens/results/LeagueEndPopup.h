#pragma once

#include "screens/league/LeagueListItem.h"
#include "screens/popups/TellmarBlurFullscreenPopup.h"
#include "ui/lists/ListControl.h"

namespace screens {

// The final table of a league season: the first clubs, the user's own row, and whether he plays in the champions
// league. The game tells its users by CompetitionEndPopup; this one is for developers.
class LeagueEndPopup : public TellmarBlurFullscreenPopup {
 public:
  using Result = std::shared_ptr<const model::PreviousLeagueResultWrapper>;

  static void Describe(base::Description<LeagueEndPopup>& type);

 protected:
  void OnConstructed(Result result = nullptr, bool isTest = false);  // nothing follows a test
  void OnStart() override;
  void OnClosingFinished() override;  // the season's pack and the division follow

 private:
  void ShowMyRow();

  Result result;
  bool isTest = false;
  std::shared_ptr<ui::Image> currentLeagueEmblem, chLeagueGlowImage, chLeagueBackImage;
  std::shared_ptr<ui::Label> currentLeagueName, bottomResultsLabel, chLeagueTitleLabel, chLeagueStatusLabel;
  std::shared_ptr<ui::ListControl> topTeamsList;
  std::shared_ptr<LeagueListItem> myLeagueItem;
  std::shared_ptr<ui::Group> chEmblemGroup;
};

}  // namespace screens
