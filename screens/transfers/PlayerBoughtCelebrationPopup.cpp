/*
 * Presents a newly bought player with a headline and a message that depend on how he was found.
 * The overload with data chooses between auction and scout, and both ways end in ShowPlayer, which
 * fills the parts.
 */
#include "screens/transfers/PlayerBoughtCelebrationPopup.h"

#include "content/text/QvLocalization.h"
#include "screens/transfers/SampleMarket.h"

namespace screens {
void PlayerBoughtCelebrationPopup::Describe(base::Description<PlayerBoughtCelebrationPopup>& type) {
  using Self = PlayerBoughtCelebrationPopup;
  type.Name("PlayerBoughtCelebrationPopup").Base<TellmarBlurFullscreenPopup>();
  ui::SkinParts<&Self::titleLabel, &Self::messageLabel, &Self::playerDetailControl, &Self::claimButton>(type);
}

void PlayerBoughtCelebrationPopup::OnConstructed() {
  TellmarBlurFullscreenPopup::OnConstructed();
  SafeSubscribe(claimButton->Click(), [this] { Close(); });
}

void PlayerBoughtCelebrationPopup::OnConstructed(const model::PlayerBoughtCelebrationPopupData& bought) {
  OnConstructed();
  // The auctioned player goes first. The scouted one is read only without him, so the data has to
  // hold one of the two.
  if (bought.auctionPlayer) return ShowAuctioned(bought.auctionPlayer->playerData);
  ShowPlayer(bought.scoutPlayer->playerData, "PlayerBoughtCelebrationPopup_ScoutedHeader",
             "PlayerBoughtCelebrationPopup_ScoutedDescription");
}

void PlayerBoughtCelebrationPopup::OnStartInIsolationMode() {
  TellmarBlurFullscreenPopup::OnStartInIsolationMode();
  // An empty title means that no purchase has been shown yet, so the sample doesn't replace a real
  // one.
  if (titleLabel->Text().empty()) ShowAuctioned(Sample(SampleMarket()->myBiddedPlayers)->playerData);
}

void PlayerBoughtCelebrationPopup::ShowAuctioned(const Player& player) {
  ShowPlayer(player, "PlayerBoughtCelebrationPopup_AuctionHeader", "PlayerBoughtCelebrationPopup_AuctionDescription");
}

void PlayerBoughtCelebrationPopup::ShowPlayer(const Player& player, const char* titleKey, const char* messageKey) {
  playerDetailControl->SetData(player);
  titleLabel->SetText(content::QvLocalization::Get(titleKey));
  messageLabel->SetText(content::QvLocalization::Get(messageKey, player->name));
}

}  // namespace screens
