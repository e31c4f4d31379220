/*
 * Draws a division's card with its name, emblem and reward pack, and marks the user's own.
 * OnDataChanged sets a resting state at once, while AnimateActiveState moves from one state to the
 * other over time. Both go through ShowActivity, which turns one number from 0 to 1 into colours,
 * scale and alpha. They share stateChange, so each stops a running animation before it sets its
 * own look.
 */
#include "screens/league/LeagueDivisionRenderer.h"

#include <cmath>

#include "content/text/QvLocalization.h"
#include "model/competitions/DivisionModel.h"
#include "model/rewards/RewardWrappers.h"
#include "model/visuals/VisualSettings.h"
#include "screens/packs/PackInfoBubblePopup.h"
#include "screens/preview/Sample.h"
#include "ui/tree/Application.h"
#include "world/Divisions.h"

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
  // A division may come without a reward, and a reward without a pack; a click then does nothing.
  if (reward && reward->packInfo) App()->Popups().Open<PackInfoBubblePopup>(*reward->packInfo)->HidePointEndFromPopup();
}

void LeagueDivisionRenderer::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  if (!Data()) SetData(model::DivisionInfoWrapper(*Sample(Communication::world::Divisions())));
}

// Blends between the two looks, so values between 0 and 1 are fine: at 0.5 the content has a scale
// of 1.075 and the label is half transparent.
void LeagueDivisionRenderer::ShowActivity(float activity) {
  using ui::UiColor;
  leagueNameLabel->SetColor(Lerp(UiColor::White, UiColor::Black, activity));
  currentLeagueLabel->SetColor(Lerp(UiColor::White, UiColor::Black, activity));
  packBack->SetColor(Lerp(UiColor::Yellow, UiColor::Black, activity));
  packLabel->SetColor(Lerp(UiColor::Black, UiColor::White, activity));
  mainContent->SetUniformScale(std::lerp(1.0f, 1.15f, activity));
  currentLeagueLabel->SetAlpha(activity);
}

void LeagueDivisionRenderer::AnimateActiveState(bool isActive, float seconds) {
  if (stateChange) stateChange->Stop();
  // Both may be hidden by OnDataChanged if the division wasn't active, so they must be visible
  // before the animation can show them.
  currentLeagueImage->SetVisible(true);
  currentLeagueLabel->SetVisible(true);
  stateChange = std::make_shared<ui::Animation>();
  stateChange->duration = seconds;
  stateChange->easing = ui::EasingFunctions::Expo.Out();
  stateChange->resetProgressImmediately = true;
  stateChange->onProgress = [this, isActive](float progress) {  // the card fills up, and fades away
    // When he leaves, the same blend runs backwards: at progress 0.25 the activity is 0.75.
    ShowActivity(isActive ? progress : 1 - progress);
    // On arrival the card is opaque from the start and its fill grows; on leaving the fill stays
    // as it is and the alpha falls to 0.
    currentLeagueImage->SetAlpha(isActive ? 1 : 1 - progress);
    if (isActive) currentLeagueImage->SetProgress(progress);
  };
  AutoDispose(stateChange);
  stateChange->Start();
}

void LeagueDivisionRenderer::OnDataChanged() {
  ListItem::OnDataChanged();
  // Otherwise a running animation would go on writing its colours and alpha over those of the new
  // data.
  if (stateChange) stateChange->Stop();
  const auto& division = ui::GetData<model::DivisionInfoWrapper>(Data());
  // The text keys count from 0 but the ids from 1: division 1 reads league_division_name_0.
  leagueNameLabel->SetText(QvLocalization::Get("league_division_name_" + std::to_string(division.divisionId - 1)));
  leagueEmblemImage->SetSource(model::VisualSettings::I().GetDivisionEmblemSrc(division.divisionId));
  currentLeagueImage->SetVisible(division.isActive);
  // Alpha and fill may be left over from an animation, which can end at alpha 0, so both are reset
  // even for a card that is hidden now.
  currentLeagueImage->SetAlpha(1);
  currentLeagueImage->SetProgress(1);
  currentLeagueLabel->SetVisible(division.isActive);
  ShowActivity(division.isActive ? 1 : 0);

  const auto pack = division.rewardContent ? division.rewardContent->packInfo : nullptr;
  // Without a pack the card still shows the sprite of the League type and level 1, so that nothing
  // remains of the row's former data.
  const auto type = pack ? pack->packType : Communication::PackInfo_PackType::League;
  packLabel->SetText(QvLocalization::Get("PackName_LevelLabel", pack ? pack->packLevel : 1));
  packReward->SetSource(model::VisualSettings::I().GetPackSpriteData(type).normalSource);
}

}  // namespace screens
