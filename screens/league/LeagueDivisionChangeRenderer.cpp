/*
 * Turns one bool into the direction of three arrows: true leaves the images as drawn, false flips
 * them vertically. A row without data keeps its look, and in isolation mode a sample value stands
 * in for it.
 */
#include "screens/league/LeagueDivisionChangeRenderer.h"

#include "screens/preview/Sample.h"

namespace screens {

void LeagueDivisionChangeRenderer::Describe(base::Description<LeagueDivisionChangeRenderer>& type) {
  using Self = LeagueDivisionChangeRenderer;
  type.Name("LeagueDivisionChangeRenderer").Base<ListItem>();
  ui::SkinParts<&Self::arrow0, &Self::arrow1, &Self::arrow2>(type);
}

void LeagueDivisionChangeRenderer::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  if (!Data()) SetData(Sample(std::vector{true, false}));
}

void LeagueDivisionChangeRenderer::OnDataChanged() {
  ListItem::OnDataChanged();
  if (!Data()) return;
  const bool isPromotion = ui::GetData<bool>(Data());
  for (const auto& arrow : {arrow0, arrow1, arrow2})
    arrow->SetFlipDirection(isPromotion ? ui::FlipDirection::None : ui::FlipDirection::Vertical);
}

}  // namespace screens
