#include "screens/packs/PackOpeningPlayerInfoControl.h"

#include "model/squad/PositionOnPitchUtil.h"
#include "model/squad/SquadModel.h"
#include "model/texts/Capitals.h"
#include "model/visuals/VisualSettings.h"
#include "screens/preview/Sample.h"
#include "ui/render/StructConversion.h"

namespace screens {

void PackOpeningPlayerInfoControl::Describe(base::Description<PackOpeningPlayerInfoControl>& type) {
  using Self = PackOpeningPlayerInfoControl;
  type.Name("PackOpeningPlayerInfoControl").Base<DataControl>();
  ui::SkinParts<&Self::playerNameGroup, &Self::playerFirstNameLabel, &Self::playerNameLabel,
                &Self::rarityLabelPlaceholder, &Self::rarityLabelBg, &Self::rarityLabel, &Self::playerAdditionalInfo>(
      type);
}

void PackOpeningPlayerInfoControl::SetAlphaToAllControls(float alpha) {
  playerNameGroup->SetAlpha(alpha);
  playerAdditionalInfo->SetAlpha(alpha);
  rarityLabelPlaceholder->SetAlpha(alpha);
}

void PackOpeningPlayerInfoControl::OnStartInIsolationMode() {
  DataControl::OnStartInIsolationMode();
  if (!Data()) SetData(Sample(model::SquadModel::Instance().AllPlayers()));
}

void PackOpeningPlayerInfoControl::OnDataChanged() {
  DataControl::OnDataChanged();
  if (!Data()) return;
  const auto& player = ui::GetData<model::PlayerDataWrapper>(Data());
  playerNameLabel->SetText(model::InCapitals(player.lastName, player.nationalityId));
  playerFirstNameLabel->SetText(model::InCapitals(player.firstName, player.nationalityId));
  playerAdditionalInfo->SetData(Data());
  const std::string rarity = model::PlayerRarityExtensions::LocalizeLong(player.Rarity());
  rarityLabel->SetText(rarity);
  rarityLabelPlaceholder->SetText(rarity);
  rarityLabelBg->SetColor(
      ui::ToUiColor(model::VisualSettings::I().GetPlayerRarityData(player.Rarity()).playerRarityColor));
}

}  // namespace screens
