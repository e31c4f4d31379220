/*
 * Shows one of four views of the league, depending on what is left to play: the next home match,
 * the away matches still running, the first home match of the next round, or the final standing.
 * OnDataChanged reads LeagueModel, chooses the view, sets the visibility of all groups and fills
 * just the chosen one. A repeating timer refreshes the countdowns on its own, without choosing the
 * view again. The control holds no league data itself, so it has to be refreshed when the model
 * changes.
 */
#include "screens/league/LeagueNextMatchControl.h"

#include "content/text/QvLocalization.h"
#include "model/competitions/LeagueModel.h"
#include "model/popups/PopupFor.h"
#include "model/user/UserIds.h"
#include "model/user/UserModel.h"
#include "screens/kit/Countdown.h"
#include "screens/league/SampleLeague.h"
#include "screens/teams/CompetitionMatch.h"
#include "screens/teams/UserProfile.h"

namespace screens {

using content::QvLocalization;
using model::LeagueModel;

namespace {

void OpenProfile(const model::MatchParticipantWrapper& participant) {
  const int64_t userId = model::UserIdOf(participant);
  // The profile shows a rank from 1, while the participant's position counts from 0.
  OpenUserProfile(userId,
                  {.rank = participant.position + 1, .leaguePoints = LeagueModel::Instance().GetLeaguePoints(userId)});
}

}  // namespace

void LeagueNextMatchControl::Describe(base::Description<LeagueNextMatchControl>& type) {
  using Self = LeagueNextMatchControl;
  type.Name("LeagueNextMatchControl").Base<DataControl>();
  ui::SkinParts<&Self::mainGroup, &Self::roundLabel, &Self::matchPreviewControl, &Self::bottomGroup,
                &Self::matchCountLabel, &Self::playButton, &Self::timerLabel, &Self::nextMatchGroup,
                &Self::nextMatchTimerLabel, &Self::noHomeMatchesGroup, &Self::noHomeRoundLabel, &Self::awayMatchesList,
                &Self::noHomeMatchesNormalRoundGroup, &Self::noHomeTimerLabel, &Self::noHomeMatchesLastRoundGroup,
                &Self::leagueEndsLabel2, &Self::leagueEndGroup, &Self::teamNameLabel, &Self::playerNameLabel,
                &Self::teamEmblem, &Self::leagueEndRankLabel, &Self::leagueEndPointsLabel, &Self::leagueEndsLabel>(
      type);
}

void LeagueNextMatchControl::OnConstructed() {
  DataControl::OnConstructed();
  SafeSubscribe(playButton->Click(), {this, &LeagueNextMatchControl::OnPlayButtonClick});
  // OpenProfile needs nothing of this control, so a free function is enough.
  matchPreviewControl->TeamClicked += OpenProfile;
}

void LeagueNextMatchControl::OnStartInIsolationMode() {
  DataControl::OnStartInIsolationMode();
  FillWithSampleLeague();
  Refresh();
}

void LeagueNextMatchControl::OnStartInRuntime() {
  DataControl::OnStartInRuntime();
  // The button is there only if some popup is registered to take a match's data.
  playButton->SetVisible(model::HasPopupFor<match::MatchVersusData>());
  StartRepeatingTimer(1, {this, &LeagueNextMatchControl::RefreshTimeLeft});
}

void LeagueNextMatchControl::OnDataChanged() {
  DataControl::OnDataChanged();
  // Sets the countdowns at once, so that the new view doesn't wait for the timer's next tick.
  RefreshTimeLeft();
  const auto& league = LeagueModel::Instance();
  // A remaining count alone isn't enough: ShowMatch needs the match itself, so without one the
  // other views get their turn.
  const bool hasHomeMatch = league.RemainingHomeMatchesInRound() > 0 && league.NextMatch();
  const bool hasAwayMatch = league.RemainingAwayMatchesInRound() > 0;
  // With 0 home and 0 away matches left, a home match in the next round means a pause; without one
  // the league counts as ended.
  const bool isBetweenRounds = !hasHomeMatch && !hasAwayMatch && league.FirstHomeMatchInNextRound();
  // The preview serves two views, the current match and the one of the next round, but the bottom
  // group belongs to the current match alone.
  mainGroup->SetVisible(hasHomeMatch || isBetweenRounds);
  bottomGroup->SetVisible(hasHomeMatch);
  nextMatchGroup->SetVisible(isBetweenRounds);
  noHomeMatchesGroup->SetVisible(!hasHomeMatch && hasAwayMatch);
  leagueEndGroup->SetVisible(!hasHomeMatch && !hasAwayMatch && !isBetweenRounds);

  // The same order as in the conditions above: home match, away matches, pause, end. Each branch
  // returns, so one view is filled per refresh.
  if (hasHomeMatch) return ShowMatch(*league.NextMatch(), league.CurrentRoundIndex());
  if (hasAwayMatch) return ShowAwayMatches();
  if (isBetweenRounds) return ShowMatch(*league.FirstHomeMatchInNextRound(), league.NextRoundIndex());
  ShowEndOfLeague();
}

void LeagueNextMatchControl::ShowMatch(const model::MatchWrapper& match, int32_t roundIndex) {
  const auto& league = LeagueModel::Instance();
  roundLabel->SetText(QvLocalization::Get("LeagueGameMode_RoundLabel", roundIndex + 1));
  // Counts the match about to be played: with 1 finished of 3 in the round, it shows 2 of 3.
  matchCountLabel->SetText(QvLocalization::Get("GameMode_MatchCount", league.FinishedHomeMatchesInRound() + 1,
                                               league.TotalHomeMatchesInRound()));
  // The preview also takes ranks from 1. Both participants are dereferenced, so the match must
  // have them.
  matchPreviewControl->Show({.home = match.homeParticipant,
                             .away = match.awayParticipant,
                             .homeRank = match.homeParticipant->position + 1,
                             .awayRank = match.awayParticipant->position + 1});
}

void LeagueNextMatchControl::ShowAwayMatches() {
  const auto& league = LeagueModel::Instance();
  noHomeRoundLabel->SetText(QvLocalization::Get("LeagueGameMode_RoundLabel", league.CurrentRoundIndex() + 1));
  std::vector<MatchListItem::MatchListItemData> rows;
  for (const auto& match : league.AwayMatchesInCurrentRound()) rows.push_back({match, false, true});
  awayMatchesList->SetDataProvider(ui::MakeDataList(rows));
  // The two groups exclude each other: the last round has one of its own, and other rounds show
  // the normal one.
  noHomeMatchesLastRoundGroup->SetVisible(league.IsLastRound());
  noHomeMatchesNormalRoundGroup->SetVisible(!league.IsLastRound());
}

void LeagueNextMatchControl::ShowEndOfLeague() {
  const auto& user = model::UserModel::Instance().Data();
  // The user's data may not be there yet; the labels then keep their texts.
  if (!user) return;
  teamEmblem->Initialize(user->clubData);
  teamNameLabel->SetText(user->clubData.name);
  playerNameLabel->SetText(model::UserModel::ShownName(user->userName));
  leagueEndRankLabel->SetText(std::to_string(LeagueModel::Instance().MyPosition()));
  leagueEndPointsLabel->SetText(std::to_string(LeagueModel::Instance().MyScore()));
}

void LeagueNextMatchControl::RefreshTimeLeft() {
  const auto& league = LeagueModel::Instance();
  // The timer goes on while the league is loading, and the old texts stay until there are end
  // times again.
  if (league.IsLoading()) return;
  // All three count down to the end of the round, whichever view is visible; the two below count
  // to the end of the league.
  for (const auto& label : {nextMatchTimerLabel, noHomeTimerLabel, timerLabel})
    label->SetText(TimeLeft(league.RoundExpiringTime()));
  for (const auto& label : {leagueEndsLabel, leagueEndsLabel2}) label->SetText(TimeLeft(league.ExpiringTime()));
}

void LeagueNextMatchControl::OnPlayButtonClick() {
  const auto& league = LeagueModel::Instance();
  // Checked at the click, because the model may have changed since the button was shown, and both
  // are dereferenced below.
  if (!league.NextMatch() || !league.CurrentDivision()) return;
  PlayCompetitionMatch({.matchType = match::MatchType::League,
                        .matchId = league.NextMatch()->matchId,
                        .matchLevel = league.CurrentDivision()->divisionId},
                       league.CurrentRoundIndex());
}

}  // namespace screens
