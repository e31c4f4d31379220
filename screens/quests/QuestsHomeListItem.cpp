#include "screens/quests/QuestsHomeListItem.h"

#include "model/quests/QuestsModel.h"
#include "screens/preview/Sample.h"
#include "ui/skins/SkinProgram.h"

namespace screens {

void QuestsHomeListItem::Describe(base::Description<QuestsHomeListItem>& type) {
  using Self = QuestsHomeListItem;
  type.Name("QuestsHomeListItem").Base<ListItem>();
  ui::SkinParts<&Self::descriptionLabel, &Self::progressLabel, &Self::progressImage>(type);
}

void QuestsHomeListItem::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  const auto& quests = model::QuestsModel::Instance().QuestData();
  if (!quests || Data()) return;
  if (const auto entry = Sample(quests->dailyQuests->entries)) SetData(*entry);
}

void QuestsHomeListItem::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto* entry = ui::FindData<model::QuestEntryWrapper>(Data());
  if (!entry) return;
  const model::QuestWrapper& quest = *entry->quest;
  descriptionLabel->SetText(quest.Description());
  progressImage->SetProgress(quest.CurrentProgressNormalized());
  progressLabel->SetText(std::to_string(quest.currentProgress) + "/" + std::to_string(quest.target));
}

}  // namespace screens
