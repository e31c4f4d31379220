#include "screens/interlude/MatchTeamControl.h"

#include "content/text/LocalizationStringExtensions.h"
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
  teamlabel->SetText(content::ToUpper(club.name));
  teamEmblem->Initialize(club);
}

}  // namespace screens
