#pragma once

#include <optional>

#include "model/market/AuctionPlayerWrapper.h"
#include "model/matches/MatchWrapper.h"
#include "model/user/UserDataWrapper.h"
#include "screens/teams/TeamEmblem.h"
#include "ui/controls/Label.h"

namespace screens {

// One side of a fixture: crest, names, rating and rank. What it shows is a TeamControlData; TeamControl and
// SmallTeamControl are its sizes.
//
//   home->SetData(TeamControl::TeamControlData{.matchParticipant = match->homeParticipant, .rank = 3, .isHome = true});
class BaseTeamControl : public ui::DataControl {
 public:
  // The first of the three that is set; without any, whoever wins the tie.
  struct TeamControlData {
    static void Describe(base::Description<TeamControlData>& type) { type.Name("TeamControlData"); }

    std::shared_ptr<const model::UserDataWrapper> user = nullptr;
    std::shared_ptr<const model::MatchParticipantWrapper> matchParticipant = nullptr;
    std::optional<model::AuctionUserWrapper> auctionUser = std::nullopt;
    int32_t rank = 0;  // hidden when negative
    bool isHome = false;
    bool isFavourite = false;
    bool hideOvr = false;
    std::string tieGroupId = {};
    std::string possibleTeams = {};  // instead of the tie's name
  };

  static void Describe(base::Description<BaseTeamControl>& type) { type.Name("BaseTeamControl").Base<DataControl>(); }

  // A skin that places it alone may move these.
  ui::Group& HomeLeagueRankGroup() const { return *homeLeagueRankGroup; }
  ui::Group& AwayLeagueRankGroup() const { return *awayLeagueRankGroup; }
  ui::Label& HomeRank() const { return *homeRank; }
  ui::Label& AwayRank() const { return *awayRank; }

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

  const TeamControlData& Team() const { return ui::GetData<TeamControlData>(Data()); }
  void SetDashColor(bool isUser);

  template <class T>
  static void DescribeParts(base::Description<T>& type) {
    ui::SkinParts<&BaseTeamControl::teamEmblem, &BaseTeamControl::unknownOpponentLabel, &BaseTeamControl::teamlabel,
                  &BaseTeamControl::usernameLabel, &BaseTeamControl::homeOvrGroup, &BaseTeamControl::homeOvrDash,
                  &BaseTeamControl::homeOvrLabel, &BaseTeamControl::awayOvrGroup, &BaseTeamControl::awayOvrDash,
                  &BaseTeamControl::awayOvrLabel, &BaseTeamControl::homeLeagueRankGroup,
                  &BaseTeamControl::homeLeagueRankLabel, &BaseTeamControl::homeRank,
                  &BaseTeamControl::awayLeagueRankGroup, &BaseTeamControl::awayLeagueRankLabel,
                  &BaseTeamControl::awayRank>(type);
  }

  std::shared_ptr<TeamEmblem> teamEmblem;
  std::shared_ptr<ui::Group> homeOvrGroup, awayOvrGroup, homeLeagueRankGroup, awayLeagueRankGroup;
  std::shared_ptr<ui::Image> homeOvrDash, awayOvrDash;
  std::shared_ptr<ui::Label> unknownOpponentLabel, teamlabel, usernameLabel;
  std::shared_ptr<ui::Label> homeOvrLabel, awayOvrLabel, homeLeagueRankLabel, awayLeagueRankLabel, homeRank, awayRank;

 private:
  void ShowTeam(const model::ClubData& club, const std::string& userName, int64_t userId, std::string ovr);
  void ShowUnknownOpponent();
};

}  // namespace screens
