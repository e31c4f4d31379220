#include "match/data/MatchData.h"

namespace match {

bool MatchData::IsMyTeamWinner() const {
  const bool hasPenalties = matchScore.penaltiesHomeScore > 0 || matchScore.penaltiesAwayScore > 0;
  const int32_t lead =
      hasPenalties ? matchScore.penaltiesHomeScore - matchScore.penaltiesAwayScore : matchScore.GoalDifference();
  return isUserHome ? lead > 0 : lead < 0;
}

bool MatchData::IsDraw() const {
  return matchScore.penaltiesHomeScore <= 0 && matchScore.penaltiesAwayScore <= 0 && matchScore.GoalDifference() == 0;
}

bool MatchData::NeedsPenalties() const {
  const bool isLevel = matchScore.GoalDifference() == 0;
  if (type == MatchType::Stadium) return isLevel;
  if (type != MatchType::Cup && type != MatchType::ChampionsLeague) return false;
  if (matchInfo.isFinalRound && isLevel) return true;
  if (matchInfo.IsFirstLeg() || !matchInfo.previousMatch->result) return false;

  // In the first leg the sides were the other way round.
  const auto& firstLeg = *matchInfo.previousMatch->result;
  const bool isAggregateLevel = firstLeg.goalsHome + matchScore.awayScore == firstLeg.goalsAway + matchScore.homeScore;
  if (type == MatchType::Cup) return isAggregateLevel;
  return matchInfo.isKnockoutMatch && isAggregateLevel && matchScore.awayScore == firstLeg.goalsAway;
}

bool MatchData::IsPenaltyShootingFinished() const {
  if (!IsInPenaltyMode()) return true;
  const int32_t lead = matchScore.penaltiesHomeScore - matchScore.penaltiesAwayScore;
  if (lead == 0) return highlightData.AreAllPenaltiesFinished();
  return highlightData.PenaltiesUnfinishedCount(lead < 0) < std::abs(lead);
}

}  // namespace match
