#include "screens/match/ShotPowerBar.h"

namespace screens {

void ShotPowerBar::Describe(base::Description<ShotPowerBar>& type) {
  type.Name("ShotPowerBar").Base<Control>();
  ui::SkinParts<&ShotPowerBar::progress>(type);
}

void ShotPowerBar::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  SetProgress(0.8f);
}

void ShotPowerBar::SetProgress(float normalizedValue) {
  const auto place = std::make_shared<ui::AlignmentItemSettings>();
  place->SetLeft(ui::ScaledPixels(0));
  place->SetRight(ui::ScaledPixels(0));
  place->SetTop(ui::Percents(100 - 100 * normalizedValue));
  place->SetBottom(ui::Percents(0));
  progress->SetItemSettings(place);
}

}  // namespace screens
