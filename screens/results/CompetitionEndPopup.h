#pragma once

#include "model/competitions/ChampionsLeagueWrappers.h"
#include "model/competitions/CompetitionReward.h"
#include "model/packs/PackModel.h"
#include "screens/packs/PackRewardItem.h"
#include "screens/popups/TellmarBlurFullscreenPopup.h"
#include "screens/teams/TeamEmblem.h"
#include "ui/lists/ListControl.h"
#include "ui/overlays/PopupController.h"
#include "wire/messages/Matches.h"

namespace screens {

// The end of a season in one competition: how far the user came, and his reward. It ends only with that, also where the
// server doesn't answer.
//
//   CompetitionEndPopup::QueueAll();  // whatever the models know of the last season
class CompetitionEndPopup : public TellmarBlurFullscreenPopup {
 public:
  struct CompetitionEnd {
    CompetitionEnd() = default;
    explicit CompetitionEnd(const model::PreviousLeagueResultWrapper& result);
    explicit CompetitionEnd(const model::PreviousCupResultWrapper& result);
    explicit CompetitionEnd(const model::ChampionsLeaguePreviousSeasonResultWrapper& result);

    Communication::MatchType competition = Communication::MatchType::Cup;
    int32_t divisionId = 1;
    std::string outcome;
    bool isGood = false;  // a final, or a promotion
    bool isWinner = false;
    bool isQualified = false;  // for the champions league
    std::shared_ptr<const model::RewardInfoWrapper> rewards;
    model::PackModel::PackActionType packAction = model::PackModel::PackActionType::NOT_DEFINED;
  };

  static void Describe(base::Description<CompetitionEndPopup>& type);

  // Each result once, until it is claimed.
  static void QueueAll();

  ui::UiColor GoodColor, BadColor;

 protected:
  void OnConstructed(std::shared_ptr<const CompetitionEnd> end = nullptr);
  void OnStart() override;

 private:
  void OnSeason();
  void RefreshRewards();
  void ClaimReward();

  bool hasClaimed = false;
  base::DateTime seasonEnd;  // of the season that began with this result
  std::shared_ptr<const CompetitionEnd> end;
  std::shared_ptr<ui::Image> rays, competitionEmblem, competitionTrophy, animationBg;
  std::shared_ptr<ui::Label> competitionName, teamName, competitionOutcomeLabel, noRewardsLabel;
  std::shared_ptr<TeamEmblem> teamEmblem;
  std::shared_ptr<ui::Group> clQualifiedGroup, rewardHolderGroup;
  std::shared_ptr<PackRewardItem> packRewardItem;
  std::shared_ptr<ui::ListControl> currencyRewardList;
  std::shared_ptr<ui::Button> claimButton;
};

}  // namespace screens
