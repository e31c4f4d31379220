#include "screens/clash/ClashHappenedDots.h"

#include "model/visuals/VisualSettings.h"
#include "screens/kit/Phases.h"

namespace screens {

void ClashHappenedDots::Describe(base::Description<ClashHappenedDots>& type) {
  using Self = ClashHappenedDots;
  type.Name("ClashHappenedDots").Base<ListItem>();
  ui::SkinParts<&Self::dot, &Self::outsideCircle>(type);
}

void ClashHappenedDots::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  using model::VisualSettings;
  const ui::UiVector2 middle = ToUiVector2(Parent()->Size() * 0.5f);
  if (!Data()) SetData(ClashHappenedDotsData{middle, VisualSettings::HomeTeamColor, VisualSettings::AwayTeamColor});
}

void ClashHappenedDots::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto& data = ui::GetData<ClashHappenedDotsData>(Data());
  dot->SetColor(data.circleColor);
  outsideCircle->SetColor(data.outlineCircleColor);
  SetPosition(data.place);
}

base::Routine ClashHappenedDots::AnimateCircleFadeIn() {
  const auto fade = Animations().TriggerCustomEvent("fadeInOutsideCircle");
  co_await Played(fade);
}

void ClashHappenedDots::AnimateCircleFadeOut() { Animations().TriggerCustomEvent("fadeOutOutsideCircle"); }

}  // namespace screens
