/*
 * Turns the control's data into a badge: the number decides what is visible, the type picks the
 * dot's picture and the text colour.
 */
#include "screens/home/IndicatorControl.h"

#include "screens/preview/Sample.h"
#include "ui/skins/SkinProgram.h"

namespace screens {

void Describe(base::Description<IndicatorData>& type) {
  type.Name("IndicatorData").Field<&IndicatorData::value>("Value").Field<&IndicatorData::type>("Type");
}

void IndicatorControl::Describe(base::Description<IndicatorControl>& type) {
  using Self = IndicatorControl;
  type.Name("IndicatorControl").Base<DataControl>();
  ui::SkinParts<&Self::notificationLabel, &Self::notifcationBackground>(type);
}

void IndicatorControl::OnStartInIsolationMode() {
  DataControl::OnStartInIsolationMode();
  // Data that was already set is kept; only a control without any gets samples, one for each look.
  if (!Data()) SetData(Sample(std::vector<IndicatorData>{{3, IndicatorType::Good}, {12, IndicatorType::Error}, {0}}));
}

void IndicatorControl::OnDataChanged() {
  DataControl::OnDataChanged();
  const auto& indicator = ui::GetData<IndicatorData>(Data());
  const bool isGood = indicator.type == IndicatorType::Good;
  notifcationBackground->SetSource(isGood ? "UI/Global/Navigation/Graphic_GreenDot.png"
                                          : "UI/Global/Navigation/Graphic_RedDot.png");
  notificationLabel->SetColor(isGood ? ui::UiColor::FromRgb(0) : ui::UiColor::FromRgb(0xFFFFFF));
  notificationLabel->SetText(std::to_string(indicator.value));
  // 3 shows the dot with its number and 0 the dot alone. The default of -1 hides the whole
  // control, so the text "-1" set above isn't seen.
  notificationLabel->SetVisible(indicator.value > 0);
  SetVisible(indicator.value >= 0);
}

}  // namespace screens
