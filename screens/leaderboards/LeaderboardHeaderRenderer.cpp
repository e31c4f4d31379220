#include "screens/leaderboards/LeaderboardHeaderRenderer.h"

namespace screens {

void LeaderboardHeaderRenderer::Describe(base::Description<LeaderboardHeaderRenderer>& type) {
  using Self = LeaderboardHeaderRenderer;
  type.Name("LeaderboardHeaderRenderer").Base<ListItem>();
  ui::SkinParts<&Self::legendsGroup, &Self::fansGroup>(type);
}

void LeaderboardHeaderRenderer::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  if (!Data()) SetData(LeaderboardHeaderType::Legends);
}

void LeaderboardHeaderRenderer::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto type = ui::GetData<LeaderboardHeaderType>(Data());
  fansGroup->SetVisible(type == LeaderboardHeaderType::Fans);
  legendsGroup->SetVisible(type == LeaderboardHeaderType::Legends);
}

}  // namespace screens
