#include "screens/interlude/MatchTeamControl.h"

#include "model/texts/Capitals.h"
#include "model/user/UserModel.h"

namespace screens {

void MatchTeamControl::Describe(base::Description<MatchTeamControl>& type) {
  using Self = MatchTeamControl;
  type.Name("MatchTeamControl").Base<DataControl>();
  ui::SkinParts<&Self::teamEmblem, &Self::teamlabel>(type);
}

void MatchTeamControl::OnStartInIsolationMode() {
  DataControl::OnStartInIsolationMode();
  if (!Data()) SetData(model::UserModel::Instance().Data());
}

void MatchTeamControl::OnDataChanged() {
  DataControl::OnDataChanged();
  if (!Data()) return;
  const auto& club = ui::GetData<model::UserDataWrapper>(Data()).clubData;
  teamlabel->SetText(model::InCapitals(club.name));
  teamEmblem->Initialize(club);
}

}  // namespace screens
