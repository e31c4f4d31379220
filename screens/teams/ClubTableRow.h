#pragma once

#include <optional>

#include "screens/cards/BuffedPlayerVfx.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/lists/ListItem.h"

namespace screens {

// A club in the table of any competition: its place, emblem and names, and what it has played. The user's own row has
// another colour; a tap opens the user's profile. Derived rows show what the place is worth.
class ClubTableRow : public ui::ListItem {
 public:
  static void Describe(base::Description<ClubTableRow>& type);

  virtual void ShowRank(int32_t position);  // from 0; in place of that of its data

 protected:
  void OnConstructed();

  // A model::LeagueUserInfoWrapper or a model::ChampionsLeagueParticipantWrapper.
  template <class Club>
  void ShowClub(const Club& club, int32_t goalDifference) {
    Show({club.UserId(), club.ClubName(), club.UserName(), club.EmblemId(), club.position, club.ovr, club.matchesPlayed,
          club.wins, club.draws, club.losses, goalDifference, club.points, club.isMe, club.hasBuffedPlayers});
  }

  std::shared_ptr<ui::Label> rank;

 private:
  struct Shown {
    int64_t userId;
    std::string club, user;
    int32_t emblemId, position, ovr, matchesPlayed, wins, draws, losses, goalDifference;
    int64_t points;
    bool isMe, hasBuffedPlayers;
  };
  void Show(Shown club);

  std::optional<Shown> shown;
  std::shared_ptr<ui::Image> background, emblem;
  std::shared_ptr<ui::Label> clubName, userName, matchesPlayedLabel, winsLabel, drawsLabel, lossesLabel;
  std::shared_ptr<ui::Label> goalDifferenceLabel, leaguePoints;
  std::shared_ptr<BuffedPlayerVfx> buffedPlayerVfx;
};

}  // namespace screens
