#include "screens/players/BuffInfoPopup.h"

#include "content/text/LocalizationStringExtensions.h"
#include "content/text/QvLocalization.h"
#include "core/QvLog.h"
#include "model/visuals/VisualSettings.h"

namespace screens {
namespace {

using content::QvLocalization;
using model::WeeklyBuffsModel;

constexpr float CardWidth = 780;
constexpr float OtherSeasonsScale = 0.75f;

std::string TitleOf(int32_t seasonsAhead) {
  switch (seasonsAhead) {
    case -1: return QvLocalization::Get("buffInfoPopup_renderer_lastSeason");
    case 0: return QvLocalization::Get("buffInfoPopup_renderer_thisSeason");
    case 1: return QvLocalization::Get("buffInfoPopup_renderer_nextSeason");
    default: return QvLocalization::Get("buffInfoPopup_renderer_inXSeasons", seasonsAhead);
  }
}

}  // namespace

void BuffInfoPopup::Describe(base::Description<BuffInfoPopup>& type) {
  using Self = BuffInfoPopup;
  type.Name("BuffInfoPopup").Base<TellmarBlurFullscreenPopup>();
  ui::SkinParts<&Self::buffsList, &Self::buffExplanation>(type);
}

void BuffInfoPopup::OnConstructed(bool showAllSeasons) {
  TellmarBlurFullscreenPopup::OnConstructed();
  shouldShowAllSeasons = showAllSeasons;
}

void BuffInfoPopup::OnStart() {
  TellmarBlurFullscreenPopup::OnStart();
  const auto& model = WeeklyBuffsModel::Instance();
  buffExplanation->SetText(QvLocalization::Get("buffInfoPopup_description", model.BuffValue()));
  buffExplanation->SetVisible(model.CurrentBuff() != nullptr);

  const auto seasons = std::make_shared<ui::DataList>();
  // Those for an age have no card.
  const auto add = [&seasons](const WeeklyBuffsModel::Buff& buff, int32_t seasonsAhead) {
    if (buff && buff->buffType == Communication::BuffType::BUFF_AGE)
      core::QvLog::Error("BUFF TYPE IS AGE AND WE DON'T SUPPORT IT FOR NOW", "UI");
    if (buff && !buff->nationalities.empty())
      seasons->emplace_back(BuffInfoRenderer::BuffInfoRendererData{buff, seasonsAhead});
  };
  if (shouldShowAllSeasons) add(model.PreviousBuff(), -1);
  const int thisSeason = int(seasons->size());
  add(model.CurrentBuff(), 0);
  if (shouldShowAllSeasons)
    for (size_t i = 0; i < model.NextBuffs().size(); ++i) add(model.NextBuffs()[i], int32_t(i) + 1);

  buffsList->ContentHolder().Parent()->SetHasClipping(false);  // the seasons beside it show at the edges
  buffsList->SetDataProvider(seasons);
  buffsList->SetClickable(shouldShowAllSeasons);
  buffsList->SetSelectedIndex(thisSeason);
  buffsList->ScrollToSelected(ui::ScrollToSelectedKind::ScrollUntilCentered);
}

void Describe(base::Description<BuffInfoRenderer::BuffInfoRendererData>& type) { type.Name("BuffInfoRendererData"); }

void BuffInfoRenderer::Describe(base::Description<BuffInfoRenderer>& type) {
  using Self = BuffInfoRenderer;
  type.Name("BuffInfoRenderer").Base<ListItem>();
  ui::SkinParts<&Self::holder, &Self::flagImage, &Self::buffTitle, &Self::buffName, &Self::ovrValue,
                &Self::buffedPlayerVfx>(type);
}

void BuffInfoRenderer::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  if (const auto& buff = WeeklyBuffsModel::Instance().CurrentBuff(); buff && !Data())
    SetData(BuffInfoRendererData{buff, 0});
}

void BuffInfoRenderer::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto& season = ui::GetData<BuffInfoRendererData>(Data());
  const float scale = season.seasonsAhead == 0 ? 1 : OtherSeasonsScale;
  holder->SetUniformScale(scale);
  SetWidth(ui::ScaledPixels(CardWidth * scale));
  buffTitle->SetText(TitleOf(season.seasonsAhead));
  ovrValue->SetText("+" + std::to_string(season.buff->buffValue));
  buffedPlayerVfx->Show(true);
  const int32_t nationality = season.buff->nationalities.front();
  buffName->SetText(content::ToUpper(QvLocalization::Get("country_" + std::to_string(nationality))));
  flagImage->SetSource(model::VisualSettings::GetBuffFlag(nationality));
}

}  // namespace screens
