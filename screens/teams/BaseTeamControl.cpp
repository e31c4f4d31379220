/*
 * Fills one side of a fixture from its TeamControlData. OnDataChanged picks the source of the
 * names, crest and rating, and ShowTeam or ShowUnknownOpponent puts them in place. Home and away
 * labels both get their texts, and visibility then decides which side is seen. Both ways set the
 * same texts and the crest's colour, so one control can go from a known team to an unknown one and
 * back.
 */
#include "screens/teams/BaseTeamControl.h"

#include "content/text/QvLocalization.h"
#include "model/competitions/LeagueModel.h"
#include "model/squad/SquadDataWrapper.h"
#include "model/texts/Capitals.h"
#include "model/user/UserIds.h"
#include "model/user/UserModel.h"
#include "screens/preview/Sample.h"
#include "screens/teams/ShownRating.h"

namespace screens {
namespace {

using content::QvLocalization;

// The rating of auction bidders and of unknown opponents.
constexpr const char* UnknownOvr = "??";

// False as long as there is no user data.
bool IsMe(int64_t userId) {
  const auto& me = model::UserModel::Instance().Data();
  return me && me->userId == userId;
}

// Without club info the team is shown with a default club, so callers need no check for null.
model::ClubData ClubOf(const std::shared_ptr<Communication::ClubInfo>& club) {
  return club ? model::ClubData(*club) : model::ClubData();
}

}  // namespace

void BaseTeamControl::OnStartInIsolationMode() {
  DataControl::OnStartInIsolationMode();
  // Data that was already set is kept.
  if (Data()) return;
  const auto& match = model::LeagueModel::Instance().NextMatch();
  const auto& me = model::UserModel::Instance().Data();
  SetData(Sample(std::vector<TeamControlData>{
      {.user = me, .rank = 3, .isHome = true},
      {.matchParticipant = match ? match->awayParticipant : nullptr, .rank = 12},
      {.rank = -1, .tieGroupId = "B2"},
  }));
}

// The order of the branches decides when several sources are set: user, then participant, then
// bidder. Only the user's rating comes from the squad itself, which must therefore be there.
void BaseTeamControl::OnDataChanged() {
  DataControl::OnDataChanged();
  const TeamControlData& team = Team();
  if (const auto& user = team.user) {
    ShowTeam(user->clubData, user->userName, user->userId, std::to_string(user->squad->OverallQualityOnPitchFloored()));
  } else if (const auto& side = team.matchParticipant) {
    ShowTeam(ClubOf(side->clubInfo), side->userInfo ? side->userInfo->name : "", model::UserIdOf(*side),
             std::to_string(ShownRating(model::UserIdOf(*side), side->ovr)));
  } else if (const auto& bidder = team.auctionUser) {
    ShowTeam(ClubOf(bidder->clubInfo), bidder->userInfo ? bidder->userInfo->name : "", model::UserIdOf(*bidder),
             UnknownOvr);
  } else {
    ShowUnknownOpponent();
  }

  // Rank 0 is shown. For -1 both groups are hidden, so the "-1" in their labels is not seen.
  const bool hasRank = team.rank >= 0;
  homeLeagueRankGroup->SetVisible(hasRank && team.isHome);
  awayLeagueRankGroup->SetVisible(hasRank && !team.isHome);
  homeLeagueRankLabel->SetText(std::to_string(team.rank));
  awayLeagueRankLabel->SetText(std::to_string(team.rank));
  homeOvrGroup->SetVisible(team.isHome && !team.hideOvr);
  awayOvrGroup->SetVisible(!team.isHome && !team.hideOvr);
}

void BaseTeamControl::ShowTeam(const model::ClubData& club, const std::string& userName, int64_t userId,
                               std::string ovr) {
  teamlabel->SetText(model::InCapitals(club.name));
  usernameLabel->SetText(model::InCapitals(model::UserModel::ShownName(userName)));
  homeOvrLabel->SetText(ovr);
  // Moved only here, after the home label has read it.
  awayOvrLabel->SetText(std::move(ovr));
  unknownOpponentLabel->SetVisible(false);
  // Undoes the black that an unknown opponent leaves on the crest.
  teamEmblem->SetColor(ui::UiColor::White);
  teamEmblem->Initialize(club);
  SetDashColor(IsMe(userId));
}

void BaseTeamControl::ShowUnknownOpponent() {
  const std::string unknown = QvLocalization::Get("UsernameLabel_UnknownOpponent");
  // With the tie group "B2" the team line names the winner of B2 and the user line says unknown.
  // Without one, the team line says unknown and the user line lists the possible teams.
  const bool isOfTie = !Team().tieGroupId.empty();
  teamlabel->SetText(isOfTie ? QvLocalization::Get("CupGameMode_GroupWinner", Team().tieGroupId) : unknown);
  usernameLabel->SetText(isOfTie ? unknown : Team().possibleTeams);
  homeOvrLabel->SetText(UnknownOvr);
  awayOvrLabel->SetText(UnknownOvr);
  unknownOpponentLabel->SetVisible(true);
  teamEmblem->SetColor(ui::UiColor::Black);
  teamEmblem->HideStar();
  SetDashColor(false);
}

// Marks the user's own team by another picture, mirrored. The other case resets the flip, as the
// control may have shown the user before.
void BaseTeamControl::SetDashColor(bool isUser) {
  for (const auto& dash : {homeOvrDash, awayOvrDash}) {
    dash->SetSource(isUser ? "MatchUI/Kx_Scoreboard/Rectangle6copy.png" : "MatchUI/Kx_Scoreboard/Rectangle6copy3.png");
    dash->SetFlipDirection(isUser ? ui::FlipDirection::Horizontal : ui::FlipDirection::None);
  }
}

}  // namespace screens
