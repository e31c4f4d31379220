#include "screens/lineup/LineupDropdownItem.h"

#include "model/squad/SquadDataWrapper.h"
#include "model/texts/Capitals.h"
#include "model/user/UserModel.h"

namespace screens {

void Describe(base::Description<LineupDropdownItem::ItemData>& type) { type.Name("LineupDropdownItemData"); }

void LineupDropdownItem::Describe(base::Description<LineupDropdownItem>& type) {
  using Self = LineupDropdownItem;
  type.Name("LineupDropdownItem").Base<ListItem>();
  ui::SkinParts<&Self::teamEmblem, &Self::ovrLabel, &Self::lineupNameLabel>(type);
}

void LineupDropdownItem::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  if (!Data()) SetData(ItemData{model::UserModel::Instance().Data()});
}

void LineupDropdownItem::OnDataChanged() {
  ListItem::OnDataChanged();
  if (!Data()) return;
  const model::UserDataWrapper& owner = *ui::GetData<ItemData>(Data()).owner;
  teamEmblem->Initialize(owner.clubData);
  ovrLabel->SetText(std::to_string(owner.squad->OverallQualityOnPitchFloored()));
  lineupNameLabel->SetText(model::InCapitals(owner.clubData.name));
}

}  // namespace screens
