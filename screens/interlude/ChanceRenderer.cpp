/*
 * Styles one station of the highlights line by its distance from the last one played, anew
 * whenever its data changes.
 */
#include "screens/interlude/ChanceRenderer.h"

#include "screens/preview/Sample.h"

namespace screens {

void ChanceRenderer::Describe(base::Description<ChanceRenderer>& type) {
  using Self = ChanceRenderer;
  type.Name("ChanceRenderer").Base<ListItem>();
  type.Field<&Self::NotPlayedColor>("NotPlayedColor");
  ui::SkinParts<&Self::line, &Self::circle>(type);
}

void ChanceRenderer::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  if (!Data()) SetData(Sample(std::vector<ChanceRendererData>{{0, 2}, {1, 2}, {2, 2}, {3, 2}}));
}

void ChanceRenderer::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto& data = ui::GetData<ChanceRendererData>(Data());
  // With 2 as the last played, index 3 gives 1 and is still to come, 2 gives 0 and is yellow and
  // enlarged, and 0 gives -2 and is white.
  const int32_t ahead = data.highlightIndex - data.lastPlayedHighlightIndex;
  const ui::UiColor played = ahead == 0 ? ui::UiColor::Yellow : ui::UiColor::White;
  // The first station has no line, as none comes before it.
  line->SetVisibleAndIncludeInLayout(data.highlightIndex != 0);
  line->SetColor(ahead > 0 ? ui::UiColor::Black : played);
  circle->SetColor(ahead > 0 ? NotPlayedColor : played);
  circle->SetUniformScale(ahead == 0 ? 1.6f : 1);
}

}  // namespace screens
