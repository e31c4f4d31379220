#include "screens/quests/QuestMilestoneRenderer.h"

#include "model/quests/QuestWrappers.h"
#include "ui/skins/SkinProgram.h"

namespace screens {

void QuestMilestoneRenderer::Describe(base::Description<QuestMilestoneRenderer>& type) {
  using Self = QuestMilestoneRenderer;
  type.Name("QuestMilestoneRenderer").Base<ListItem>();
  ui::SkinParts<&Self::rewardImageSmall, &Self::rewardImageBig>(type);
}

void QuestMilestoneRenderer::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto* milestone = ui::FindData<model::QuestProgressMilestoneWrapper>(Data());
  SetVisible(milestone && !milestone->isCompleted);
  if (!milestone) return;
  rewardImageSmall->SetVisible(!milestone->isNextToComplete);
  rewardImageBig->SetVisible(milestone->isNextToComplete);
}

}  // namespace screens
