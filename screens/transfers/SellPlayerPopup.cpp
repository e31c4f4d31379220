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
  hasPlayer = true;
  playerDetailControl->SetData(player);
  sellPlayerControl->SetData(player, {static_cast<DisplayableControl*>(this), &DisplayableControl::Close}, true);
}

void SellPlayerPopup::OnConstructed(const std::shared_ptr<model::SellingPlayerInformationWrapper>& failedSale) {
  OnConstructed(failedSale->playerData);
  failedToSellLabel->SetVisibleAndIncludeInLayout(failedSale->startingPrice > 0);
}

void SellPlayerPopup::OnStartInIsolationMode() {
  TellmarBlurFullscreenPopup::OnStartInIsolationMode();
  if (!hasPlayer) ShowPlayer(Sample(model::SquadModel::Instance().AllPlayers()));
}

}  // namespace screens
