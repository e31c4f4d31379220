#pragma once

#include "model/market/AuctionPlayerWrapper.h"
#include "screens/cards/PlayerCardControl.h"
#include "screens/transfers/TransferPrice.h"
#include "ui/controls/Button.h"

namespace screens {

// An auction in which the user has bid: whether he leads, how long it lasts, and its result. The button bids again at
// once. Its data is a model::AuctionPlayerWrapper.
class AuctionShortlistPlayerCard : public ui::ListItem {
 public:
  static void Describe(base::Description<AuctionShortlistPlayerCard>& type);

  ui::UiColor LosingButtonColor, WinningButtonColor, WonFontColor, LostFontColor;

 protected:
  void OnConstructed();
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  const std::shared_ptr<model::AuctionPlayerWrapper>& Player() const;
  void Refresh();
  void ShowRunning(const model::AuctionStateWrapper& auction);
  void ShowFinished(const model::AuctionStateWrapper& auction);
  void OnBidButtonClick(ui::EventArgument& click);
  void OnClick(ui::EventArgument& click);

  std::shared_ptr<ui::Image> background, auctionStatusImage;
  std::shared_ptr<PlayerCardControl> playerCard;
  std::shared_ptr<TransferPrice> price;
  std::shared_ptr<ui::Label> statusLabel, remainingTimeLabel;
  std::shared_ptr<ui::Button> bidButton;

  std::optional<model::AuctionBidWrapper> previousBestBid;
};

}  // namespace screens
