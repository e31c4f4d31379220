#include "match/flow/MatchModel.h"

#include "base/Checked.h"
#include "core/QvLog.h"
#include "match/flow/ClashTeams.h"
#include "match/flow/EngineStats.h"
#include "match/flow/MatchStartTracking.h"
#include "match/scenarios/MatchDirector.h"
#include "match/settings/SimulationSettings.h"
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

}  // namespace

const std::string& MatchModel::SquadNotReadyTrackingId() { return squadNotReadyTrackingId; }
void MatchModel::SetSquadNotReadyTrackingId(std::string id) { squadNotReadyTrackingId = std::move(id); }

void MatchModel::InitializeWithResponse(const MatchPlan& plan) {
  if (!plan.opponent) throw base::Exception("The server has no opponent for the match.");
  MatchData& match = *data;
  match.matchIndex = plan.matchIndex;
  match.SetLocalUser(model::UserModel::Instance().Data());
  match.playersWhoPlayed = model::SquadModel::Instance().OnlySeniorPlayerIds();
  match.formation = model::SquadModel::Instance().Formation();
  opponent = plan.opponent;
  const auto rival = std::make_shared<UserDataWrapper>(*opponent, GameSettings().training);
  rival->clubData.primaryColorId = AwayKitIndex;
  match.SetNonLocalUser(rival);
  match.expectedOutcome = plan.expectedOutcome;
  if (const auto& result = plan.expectedResult)
    match.desiredMatchScore = match.isUserHome ? MatchScore{result->goalsHome, result->goalsAway}
                                               : MatchScore{result->goalsAway, result->goalsHome};
  match.averageAiDifficulty = plan.averageAiDifficulty;
  match.riggedMatchData = plan.riggedMatchData;
  match.opponentUserFans = plan.botUserFans;
  if (match.type == MatchType::Tutorial && match.matchIndex == 1) match.matchScore = {1, 0};  // it is to be won

  const auto& home = base::Deref(base::Deref(match.homeUser).squad);
  const auto& away = base::Deref(base::Deref(match.awayUser).squad);
  match.homePlayerStats = MapStats(home.PlayersOnPitch(), away.OverallQualityOnPitchFloored());
  match.awayPlayerStats = MapStats(away.PlayersOnPitch(), home.OverallQualityOnPitchFloored());
  SetUpClashTeams(match);

  const bool hasLessons = match.type == MatchType::Tutorial && match.matchIndex == 0;
  if (hasLessons) match.tutorialState = MatchDirector::CreateMatchTutorialState();
  match.highlightData = hasLessons && !SimulationSettings::I().fetchTutorialScenariosFromServer
                            ? MatchDirector::GetHighlightDataForTutorial(match.tutorialState)
                            : MatchDirector::CreateHighlightData(base::Deref(plan.scenarios), home.Formation(),
                                                                 away.Formation(), match.isUserHome);
  if (match.highlightData.highlights.empty()) throw base::Exception("The server has no highlights for the match.");

  TrackMatchStart(match, plan.roundIndex, plan.stage);
  TellCrashReports(base::ToText(match.type), match.id.empty() ? "-1" : match.id, std::to_string(match.matchIndex));
  if (hasLessons) RewindHighlightsToTutorialPhase(TutorialPhase(model::TutorialSettings::I().initialTutorialPhase));
  previousGoalDifference = match.matchScore.GoalDifference() - match.desiredMatchScore.GoalDifference();
}

void MatchModel::RewindHighlightsToTutorialPhase(TutorialPhase targetPhase) {
  auto& phases = data->tutorialState.allPhases;
  const auto target =
      std::find_if(phases.begin(), phases.end(), [&](const auto& phase) { return phase.tutorialPhase == targetPhase; });
  if (target == phases.end()) return;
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
  BeginToPlay();
  const auto last = data->highlightData.LastFinished();
  highlight->highlightState = HighlightState::InProgress;
  highlight->highlightUniqueIndex = data->highlightData.highlightUniqueIndex++;
  UpdateAiDifficulty(*highlight, aiLevelChangeFactor, last ? last->opponentTeamAiLevel : data->averageAiDifficulty,
                     last ? last->userTeamAiLevel : FirstUserTeamAiLevel, highlight->isPenalty);
  return highlight;
}

void MatchModel::OnGoalScored(const std::shared_ptr<Highlight>& highlight, bool hasUserScored) {
  if (!highlight) core::QvLog::FatalError("Highlight is null when adding goal!", "MatchModel");
  const auto isOffside = [](const HighlightAction& a) { return a.highlightActionType == HighlightActionType::Offside; };
  if (highlight && std::any_of(highlight->highlightActions.begin(), highlight->highlightActions.end(), isOffside))
    return;

  const auto score = data->matchScore.AddGoal(hasUserScored == data->isUserHome, highlight && highlight->isPenalty);
  if (highlight &&
      !highlight->ShouldFinishHighlight(
          HighlightAction::Create(HighlightActionType::Goal, highlight->isHomeAttacking, {}, football::InvalidPlayerId),
          score))
    return;
  data->matchScore = score;
}

void MatchModel::FinishCurrentHighlight(const std::shared_ptr<Highlight>& highlight) {
  const bool wasInPenaltyMode = data->IsInPenaltyMode();
  if (!highlight || data->matchState == MatchState::Finished || (wasInPenaltyMode && !highlight->isPenalty)) return;
  highlight->highlightState = HighlightState::Finished;

  if (wasInPenaltyMode) {
    if (!data->IsPenaltyShootingFinished()) return;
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

void MatchModel::Clear() {
  GameModel::Clear();
  isMatchInProgress = false;
  TellCrashReports("", "", "");
  services::CrashlyticsWrapper::SetCustomKeyAndMetadata("highlight_index", "");
  services::CrashlyticsWrapper::SetCustomKeyAndMetadata("scenario_index", "");
}

}  // namespace match
