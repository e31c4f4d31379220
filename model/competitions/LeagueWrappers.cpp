/*
 * Turns the league's wire records into the client's table rows, rounds, recaps and season results.
 * A row copies the limits of its division next to its own position, so it can tell promotion,
 * relegation and qualification by itself. The season result builds its rows with that same
 * constructor and looks up the reward of each by rank. Positions are stored from 0 while ranks and
 * limits count from 1, so 1 is added wherever the two meet.
 */
#include "model/competitions/LeagueWrappers.h"

#include <algorithm>

#include "base/Checked.h"
#include "model/matches/MatchWrapper.h"
#include "model/rewards/RewardWrappers.h"
#include "model/user/UserIds.h"

namespace model {

MatchList WrapMatches(const std::vector<std::shared_ptr<Communication::Match>>& matches) {
  MatchList wrappers;
  wrappers.reserve(matches.size());
  for (const auto& match : matches) wrappers.push_back(std::make_shared<MatchWrapper>(*match));
  return wrappers;
}

// The rank counts from 1. Missing rules give null too, and of several entries with the same rank
// the first one counts.
std::shared_ptr<Communication::LeagueRankReward> FindRankReward(
    const std::shared_ptr<Communication::LeagueRules>& rules, int32_t rank) {
  if (!rules) return nullptr;
  const auto found = std::ranges::find(rules->leagueRankReward, rank, &Communication::LeagueRankReward::rank);
  return found == rules->leagueRankReward.end() ? nullptr : *found;
}

LeagueUserInfoWrapper::LeagueUserInfoWrapper(const Communication::LeagueParticipant& participant, int32_t position,
                                             bool isMe, const DivisionInfoWrapper& division,
                                             const std::shared_ptr<Communication::LeagueRankReward>& rankReward)
    : clubInfo(participant.clubInfo),
      userInfo(participant.userInfo),
      maxPromotionPosition(division.promotionEnds),
      minRelegationPosition(division.relegationStarts),
      chLeaguePosition(division.championsLeagueQualifierPosition),
      position(position),
      points(participant.points),
      isMe(isMe),
      divisionId(division.divisionId),
      ovr(participant.ovr),
      wins(participant.wins),
      draws(participant.draws),
      losses(participant.losses),
      goalsDiff(participant.goalDifference),
      matchesPlayed(participant.matchesPlayed),
      hasBuffedPlayers(participant.hasBuffedPlayers) {
  // A rank reward without a pack leaves the row's reward null, just like a rank without a reward.
  if (rankReward && rankReward->reward && rankReward->reward->packReward)
    reward = std::make_shared<PackInfoWrapper>(*rankReward->reward->packReward);
}

int32_t LeagueUserInfoWrapper::EmblemId() const { return base::Deref(clubInfo).EmblemId; }
std::string LeagueUserInfoWrapper::ClubName() const { return base::Deref(clubInfo).Name; }
std::string LeagueUserInfoWrapper::UserName() const { return base::Deref(userInfo).name; }
int64_t LeagueUserInfoWrapper::UserId() const { return base::Deref(userInfo).userId; }

LeagueRoundWrapper::LeagueRoundWrapper(const Communication::LeagueRound& round)
    : roundIndex(round.roundIndex), matches(WrapMatches(round.match)), expiresAt(round.expiresAt) {}

// Adds to what is already there, so the same record must not be passed twice. TotalPoints() works
// on these sums: 5 matches with 3 wins and 1 loss make 5 + 2 * 3 - 1 = 10, that is 3 for each win
// and 1 for the draw.
void LeagueRecapWrapper::AddRecap(const Communication::LeagueRecap& recap) {
  totalMatches += recap.totalMissedMatches;
  totalWins += recap.totalMissedWins;
  totalLosses += recap.totalMissedLosses;
  totalFansWon += recap.totalFansWon;
  totalHomeMatches += recap.totalMissedHomeMatches;
  totalAwayMatches += recap.totalMissedAwayMatches;
  std::ranges::copy(WrapMatches(recap.missedHomeMatches), std::back_inserter(missedHomeMatches));
  std::ranges::copy(WrapMatches(recap.missedAwayMatches), std::back_inserter(missedAwayMatches));
}

PreviousLeagueResultWrapper::PreviousLeagueResultWrapper(const Communication::PreviousLeagueResult& result)
    : currentDivision(std::make_shared<DivisionInfoWrapper>(base::Deref(result.currentDivision))),
      previousDivision(std::make_shared<DivisionInfoWrapper>(base::Deref(result.previousDivision))),
      previousPosition(result.previousPosition),
      previousPoints(base::Deref(result.usersRecord).points),
      rewards(std::make_shared<RewardInfoWrapper>(result.reward)) {
  const int64_t me = UserIdOf(*result.usersRecord);
  for (const auto& participant : result.topParticipants) {
    // The size before the push is the row's position, so the participants must come best first.
    // The first one gets position 0 and the reward of rank 1.
    const auto position = int32_t(topTeams.size());
    topTeams.push_back(std::make_shared<LeagueUserInfoWrapper>(*participant, position, UserIdOf(*participant) == me,
                                                               *currentDivision,
                                                               FindRankReward(result.leagueRules, position + 1)));
  }
}

// A higher divisionId is the better division: from 3 to 4 the change is 1, a promotion, and from 4
// to 3 it is -1, a demotion. The enum is qualified with its namespace because the method of the
// same name hides it here.
LeagueEndType PreviousLeagueResultWrapper::LeagueEndType() const {
  using enum model::LeagueEndType;
  const int32_t change = currentDivision->divisionId - previousDivision->divisionId;
  return change > 0 ? Promotion : change < 0 ? Demotion : Nomotion;
}

}  // namespace model
