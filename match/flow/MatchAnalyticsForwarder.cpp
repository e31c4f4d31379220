#include "match/flow/MatchAnalyticsForwarder.h"

#include "core/QvLog.h"
#include "football/diagnostics/TickDumpData.h"
#include "match/highlight/HighlightContextBase.h"
#include "model/squad/SquadDataWrapper.h"
#include "model/user/UserDataWrapper.h"
#include "services/analytics/ServerAnalyticsForwarder.h"

namespace match {

using namespace Communication;
using football::PlayerStatsModel;
using model::TutorialTrackingStep;
using model::UserDataWrapper;
using enum HighlightActionType;

namespace {

constexpr int32_t ScenarioActionEvent = 73, TackleEvent = 74, ShotEvent = 75, PassEvent = 76, ScenarioStartedEvent = 78,
                  ScenarioEndedEvent = 79;

std::string Text(const std::string& value) { return value; }
std::string Text(const char* value) { return value; }
std::string Text(bool value) { return value ? "True" : "False"; }
std::string Text(float value) { return football::ToGeneralText(value); }
template <std::integral Value>
std::string Text(Value value) {
  return std::to_string(value);
}
template <base::NamedEnum Enum>
std::string Text(Enum value) {
  return base::ToText(value);
}

struct Event {
  Event(int32_t eventId, int64_t userId) : record(New<TrackingEvent>({.userId = userId, .eventId = eventId})) {}
  template <class Value>
  Event& Add(const char* name, const Value& value) {
    record->parameters.push_back(New<TrackingParameter>({.name = name, .value = Text(value)}));
    return *this;
  }
  std::shared_ptr<TrackingEvent> record;
};

void Send(const std::vector<Event>& events) {
  std::vector<std::shared_ptr<TrackingEvent>> records;
  for (const auto& event : events) records.push_back(event.record);
  services::ServerAnalyticsForwarder().TrackThroughServer(std::move(records));
}

bool IsAnyOf(HighlightActionType type, std::initializer_list<HighlightActionType> types) {
  return std::find(types.begin(), types.end(), type) != types.end();
}

// What analytics call a move, by what began it; null for what isn't told.
const char* MoveName(HighlightActionType start) {
  switch (start) {
    case ShotStart:
    case Goal:
    case Missed:
    case Blocked: return "Shot";
    case SlideTackleInitiated: return "SlideTackle";
    case StandTackleInitiated: return "Tackle";
    case StandAutoTackleInitiated: return "AutoTackle";
    case ThroughPassStarted: return "ThroughPass";
    case PassStarted: return "Pass";
    case Intercepted: return "Intercept";
    case OutOfBounds: return "WalkOut";
    case TimeOut:
    case TargetReached:
    case MarkedAreaEnter:
    case MarkedAreaExit:
    case TargetHit:
    case Move:
    case Sprint:
    case ReleaseIntoMarkedArea:
    case MissMarkedArea: return base::NameOf(start)->data();
    default: return nullptr;
  }
}

std::optional<PlayerStatsModel::StatName> RelevantStat(HighlightActionType start) {
  switch (start) {
    case ShotStart:
    case Goal:
    case Missed: return PlayerStatsModel::StatName::StatShootingPower;
    case SlideTackleInitiated: return PlayerStatsModel::StatName::StatSlidingTackle;
    case StandTackleInitiated:
    case StandAutoTackleInitiated: return PlayerStatsModel::StatName::StatStandingTackle;
    default: return std::nullopt;
  }
}

bool Succeeded(const HighlightAction& end, const HighlightAction& start) {
  if (end.highlightActionType == Intercepted) return start.highlightActionType == Intercepted;
  return IsAnyOf(end.highlightActionType, {Tackled, Pass, Goal});
}

const model::PlayerDataWrapper* PlayerOf(PlayerId player) {
  const auto* context = HighlightContextBase::I();
  const auto* data =
      context && player.IsValid() ? context->GetPlayerData<std::shared_ptr<model::PlayerDataWrapper>>(player) : nullptr;
  return data ? data->get() : nullptr;
}

// What all events of a highlight's moves begin with.
Event MoveEvent(int32_t eventId, int64_t userId, const MatchData& match, const Highlight& highlight,
                int32_t actionIndex) {
  Event event(eventId, userId);
  event.Add("match_id", match.id).Add("tracking_match_id", match.trackingId);
  if (eventId != ScenarioActionEvent)
    event.Add("scenario_index", highlight.highlightIndex)
        .Add("scenario_unique_index", highlight.highlightUniqueIndex)
        .Add("action_index", actionIndex);
  return event;
}

Event DetailsOfMove(const MatchData& match, const Highlight& highlight, const UserDataWrapper& user,
                    const HighlightAction& start, const HighlightAction& end, int32_t actionIndex) {
  Event event = MoveEvent(ScenarioActionEvent, user.userId, match, highlight, actionIndex);
  event.Add("action_type", MoveName(start.highlightActionType))
      .Add("scenario_index", highlight.highlightIndex)
      .Add("scenario_unique_index", highlight.highlightUniqueIndex)
      .Add("action_index", actionIndex);
  const Vector3 target = IsAnyOf(end.highlightActionType, {Move, Sprint}) ? end.targetPosition : end.position;
  event.Add("source_x", start.position.x).Add("source_y", start.position.z);
  event.Add("target_x", target.x).Add("target_y", target.z);

  const auto* player = PlayerOf(start.playerWithBall);
  const auto* opponent = PlayerOf(start.opponent);
  const auto stat = RelevantStat(start.highlightActionType);
  const bool hasStat = stat && start.playerWithBall.IsValid() && HighlightContextBase::I();
  const auto levels = match.highlightData.AllOpponentAiLevels();
  return event.Add("player_id", player ? player->playerId : "")
      .Add("player_ovr", player ? Text(player->Ovr()) : "")
      .Add("relevant_stat_value",
           hasStat ? Text(HighlightContextBase::I()->GetPlayerStat(start.playerWithBall, *stat)) : "")
      .Add("opponent_player_id", opponent ? opponent->playerId : "")
      .Add("opponent_ovr", user.squad->OverallQualityOnPitch())
      .Add("opponent_ai", levels.empty() ? 0 : levels.back())
      .Add("success_probability", start.successProbability)
      .Add("success", Succeeded(end, start))
      .Add("time_elapsed", end.timestamp - start.timestamp);
}

}  // namespace

MatchAnalyticsForwarder::MatchAnalyticsForwarder(std::shared_ptr<const MatchData> matchData)
    : matchData(std::move(matchData)), tutorialTracker(this->matchData->LocalUser()->userId) {
  using This = MatchAnalyticsForwarder;
  auto& events = MatchEvents::I();
  events.OnHighlightActionAdded += {this, &This::Guarded<&This::OnHighlightActionAdded, HighlightActionAdded>};
  events.OnHighlightStarted += {this, &This::Guarded<&This::OnHighlightStarted, HighlightStarted>};
  events.OnHighlightEnded += {this, &This::Guarded<&This::OnHighlightEnded, HighlightEnded>};
  events.OnTutorialIntroOutroPopupClosed += {this, &This::OnTutorialIntroOutroPopupClosed};
  events.OnMatchTutorialActionEvent += {this, &This::OnMatchTutorialActionEvent};
  events.OnCorrectionToastShow += {this, &This::OnCorrectionToastShow};
  events.OnTutorialAssistanceShow += {this, &This::OnTutorialAssistanceShow};
}

MatchAnalyticsForwarder::~MatchAnalyticsForwarder() {
  using This = MatchAnalyticsForwarder;
  auto& events = MatchEvents::I();
  events.OnHighlightActionAdded -= {this, &This::Guarded<&This::OnHighlightActionAdded, HighlightActionAdded>};
  events.OnHighlightStarted -= {this, &This::Guarded<&This::OnHighlightStarted, HighlightStarted>};
  events.OnHighlightEnded -= {this, &This::Guarded<&This::OnHighlightEnded, HighlightEnded>};
  events.OnTutorialIntroOutroPopupClosed -= {this, &This::OnTutorialIntroOutroPopupClosed};
  events.OnMatchTutorialActionEvent -= {this, &This::OnMatchTutorialActionEvent};
  events.OnCorrectionToastShow -= {this, &This::OnCorrectionToastShow};
  events.OnTutorialAssistanceShow -= {this, &This::OnTutorialAssistanceShow};
}

// A move that can't be told must not end the match.
template <auto Handler, class Record>
void MatchAnalyticsForwarder::Guarded(const Record& record) {
  try {
    (this->*Handler)(record);
  } catch (...) {
    core::QvLog::Error("A part of the match wasn't told to analytics", base::Exception::Current(), "Match");
  }
}

void MatchAnalyticsForwarder::OnHighlightStarted(const HighlightStarted& started) {
  const Highlight& highlight = *started.activeHighlight;
  const MatchData& match = *matchData;
  const auto levels = match.highlightData.AllOpponentAiLevels();
  std::vector<Event> events;
  for (const bool isHome : {match.isUserHome, !match.isUserHome}) {
    const auto &user = *(isHome ? match.homeUser : match.awayUser),
               &opponent = *(isHome ? match.awayUser : match.homeUser);
    const auto goals = [&](const MatchScore& score, bool ofHome) { return ofHome ? score.homeScore : score.awayScore; };
    events.push_back(Event(ScenarioStartedEvent, user.userId)
                         .Add("match_id", match.id)
                         .Add("tracking_match_id", match.trackingId)
                         .Add("scenario_index", highlight.highlightIndex)
                         .Add("scenario_unique_index", highlight.highlightUniqueIndex)
                         .Add("scenario_difficulty",
                              highlight.highlightScenario ? Text(highlight.highlightScenario->difficulty) : "")
                         .Add("scenario_type_id", highlight.scenarioId)
                         .Add("is_scenario_owner", highlight.isHomeAttacking == isHome)
                         .Add("team_ovr", user.squad->OverallQualityOnPitch())
                         .Add("opponent_team_ovr", opponent.squad->OverallQualityOnPitch())
                         .Add("score", goals(match.matchScore, isHome))
                         .Add("opponent_score", goals(match.matchScore, !isHome))
                         .Add("current_target_score", goals(match.desiredMatchScore, isHome))
                         .Add("current_target_opponent_score", goals(match.desiredMatchScore, !isHome))
                         .Add("base_ai", levels.empty() ? 0 : levels.front())
                         .Add("current_ai", levels.empty() ? 0 : levels.back())
                         .Add("seconds_given", highlight.duration));
  }
  for (const auto& event : events) Send({event});
}

void MatchAnalyticsForwarder::OnHighlightEnded(const HighlightEnded& ended) {
  const Highlight& highlight = *ended.activeHighlight;
  const HighlightAction* last = highlight.highlightActions.Last();
  if (!last) return;
  const auto& actions = highlight.highlightActions;
  const auto count = [&](auto isCounted) { return int32_t(std::count_if(actions.begin(), actions.end(), isCounted)); };
  int32_t turnovers = 0;
  for (size_t i = 1; i < actions.size(); ++i)
    turnovers += actions[i].isHomeTeamAction != actions[i - 1].isHomeTeamAction;
  const auto levels = matchData->highlightData.AllOpponentAiLevels();

  for (const bool isHome : {matchData->isUserHome, !matchData->isUserHome}) {
    const bool isOwner = highlight.isHomeAttacking == isHome;
    const int32_t goals = last->highlightActionType != Goal ? 0 : isOwner ? 1 : -1;
    Send({Event(ScenarioEndedEvent, (isHome ? matchData->homeUser : matchData->awayUser)->userId)
              .Add("match_id", matchData->id)
              .Add("tracking_match_id", matchData->trackingId)
              .Add("scenario_index", highlight.highlightIndex)
              .Add("scenario_unique_index", highlight.highlightUniqueIndex)
              .Add("is_scenario_owner", isOwner)
              .Add("updated_ai", levels.empty() ? 0 : levels.back())
              .Add("seconds_used", ended.secondsLeft)
              .Add("timed_out", last->highlightActionType == TimeOut)
              .Add("goals_scored", goals)
              .Add("scenario_outcome", last->highlightActionType)
              .Add("actions_count", count([](const HighlightAction& action) {
                     return action.highlightActionType >= Tackled && action.highlightActionType <= TimeOut &&
                            !IsAnyOf(action.highlightActionType, {ThroughPassStarted, PassStarted});
                   }))
              .Add("turnovers", turnovers)
              .Add("shots_taken", count([](const auto& action) { return action.highlightActionType == ShotStart; }))
              .Add("pass_count", count([](const auto& action) {
                     return IsAnyOf(action.highlightActionType, {ThroughPassStarted, PassStarted});
                   }))});
  }
  if (highlight.isHomeAttacking == matchData->isUserHome) TrackStadiumTutorialStep(highlight);
}

// The first matches in the stadium still belong to the tutorial: four chances each.
void MatchAnalyticsForwarder::TrackStadiumTutorialStep(const Highlight& highlight) {
  constexpr TutorialTrackingStep matches[] = {
      TutorialTrackingStep::Match2Scenario1, TutorialTrackingStep::Match3Scenario1,
      TutorialTrackingStep::Match4Scenario1, TutorialTrackingStep::Match5Scenario1};
  const int32_t step = highlight.highlightIndex / 2;
  if (matchData->type != MatchType::Stadium || size_t(matchData->matchIndex) >= std::size(matches) || step > 3) return;
  tutorialTracker.TrackTutorialStep(TutorialTrackingStep(int32_t(matches[matchData->matchIndex]) + step), true,
                                    matchData->id, highlight.highlightActions.Last()->highlightActionType);
}

void MatchAnalyticsForwarder::OnHighlightActionAdded(const HighlightActionAdded& added) {
  const Highlight& highlight = *added.activeHighlight;
  const HighlightAction& end = added.highlightAction;
  const auto start = highlight.highlightActions.GetStartingHighlightAction(end);
  if (!start || !MoveName(start->highlightActionType)) return;

  const auto index = int32_t(highlight.highlightActions.size()) - 1;
  const auto userOf = [&](bool isHome) -> const UserDataWrapper& {
    return *(isHome ? matchData->homeUser : matchData->awayUser);
  };
  const UserDataWrapper& user = userOf(end.isHomeTeamAction);
  std::vector<Event> events = {DetailsOfMove(*matchData, highlight, user, *start, end, index)};
  const auto details = [&](int32_t eventId) { return MoveEvent(eventId, user.userId, *matchData, highlight, index); };
  switch (start->highlightActionType) {
    case ShotStart:
    case Goal:
    case Missed:
    case Blocked:
      events.push_back(details(ShotEvent)
                           .Add("goalkeeper_defended", end.highlightActionType == Blocked)
                           .Add("missed_goal", end.highlightActionType == Missed));
      break;
    case SlideTackleInitiated:
    case StandTackleInitiated:
    case StandAutoTackleInitiated:
      events.push_back(details(TackleEvent).Add("yellow_card", false).Add("red_card", false).Add("injury", false));
      break;
    case ThroughPassStarted:
    case PassStarted:
      events.push_back(details(PassEvent)
                           .Add("intercepted", end.highlightActionType == Intercepted)
                           .Add("out", end.highlightActionType == OutOfBounds)
                           .Add("offside", end.highlightActionType == Offside)
                           .Add("is_target_outside_the_screen", start->isTargetOutsideOfTheScreen)
                           .Add("is_passing_forward", end.position.x - start->position.x > 0));
      break;
    default: break;
  }
  Send(events);
  if (events.size() > 1 && end.highlightActionType == Intercepted)  // which is the other side's move, too
    Send({DetailsOfMove(*matchData, highlight, userOf(!end.isHomeTeamAction), end, end, index)});
}

void MatchAnalyticsForwarder::OnTutorialIntroOutroPopupClosed(const TutorialIntroOutroPopupClosed& closed) {
  if (closed.type == IntroType::Welcome) tutorialTracker.TrackTutorialStep(TutorialTrackingStep::WelcomeMessage, true);
}

void MatchAnalyticsForwarder::OnMatchTutorialActionEvent(const MatchTutorialActionEvent& action) {
  tutorialTracker.TrackTutorialStep(action.tutorialTrackingStep, action.isFinished, action.matchId,
                                    action.highlightActionType);
}

void MatchAnalyticsForwarder::OnCorrectionToastShow(const CorrectionToastShow& toast) {
  tutorialTracker.TrackCorrectionToast(toast.correctionToastName, matchData->id);
}

void MatchAnalyticsForwarder::OnTutorialAssistanceShow(const TutorialAssistanceShow& assistance) {
  tutorialTracker.TrackAssistanceMechanic(assistance.assistanceType, assistance.trigger, matchData->id);
}

}  // namespace match
