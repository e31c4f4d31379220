#pragma once

#include "base/Routine.h"
#include "model/rewards/RewardWrappers.h"
#include "screens/cards/BuffedPlayerVfx.h"
#include "screens/cards/PlayerPicture.h"
#include "screens/popups/TellmarBlurFullscreenPopup.h"
#include "ui/controls/ProgressImage.h"
#include "ui/lists/ListControl.h"

namespace screens {

// Shows what the user has gained, one kind after the other: cards of experience and training sessions together, a new
// player in an entrance of his own. A tap goes on, and after the last one closes it.
//
//   app->Popups().Open<SeasonalDealOpeningPopup>(reward, onClose);
//
// The callback runs once, however it closes.
class SeasonalDealOpeningPopup : public TellmarBlurFullscreenPopup {
 public:
  using Reward = std::shared_ptr<model::GainedRewardContentWrapper>;

  static void Describe(base::Description<SeasonalDealOpeningPopup>& type);

  static void TestSeasonalDealOpeningPopup(bool isFeatured);  // for developers

 protected:
  void OnConstructed(const std::shared_ptr<model::GainedRewardInfoWrapper>& rewardInfo = nullptr,
                     base::Callback<void()> onClose = {});
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;
  void OnClosingFinished() override;
  void OnDestroy() override;

 private:
  enum class Shown { Nothing, Player, Cards };

  void OnContentClick();
  void ShowPlayer(const model::PlayerDataWrapper& player);
  base::Routine AnimateNextReward();  // `group`
  base::Routine AnimateNewPlayerReward();

  std::vector<std::vector<Reward>> groups;  // that are still to come
  std::vector<Reward> group;                // that shows
  base::Callback<void()> onCloseCallback;
  Shown shown = Shown::Nothing;
  bool isAnimating = false;
  base::Routine reveal;
  struct Places {
    float holder, ovr, name;
  };
  std::optional<Places> places;  // of the skin, from which all that moves sets out

  std::shared_ptr<ui::Group> playerGroup, playerHolder, playerNameGroup, ovrGroup, rewardGroup;
  std::shared_ptr<ui::ProgressImage> backStripeImage;
  std::shared_ptr<ui::Image> backFlash, rarityImage;
  std::shared_ptr<PlayerPicture> playerImage;
  std::shared_ptr<ui::Label> introPlayerLabel, playerFirstNameLabel, playerNameLabel, playerPositions, ovrTitleLabel,
      ovrLabel, rarityLabel;
  std::shared_ptr<BuffedPlayerVfx> buffedPlayerVfx;
  std::shared_ptr<ui::ListControl> rewardsList;
};

}  // namespace screens
