#include "screens/road/TrophyRoadStadiumRewardsPopup.h"

#include <algorithm>

#include "content/text/LocalizationStringExtensions.h"
#include "content/text/QvLocalization.h"
#include "model/squad/PositionOnPitchUtil.h"
#include "model/trophyroad/TrophyRoadModel.h"
#include "model/visuals/VisualSettings.h"
#include "ui/skins/SkinProgram.h"
#include "wire/messages/Packs.h"
#include "wire/messages/Rewards.h"

namespace screens {

void TrophyRoadStadiumRewardsPopup::Describe(base::Description<TrophyRoadStadiumRewardsPopup>& type) {
  using Self = TrophyRoadStadiumRewardsPopup;
  type.Name("TrophyRoadStadiumRewardsPopup").Base<BubblePopup>();
  ui::SkinParts<&Self::stadium, &Self::playerImage, &Self::stadiumName, &Self::playerOvrMin, &Self::playerRarity,
                &Self::stadiumReward>(type);
}

void TrophyRoadStadiumRewardsPopup::OnConstructed(const MilestonePtr& milestone) {
  BubblePopup::OnConstructed();
  HidePointEndFromPopup();
  if (milestone) Refresh(*milestone);
}

void TrophyRoadStadiumRewardsPopup::OnStartInIsolationMode() {
  BubblePopup::OnStartInIsolationMode();
  if (const auto& milestone = model::TrophyRoadModel::Instance().CurrentArenaMilestone()) Refresh(*milestone);
}

void TrophyRoadStadiumRewardsPopup::Refresh(const model::TrophyRoadMilestoneWrapper& milestone) {
  const int32_t level = milestone.Stadium()->level;
  stadium->SetSource(model::VisualSettings::I().GetTrophyRoadStadiumSprites(level));
  stadiumName->SetText(content::QvLocalization::Get("StadiumName_Level" + std::to_string(level - 1)));

  const auto& rewards = milestone.Rewards();
  const auto player = std::ranges::find_if(
      rewards, [](const auto& reward) { return reward->randomPlayerReward || reward->riggedPlayer; });
  stadiumReward->SetVisibleAndIncludeInLayout(player != rewards.end());
  if (player == rewards.end()) return;
  const auto& random = (*player)->randomPlayerReward;
  const auto& rigged = (*player)->riggedPlayer;
  const auto rarity = random ? random->playerRarity : rigged->playerRarity;
  playerImage->SetSource(model::VisualSettings::I().GetPlayerRarityData(rarity).playerCardSource);
  playerRarity->SetText(content::ToUpper(model::PlayerRarityExtensions::Localize(rarity)));
  playerOvrMin->SetText(std::to_string(random ? random->fromOvr : rigged->ovr) + "+");
}

}  // namespace screens
