#include "screens/teams/UserTeamControl.h"

#include "content/text/QvLocalization.h"

namespace screens {

void UserTeamControl::Describe(base::Description<UserTeamControl>& type) {
  using Self = UserTeamControl;
  type.Name("UserTeamControl").Base<Control>();
  ui::SkinParts<&Self::emblem, &Self::usernameLabel, &Self::teamNameLabel, &Self::teamOvrLabel>(type);
}

void UserTeamControl::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  SetData({"UI/Common/ClubEmblems/TeamEmblem_01.png", "ADA", "Harbour Town", 86});
}

void UserTeamControl::SetData(const UserTeamControlData& team) {
  teamNameLabel->SetText(team.teamName);
  usernameLabel->SetText(team.userName);
  emblem->SetSource(team.emblemSource);
  teamOvrLabel->SetText(content::QvLocalization::Get("UserTeamControl_TeamOvr", team.teamOvr));
}

}  // namespace screens
