/*
 * Turns the server's match messages into values for the client and answers who won, who took part
 * and how points are shared. Parts missing from a message stay null, which is how a match without
 * a result is told from a finished one.
 */
#include "model/matches/MatchWrapper.h"

#include "core/TimeUtils.h"
#include "wire/messages/Users.h"

namespace model {
namespace {

template <class Wrapper, class Message>
std::shared_ptr<const Wrapper> Wrap(const std::shared_ptr<Message>& message) {
  return message ? std::make_shared<const Wrapper>(*message) : nullptr;
}

// Seen from one side, so the caller swaps the arguments for the other: 2:1 gives 3 and 0, 1:1
// gives 1 each.
int32_t Points(int32_t goals, int32_t goalsOfOther) {
  if (goals == goalsOfOther) return 1;
  return goals > goalsOfOther ? 3 : 0;
}

}  // namespace

MatchParticipantWrapper::MatchParticipantWrapper(const Communication::MatchParticipant& participant)
    : clubInfo(participant.clubInfo),
      userInfo(participant.userInfo),
      position(participant.position),
      ovr(participant.ovr),
      defenceOvr(participant.ovrDefence),
      midfieldOvr(participant.ovrMidfield),
      attackOvr(participant.ovrAttack),
      hasBuffedPlayers(participant.buffed) {}

MatchResultWrapper::MatchResultWrapper(const Communication::MatchResult& result)
    : goalsHome(result.goalsHome),
      goalsAway(result.goalsAway),
      penaltiesHome(result.penaltiesHome),
      penaltiesAway(result.penaltiesAway) {}

int32_t MatchResultWrapper::RegularPointsForHome() const { return Points(goalsHome, goalsAway); }
int32_t MatchResultWrapper::RegularPointsForAway() const { return Points(goalsAway, goalsHome); }

// Penalties alone decide, also where the second leg of a tie was won by goals.
bool MatchResultWrapper::IsHomeWinner() const {
  // After 2:1 with penalties 3:4 home has lost. Equal penalties, also 0:0, leave it to the goals,
  // and a full tie gives false.
  return penaltiesHome == penaltiesAway ? goalsHome > goalsAway : penaltiesHome > penaltiesAway;
}

// Any penalty scored rules out a draw, though 1:1 still gives each side one regular point.
bool MatchResultWrapper::IsDraw() const { return goalsHome == goalsAway && penaltiesHome == 0 && penaltiesAway == 0; }

MatchWrapper::MatchWrapper(const Communication::Match& match)
    : matchId(match.matchId),
      homeParticipant(Wrap<MatchParticipantWrapper>(match.home)),
      awayParticipant(Wrap<MatchParticipantWrapper>(match.away)),
      result(Wrap<MatchResultWrapper>(match.result)),
      scheduledTime(core::TimeUtils::EpochToUtc(match.scheduledTime)) {}

// Can be null for a finished match too, if the winning side is unknown.
std::shared_ptr<const MatchParticipantWrapper> MatchWrapper::Winner() const {
  if (!result) return nullptr;
  return result->IsHomeWinner() ? homeParticipant : awayParticipant;
}

bool MatchWrapper::IsParticipant(int64_t userId) const {
  const auto is = [userId](const auto& participant) {
    // A side without a participant or user info matches nobody.
    return participant && participant->userInfo && participant->userInfo->userId == userId;
  };
  return is(homeParticipant) || is(awayParticipant);
}

ScheduledMatchInformationWrapper::ScheduledMatchInformationWrapper(
    const Communication::ScheduledMatchInformation& matchInformation)
    : match(Wrap<MatchWrapper>(matchInformation.match)), matchType(matchInformation.matchType) {}

MatchScore MatchScore::AddGoal(bool isHome, bool isPenalty) const {
  // Works on a copy, so the score it is called on stays as it was. From 1:0 an away goal gives
  // 1:1; an away penalty leaves 1:0 and counts apart, so GoalDifference doesn't change.
  MatchScore score = *this;
  if (isPenalty)
    ++(isHome ? score.penaltiesHomeScore : score.penaltiesAwayScore);
  else
    ++(isHome ? score.homeScore : score.awayScore);
  return score;
}

}  // namespace model
