#include "screens/cards/RewardCards.h"

#include "content/text/LocalizationStringExtensions.h"
#include "model/rewards/RewardWrappers.h"
#include "model/shop/ShopModel.h"
#include "model/squad/PositionOnPitchUtil.h"
#include "model/squad/SquadModel.h"
#include "model/texts/Capitals.h"
#include "model/tutorials/TutorialModel.h"
#include "model/visuals/VisualSettings.h"
#include "screens/cards/BuffedRating.h"
#include "screens/cards/PlayerPicture.h"
#include "screens/preview/Sample.h"

namespace screens {

using model::PositionOnPitchUtil;
using model::SquadModel;
using model::VisualSettings;

void RandomPlayerCardControl::Describe(base::Description<RandomPlayerCardControl>& type) {
  using Self = RandomPlayerCardControl;
  type.Name("RandomPlayerCardControl").Base<Control>();
  ui::SkinParts<&Self::playerBackImage, &Self::playerPositionGroup, &Self::playerFlagImage, &Self::playerPositionLabel,
                &Self::playerOvrLabel, &Self::playerNameLabel, &Self::buffedPlayerVfx>(type);
}

void RandomPlayerCardControl::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  Communication::RandomPlayerReward reward;
  reward.fromOvr = 70;
  reward.playerRarity = Communication::PlayerRarity::Gold;
  SetData(model::RandomPlayerRewardWrapper(reward));
}

void RandomPlayerCardControl::SetData(const model::RandomPlayerRewardWrapper& player) {
  const bool isBuffShown = player.isBuffed && !model::TutorialModel::Instance().IsTutorialInProgress();
  buffedPlayerVfx->Show(isBuffShown);
  playerBackImage->SetSource(VisualSettings::I().GetPlayerRarityData(player.rarity).playerCardSource);
  playerPositionLabel->SetText(PositionOnPitchUtil::GetShortName(player.position));
  playerPositionGroup->SetVisible(player.isPositionSet);
  playerOvrLabel->SetText(std::to_string(player.fromOvr) + "+");
  playerOvrLabel->SetVisible(player.fromOvr > 0);
  ColorRating(*playerOvrLabel, isBuffShown, ui::UiColor::White);
  playerNameLabel->SetText(content::ToUpper(model::PlayerRarityExtensions::Localize(player.rarity)));
  playerFlagImage->SetVisible(player.nationalityId > 0);
  playerFlagImage->SetSource(VisualSettings::GetFlag(player.nationalityId));
}

void PlayerCardRewardControl::Describe(base::Description<PlayerCardRewardControl>& type) {
  using Self = PlayerCardRewardControl;
  type.Name("PlayerCardRewardControl").Base<ListItem>();
  ui::SkinParts<&Self::backImage, &Self::flagImage, &Self::positionLabelBg, &Self::ovrLabel, &Self::positionLabel>(
      type);
}

int32_t PlayerCardRewardControl::GetPlayerOvr(const model::PlayerRewardItem& player) {
  if (player.startOvr > 0) return player.startOvr;
  const auto& season = model::ShopModel::Instance().ShopHelperDataWrapper();
  switch (player.baseOvr) {
    case model::BaseOvrType::BestPlayer: return season.bestPlayerOvrAtSeasonStart + player.baseOvrAdditionLowerBound;
    case model::BaseOvrType::BestEleven: return season.bestElevenOvrAtSeasonStart + player.baseOvrAdditionLowerBound;
  }
  return 0;
}

void PlayerCardRewardControl::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  const std::vector<model::PlayerRewardItem> samples = {
      {.startOvr = 70, .position = Communication::PositionOnPitch::ST, .nationalityId = 219}, {.startOvr = 92}};
  if (!Data()) SetData(Sample(samples));
}

void PlayerCardRewardControl::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto* player = ui::FindData<model::PlayerRewardItem>(Data());
  if (!player) return;

  const int32_t ovr = GetPlayerOvr(*player);
  ovrLabel->SetText(std::to_string(ovr) + "+");
  positionLabelBg->SetVisible(player->position.has_value());
  if (player->position) positionLabel->SetText(PositionOnPitchUtil::GetShortName(*player->position));
  flagImage->SetVisible(player->nationalityId > 0);
  if (player->nationalityId > 0) flagImage->SetSource(VisualSettings::GetFlag(player->nationalityId));
  const auto& settings = SquadModel::Instance().BasicSettings();
  const auto rarity =
      settings ? settings->playerRaritySettings.GetRarityForOvr(ovr) : Communication::PlayerRarity::Bronze;
  backImage->SetSource(VisualSettings::I().GetPlayerRarityData(rarity).playerCardSource);
}

void SpecificPlayerXpCardControl::Describe(base::Description<SpecificPlayerXpCardControl>& type) {
  using Self = SpecificPlayerXpCardControl;
  type.Name("SpecificPlayerXpCardControl").Base<ListItem>();
  ui::SkinParts<&Self::playerImage, &Self::nameLabel>(type);
}

void SpecificPlayerXpCardControl::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  if (!Data()) SetData(Sample(SquadModel::Instance().AllPlayers()));
}

void SpecificPlayerXpCardControl::OnDataChanged() {
  ListItem::OnDataChanged();
  if (!Data()) return;
  const auto& player = ui::GetData<model::PlayerDataWrapper>(Data());
  nameLabel->SetText(model::InCapitals(player.lastName, player.nationalityId));
  PlayerPicture::In(*this).Show(player);
}

}  // namespace screens
