#include "match/flow/KeptMatch.h"

#include "base/Checked.h"
#include "communication/login/CheckForLastIdNode.h"
#include "core/QvLog.h"
#include "core/json/JsonMapper.h"
#include "core/storage/PlayerPrefVariables.h"
#include "model/user/UserDataWrapper.h"
#include "services/analytics/HttpAnalyticsTracker.h"
#include "wire/Letters.h"
#include "wire/Serializer.h"

namespace match {

using Communication::New;

namespace {

struct Kept {
  int64_t userId = 0;
  std::string gameRun, trackingId, matchId;
  MatchType type = MatchType::Practice;
  int64_t index = 0;
  int32_t level = 0;
  int32_t positionBefore = 0;
  bool isUserHome = false;
  bool isKnockoutMatch = false, isFinalRound = false;
  std::vector<int32_t> score;     // goals at home and away, then penalties
  std::vector<int32_t> firstLeg;  // likewise; empty where there is none
  std::vector<int32_t> aiLevels;
  std::vector<std::string> players;
  std::vector<std::string> goals;  // as the server was told, in letters
  Communication::SquadFormation formation = Communication::SquadFormation::F433;
  std::string opponent;  // the server's record, in letters
};

void Describe(base::Description<Kept>& type) {
  type.Name("KeptMatch").Field<&Kept::userId>("userId").Field<&Kept::gameRun>("gameRun");
  type.Field<&Kept::trackingId>("trackingId");
  type.Field<&Kept::matchId>("matchId").Field<&Kept::type>("type").Field<&Kept::level>("level");
  type.Field<&Kept::index>("index").Field<&Kept::positionBefore>("positionBefore");
  type.Field<&Kept::isUserHome>("isUserHome").Field<&Kept::isKnockoutMatch>("isKnockoutMatch");
  type.Field<&Kept::isFinalRound>("isFinalRound");
  type.Field<&Kept::score>("score").Field<&Kept::firstLeg>("firstLeg").Field<&Kept::aiLevels>("aiLevels");
  type.Field<&Kept::goals>("goals");
  type.Field<&Kept::players>("players").Field<&Kept::formation>("formation");
  type.Field<&Kept::opponent>("opponent");
}

bool IsKept(MatchType type) {
  return type == MatchType::Tutorial || type == MatchType::Stadium || type == MatchType::League ||
         type == MatchType::Cup || type == MatchType::ChampionsLeague;
}

// Of the user who is logged in, or who will be when the game starts.
auto& Stored() {
  return core::PlayerPrefVariables::GetString("FinishedMatch " + communication::CheckForLastIdNode::GetLastIdString());
}

std::shared_ptr<const Communication::UserSquadInfo> OpponentOf(const Kept& kept) {
  const auto opponent =
      Communication::Serializer().Deserialize<Communication::UserSquadInfo>(Communication::FromLetters(kept.opponent));
  if (!opponent->user || !opponent->squadInfo) throw base::Exception("It has no opponent.");
  return opponent;
}

// A user id of 0 where there is none.
Kept Load() {
  if (Stored().Value().empty()) return {};
  try {
    auto kept = core::JsonMapper::ToObject<Kept>(Stored().Value());
    OpponentOf(kept);
    if (kept.userId == 0 || kept.trackingId.empty() || kept.matchId.empty() || !IsKept(kept.type) ||
        kept.score.size() != 4 || (!kept.firstLeg.empty() && kept.firstLeg.size() != 4))
      throw base::Exception("It is incomplete.");
    return kept;
  } catch (...) {
    core::QvLog::Logger()->Warning("The match that was kept can't be read: " + base::Exception::Current().Message(),
                                   "KeptMatch");
    Stored().DeleteKey();
    return {};
  }
}

}  // namespace

void KeptMatch::Keep(const MatchData& match, const Communication::UserSquadInfo& opponent) {
  if (!IsKept(match.type)) return;
  const MatchScore& score = match.matchScore;
  Kept kept = {.userId = base::Deref(match.LocalUser()).userId,
               .gameRun = services::HttpAnalyticsTracker::RunOf(services::QvAnalytics::TrackingSessionId()),
               .trackingId = match.trackingId,
               .matchId = match.id,
               .type = match.type,
               .index = match.matchIndex,
               .level = match.matchLevel,
               .positionBefore = match.positionBefore,
               .isUserHome = match.isUserHome,
               .isKnockoutMatch = match.matchInfo.isKnockoutMatch,
               .isFinalRound = match.matchInfo.isFinalRound,
               .score = {score.homeScore, score.awayScore, score.penaltiesHomeScore, score.penaltiesAwayScore},
               .aiLevels = match.highlightData.AllOpponentAiLevels(),
               .players = match.playersWhoPlayed,
               .formation = match.formation,
               .opponent = Communication::ToLetters(Communication::Serializer().Serialize(opponent))};
  for (const auto& goal : match.goalsForQuests)
    kept.goals.push_back(Communication::ToLetters(Communication::Serializer().Serialize(goal)));
  if (const auto& leg = match.matchInfo.previousMatch; leg && leg->result)
    kept.firstLeg = {leg->result->goalsHome, leg->result->goalsAway, leg->result->penaltiesHome,
                     leg->result->penaltiesAway};
  Stored().SetValue(core::JsonMapper::ToJson(kept));
}

bool KeptMatch::Holds(const MatchData& match) {
  const Kept kept = Load();
  return kept.userId != 0 && kept.trackingId == match.trackingId;
}

void KeptMatch::Forget(const MatchData& match) {
  if (Holds(match)) Stored().DeleteKey();
}

std::string KeptMatch::GameRun() { return Load().gameRun; }

std::shared_ptr<MatchData> KeptMatch::Read(const std::shared_ptr<model::UserDataWrapper>& user,
                                           const model::TrainingSettings& training) {
  const Kept kept = Load();
  if (kept.userId == 0) return nullptr;
  if (kept.userId != user->userId) {
    core::QvLog::Logger()->Info("The match that was kept is another user's", "KeptMatch");
    return nullptr;
  }
  const auto match = std::make_shared<MatchData>();
  match->id = kept.matchId;
  match->trackingId = kept.trackingId;
  match->type = kept.type;
  match->matchIndex = kept.index;
  match->matchLevel = kept.level;
  match->positionBefore = kept.positionBefore;
  match->isUserHome = kept.isUserHome;
  match->SetLocalUser(user);
  match->SetNonLocalUser(std::make_shared<model::UserDataWrapper>(*OpponentOf(kept), training));
  match->matchScore = {kept.score[0], kept.score[1], kept.score[2], kept.score[3]};
  match->matchInfo.isKnockoutMatch = kept.isKnockoutMatch;
  match->matchInfo.isFinalRound = kept.isFinalRound;
  if (const auto& leg = kept.firstLeg; !leg.empty())
    match->matchInfo.previousMatch = std::make_shared<model::MatchWrapper>(Communication::Match(
        {.result = New<Communication::MatchResult>(
             {.goalsHome = leg[0], .goalsAway = leg[1], .penaltiesHome = leg[2], .penaltiesAway = leg[3]})}));
  for (const int32_t level : kept.aiLevels)
    match->highlightData.highlights.push_back(std::make_shared<Highlight>(
        Highlight{.highlightState = HighlightState::Finished, .opponentTeamAiLevel = level}));
  for (const std::string& goal : kept.goals)
    match->goalsForQuests.push_back(
        *Communication::Serializer().Deserialize<Communication::GoalAction>(Communication::FromLetters(goal)));
  match->playersWhoPlayed = kept.players;
  match->formation = kept.formation;
  match->matchState = MatchState::Finished;
  return match;
}

}  // namespace match
