#include "screens/league/LeagueDivisionRenderer.h"

#include "content/text/QvLocalization.h"
#include "model/competitions/DivisionModel.h"
#include "model/rewards/RewardWrappers.h"
#include "model/visuals/VisualSettings.h"
#include "screens/packs/PackInfoBubblePopup.h"
#include "screens/preview/Sample.h"
#include "ui/tree/Application.h"
#include "wire/sample/World.h"

namespace screens {

using content::QvLocalization;

void LeagueDivisionRenderer::Describe(base::Description<LeagueDivisionRenderer>& type) {
  using Self = LeagueDivisionRenderer;
  type.Name("LeagueDivisionRenderer").Base<ListItem>();
  ui::SkinParts<&Self::currentLeagueImage, &Self::mainContent, &Self::leagueEmblemImage, &Self::leagueNameLabel,
                &Self::currentLeagueLabel, &Self::rewardGroup, &Self::packReward, &Self::packBack, &Self::packLabel>(
      type);
}

void LeagueDivisionRenderer::OnConstructed() {
  ListItem::OnConstructed();
  SafeSubscribe(rewardGroup->Click(), {this, &LeagueDivisionRenderer::OnPackClick});
}

void LeagueDivisionRenderer::OnPackClick() {
  const auto& reward = ui::GetData<model::DivisionInfoWrapper>(Data()).rewardContent;
  if (reward && reward->packInfo) App()->Popups().Open<PackInfoBubblePopup>(*reward->packInfo)->HidePointEndFromPopup();
}

void LeagueDivisionRenderer::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  if (!Data()) SetData(model::DivisionInfoWrapper(*Sample(Communication::SampleDivisions())));
}

void LeagueDivisionRenderer::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto& division = ui::GetData<model::DivisionInfoWrapper>(Data());
  leagueNameLabel->SetText(QvLocalization::Get("league_division_name_" + std::to_string(division.divisionId - 1)));
  leagueEmblemImage->SetSource(model::VisualSettings::I().GetDivisionEmblemSrc(division.divisionId));
  currentLeagueImage->SetVisible(division.isActive);
  currentLeagueLabel->SetVisible(division.isActive);
  leagueNameLabel->SetColor(division.isActive ? ui::UiColor::Black : ui::UiColor::White);
  packBack->SetColor(division.isActive ? ui::UiColor::Black : ui::UiColor::Yellow);
  packLabel->SetColor(division.isActive ? ui::UiColor::White : ui::UiColor::Black);
  mainContent->SetUniformScale(division.isActive ? 1.15f : 1);

  const auto pack = division.rewardContent ? division.rewardContent->packInfo : nullptr;
  const auto type = pack ? pack->packType : Communication::PackInfo_PackType::League;
  packLabel->SetText(QvLocalization::Get("PackName_LevelLabel", pack ? pack->packLevel : 1));
  packReward->SetSource(model::VisualSettings::I().GetPackSpriteData(type).normalSource);
}

}  // namespace screens
