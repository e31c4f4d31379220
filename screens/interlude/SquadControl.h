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
//   squad->SetData(*matchData.NonLocalUser(), match::MatchKits::Of(matchData).opponent);
class SquadControl : public ui::Control {
 public:
  static void Describe(base::Description<SquadControl>& type);

  // Opponents have their header mirrored, and kits of their own.
  void SetData(const model::UserDataWrapper& user, const std::optional<model::TeamKits>& opponents = {});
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
