#pragma once

#include "screens/lineup/LineupListItem.h"
#include "screens/popups/TellmarBlurFullscreenPopup.h"
#include "screens/profile/UserProfileStatControl.h"
#include "screens/teams/TeamEmblem.h"
#include "screens/teams/UserProfile.h"

namespace model {
class SquadDataWrapper;
}

namespace screens {

// Somebody's club: crest, names, rating, lineup, and how he stands where he was found. OpenUserProfile opens it.
class UserProfilePopup : public TellmarBlurFullscreenPopup {
 public:
  static void Describe(base::Description<UserProfilePopup>& type);

  void SetUserProfileData(const UserProfileData& profile);

 protected:
  void OnStartInIsolationMode() override;

 private:
  void ShowLineup(const model::SquadDataWrapper& squad);

  std::shared_ptr<TeamEmblem> teamEmblem;
  std::shared_ptr<ui::Label> teamLabel, playerNameLabel, ovrLabel;
  std::shared_ptr<LineupListItem> pitchLineup;
  std::shared_ptr<UserProfileStatControl> rankStat, fansStat, leaguePointsStat, knockoutLastRound;
};

}  // namespace screens
