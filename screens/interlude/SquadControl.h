#pragma once

#include "screens/cards/BuffedPlayerVfx.h"
#include "screens/lineup/LineupListItem.h"
#include "screens/teams/TeamEmblem.h"

namespace model {
struct UserDataWrapper;
}

namespace screens {

// A side of the coming match: its club, its rating and its players on the pitch.
//
//   squad->SetData(matchData.NonLocalUser(), false);
class SquadControl : public ui::Control {
 public:
  static void Describe(base::Description<SquadControl>& type);

  void OnConstructed();
  void SetData(const model::UserDataWrapper& user, bool isLocalUser);  // others have their header mirrored
  ui::Label& TitleLabel() const { return *titleLabel; }

 protected:
  void OnStartInIsolationMode() override;

 private:
  std::shared_ptr<ui::Label> titleLabel, teamLabel, playerNameLabel, ovrLabel, subOvrLabel;
  std::shared_ptr<TeamEmblem> teamEmblem;
  std::shared_ptr<ui::Group> ovrGroup;
  std::shared_ptr<BuffedPlayerVfx> buffedPlayerVfx;
  std::shared_ptr<LineupListItem> pitchLineup;
};

}  // namespace screens
