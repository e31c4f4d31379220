#pragma once

#include "model/market/AuctionsDataWrapper.h"
#include "screens/cards/PlayerCardControl.h"
#include "screens/transfers/TransferPrice.h"
#include "ui/controls/Button.h"

namespace screens {

// One of the user's players who is on auction, or was until he has seen the result. Its data is a
// model::SellingPlayerInformationWrapper; without data the card offers to sell another player.
class SellingPlayerCard : public ui::ListItem {
 public:
  static const ui::EventType SellPlayerCardClicked;  // climbs from the card without data

  static void Describe(base::Description<SellingPlayerCard>& type);

  ui::UiColor SoldFontColor, FailedFontColor;

 protected:
  void OnConstructed();
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  using Sale = std::shared_ptr<model::SellingPlayerInformationWrapper>;

  void OnClick();

  std::shared_ptr<ui::Image> background;
  std::shared_ptr<ui::Group> infoGroup, sellButton;
  std::shared_ptr<PlayerCardControl> playerCard;
  std::shared_ptr<TransferPrice> price;
  std::shared_ptr<ui::Label> statusLabel;
  std::shared_ptr<ui::Button> claimButton, cancelButton;
};

}  // namespace screens
