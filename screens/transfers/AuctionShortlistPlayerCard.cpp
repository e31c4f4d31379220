/*
 * Draws one auction in which the user has bid. New data goes through OnDataChanged, which fills
 * the player card, calls Refresh and animates a change of the best bid; a timer calls Refresh
 * again each second, so an auction turns into its result without new data. Refresh chooses between
 * ShowRunning and ShowFinished. A click on the button bids, and a click elsewhere on the card
 * opens AuctionInfoPopup for the same auction.
 */
#include "screens/transfers/AuctionShortlistPlayerCard.h"

#include "content/text/QvLocalization.h"
#include "screens/kit/Countdown.h"
#include "screens/transfers/AuctionInfoPopup.h"
#include "screens/transfers/Bidding.h"
#include "screens/transfers/SampleMarket.h"
#include "ui/tree/Application.h"

namespace screens {

using Communication::AuctionStatus;

void AuctionShortlistPlayerCard::Describe(base::Description<AuctionShortlistPlayerCard>& type) {
  using Self = AuctionShortlistPlayerCard;
  type.Name("AuctionShortlistPlayerCard").Base<ListItem>();
  type.Field<&Self::LosingButtonColor>("LosingButtonColor");
  type.Field<&Self::WinningButtonColor>("WinningButtonColor");
  type.Field<&Self::WonFontColor>("WonFontColor");
  type.Field<&Self::LostFontColor>("LostFontColor");
  ui::SkinParts<&Self::background, &Self::auctionStatusImage, &Self::playerCard, &Self::price, &Self::statusLabel,
                &Self::remainingTimeLabel, &Self::bidButton>(type);
}

void AuctionShortlistPlayerCard::OnConstructed() {
  ListItem::OnConstructed();
  bidButton->Click() += {this, &AuctionShortlistPlayerCard::OnBidButtonClick};
  Click() += {this, &AuctionShortlistPlayerCard::OnClick};
  // Starts before the card has any data, which is why Refresh checks for it.
  StartRepeatingTimer(1, {this, &AuctionShortlistPlayerCard::Refresh});
}

void AuctionShortlistPlayerCard::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  if (!Data()) SetData(Sample(SampleMarket()->myBiddedPlayers));
}

// Needs data to be set: the result is a reference into what Data() holds.
const std::shared_ptr<model::AuctionPlayerWrapper>& AuctionShortlistPlayerCard::Player() const {
  return Data().As<std::shared_ptr<model::AuctionPlayerWrapper>>();
}

void AuctionShortlistPlayerCard::OnDataChanged() {
  ListItem::OnDataChanged();
  playerCard->SetData(Player()->playerData);
  Refresh();

  const auto& auction = Player()->auctionState;
  if (!auction || auction->bids.empty()) return;
  if (previousBestBid && !previousBestBid->IsSameOffer(auction->bids.front())) playerCard->DoReleaseAnimation();
  previousBestBid = auction->bids.front();
}

// Rows of a list are used again for other auctions, so all of it follows from the auction and the time.
void AuctionShortlistPlayerCard::Refresh() {
  if (!Data() || !Player()->auctionState) return;
  const model::AuctionStateWrapper& auction = *Player()->auctionState;
  // The clock counts as well as the status. An auction that is still active but ended a second ago
  // is drawn as finished, and the user has won it if he leads.
  const bool isRunning = auction.IsActive() && auction.ExpirationTime() > core::QvTime::UtcNow();
  price->SetVisible(isRunning);
  bidButton->SetVisible(isRunning);
  auctionStatusImage->SetVisible(isRunning);
  remainingTimeLabel->SetVisible(isRunning);
  statusLabel->SetVisible(!isRunning);
  if (isRunning)
    ShowRunning(auction);
  else
    ShowFinished(auction);
}

void AuctionShortlistPlayerCard::ShowRunning(const model::AuctionStateWrapper& auction) {
  const bool isWinning = auction.UserIsWinning();
  const ui::UiColor color = isWinning ? WinningButtonColor : LosingButtonColor;
  background->SetSource("UI/Auctions/Graphic_RectangleBox.png");
  bidButton->SetBackgroundColor(color);
  auctionStatusImage->SetColor(color);
  // One picture serves both cases: its direction, along with the colour, tells whether the user
  // leads.
  auctionStatusImage->SetFlipDirection(isWinning ? ui::FlipDirection::Horizontal : ui::FlipDirection::Vertical);
  remainingTimeLabel->SetText(TimeLeft(auction.ExpirationTime()));
  // Without a next offer the price is cleared, or a row used again would keep the amount of
  // another auction.
  if (auction.nextOffer)
    price->Show(auction.nextOffer->money, auction.nextOffer->tokens);
  else
    price->Clear();
}

// Cancelling outweighs the bids: even the leader of a cancelled auction hasn't won. Such a card
// keeps the plain background of running auctions but shares the font colour of lost ones.
void AuctionShortlistPlayerCard::ShowFinished(const model::AuctionStateWrapper& auction) {
  const bool isCancelled = auction.status == AuctionStatus::AUCTION_CANCELLED;
  const bool isWon = !isCancelled && auction.UserIsWinning();
  background->SetSource(isCancelled ? "UI/Auctions/Graphic_RectangleBox.png"
                        : isWon     ? "UI/Auctions/Graphic_RectangleBox_Green.png"
                                    : "UI/Auctions/Graphic_RectangleBox_Red.png");
  statusLabel->SetColor(isWon ? WonFontColor : LostFontColor);
  statusLabel->SetText(content::QvLocalization::Get(isCancelled ? "AuctionShortlistPlayerCard_Canceled"
                                                    : isWon     ? "AuctionShortlistPlayerCard_Won"
                                                                : "AuctionShortlistPlayerCard_Lost"));
}

void AuctionShortlistPlayerCard::OnBidButtonClick(ui::EventArgument& click) {
  // Keeps the click from reaching the card as well, where OnClick would open the popup on top of
  // the bid.
  click.Consume();
  PlaceBid(*Player()->auctionState);
}

void AuctionShortlistPlayerCard::OnClick(ui::EventArgument& click) {
  click.Consume();
  // AuctionInfoPopup reads the state as soon as it opens, so an auction without one isn't opened.
  if (Player()->auctionState) App()->Popups().Open<AuctionInfoPopup>(Player());
}

}  // namespace screens
