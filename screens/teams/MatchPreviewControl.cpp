/*
 * Presents a coming match: the two sides, the aggregate or the "versus" label, and three
 * comparisons of their lines. Show keeps both participants, since the click handlers read them
 * later, and passes them on to the team controls. Only when both are known does ShowStats fill the
 * comparisons, putting the squad's own averages in place of the told figures for the user's team.
 */
#include "screens/teams/MatchPreviewControl.h"

#include "content/text/QvLocalization.h"
#include "model/squad/PositionOnPitchUtil.h"
#include "model/squad/SquadModel.h"
#include "model/user/UserIds.h"

namespace screens {
namespace {

using model::LineOnPitch;

// Of the user's players in that line; the goalkeeper defends. 0 where there are none.
int32_t OwnRating(LineOnPitch line) {
  const auto& squad = model::SquadModel::Instance();
  int32_t sum = 0, count = 0;
  for (const auto& player : squad.PlayersOnPitch()) {
    // An empty slot and a player without a place both end as nullopt and are left out of sum and
    // count.
    const auto place = player ? squad.GetPositionThatPlayerCurrentlyOccupy(player->playerId) : std::nullopt;
    if (!place) continue;
    const LineOnPitch his = model::PositionOnPitchUtil::ToLine(*place);
    if ((his == LineOnPitch::Goalkeeper ? LineOnPitch::Defense : his) == line) sum += player->Ovr(), ++count;
  }
  // Whole division drops the fraction: 70, 71 and 73 give 214 / 3 = 71. An empty line gives 0,
  // which ShowStats takes as no rating.
  return count > 0 ? sum / count : 0;
}

}  // namespace

void MatchPreviewControl::Describe(base::Description<MatchPreviewControl>& type) {
  using Self = MatchPreviewControl;
  type.Name("MatchPreviewControl").Base<Control>();
  ui::SkinParts<&Self::homeParticipantControl, &Self::awayParticipantControl, &Self::aggregateGroup, &Self::statsGroup,
                &Self::versusLabel, &Self::aggregateLabel, &Self::defenceStatControl, &Self::midfieldStatControl,
                &Self::attackStatControl>(type);
}

void MatchPreviewControl::OnConstructed() {
  Control::OnConstructed();
  // An unknown side is null, and a click on it tells nobody.
  const auto tell = [this](const Participant& team) {
    if (team) TeamClicked(*team);
  };
  // The handlers read `home` and `away` at the click, not now, so one subscription serves every
  // later Show.
  SafeSubscribe(homeParticipantControl->Click(), [this, tell] { tell(home); });
  SafeSubscribe(awayParticipantControl->Click(), [this, tell] { tell(away); });
}

void MatchPreviewControl::Show(const MatchPreview& preview) {
  home = preview.home;
  away = preview.away;
  homeParticipantControl->SetData(TeamControl::TeamControlData{
      .matchParticipant = home, .rank = preview.homeRank, .isHome = true, .possibleTeams = preview.possibleTeams});
  awayParticipantControl->SetData(TeamControl::TeamControlData{
      .matchParticipant = away, .rank = preview.awayRank, .possibleTeams = preview.possibleTeams});
  // The aggregate and the versus label exclude each other; an empty text decides for the latter.
  aggregateGroup->SetVisible(!preview.aggregate.empty());
  aggregateLabel->SetText(preview.aggregate);
  versusLabel->SetVisible(preview.aggregate.empty());
  // With one side unknown there is nothing to compare, and the old figures are hidden rather than
  // cleared.
  statsGroup->SetVisible(home && away);
  if (home && away) ShowStats(*home, *away);
}

// The server's figures for the user's own team may be older than his squad.
void MatchPreviewControl::ShowStats(const model::MatchParticipantWrapper& homeTeam,
                                    const model::MatchParticipantWrapper& awayTeam) {
  const bool isUserHome = model::UserIdOf(homeTeam) == model::MyUserId();
  // The member pointer picks the told rating and `line` the matching part of the squad, so the two
  // must be passed as a pair.
  const auto compare = [&](MatchStatControl& control, int32_t model::MatchParticipantWrapper::*ovr, LineOnPitch line,
                           const char* title) {
    const auto ratingOf = [&](const model::MatchParticipantWrapper& team) {
      // A team that isn't the user's gives 0 and falls through to the told rating, as does a line
      // of his without players. With 71 in the squad and 68 told, 71 is shown.
      const int32_t own = model::UserIdOf(team) == model::MyUserId() ? OwnRating(line) : 0;
      return own > 0 ? own : team.*ovr;
    };
    control.SetData(MatchStatControl::MatchStatData{ratingOf(homeTeam), ratingOf(awayTeam),
                                                    content::QvLocalization::Get(title), isUserHome});
  };
  using Team = model::MatchParticipantWrapper;
  compare(*defenceStatControl, &Team::defenceOvr, LineOnPitch::Defense, "Squad_Defence");
  compare(*midfieldStatControl, &Team::midfieldOvr, LineOnPitch::Midfield, "Squad_Midfield");
  compare(*attackStatControl, &Team::attackOvr, LineOnPitch::Attack, "Squad_Attack");
}

}  // namespace screens
