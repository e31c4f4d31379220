/*
 * Turns one count into a list row: the type goes on to a nested icon item, and the number becomes
 * a text such as "x3".
 */
#include "screens/home/PlayerIndicatorCountRenderer.h"

#include "screens/preview/Sample.h"
#include "ui/skins/SkinProgram.h"

namespace screens {

void Describe(base::Description<PlayerIndicatorCount>& type) {
  type.Name("PlayerIndicatorCount");
  type.Field<&PlayerIndicatorCount::type>("Type").Field<&PlayerIndicatorCount::count>("Count");
}

void PlayerIndicatorCountRenderer::Describe(base::Description<PlayerIndicatorCountRenderer>& type) {
  using Self = PlayerIndicatorCountRenderer;
  type.Name("PlayerIndicatorCountRenderer").Base<ListItem>();
  ui::SkinParts<&Self::playerIndicatorRenderer, &Self::countLabel>(type);
}

void PlayerIndicatorCountRenderer::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  using enum PlayerIndicatorType;
  // Data that is already there, as from a previewed list, takes precedence over the sample.
  if (!Data()) SetData(Sample(std::vector<PlayerIndicatorCount>{{WrongPosition, 2}, {BetterPlayer, 3}, {Tired, 12}}));
}

void PlayerIndicatorCountRenderer::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto& indicator = ui::GetData<PlayerIndicatorCount>(Data());
  playerIndicatorRenderer->SetData(indicator.type);
  // Zero has no case of its own and would read "x0", so whoever builds the list decides whether
  // such rows appear.
  countLabel->SetText("x" + std::to_string(indicator.count));
}

}  // namespace screens
