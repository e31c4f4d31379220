/*
 * Runs the transfer tab: it asks the model for the market, waits for it under a spinner and hands
 * the result to the lists for buying and selling. OnStart decides between the lock, the lesson and
 * the normal request. After that the model's updates drive everything through
 * OnAuctionModelUpdated, and Update asks for a new list when the old one has run out. While
 * transfers are locked, nothing is subscribed or requested.
 */
#include "screens/transfers/TransferCenterSubscreen.h"

#include "content/text/QvLocalization.h"
#include "core/QvTime.h"
#include "model/login/ConnectionController.h"
#include "model/market/AuctionsModel.h"
#include "model/texts/NumbersUtil.h"
#include "model/trophyroad/TrophyRoadModel.h"
#include "screens/kit/SpinnerControl.h"
#include "screens/transfers/TransferCenterTutorial.h"
#include "screens/transfers/TransferLock.h"
#include "screens/tutorials/ScreenLessons.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

using content::QvLocalization;
using model::AuctionsModel;

// Has to match the order in which OnConstructed gives the tabs to the holder: In is 0, Out is 1.
constexpr int OutTab = 1;
constexpr int TutorialPlayer = 0;   // of the list
constexpr float AskAgainAfter = 2;  // seconds

}  // namespace

void TransferCenterSubscreen::Describe(base::Description<TransferCenterSubscreen>& type) {
  using Self = TransferCenterSubscreen;
  type.Name("TransferCenterSubscreen").Base<UiSubScreen>();
  ui::SkinParts<&Self::tabHolder, &Self::auctionInControl, &Self::auctionOutControl, &Self::lockedAuctionGroup,
                &Self::lockedAmountLabel, &Self::lockedAuctionLabel>(type);
}

void TransferCenterSubscreen::OnConstructed() {
  UiSubScreen::OnConstructed();
  tabHolder->SetButtonList(
      {QvLocalization::Get("TransferCenterSubscreen_In"), QvLocalization::Get("TransferCenterSubscreen_Out")}, false,
      {"UI/Auctions/Icon_Arrow_Transfer_In.png", "UI/Auctions/Icon_Arrow_Transfer_Out.png"});
}

void TransferCenterSubscreen::OnStart() {
  UiSubScreen::OnStart();
  const bool isUnlocked = AreTransfersUnlocked();
  tabHolder->SetVisible(isUnlocked);
  lockedAuctionGroup->SetVisible(!isUnlocked);
  if (!isUnlocked) return ShowLock();
  // Subscribed before the requests below, so that an update raised during the request itself is
  // heard too.
  SafeSubscribe(AuctionsModel::Instance().ModelUpdated, {this, &TransferCenterSubscreen::OnAuctionModelUpdated});
  // Who is logged out doesn't hear any more that no list comes.
  SafeSubscribe(model::ConnectionController::Instance().OnLogout, [this](const std::string&) { SetWaiting(false); });
  // During the lesson this request takes the place of the usual one.
  if (IsLearningToBid()) return AskForTutorial();
  AuctionsModel::Instance().GetAuctions();
}

void TransferCenterSubscreen::OnDestroy() {
  // The spinner isn't part of this screen's skin, so one that still turns has to be hidden before
  // the screen goes.
  SetWaiting(false);
  UiSubScreen::OnDestroy();
}

void TransferCenterSubscreen::ShowLock() {
  const auto& road = model::TrophyRoadModel::Instance();
  const auto milestone = road.TransferCenterMilestone();
  // Without a milestone there is no number of fans to aim for, and both labels keep their text.
  if (!milestone) return;
  lockedAuctionLabel->SetText(HowToUnlockTransfers());
  lockedAmountLabel->SetText(model::NumbersUtil::ConvertNumberToKMBString(road.Fans()) + "/" +
                             model::NumbersUtil::ConvertNumberToKMBString(milestone->Fans()));
}

// A list that has run out is replaced.
void TransferCenterSubscreen::Update(float) {
  auto& auctions = AuctionsModel::Instance();
  // The check for loading keeps a running request from being followed by another at the next
  // update.
  if (!ui::Application::IsInPlayMode() || !AreTransfersUnlocked() || auctions.IsLoading()) return;
  const base::DateTime end = auctions.AuctionsData()->ExpirationTime();
  if (core::QvTime::UtcNow() > end) endWatch.OnPassed(end, [] { AuctionsModel::Instance().GetAuctions(); });
}

void TransferCenterSubscreen::OnAuctionModelUpdated() {
  const bool isLoading = AuctionsModel::Instance().IsLoading();
  // The buying side is hidden during loading even if an open popup keeps the spinner away.
  auctionInControl->SetVisible(!isLoading);
  if (isLoading && !App()->Popups().NothingIsOpened()) return;  // who looks at a player needn't wait
  SetWaiting(isLoading);
  // The lists and the indicator are refreshed only once loading is over.
  if (isLoading) return;
  auctionInControl->RefreshData();
  auctionOutControl->RefreshData();
  UpdateOutTabIndicator();
  // The cards must have been refreshed by now, because the lesson needs one of them. hasLesson
  // keeps later updates from starting it twice.
  if (IsLearningToBid() && !hasLesson) BeginTutorial();
}

void TransferCenterSubscreen::SetWaiting(bool value) {
  // Only a change of the flag reaches the spinner, so Spin and Hide stay paired: the values true,
  // true, false give one Spin and one Hide.
  if (std::exchange(isWaiting, value) == value) return;
  value ? SpinnerControl::Spin() : SpinnerControl::Hide();
}

void TransferCenterSubscreen::UpdateOutTabIndicator() {
  const auto market = AuctionsModel::Instance().AuctionsData();
  const int32_t sold = market->successfulSalesCount, failed = market->failedSalesCount;
  // Sales come before failures. With 2 sold and 3 failed the tab shows a good 2; the 3 appears as
  // an error only when no sale is counted. With neither, an empty IndicatorData replaces the old
  // one.
  tabHolder->TabButton(OutTab).SetIndicator(sold > 0     ? IndicatorData{sold, IndicatorType::Good}
                                            : failed > 0 ? IndicatorData{failed, IndicatorType::Error}
                                                         : IndicatorData());
}

// Nobody may be caught in a lesson without a player: popups of the whole game wait for its end.
void TransferCenterSubscreen::BeginTutorial() {
  ui::ListItem* card = auctionInControl->GetPlayerCardInAuctions(TutorialPlayer);
  // While the card is missing, the request is repeated after 2 seconds. The next finished update
  // leads back here, and hasLesson is still false, so the lesson can begin then.
  if (!card) return void(StartTimer(AskAgainAfter, {this, &TransferCenterSubscreen::AskForTutorial}));
  hasLesson = true;
  if (ITransferCenterTutorial* lesson = AttachLesson<ITransferCenterTutorial>(*this)) lesson->Setup(*card);
}

void TransferCenterSubscreen::AskForTutorial() {
  AuctionsModel::Instance().GetAuctionsTransferCenterTutorial(TutorialPlayer);
}

}  // namespace screens
