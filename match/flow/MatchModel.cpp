/*
 * Carries a match from the server's plan through its highlights to its final score.
 * InitializeWithResponse fills the shared MatchData with both sides, the planned score and the
 * highlights. From then on Start hands out one highlight at a time, OnGoalScored changes the
 * score, and FinishCurrentHighlight decides whether more play, penalties or the end comes next.
 * The data's stage follows the match from request to result, while matchState tells whether there
 * is still something to play. A highlight has to be finished before the next one is started.
 */
#include "match/flow/MatchModel.h"

#include <algorithm>

#include "base/Checked.h"
#include "core/QvLog.h"
#include "core/helpers/RandomUtil.h"
#include "match/flow/ClashTeams.h"
#include "match/flow/EngineStats.h"
#include "match/flow/KeptMatch.h"
#include "match/flow/MatchResults.h"
#include "match/flow/MatchStartTracking.h"
#include "match/scenarios/MatchDirector.h"
#include "match/settings/SimulationSettings.h"
#include "model/competitions/LeagueModel.h"
#include "model/squad/SquadDataWrapper.h"
#include "model/squad/SquadModel.h"
#include "model/tutorials/TutorialModel.h"
#include "model/user/UserModel.h"
#include "services/device/CrashlyticsWrapper.h"

namespace match {

using model::UserDataWrapper;

namespace {

constexpr int32_t FirstUserTeamAiLevel = 11;

std::string squadNotReadyTrackingId;

void TellCrashReports(const std::string& type, const std::string& id, const std::string& index) {
  services::CrashlyticsWrapper::SetCustomKeyAndMetadata("match_type", type);
  services::CrashlyticsWrapper::SetCustomKeyAndMetadata("match_id", id);
  services::CrashlyticsWrapper::SetCustomKeyAndMetadata("match_index", index);
}

// A match that ended before somebody could win it.
MatchScore WithWinner(const MatchData& match) {
  constexpr int32_t MostOfLoser = 4;
  MatchScore score = match.matchScore;
  if (!match.NeedsPenalties() || !match.IsPenaltiesDraw()) return score;
  // The scores are level here, so one maximum serves both. A shoot-out left at 2:2 becomes 4:4 and
  // then 5:4 or 4:5; one left at 6:6 ends 7:6 or 6:7.
  score.penaltiesHomeScore = score.penaltiesAwayScore = std::max(score.penaltiesHomeScore, MostOfLoser);
  ++(core::RandomUtil::GetRandomFloat() < 0.5f ? score.penaltiesHomeScore : score.penaltiesAwayScore);
  return score;
}

}  // namespace

const std::string& MatchModel::SquadNotReadyTrackingId() { return squadNotReadyTrackingId; }
void MatchModel::SetSquadNotReadyTrackingId(std::string id) { squadNotReadyTrackingId = std::move(id); }

// Runs while the match is still at Requested. SendStart catches what is thrown here and fails the
// start, so a match filled only halfway doesn't become Ready.
void MatchModel::InitializeWithResponse(const MatchPlan& plan) {
  if (!plan.opponent) throw base::Exception("The server has no opponent for the match.");
  MatchData& match = *data;
  match.matchIndex = plan.matchIndex;
  match.SetLocalUser(model::UserModel::Instance().Data());
  match.playersWhoPlayed = model::SquadModel::Instance().OnlySeniorPlayerIds();
  match.formation = model::SquadModel::Instance().Formation();
  match.opponent = plan.opponent;
  const auto rival = std::make_shared<UserDataWrapper>(*match.opponent, GameSettings().training);
  rival->clubData.primaryColorId = AwayKitIndex;
  match.SetNonLocalUser(rival);
  match.expectedOutcome = plan.expectedOutcome;
  // The plan counts the user's goals as home goals, so a planned 3:1 becomes 1:3 when he plays
  // away.
  if (const auto& result = plan.expectedResult)
    match.desiredMatchScore = match.isUserHome ? MatchScore{result->goalsHome, result->goalsAway}
                                               : MatchScore{result->goalsAway, result->goalsHome};
  match.averageAiDifficulty = plan.averageAiDifficulty;
  match.riggedMatchData = plan.riggedMatchData;
  match.opponentUserFans = plan.botUserFans;
  if (match.type == MatchType::Tutorial && match.matchIndex == 1) match.matchScore = {1, 0};  // it is to be won

  const auto& home = base::Deref(base::Deref(match.homeUser).squad);
  const auto& away = base::Deref(base::Deref(match.awayUser).squad);
  // Each side is measured against the other's quality, so both users must be set by now.
  match.homePlayerStats = MapStats(home.PlayersOnPitch(), away.OverallQualityOnPitchFloored());
  match.awayPlayerStats = MapStats(away.PlayersOnPitch(), home.OverallQualityOnPitchFloored());
  SetUpClashTeams(match);

  const bool hasLessons = match.type == MatchType::Tutorial && match.matchIndex == 0;
  if (hasLessons) match.tutorialState = MatchDirector::CreateMatchTutorialState();
  // The plan's scenarios are dereferenced only in the second branch, so lessons made on the device
  // do without them. They need the tutorial state instead, which is why it is created first.
  match.highlightData = hasLessons && !SimulationSettings::I().fetchTutorialScenariosFromServer
                            ? MatchDirector::GetHighlightDataForTutorial(match.tutorialState)
                            : MatchDirector::CreateHighlightData(base::Deref(plan.scenarios), home.Formation(),
                                                                 away.Formation(), match.isUserHome);
  if (match.highlightData.highlights.empty()) throw base::Exception("The server has no highlights for the match.");

  TrackMatchStart(match, plan.roundIndex, plan.stage);
  TellCrashReports(base::ToText(match.type), match.id.empty() ? "-1" : match.id, std::to_string(match.matchIndex));
  if (hasLessons) RewindHighlightsToTutorialPhase(TutorialPhase(model::TutorialSettings::I().initialTutorialPhase));
  // Comes after the tutorial's head start, so that it is included. With goal differences taken as
  // home minus away, 0:0 against a planned 2:1 gives 0 - 1 = -1.
  previousGoalDifference = match.matchScore.GoalDifference() - match.desiredMatchScore.GoalDifference();
}

void MatchModel::RewindHighlightsToTutorialPhase(TutorialPhase targetPhase) {
  auto& phases = data->tutorialState.allPhases;
  const auto target =
      std::find_if(phases.begin(), phases.end(), [&](const auto& phase) { return phase.tutorialPhase == targetPhase; });
  if (target == phases.end()) return;
  // Counted before the erase, which invalidates both iterators. If the target is the third phase,
  // two phases go and the highlights are rewound by 2.
  const auto skipped = int32_t(target - phases.begin());
  phases.erase(phases.begin(), target);
  data->highlightData.RewindHighlights(skipped);
}

std::shared_ptr<Highlight> MatchModel::StartNextHighlight(float aiLevelChangeFactor) {
  return Start(data->highlightData.NextHighlight(), aiLevelChangeFactor);
}

std::shared_ptr<Highlight> MatchModel::StartUserNextHighlight(float aiLevelChangeFactor) {
  return Start(data->highlightData.NextHighlight(data->isUserHome), aiLevelChangeFactor);
}

std::shared_ptr<Highlight> MatchModel::Start(std::shared_ptr<Highlight> highlight, float aiLevelChangeFactor) {
  if (data->highlightData.IsHighlightInProgress())
    core::QvLog::FatalError("Can not start highlight while there is already active highlight!", "MatchModel");
  if (!highlight || data->matchState == MatchState::Finished) return nullptr;  // a shoot-out may leave kicks over
  // The first highlight takes the match from Ready to Begun; for later ones this changes nothing.
  Begin();
  const auto last = data->highlightData.LastFinished();
  highlight->highlightState = HighlightState::InProgress;
  highlight->highlightUniqueIndex = data->highlightData.highlightUniqueIndex++;
  // The levels go on from the last finished highlight. Before there is one, the plan's average and
  // FirstUserTeamAiLevel take their place.
  UpdateAiDifficulty(*highlight, aiLevelChangeFactor, last ? last->opponentTeamAiLevel : data->averageAiDifficulty,
                     last ? last->userTeamAiLevel : FirstUserTeamAiLevel, highlight->isPenalty);
  return highlight;
}

void MatchModel::OnGoalScored(const std::shared_ptr<Highlight>& highlight, bool hasUserScored) {
  if (!highlight) core::QvLog::FatalError("Highlight is null when adding goal!", "MatchModel");
  const auto isOffside = [](const HighlightAction& a) { return a.highlightActionType == HighlightActionType::Offside; };
  if (highlight && std::any_of(highlight->highlightActions.begin(), highlight->highlightActions.end(), isOffside))
    return;

  // The first argument is true for a home goal. If the user plays away and the opponent scores,
  // false == false makes it one; if he scores himself, true == false gives the goal to the away
  // side.
  const auto score = data->matchScore.AddGoal(hasUserScored == data->isUserHome, highlight && highlight->isPenalty);
  // The new score is only tried out here. If the highlight wouldn't finish with this goal, the old
  // score stays.
  if (highlight &&
      !highlight->ShouldFinishHighlight(
          HighlightAction::Create(HighlightActionType::Goal, highlight->isHomeAttacking, {}, football::InvalidPlayerId),
          score))
    return;
  data->matchScore = score;
}

void MatchModel::FinishCurrentHighlight(const std::shared_ptr<Highlight>& highlight) {
  // Read before the highlight is marked as finished, so the mode in which it was played decides
  // what follows.
  const bool wasInPenaltyMode = data->IsInPenaltyMode();
  if (!highlight || data->matchState == MatchState::Finished || (wasInPenaltyMode && !highlight->isPenalty)) return;
  highlight->highlightState = HighlightState::Finished;

  if (wasInPenaltyMode) {
    if (!data->IsPenaltyShootingFinished()) return;
    // A drawn shoot-out gets more kicks as a tie-breaker, so it reaches the end below only with a
    // winner.
    if (data->IsPenaltiesDraw()) return AddPenaltyHighlights(true);
  } else {
    if (!data->AreAllHighlightsFinished()) return;
    if (data->ShouldPlayPenalties()) return AddPenaltyHighlights(false);
  }
  data->matchState = MatchState::Finished;
  EndMatch();
}

void MatchModel::FinishAllHighlightsAndMatch() {
  data->highlightData.MarkAllHighlightsAsFinished();
  data->matchState = MatchState::Finished;
}

bool MatchModel::IsMatchInProgress() const {
  return IsAt(MatchStage::Ready) || IsAt(MatchStage::Begun) || MatchResults::Instance().IsOnItsWay();
}

bool MatchModel::GoesOnWithoutUser() const { return IsAt(MatchStage::Begun) && data->type != MatchType::Tutorial; }

// The league round noted by StartMatch is compared with the current one, for cup and champions
// league matches too. A match noted in round 5 is too late once the league is in round 6.
bool MatchModel::IsTooLate() const {
  const bool isOfCompetition = data && data->type != MatchType::Tutorial && data->type != MatchType::Stadium;
  return isOfCompetition && (IsAt(MatchStage::Ready) || IsAt(MatchStage::Begun)) &&
         data->leagueRound != model::LeagueModel::Instance().CurrentRoundIndex();
}

void MatchModel::Begin() {
  if (IsAt(MatchStage::Ready)) KeptMatch::MoveTo(*data, MatchStage::Begun);
}

void MatchModel::CancelStart() {
  if (IsUnplayed()) MatchResults::Instance().CallOff(data);
}

// May be called again, for instance just to add a callback. From MatchStage::Over on the first
// report is passed over, so chance doesn't pick a second winner.
void MatchModel::EndMatch(base::Callback<void()> callback) {
  switch (data->type) {
    case MatchType::Practice:
    case MatchType::Penalties:
    case MatchType::PlaySession: return;  // nobody else knows of them
    case MatchType::Tutorial:
    case MatchType::Stadium:
    case MatchType::Cup:
    case MatchType::League:
    case MatchType::ChampionsLeague: break;
    default: throw base::ArgumentOutOfRangeException("Type: " + base::ToText(data->type));
  }
  if (data->stage < MatchStage::Over) {
    Begin();
    data->matchScore = WithWinner(*data);
    // The captured pointer tells whether this match is still the current one when the callback
    // comes. If another has taken its place, the squad mode and tracking id are left alone, as
    // they may belong to that one.
    MatchResults::Instance().Report(data, [this, match = data] {
      if (match != data) return;
      if (auto& squad = model::SquadModel::Instance(); squad.IsSquadNotReadyMode()) squad.ClearSquadNotReadyMode();
      SetSquadNotReadyTrackingId("");
    });
  }
  if (callback) MatchResults::Instance().Report(data, std::move(callback));
}

void MatchModel::KeepScore() {
  if (!GoesOnWithoutUser()) return;
  // A copy gets the invented penalties and the stage Over. The match being played keeps its own
  // score and stays at Begun, which ForgetScore asks for.
  MatchData ended = *data;
  ended.matchScore = WithWinner(ended);
  KeptMatch::MoveTo(ended, MatchStage::Over);
}

void MatchModel::ForgetScore() {
  if (IsAt(MatchStage::Begun)) KeptMatch::MoveTo(*data, MatchStage::Begun);
}

// What wasn't played to its end isn't gone on with. The device knows what becomes of it.
void MatchModel::InitializeWithLoginResponse(const LoginResponse&) {
  if (data && data->stage < MatchStage::Over) data->stage = MatchStage::None;
}

void MatchModel::Clear() {
  GameModel::Clear();
  TellCrashReports("", "", "");
  services::CrashlyticsWrapper::SetCustomKeyAndMetadata("highlight_index", "");
  services::CrashlyticsWrapper::SetCustomKeyAndMetadata("scenario_index", "");
}

}  // namespace match
