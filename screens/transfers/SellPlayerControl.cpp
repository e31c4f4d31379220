/*
 * Offers two ways to sell a squad player, at once or at auction, and reports how each request
 * went. SetData and Follow both fill the panel through ShowPlayer, which also decides whether
 * selling is possible at all. The slider feeds ShowPrice, and both sell buttons pass through
 * AskBefore, which may ask the user first. An immediate sale is answered without the panel, a
 * listing only while the panel lives.
 */
#include "screens/transfers/SellPlayerControl.h"

#include "content/text/QvLocalization.h"
#include "core/Alerts.h"
#include "core/QvLog.h"
#include "model/market/AuctionsModel.h"
#include "model/squad/SquadModel.h"
#include "model/texts/NumbersUtil.h"
#include "model/wallet/Currencies.h"
#include "screens/kit/SpinnerControl.h"
#include "screens/preview/Sample.h"
#include "screens/transfers/SoldPlayerClaimPopup.h"
#include "screens/transfers/TransferLock.h"
#include "ui/overlays/Toaster.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

using Communication::SellImmediatelyPlayersStatus;
using Communication::SellPlayerStatus;
using content::QvLocalization;
using model::AuctionsModel;
using model::SquadModel;

std::string MoneyText(int64_t amount) {
  // The non-breaking space keeps the icon and the amount on the same line.
  return model::CurrencyExtensions::GetIconString(Communication::CurrencyType::Soft, 60) + "\u00A0" +
         model::NumbersUtil::ConvertNumberToKMBString(amount);
}

std::string NotEnoughPlayersText() {
  return QvLocalization::Get("PlayerPopup_NotEnoughPlayers", SquadModel::Instance().MinimalNumberOfPlayers());
}

bool IsOnlyGoalkeeper(const model::PlayerDataWrapper& player) {
  // Another goalkeeper who is already being sold doesn't count as a replacement. With two keepers
  // of whom one is on auction, the other is the only one left.
  return player.stats.IsGoalkeeper() &&
         std::ranges::none_of(SquadModel::Instance().AllPlayers(), [&](const auto& other) {
           return other->stats.IsGoalkeeper() && other->playerId != player.playerId && !other->isBeingSold;
         });
}

// The panel may be closed by now.
void OnSoldAtOnce(const SellPlayerControl::Player& player, SellImmediatelyPlayersStatus status) {
  using enum SellImmediatelyPlayersStatus;
  // Can be null. The toast and the closing are then skipped, while the claim popup is still
  // requested after a success.
  ui::Application* app = ui::Application::CurrentApp();
  if (status == SELL_IMMEDIATELY_UNKNOWN_STATUS)
    core::QvLog::Error("Unknown error selling player " + player->playerId, "UI");
  if (status == SELL_IMMEDIATELY_NOT_ENOUGH_PLAYERS && app) app->Toaster().Show(NotEnoughPlayersText());
  if (status != SELL_IMMEDIATELY_OK) return;
  // Has to come before ShowPopup, or the claim popup could be closed along with the others.
  if (app) app->Popups().CloseAll();
  ui::PopupController::Instance().ShowPopup(std::make_shared<SoldPlayerClaimPopupData>(player));
}

}  // namespace

void SellPlayerControl::Describe(base::Description<SellPlayerControl>& type) {
  using Self = SellPlayerControl;
  type.Name("SellPlayerControl").Base<Control>();
  type.Field<&Self::HighChanceColor>("HighChanceColor");
  type.Field<&Self::MidChanceColor>("MidChanceColor");
  type.Field<&Self::LowChanceColor>("LowChanceColor");
  ui::SkinParts<&Self::background, &Self::changeBackground, &Self::closeButton, &Self::unlockedGroup, &Self::titleGroup,
                &Self::lockedGroup, &Self::notEnoughPlayersGroup, &Self::marketValue, &Self::auctionValue,
                &Self::chanceLabel, &Self::lockedAuctionLabel, &Self::notEnoughPlayersLabel, &Self::sellPlayerSlider,
                &Self::sellButton, &Self::putOnAuctionButton>(type);
}

void SellPlayerControl::OnConstructed() {
  Control::OnConstructed();
  SafeSubscribe(sellButton->Click(), {this, &SellPlayerControl::OnSellButtonClick});
  SafeSubscribe(putOnAuctionButton->Click(), {this, &SellPlayerControl::OnPutOnAuctionButtonClick});
  SafeSubscribe(closeButton->Click(), {this, &SellPlayerControl::OnCloseButtonClick});
  // Each move of the slider updates the price, the chance and the colour of the badge.
  sellPlayerSlider->OnProgressChanged += {this, &SellPlayerControl::ShowPrice};
}

void SellPlayerControl::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  if (!playerData) SetData(Sample(SquadModel::Instance().AllPlayers()));
}

void SellPlayerControl::SetData(const Player& player, base::Callback<void()> newCallback,
                                bool hideBackgroundAndCloseButton) {
  // An omitted callback clears an earlier one. RefreshUi passes just the player, so it also brings
  // back the title, the background and the close button.
  callback = std::move(newCallback);
  titleGroup->SetVisibleAndIncludeInLayout(!hideBackgroundAndCloseButton);
  closeButton->SetVisibleAndIncludeInLayout(!hideBackgroundAndCloseButton);
  background->SetVisibleAndIncludeInLayout(!hideBackgroundAndCloseButton);
  ShowPlayer(player);
}

void SellPlayerControl::ShowPlayer(const Player& player) {
  auto& auctions = AuctionsModel::Instance();
  if (auctions.IsFailedToSellPlayer(player->playerId)) auctions.MarkFailedToSellPlayer(player->playerId);
  const bool isUnlocked = AreTransfersUnlocked();
  if (isUnlocked) {
    playerData = player;
    const int64_t lowest = player->sellOnAuctionMinPrice, highest = player->sellOnAuctionMaxPrice;
    // Starts at the price already set for him, if there is one, otherwise in the middle of the
    // range: 1000 to 3000 gives 2000. The division drops a remainder.
    sellPlayerSlider->SetData(lowest, highest,
                              player->beingSoldPrice > 0 ? player->beingSoldPrice : (lowest + highest) / 2);
    marketValue->SetText(MoneyText(player->sellImmediatelyPrice));
    // Called directly, so that the price and the chance fit the new range before the user touches
    // the slider.
    ShowPrice();
  } else {
    lockedAuctionLabel->SetText(HowToUnlockTransfers());
  }
  // Exactly one of the three groups below is visible. The lock goes first, whatever the size of
  // the squad; then comes the notice about too few players, and the sale itself only if neither
  // applies.
  const bool isAtMinimum = SquadModel::Instance().HasMinimumPlayersInSquad();
  unlockedGroup->SetVisible(isUnlocked && !isAtMinimum);
  lockedGroup->SetVisible(!isUnlocked);
  notEnoughPlayersGroup->SetVisible(isUnlocked && isAtMinimum);
  notEnoughPlayersLabel->SetText(NotEnoughPlayersText());
}

void SellPlayerControl::Follow(const Player& player) {
  // Once he is being sold, there is no price left to choose, so the panel signals that it wants to
  // close.
  if (player->isBeingSold) return OnCloseClicked();
  // Read before ShowPlayer, which gives the slider a new start value and would lose the user's
  // choice.
  const float chosen = sellPlayerSlider->Progress();
  ShowPlayer(player);
  // While transfers are locked, ShowPlayer leaves the slider alone, so there is nothing to
  // restore.
  if (AreTransfersUnlocked()) sellPlayerSlider->SetProgress(chosen);
}

void SellPlayerControl::ShowPrice() {
  static constexpr const char* Keys[] = {"SellPlayerPopup_ChanceHigh", "SellPlayerPopup_ChanceMid",
                                         "SellPlayerPopup_ChanceLow"};
  // Built on each call, since the colours are fields that can differ between controls.
  const ui::UiColor colors[] = {HighChanceColor, MidChanceColor, LowChanceColor};
  // Indexes both arrays, so their order of high, mid and low has to match the values that
  // SaleChanceOf returns.
  const auto chance = size_t(SaleChanceOf(sellPlayerSlider->Progress()));
  chanceLabel->SetKey(Keys[chance]);
  changeBackground->SetColor(colors[chance]);
  auctionValue->SetText(MoneyText(sellPlayerSlider->CurrentSellingPrice()));
}

// Field players are poor goalkeepers.
void SellPlayerControl::AskBefore(base::Callback<void()> sell) {
  // In the ordinary case the sale goes on within this call. Only for the last goalkeeper does it
  // wait for the user's answer, and a no drops it.
  if (!IsOnlyGoalkeeper(*playerData)) return sell();
  // sell is bound to this control, which may be gone by the time the user answers; hence the weak
  // reference around the reply.
  core::PopupManager::OpenYesNoAlert(QvLocalization::Get("YesNoPopup_TitleLabel"),
                                     QvLocalization::Get("SellPlayerControl_OnlyGoalkeeper", playerData->FullName()),
                                     base::WhileAlive<bool>(ui::Weak(this), [sell](bool isSure) {
                                       if (isSure) sell();
                                     }));
}

void SellPlayerControl::OnSellButtonClick() { AskBefore({this, &SellPlayerControl::Sell}); }

void SellPlayerControl::Sell() {
  // Holds the player and not the control, so the claim popup still follows when the panel has been
  // closed in the meantime. A later SetData doesn't change whose sale is reported either.
  const base::Callback<void(SellImmediatelyPlayersStatus)> onAnswer = [player = playerData](auto status) {
    OnSoldAtOnce(player, status);
  };
  AuctionsModel::Instance().SellPlayerImmediately(playerData->playerId, SpinnerControl::Until(onAnswer));
}

void SellPlayerControl::OnPutOnAuctionButtonClick() { AskBefore({this, &SellPlayerControl::PutOnAuction}); }

void SellPlayerControl::PutOnAuction() {
  // Unlike the immediate sale, this answer works on the control itself, through its close signal
  // and its callback, so it is tied to the control's lifetime.
  const auto onAnswer = base::WhileAlive<SellPlayerStatus>(ui::Weak(this), {this, &SellPlayerControl::OnPutOnAuction});
  // The price is read here, after any question about the goalkeeper, so the slider's current
  // position counts.
  AuctionsModel::Instance().PutPlayerOnAuction(playerData->playerId, sellPlayerSlider->CurrentSellingPrice(),
                                               SpinnerControl::Until(onAnswer));
}

void SellPlayerControl::OnPutOnAuction(SellPlayerStatus status) {
  if (status == SellPlayerStatus::SELL_PLAYER_NOT_ENOUGH_PLAYERS) App()->Toaster().Show(NotEnoughPlayersText());
  if (status == SellPlayerStatus::SELL_PLAYER_OK) OnCloseClicked();
  // Runs whatever the status was, so the owner hears of a refused listing, too. SellPlayerPopup
  // passes its own Close here.
  if (callback) callback();
}

}  // namespace screens
