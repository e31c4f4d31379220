#pragma once

#include "screens/cards/PlayerCardControl.h"

namespace ui {
class Animation;
}
namespace model {
class StandardOfferInfo;
}

namespace screens {

// A speech bubble on the home tab that leads to the shop. It tells the most important of what waits there: a sponsor to
// sign or to be paid by, the best offer, or the players of a season's deal.
class SponsorHomeScreenBadge : public ui::Control {
 public:
  static void Describe(base::Description<SponsorHomeScreenBadge>& type);

  ui::UiColor NormalTextColor, DisabledTextColor;  // of offers: of new ones, and of those that were looked at

 protected:
  void OnStart() override;
  void OnStartInRuntime() override;

 private:
  void RefreshUi();
  void ShowClaim();
  bool ShowOffer(const std::vector<std::shared_ptr<model::StandardOfferInfo>>& offers);
  void ShowFeaturedPlayers();
  void ShowAnimation();
  void OnBadgeClick();

  std::shared_ptr<ui::Group> notSignedGroup, claimNowGroup, offerGroup, featuredPlayerGroup, emptyGroup;
  std::shared_ptr<ui::Group> face;  // the one that shows
  std::shared_ptr<ui::Image> backImage, sponsorLogo, offerImage;
  std::shared_ptr<ui::Label> rewardAmount, offerTitleLabel;
  std::shared_ptr<PlayerCardControl> featuredPlayerCard0, featuredPlayerCard1;
  std::shared_ptr<ui::Animation> showAnim;
  int32_t currentOfferId = -1;
};

}  // namespace screens
