#pragma once

#include "model/market/AuctionsDataWrapper.h"
#include "screens/cards/PlayerCardControl.h"
#include "screens/transfers/TransferPrice.h"

namespace screens {

// A player on offer, with his price. Who is better than one of the user's eleven stands out.
class TransferPlayerCard : public ui::ListItem {
 public:
  static void Describe(base::Description<TransferPlayerCard>& type);

  ui::UiColor GreatTransferColor, RegularTransferColor;  // of the price

 protected:
  void OnConstructed();
  void Show(const std::shared_ptr<model::TransferPlayerInfoWrapper>& player);
  TransferPrice& Price() const { return *price; }

 private:
  virtual void OnClick() = 0;
  void OnCardClick() { OnClick(); }

  std::shared_ptr<ui::Image> background, greatTransferSign;
  std::shared_ptr<PlayerCardControl> playerCard;
  std::shared_ptr<TransferPrice> price;
};

// On auction. Its data is a model::AuctionPlayerWrapper.
class AuctionPlayerCard : public TransferPlayerCard {
 public:
  static void Describe(base::Description<AuctionPlayerCard>& type);

 protected:
  void OnConstructed() { TransferPlayerCard::OnConstructed(); }
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  void OnClick() override;
};

// Found by a scout. Its data is a model::ScoutPlayerWrapper.
class ScoutPlayerCard : public TransferPlayerCard {
 public:
  static void Describe(base::Description<ScoutPlayerCard>& type);

 protected:
  void OnConstructed() { TransferPlayerCard::OnConstructed(); }
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  void OnClick() override;

  std::shared_ptr<ui::Group> statusGroup;
};

}  // namespace screens
