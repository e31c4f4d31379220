#include "screens/preview/MainScreenStandIn.h"

namespace screens {

void MainScreenStandIn::Describe(base::Description<MainScreenStandIn>& type) {
  using Self = MainScreenStandIn;
  type.Name("MainScreenStandIn").Base<UiScreen>();
  ui::SkinParts<&Self::background, &Self::header, &Self::tabHolder, &Self::navigation>(type);
}

std::string MainScreenStandIn::ChangeBackground(const std::string& source) {
  const std::string before = background->Source();
  background->SetSource(source);
  return before;
}

void MainScreenStandIn::SetHeaderOffset(float y, float alpha) {
  header->SetY(y);
  header->SetAlpha(alpha);
}

}  // namespace screens
