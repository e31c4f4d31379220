#include "screens/home/CompetitionPreviewData.h"

#include <algorithm>

#include "model/matches/MatchWrapper.h"

namespace screens {
namespace {

using Communication::MatchType;

int32_t DivisionOf(const std::shared_ptr<const model::DivisionInfoWrapper>& division) {
  return division ? division->divisionId : 0;
}

std::optional<base::DateTime> TimeOf(const std::shared_ptr<const model::MatchWrapper>& match) {
  return match ? std::optional(match->scheduledTime) : std::nullopt;
}

void CountMatches(const model::ChampionsLeagueDataWrapper& cl, int64_t userId, CompetitionPreviewData& data) {
  data.matchesInRound = 2;
  if (cl.IsGroupPhase() && cl.myCurrentRoundInGroup) {
    data.matchesPlayedInThisRound =
        int32_t(std::ranges::count_if(cl.myCurrentRoundInGroup->matches, [userId](const auto& match) {
          return match->IsFinished() && match->IsParticipant(userId);
        }));
  } else if (const auto& tie = cl.myTieInCurrentRound; cl.IsKnockoutPhase() && tie) {
    data.matchesInRound = tie->secondLeg ? 2 : 1;
    data.matchesPlayedInThisRound =
        int32_t(tie->firstLeg && tie->firstLeg->IsFinished()) + int32_t(tie->secondLeg && tie->secondLeg->IsFinished());
  }
}

}  // namespace

bool CompetitionPreviewData::PlayedAllMatchesInLastRound() const {
  return maxRounds == myRoundIndex + 1 && matchesInRound == matchesPlayedInThisRound;
}

bool CompetitionPreviewData::IsKnockedOut() const {
  if (nextMatchTime) return false;
  const bool hasLostTie = matchesInRound == matchesPlayedInThisRound && wonLastTie == std::optional(false);
  if (competitionType == MatchType::Cup) return matchesInRound == 0 || hasLostTie;
  return competitionType == MatchType::ChampionsLeague &&
         !model::ChampionsLeagueDataWrapper::IsRoundGroupStage(competitionRoundIndex) &&
         (myRoundIndex < competitionRoundIndex || hasLostTie);
}

bool CompetitionPreviewData::CanStartNextMatch() const {
  return nextMatchTime && !isKickOffOpen && model::ChampionsLeagueModel::CanStartMatch(*nextMatchTime);
}

CompetitionPreviewData CompetitionPreviewData::FromLeague(const model::LeagueModel& league) {
  if (!league.IsSeasonActive()) return {.competitionType = MatchType::League, .isLocked = true};
  const auto next = TimeOf(league.NextMatch());
  return {.competitionType = MatchType::League,
          .divisionId = DivisionOf(league.CurrentDivision()),
          .tableRank = league.MyPosition(),
          .myRoundIndex = league.CurrentRoundIndex(),
          .competitionRoundIndex = league.CurrentRoundIndex(),
          .wonLastTie = league.IsWon(),
          .roundEndTime = league.RoundExpiringTime(),
          .seasonEndTime = league.ExpiringTime(),
          .nextMatchTime = next ? next : TimeOf(league.FirstHomeMatchInNextRound()),
          .matchesInRound = league.TotalHomeMatchesInRound(),
          .matchesPlayedInThisRound = league.FinishedHomeMatchesInRound(),
          .maxRounds = league.RoundsCount()};
}

CompetitionPreviewData CompetitionPreviewData::FromCup(const model::CupDataWrapper* cup) {
  if (!cup || !cup->IsParticipating()) return {.competitionType = MatchType::Cup, .isLocked = true};
  const auto next = TimeOf(cup->nextMatch);
  return {.competitionType = MatchType::Cup,
          .divisionId = DivisionOf(cup->currentDivision),
          .tableRank = -1,
          .myRoundIndex = cup->myRoundIndex,
          .competitionRoundIndex = cup->roundIndex,
          .wonLastTie = cup->wonInLastTie,
          .roundEndTime = cup->roundExpiringTime,
          .seasonEndTime = cup->expirationTime,
          .nextMatchTime = next || !cup->myTieInNextRound ? next : TimeOf(cup->myTieInNextRound->firstLeg),
          .matchesInRound = cup->matchesInRoundCount,
          .matchesPlayedInThisRound = cup->matchesIPlayedInThisRoundCount,
          .maxRounds = cup->roundsCount};
}

CompetitionPreviewData CompetitionPreviewData::FromChampionsLeague(const model::ChampionsLeagueDataWrapper* cl,
                                                                   int64_t userId) {
  if (!cl) return {.competitionType = MatchType::ChampionsLeague, .isLocked = true};
  if (!cl->IsParticipating()) return {.competitionType = MatchType::ChampionsLeague, .isQualified = false};
  const auto nextRound = cl->nextMatchInNextRound ? cl->RoundExpiringTime() : std::nullopt;
  CompetitionPreviewData data = {.competitionType = MatchType::ChampionsLeague,
                                 .divisionId = DivisionOf(cl->currentDivision),
                                 .tableRank = cl->myPositionInGroup,
                                 .myRoundIndex = cl->myRoundIndex,
                                 .competitionRoundIndex = cl->roundIndex,
                                 .wonLastTie = cl->myLastTie && cl->myLastTie->IsUserWinner(),
                                 .roundEndTime = cl->expirationTimeForPhase,
                                 .seasonEndTime = cl->expirationTime,
                                 .nextMatchTime = cl->nextMatchTime ? cl->nextMatchTime : nextRound,
                                 .isKickOffOpen = !cl->nextMatchTime,
                                 .maxRounds = cl->roundsCount};
  CountMatches(*cl, userId, data);
  return data;
}

}  // namespace screens
