#include "screens/lineup/FormationListItem.h"

#include "model/squad/SquadFormationUtil.h"
#include "model/squad/SquadModel.h"

namespace screens {

using Communication::SquadFormation;

void FormationListItem::Describe(base::Description<FormationListItem>& type) {
  type.Name("FormationListItem").Base<ListItem>();
  ui::SkinParts<&FormationListItem::formationLabel>(type);
}

void FormationListItem::OnConstructed() {
  ListItem::OnConstructed();
  SafeSubscribe(Click(), {this, &FormationListItem::OnClick});
}

void FormationListItem::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  if (!Data()) SetData(SquadFormation::F41212W);
}

void FormationListItem::OnDataChanged() {
  ListItem::OnDataChanged();
  if (!Data()) return;
  formationLabel->SetText(std::string(model::SquadFormationUtil::GetInfo(ui::GetData<SquadFormation>(Data())).name));
}

void FormationListItem::OnClick() {
  model::SquadModel::Instance().ChangeFormation(ui::GetData<SquadFormation>(Data()));
}

}  // namespace screens
