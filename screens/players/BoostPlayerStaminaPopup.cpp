#include "screens/players/BoostPlayerStaminaPopup.h"

#include "model/squad/SquadModel.h"
#include "screens/preview/Sample.h"

namespace screens {

void BoostPlayerStaminaPopup::Describe(base::Description<BoostPlayerStaminaPopup>& type) {
  using Self = BoostPlayerStaminaPopup;
  type.Name("BoostPlayerStaminaPopup").Base<TellmarBlurFullscreenPopup>();
  ui::SkinParts<&Self::playerCard, &Self::boostStaminaControl>(type);
}

void BoostPlayerStaminaPopup::OnConstructed(const std::shared_ptr<model::PlayerDataWrapper>& player) {
  TellmarBlurFullscreenPopup::OnConstructed();
  boostStaminaControl->OnCloseClicked += {static_cast<DisplayableControl*>(this), &DisplayableControl::Close};
  if (player) ShowPlayer(player);
}

void BoostPlayerStaminaPopup::OnStartInIsolationMode() {
  TellmarBlurFullscreenPopup::OnStartInIsolationMode();
  if (const auto player = Sample(model::SquadModel::Instance().AllPlayers())) ShowPlayer(player);
}

void BoostPlayerStaminaPopup::ShowPlayer(const std::shared_ptr<model::PlayerDataWrapper>& player) {
  playerCard->SetData(player);
  boostStaminaControl->Show(player);
}

}  // namespace screens
