/*
 * Draws the players whom the user can buy, from an auction or from a scout. The shared base draws
 * the player and marks a great transfer, while each derived card unpacks its own data, fills in
 * the price and chooses the popup for a click. A derived OnDataChanged passes the player to Show
 * and then sets the amount through Price.
 */
#include "screens/transfers/TransferCards.h"

#include "model/squad/SquadModel.h"
#include "screens/transfers/AuctionInfoPopup.h"
#include "screens/transfers/BuyingPlayerPopup.h"
#include "screens/transfers/SampleMarket.h"
#include "ui/tree/Application.h"

namespace screens {

void TransferPlayerCard::Describe(base::Description<TransferPlayerCard>& type) {
  using Self = TransferPlayerCard;
  type.Name("TransferPlayerCard").Base<ListItem>();
  type.Field<&Self::GreatTransferColor>("GreatTransferColor");
  type.Field<&Self::RegularTransferColor>("RegularTransferColor");
  ui::SkinParts<&Self::background, &Self::greatTransferSign, &Self::playerCard, &Self::price>(type);
}

void TransferPlayerCard::OnConstructed() {
  ListItem::OnConstructed();
  // The subscription is made once, here. OnCardClick passes the click to the virtual OnClick, so
  // derived cards override that and needn't subscribe themselves.
  Click() += {this, &TransferPlayerCard::OnCardClick};
}

// The player must not be null, as he is dereferenced for the comparison with the squad. Show sets
// only the colour of the price; the amount is left to the caller.
void TransferPlayerCard::Show(const std::shared_ptr<model::TransferPlayerInfoWrapper>& player) {
  playerCard->SetData(player);
  const bool isGreat = model::SquadModel::Instance().IsGreatTransfer(*player);
  background->SetSource(isGreat ? "UI/Auctions/Graphic_RectangleBox_Green.png"
                                : "UI/Auctions/Graphic_RectangleBox.png");
  greatTransferSign->SetVisible(isGreat);
  price->SetColor(isGreat ? GreatTransferColor : RegularTransferColor);
}

void AuctionPlayerCard::Describe(base::Description<AuctionPlayerCard>& type) {
  type.Name("AuctionPlayerCard").Base<TransferPlayerCard>();
}

void AuctionPlayerCard::OnStartInIsolationMode() {
  TransferPlayerCard::OnStartInIsolationMode();
  if (!Data()) SetData(Sample(SampleMarket()->auctionPlayers));
}

void AuctionPlayerCard::OnDataChanged() {
  TransferPlayerCard::OnDataChanged();
  const auto& player = ui::GetData<model::AuctionPlayerWrapper>(Data());
  Show(player.playerData);
  const auto& auction = player.auctionState;
  // An auction without a next offer, or a player without an auction state, clears the price, so
  // none remains from the data shown before.
  if (auction && auction->nextOffer)
    Price().Show(auction->nextOffer->money, auction->nextOffer->tokens);
  else
    Price().Clear();
}

void AuctionPlayerCard::OnClick() {
  const auto& player = Data().As<std::shared_ptr<model::AuctionPlayerWrapper>>();
  // Without an auction state there is nothing to show, and the click does nothing.
  if (player->auctionState) App()->Popups().Open<AuctionInfoPopup>(player);
}

void ScoutPlayerCard::Describe(base::Description<ScoutPlayerCard>& type) {
  type.Name("ScoutPlayerCard").Base<TransferPlayerCard>();
  ui::SkinParts<&ScoutPlayerCard::statusGroup>(type);
}

void ScoutPlayerCard::OnStartInIsolationMode() {
  TransferPlayerCard::OnStartInIsolationMode();
  if (!Data()) SetData(Sample(SampleMarket()->scoutPlayers));
}

void ScoutPlayerCard::OnDataChanged() {
  TransferPlayerCard::OnDataChanged();
  const auto& player = ui::GetData<model::ScoutPlayerWrapper>(Data());
  Show(player.playerData);
  Price().Show(player.scoutPrice.softCurrency, player.scoutPrice.hardCurrency);
  // Price and status group exclude each other: a bought player shows the group instead of his
  // price. Both are set on every change, so the card can go either way.
  Price().SetVisible(!player.isBought);
  statusGroup->SetVisible(player.isBought);
}

// The popup opens for a bought player too, since isBought isn't looked at here.
void ScoutPlayerCard::OnClick() {
  App()->Popups().Open<BuyingPlayerPopup>(Data().As<std::shared_ptr<model::ScoutPlayerWrapper>>());
}

}  // namespace screens
