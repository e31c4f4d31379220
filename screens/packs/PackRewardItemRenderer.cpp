#include "screens/packs/PackRewardItemRenderer.h"

#include "content/text/LocalizationStringExtensions.h"
#include "content/text/QvLocalization.h"
#include "model/packs/PackWrappers.h"
#include "model/squad/SquadModel.h"
#include "model/training/TrainingWrappers.h"
#include "model/trophyroad/TrophyRoadModel.h"
#include "model/visuals/VisualSettings.h"
#include "model/wallet/Currencies.h"
#include "screens/cards/CardWithoutMarks.h"
#include "screens/kit/SessionName.h"
#include "screens/packs/RewardAmount.h"
#include "screens/preview/Sample.h"

namespace screens {
namespace {

using Communication::TrainingSession_Type;
using content::QvLocalization;
using model::VisualSettings;

// Packs that no league gives are as good as the user's stadium.
std::string NameOfLevel(const Communication::PackContentInfo& pack) {
  using enum Communication::PackInfo_PackType;
  constexpr std::array OfStadium = {Training, TrainingGreat, TrainingSuperb, Free, Goals, Tutorial};
  const bool isOfStadium = std::ranges::find(OfStadium, pack.packType) != OfStadium.end();
  return QvLocalization::Get((isOfStadium ? "StadiumName_Level" : "LeagueName_Level") + std::to_string(pack.level - 1));
}

}  // namespace

void PackRewardItemRenderer::Describe(base::Description<PackRewardItemRenderer>& type) {
  using Self = PackRewardItemRenderer;
  type.Name("PackRewardItemRenderer").Base<ListItem>();
  ui::SkinParts<&Self::playerCardControl, &Self::currencyRewardControl, &Self::trainingXpGroup, &Self::trainingXpLabel,
                &Self::trainingXpImage, &Self::specificPlayerXpCardControl, &Self::packRewardGroup, &Self::packIcon,
                &Self::packType, &Self::packStadiumName, &Self::newPlayerLabel, &Self::leaguePointsLabel,
                &Self::trainingSessionGroup, &Self::sessionTitle, &Self::sessionImage, &Self::sessionFlag>(type);
}

void PackRewardItemRenderer::OnConstructed() {
  ListItem::OnConstructed();
  HideMarks(*playerCardControl);
}

void PackRewardItemRenderer::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  if (Data()) return;
  using enum Communication::CurrencyType;
  const auto players = model::SquadModel::Instance().AllPlayers();
  std::vector<base::Value> rewards = {
      model::CurrencyWrapper(Soft, 1500),
      Communication::PackContentInfo{.packType = Communication::PackInfo_PackType::League, .level = 1}, int32_t(3),
      model::TrainingSessionWrapper({.type = TrainingSession_Type::Basic, .amount = 3}),
      model::TrainingSessionWrapper({.type = TrainingSession_Type::Nationality, .nationality = 14, .amount = 1})};
  if (!players.empty()) {
    rewards.emplace_back(players.front());
    rewards.emplace_back(
        Communication::SpecificPlayerTrainingXp{.TrainingXpAmount = 250, .playerId = players.front()->playerId});
  }
  SetData(Sample(rewards));
}

void PackRewardItemRenderer::OnDataChanged() {
  ListItem::OnDataChanged();
  for (ui::Control* part :
       std::initializer_list<ui::Control*>{playerCardControl.get(), currencyRewardControl.get(), trainingXpGroup.get(),
                                           packRewardGroup.get(), specificPlayerXpCardControl.get(),
                                           newPlayerLabel.get(), leaguePointsLabel.get(), trainingSessionGroup.get()})
    part->SetVisibleAndIncludeInLayout(false);

  const base::Value reward = Data();
  const auto showPicture = [&] {
    currencyRewardControl->SetData(reward);
    currencyRewardControl->SetVisibleAndIncludeInLayout(true);
  };
  if (ui::FindData<model::PlayerDataWrapper>(reward)) {
    playerCardControl->SetData(reward);
    playerCardControl->SetVisibleAndIncludeInLayout(true);
    newPlayerLabel->SetVisibleAndIncludeInLayout(true);
  } else if (const auto* currency = ui::FindData<model::CurrencyWrapper>(reward)) {
    showPicture();
    ShowAmount(RewardAmount(currency->amount),
               VisualSettings::I().GetCurrencySpriteData(currency->currencyType).spriteSource);
  } else if (const auto* card = ui::FindData<model::TrainingXpWrapper>(reward)) {
    showPicture();
    ShowAmount(RewardAmount(card->amountInt) + " " + QvLocalization::Get("txp"),
               VisualSettings::I().GetTrainingXpSprite(card->type));
  } else if (const auto* xp = ui::FindData<model::SpecificPlayerTrainingXpWrapper>(reward)) {
    ShowExperienceOf(xp->playerId, xp->trainingXpAmount);
  } else if (const auto* sentXp = ui::FindData<Communication::SpecificPlayerTrainingXp>(reward)) {
    ShowExperienceOf(sentXp->playerId, sentXp->TrainingXpAmount);
  } else if (ui::FindData<model::TrophyRoadModel::TrophyRoadFansWrapper>(reward)) {
    showPicture();
  } else if (const auto* pack = ui::FindData<Communication::PackContentInfo>(reward)) {
    ShowPack(*pack);
  } else if (const auto* leaguePoints = ui::FindData<int32_t>(reward)) {
    leaguePointsLabel->SetText("+" + std::to_string(*leaguePoints));
    leaguePointsLabel->SetVisibleAndIncludeInLayout(true);
  } else if (const auto* session = ui::FindData<model::TrainingSessionWrapper>(reward)) {
    trainingSessionGroup->SetVisibleAndIncludeInLayout(true);
    sessionTitle->SetText(
        QvLocalization::Get("TrainingSession_Name", SessionName(session->type, session->nationality)));
    sessionImage->SetSource(VisualSettings::GetTrainingSessionBackground(session->type));
    sessionFlag->SetSource(VisualSettings::GetFlag(session->nationality));
    sessionFlag->SetVisible(session->type == TrainingSession_Type::Nationality);
    trainingXpImage->SetVisible(false);
    trainingXpLabel->SetText("x" + std::to_string(session->amount));
    trainingXpGroup->SetVisibleAndIncludeInLayout(true);
  }
}

void PackRewardItemRenderer::ShowAmount(const std::string& text, const std::string& picture) {
  trainingXpGroup->SetVisibleAndIncludeInLayout(true);
  trainingXpLabel->SetText(text);
  trainingXpImage->SetVisible(true);
  trainingXpImage->SetSource(picture);
}

// A card without a name, where he has left the squad.
void PackRewardItemRenderer::ShowExperienceOf(const std::string& playerId, int32_t amount) {
  specificPlayerXpCardControl->SetVisibleAndIncludeInLayout(true);
  specificPlayerXpCardControl->NameLabel().SetText("");
  if (const auto player = model::SquadModel::Instance().GetPlayer(playerId))
    specificPlayerXpCardControl->SetData(player);
  ShowAmount(RewardAmount(amount), "UI/Common/Currencies/training_xp.png");
}

void PackRewardItemRenderer::ShowPack(const Communication::PackContentInfo& pack) {
  packRewardGroup->SetVisibleAndIncludeInLayout(true);
  packType->SetText(content::ToUpper(model::PackUtil::LocalizedPackName(pack.packType)));
  packIcon->SetSource(VisualSettings::I().GetPackSpriteData(pack.packType).normalSource);
  packStadiumName->SetText(content::ToUpper(NameOfLevel(pack)));
}

}  // namespace screens
