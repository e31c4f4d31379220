#pragma once

#include "screens/cards/PlayerRows.h"
#include "screens/teams/TeamEmblem.h"
#include "ui/controls/LayoutGroups.h"
#include "ui/lists/ListControl.h"

namespace model {
struct UserDataWrapper;
}

namespace screens {

// A side's line-up before the match. Whoever is better than the opponent's man in his place stands out.
//
//   panel->SetTeams(matchData.LocalUser(), matchData.NonLocalUser());
class TeamSquadVsControl : public ui::Control {
 public:
  static void Describe(base::Description<TeamSquadVsControl>& type);

  bool IsInverted = false;  // stands on the right; from its start on

  void SetTeams(const model::UserDataWrapper& team, const model::UserDataWrapper& opponent);
  void FadeInRows();  // one after the other

 protected:
  void OnStart() override;
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;

 private:
  std::shared_ptr<ui::Label> userNameLabel, teamNameLabel, teamOvrLabel, formationLabel;
  std::shared_ptr<ui::ListControl> playersPanel;
  std::shared_ptr<ui::Image> teamOvrImage;
  std::shared_ptr<ui::Group> formationContentGroup;
  std::shared_ptr<TeamEmblem> teamEmblem;
};

}  // namespace screens
