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
  constexpr ui::UiVector2 Place = {540, 960};
  if (!Data()) SetData(ClashHappenedDotsData{Place, VisualSettings::HomeTeamColor, VisualSettings::AwayTeamColor});
}

void ClashHappenedDots::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto& data = ui::GetData<ClashHappenedDotsData>(Data());
  dot->SetColor(data.circleColor);
  outsideCircle->SetColor(data.outlineCircleColor);
  const auto place = std::make_shared<ui::AlignmentItemSettings>();
  place->SetLeft(ui::ScaledPixels(data.place.x));
  place->SetTop(ui::ScaledPixels(data.place.y));
  SetItemSettings(place);
}

base::Routine ClashHappenedDots::AnimateCircleFadeIn() {
  const auto fade = Animations().TriggerCustomEvent("fadeInOutsideCircle");
  co_await Played(fade);
}

void ClashHappenedDots::AnimateCircleFadeOut() { Animations().TriggerCustomEvent("fadeOutOutsideCircle"); }

}  // namespace screens
