#pragma once

#include "screens/players/PlayerPanels.h"
#include "screens/players/StaminaBoost.h"
#include "ui/controls/Button.h"
#include "ui/controls/ProgressImage.h"
#include "ui/lists/ListControl.h"

namespace screens {

// The panel of the player popup that rests him at once. A user without boosters is offered some.
class BoostStaminaControl : public ui::Control, public IPlayerPanel {
 public:
  static void Describe(base::Description<BoostStaminaControl>& type);

  void Show(const std::shared_ptr<model::PlayerDataWrapper>& shownPlayer);
  void RefreshUi(const std::shared_ptr<model::PlayerDataWrapper>& shownPlayer, IPlayerPopup&) override {
    Show(shownPlayer);
  }
  void Follow(const std::shared_ptr<model::PlayerDataWrapper>& shownPlayer, IPlayerPopup&) override;

 protected:
  void OnConstructed();
  void OnStartInIsolationMode() override;

 private:
  void ShowBoost();
  void OnWalletUpdated();
  void OnAddStaminaButtonClicked();
  void OnReduceStaminaButtonClicked();
  void OnBuyClicked();
  void OnRested(bool success);
  void OnOfferItemClicked(ui::ListItem& item);

  std::shared_ptr<ui::Group> noBoostGroup, boostGroup, priceInBoostersGroup, priceInTokensGroup;
  std::shared_ptr<ui::ListControl> offersList;
  std::shared_ptr<ui::Button> reduceStaminaButton, addStaminaButton, boostButton, closeButton;
  std::shared_ptr<ui::Label> currentStaminaLabel, priceInBoostersLabel, priceInTokensLabel,
      staminaBoostersAvailableLabel;
  std::shared_ptr<ui::ProgressImage> nextStaminaProgress, currentStaminaProgress;
  std::shared_ptr<model::PlayerDataWrapper> player;
  StaminaBoost boost;
};

// Boosters that the shop sells: a model::ShopOfferWrapper.
class BoostStaminaOfferListItem : public ui::ListItem {
 public:
  static void Describe(base::Description<BoostStaminaOfferListItem>& type);

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Label> rewardAmountLabel, currencyPriceLabel;
  std::shared_ptr<ui::Image> currencyImage;
};

}  // namespace screens
