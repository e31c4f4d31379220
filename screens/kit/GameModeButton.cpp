#include "screens/kit/GameModeButton.h"

namespace screens {

void GameModeButton::Describe(base::Description<GameModeButton>& type) {
  using Self = GameModeButton;
  type.Name("GameModeButton").Base<ListItem>();
  ui::SkinParts<&Self::background, &Self::iconImage, &Self::label, &Self::selectedLine, &Self::indicatorControl>(type);
}

void GameModeButton::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  SetIndicator({});
  if (!Data()) SetData(GameModeButtonData{"Table", ui::UiColor::FromRgb(0x44CAFF)});
}

void GameModeButton::SetIndicator(const IndicatorData& badge) { indicatorControl->SetData(badge); }

void GameModeButton::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto& tab = ui::GetData<GameModeButtonData>(Data());
  label->SetText(tab.text);
  background->SetColor(tab.backColor);
  selectedLine->SetColor(tab.backColor);
  iconImage->SetVisibleAndIncludeInLayout(!tab.iconPath.empty());
  if (!tab.iconPath.empty()) iconImage->SetSource(tab.iconPath);
  label->SetWidth(tab.iconPath.empty() ? ui::UiDimension(ui::Relative(1)) : ui::TextSize());  // beside its icon
  SetClickable(!tab.isDisabled);
  SetEnabled(!tab.isDisabled);
  SetAlpha(tab.isDisabled ? 0.3f : 1);
}

}  // namespace screens
