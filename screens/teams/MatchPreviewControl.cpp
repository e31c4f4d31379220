#include "screens/teams/MatchPreviewControl.h"

#include "content/text/QvLocalization.h"
#include "model/competitions/LeagueWrappers.h"

namespace screens {

void MatchPreviewControl::Describe(base::Description<MatchPreviewControl>& type) {
  using Self = MatchPreviewControl;
  type.Name("MatchPreviewControl").Base<Control>();
  ui::SkinParts<&Self::homeParticipantControl, &Self::awayParticipantControl, &Self::aggregateGroup, &Self::statsGroup,
                &Self::versusLabel, &Self::aggregateLabel, &Self::defenceStatControl, &Self::midfieldStatControl,
                &Self::attackStatControl>(type);
}

void MatchPreviewControl::OnConstructed() {
  Control::OnConstructed();
  const auto tell = [this](const Participant& team) {
    if (team) TeamClicked(*team);
  };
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
  aggregateGroup->SetVisible(!preview.aggregate.empty());
  aggregateLabel->SetText(preview.aggregate);
  versusLabel->SetVisible(preview.aggregate.empty());
  statsGroup->SetVisible(home && away);
  if (home && away) ShowStats(*home, *away);
}

void MatchPreviewControl::ShowStats(const model::MatchParticipantWrapper& homeTeam,
                                    const model::MatchParticipantWrapper& awayTeam) {
  const bool isUserHome = model::UserIdOf(homeTeam) == model::MyUserId();
  const auto compare = [&](MatchStatControl& control, int32_t model::MatchParticipantWrapper::*ovr, const char* title) {
    control.SetData(
        MatchStatControl::MatchStatData{homeTeam.*ovr, awayTeam.*ovr, content::QvLocalization::Get(title), isUserHome});
  };
  compare(*defenceStatControl, &model::MatchParticipantWrapper::defenceOvr, "Squad_Defence");
  compare(*midfieldStatControl, &model::MatchParticipantWrapper::midfieldOvr, "Squad_Midfield");
  compare(*attackStatControl, &model::MatchParticipantWrapper::attackOvr, "Squad_Attack");
}

}  // namespace screens
