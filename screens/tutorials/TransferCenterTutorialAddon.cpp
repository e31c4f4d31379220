/*
 * Stages a short auction in which the user's single bid wins. Setup points at a player's card, and
 * SetupForBid takes over the popup's controls and callbacks and points at the bid button. The
 * click fixes an end time and starts a timer that counts down on the label until Win closes the
 * popup, celebrates the player and finishes the tutorial.
 */
#include "screens/tutorials/TransferCenterTutorialAddon.h"

#include "content/text/QvLocalization.h"
#include "model/market/AuctionsModel.h"
#include "model/market/PlayerBoughtCelebrationPopupData.h"
#include "model/texts/TimeUtilsKx.h"
#include "model/tutorials/TutorialModel.h"
#include "model/user/UserModel.h"
#include "platform/frame/Clock.h"

namespace screens {
namespace {

using content::QvLocalization;
using model::AuctionsModel;
using model::TutorialModel;
using model::TutorialType;

base::TimeSpan Duration() {
  // The setting is in seconds and the time span in ticks, hence the factor.
  return base::TimeSpan{model::TutorialSettings::I().auctionTutorialBidDuration * base::TicksPerSecond};
}

std::string EndsIn(base::TimeSpan time) {
  return QvLocalization::Get("AuctionInfoPopup_TimerLabel",
                             model::TimeUtilsKx::GetRemainingTimeInDaysOrColonSeparated(time));
}

}  // namespace

void TransferCenterTutorialAddon::Describe(base::Description<TransferCenterTutorialAddon>& type) {
  type.Name("TransferCenterTutorialAddon").Base<LessonAddon>();
}

void TransferCenterTutorialAddon::OnDestroy() {
  // The timer calls back into this object, so it has to stop before the object goes.
  if (bidTimer) bidTimer->Dispose();
  LessonAddon::OnDestroy();
}

void TransferCenterTutorialAddon::Setup(ui::Control& playerCard) {
  if (!model::UserModel::Instance().IsFeatureUnlocked(Communication::NewFeatureType::TransferCenterFeature) ||
      TutorialModel::Instance().IsFinished(TutorialType::TransferCenter))
    return;
  Track(Step::EnteredTransfersScreen);
  PointAt({.ControlToHighlight = ui::Weak(&playerCard),
           .MessageText = QvLocalization::Get("Tutorial_TransferCenter_Player"),
           .UseBottomMessageGroup = true},
          0, Step::TapOnPlayerHintShown);
  // The tutorial may be finished elsewhere while this card is still pointed at, so the hint goes
  // with the model's update.
  SafeSubscribe(TutorialModel::Instance().ModelUpdated, [this] {
    if (TutorialModel::Instance().IsFinished(TutorialType::TransferCenter)) StopPointing();
  });
}

void TransferCenterTutorialAddon::SetupForBid(ui::Button& bidButton, ui::Label& label, ui::Group& group,
                                              base::Callback<void()> refresh, base::Callback<void()> close) {
  constexpr float SecondsToOpen = 0.4f;
  Track(Step::EnteredPlayerScreen);
  statusLabel = ui::Weak(&label);
  centerGroup = ui::Weak(&group);
  refreshCallback = std::move(refresh);
  closeCallback = std::move(close);
  // The label shows the full duration before the bid, though the countdown starts with the click.
  label.SetText(EndsIn(Duration()));
  PointAt(
      {.ControlToHighlight = ui::Weak(&bidButton), .MessageText = QvLocalization::Get("Tutorial_TransferCenter_Bid")},
      SecondsToOpen, Step::TapOnBidHintShown);
  SafeSubscribe(bidButton.Click(), {this, &TransferCenterTutorialAddon::OnBidButtonClick});
}

void TransferCenterTutorialAddon::OnBidButtonClick() {
  // The timer doubles as the mark that a bid was made. Win disposes it but leaves the pointer set,
  // so a later click is still ignored.
  if (bidTimer) return;  // one bid is enough
  Track(Step::BidPressed);
  // This has to be set before RefreshTime runs, which compares the clock with it.
  auctionEndTime = platform::RealTime() + Duration();
  bidTimer = StartRepeatingTimer(1, {this, &TransferCenterTutorialAddon::RefreshTime});
  RefreshTime();
  AuctionsModel::Instance().ManualBidOnTransferCenterTutorial();
  if (refreshCallback) refreshCallback();
  PointAt({.ControlToHighlight = centerGroup,
           .MessageText = QvLocalization::Get("Tutorial_TransferCenter_TopBids"),
           .HandType = TutorialHandType::None},
          0, Step::HighestBidderHintShown);
}

void TransferCenterTutorialAddon::RefreshTime() {
  const base::TimeSpan now = platform::RealTime();
  // With a bid at second 100 and a duration of 10, a tick at 107 shows 3 seconds left, and the
  // first tick at or after 110 wins.
  if (auctionEndTime <= now) return Win();
  if (const auto label = statusLabel.lock()) label->SetText(EndsIn(auctionEndTime - now));
}

void TransferCenterTutorialAddon::Win() {
  // The close callback may release the last other reference to this addon, and the lines after it
  // still use its members.
  const auto alive = ui::Shared(this);  // its popup closes
  StopPointing();
  bidTimer->Dispose();
  Track(Step::AuctionWon);
  auto& auctions = AuctionsModel::Instance();
  auctions.GetAuctions();
  if (closeCallback) closeCallback();
  // The player is read before FinishTransferCenterTutorial ends the staged auction. Without one
  // the celebration is skipped, but the tutorial still finishes.
  if (const auto& player = auctions.TutorialAuctionPlayer())
    ui::PopupController::Instance().ShowPopup(std::make_shared<model::PlayerBoughtCelebrationPopupData>(
        std::make_shared<model::AuctionPlayerWrapper>(*player)));
  TutorialModel::Instance().Finish(TutorialType::TransferCenter);
  auctions.FinishTransferCenterTutorial();
}

}  // namespace screens
