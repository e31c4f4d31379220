#include "screens/profile/StatRenderer.h"

#include "match/data/MatchStats.h"
#include "model/visuals/VisualSettings.h"
#include "ui/skins/SkinProgram.h"

namespace screens {

void StatRenderer::Describe(base::Description<StatRenderer>& type) {
  using Self = StatRenderer;
  type.Name("StatRenderer").Base<ListItem>();
  ui::SkinParts<&Self::homeProgressBar, &Self::homeValue, &Self::lblStatname, &Self::awayProgress, &Self::awayValue>(
      type);
}

void StatRenderer::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  if (!Data()) SetData(match::MatchStat{.homeValue = 9, .awayValue = 4});
}

void StatRenderer::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto* stat = ui::FindData<match::MatchStat>(Data());
  if (!stat) return;
  lblStatname->SetText(stat->Name());
  const auto show = [total = std::max(stat->homeValue + stat->awayValue, 1.0f)](ui::ProgressBar& bar, float mine,
                                                                                float other) {
    const auto& colors = model::VisualSettings::I();
    bar.SetProgress(mine / total);
    const base::Color color = mine >= other ? colors.statWinner : colors.statLoser;
    bar.ProgressImage().SetColor({color.r, color.g, color.b, color.a});
  };
  show(*homeProgressBar, stat->homeValue, stat->awayValue);
  show(*awayProgress, stat->awayValue, stat->homeValue);
  homeValue->SetText(stat->Home());
  awayValue->SetText(stat->Away());
}

}  // namespace screens
