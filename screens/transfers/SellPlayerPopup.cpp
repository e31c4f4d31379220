/*
 * Shows a squad player together with the panel that sells him, and keeps both up to date.
 * ShowPlayer remembers his id, and each squad update looks him up by it, then refreshes the parts
 * or closes the popup.
 */
#include "screens/transfers/SellPlayerPopup.h"

#include "model/squad/SquadModel.h"
#include "screens/preview/Sample.h"

namespace screens {

void SellPlayerPopup::Describe(base::Description<SellPlayerPopup>& type) {
  using Self = SellPlayerPopup;
  type.Name("SellPlayerPopup").Base<TellmarBlurFullscreenPopup>();
  ui::SkinParts<&Self::playerDetailControl, &Self::failedToSellLabel, &Self::sellPlayerControl>(type);
}

void SellPlayerPopup::OnConstructed() { TellmarBlurFullscreenPopup::OnConstructed(); }

void SellPlayerPopup::OnConstructed(const std::shared_ptr<model::PlayerDataWrapper>& player) {
  OnConstructed();
  ShowPlayer(player);
}

void SellPlayerPopup::ShowPlayer(const std::shared_ptr<model::PlayerDataWrapper>& player) {
  playerId = player->playerId;
  playerDetailControl->SetData(player);
  sellPlayerControl->SetData(player, {static_cast<DisplayableControl*>(this), &DisplayableControl::Close}, true);
}

void SellPlayerPopup::OnConstructed(const std::shared_ptr<model::SellingPlayerInformationWrapper>& failedSale) {
  OnConstructed(failedSale->Player());
  // The note about the failed sale appears only if that sale had a starting price above 0.
  failedToSellLabel->SetVisibleAndIncludeInLayout(failedSale->startingPrice > 0);
}

void SellPlayerPopup::OnStartInRuntime() {
  TellmarBlurFullscreenPopup::OnStartInRuntime();
  SafeSubscribe(model::SquadModel::Instance().ModelUpdated, {this, &SellPlayerPopup::OnSquadUpdated});
}

void SellPlayerPopup::OnSquadUpdated() {
  const auto player = model::SquadModel::Instance().GetPlayer(playerId);
  // He has left the squad or is already on sale, so there is nothing more to do here.
  if (!player || player->isBeingSold) return Close();
  playerDetailControl->SetData(player);
  // Follow instead of SetData, which would move the slider back to its start value and clear the
  // callback.
  sellPlayerControl->Follow(player);
}

void SellPlayerPopup::OnStartInIsolationMode() {
  TellmarBlurFullscreenPopup::OnStartInIsolationMode();
  // An empty id means that no player has been shown yet.
  if (playerId.empty()) ShowPlayer(Sample(model::SquadModel::Instance().AllPlayers()));
}

}  // namespace screens
