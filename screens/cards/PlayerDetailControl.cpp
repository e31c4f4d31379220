#include "screens/cards/PlayerDetailControl.h"

#include "base/Checked.h"
#include "base/Text.h"
#include "content/text/LocalizationStringExtensions.h"
#include "model/market/TransferPlayerInfoWrapper.h"
#include "model/squad/PositionOnPitchUtil.h"
#include "model/squad/SquadModel.h"
#include "model/texts/Capitals.h"
#include "model/tutorials/TutorialModel.h"
#include "model/visuals/VisualSettings.h"
#include "screens/cards/PlayerPicture.h"
#include "screens/preview/Sample.h"
#include "ui/render/StructConversion.h"

namespace screens {

using model::SquadModel;
using model::VisualSettings;

struct PlayerDetailControl::Details {
  const std::string &firstName, &lastName;
  const model::PlayerStatsWrapper& stats;
  int32_t ovr, age, nationality;
  std::string country;
  std::vector<std::string> positions;
  bool isBuffed, isGreatTransfer;
  model::RarityColor look;
};

void PlayerDetailControl::Describe(base::Description<PlayerDetailControl>& type) {
  using Self = PlayerDetailControl;
  type.Name("PlayerDetailControl").Base<DataControl>();
  ui::SkinParts<&Self::background, &Self::playerHead, &Self::flagImage, &Self::greatTransfer, &Self::playerRarity,
                &Self::playerLastName, &Self::playerFirstName, &Self::playerPositions, &Self::ageTitleLabel,
                &Self::ageLabel, &Self::countryTitleLabel, &Self::countryLabel, &Self::ovrLabel, &Self::slashLabel,
                &Self::maxOvrLabel, &Self::buffedPlayerVfx>(type);
}

void PlayerDetailControl::OnStartInIsolationMode() {
  DataControl::OnStartInIsolationMode();
  if (!Data()) SetData(Sample(SquadModel::Instance().AllPlayers()));
}

void PlayerDetailControl::OnDataChanged() {
  DataControl::OnDataChanged();
  if (!Data()) return;
  if (const auto* player = ui::FindData<model::TransferPlayerInfoWrapper>(Data())) return RefreshData(*player);
  if (const auto* player = ui::FindData<model::PlayerDataWrapper>(Data())) return RefreshData(*player);
}

void PlayerDetailControl::RefreshData(const model::TransferPlayerInfoWrapper& player) {
  std::vector<std::string> positions;
  for (auto each : player.canPlay) positions.push_back(model::PositionOnPitchUtil::GetShortName(each));
  Show({player.firstName, player.lastName, player.Stats(), player.OVR(), player.age, player.nationality,
        player.Country(), positions, player.IsBuffed(), SquadModel::Instance().IsGreatTransfer(player),
        VisualSettings::I().GetPlayerRarityData(player.PlayerRarity())});
  base::Deref(GetById<PlayerPicture>("playerHead")).ShowStranger(player.head);
}

void PlayerDetailControl::RefreshData(const model::PlayerDataWrapper& player) {
  std::vector<std::string> positions;
  for (auto each : player.canPlayPositionsOnPitch) positions.push_back(model::PositionOnPitchUtil::GetShortName(each));
  const std::optional<bool> isReward = player.IsFeatured() ? std::optional(player.IsFeaturedSuperHero()) : std::nullopt;
  Show({player.firstName, player.lastName, player.stats, player.OvrWithoutPositionModifier(), player.age,
        player.nationalityId, player.Country(), positions, player.IsBuffed(), false,
        VisualSettings::I().GetPlayerRarityData(player.Rarity(), isReward)});
  base::Deref(GetById<PlayerPicture>("playerHead")).Show(player);
}

void PlayerDetailControl::Show(const Details& details) {
  playerLastName->SetText(model::InCapitals(details.lastName, details.nationality));
  playerFirstName->SetText(model::InCapitals(details.firstName, details.nationality));
  playerRarity->SetText(content::ToUpper(model::PlayerRarityExtensions::Localize(details.stats.rarity)));
  ovrLabel->SetText(std::to_string(details.ovr));
  maxOvrLabel->SetText(std::to_string(details.stats.maxOvr));
  buffedPlayerVfx->Show(details.isBuffed && !model::TutorialModel::Instance().IsTutorialInProgress());
  background->SetSource(details.look.playerStripeSource);
  SetLabelsColor(ui::ToUiColor(details.look.playerCardOvrLabelColor));
  playerPositions->SetText(base::Join(details.positions, " "));
  ageLabel->SetText(std::to_string(details.age));
  countryLabel->SetText(content::ToUpper(details.country));
  flagImage->SetSource(VisualSettings::GetFlag(details.nationality));
  greatTransfer->SetVisible(details.isGreatTransfer);
}

void PlayerDetailControl::SetLabelsColor(ui::UiColor color) {
  for (const auto& label : {maxOvrLabel, slashLabel, countryLabel, countryTitleLabel, playerPositions, ageLabel,
                            ageTitleLabel, playerLastName, playerFirstName})
    label->SetColor(color);
}

}  // namespace screens
