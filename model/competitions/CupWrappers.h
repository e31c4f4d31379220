#pragma once

#include "model/competitions/LeagueWrappers.h"
#include "wire/messages/ChampionsLeague.h"
#include "wire/messages/Cup.h"
#include "wire/messages/Matches.h"

// What the client makes of the cup's records. The champions league shares its ties, knockout rounds and recaps.
namespace model {

// Two matches of which the better club goes on; in the final, one.
struct CupTieWrapper {
  // Of a cup tie, or one of the champions league. The position is that in its round, from 0.
  template <class Tie>
  CupTieWrapper(const Tie& tie, int32_t position, int32_t roundIndex, bool isFinalRound)
      : CupTieWrapper(tie.firstMatch, tie.secondMatch, position, roundIndex, isFinalRound) {
    awayGoalsCount = std::same_as<Tie, Communication::ChampionsLeagueKnockoutTie>;
  }

  std::string tieId;  // "1" for the first of its round
  std::shared_ptr<const MatchWrapper> firstLeg;
  std::shared_ptr<const MatchWrapper> secondLeg;  // null in the final
  int32_t roundIndex;
  bool isFinalRound;
  bool awayGoalsCount = false;  // more than others, where both sides have scored as many

  bool IsFinished() const;
  // Goals of both matches, once both are played. The first participant is the home side of the first leg.
  int32_t AggregateFirstParticipant() const;
  int32_t AggregateSecondParticipant() const;
  bool IsFirstParticipantWinner() const;
  bool IsUserWinner() const;
  bool DoesUserParticipate() const;
  bool Has(int64_t userId) const;                                      // in one of its matches
  const std::shared_ptr<const MatchWrapper>& NextMatchToPlay() const;  // the last one when both are played

 private:
  using Match = std::shared_ptr<Communication::Match>;
  CupTieWrapper(const Match& first, const Match& second, int32_t position, int32_t roundIndex, bool isFinalRound);
};

struct CupRoundWrapper {
  template <class Round>
  CupRoundWrapper(const Round& round, bool isLastRound)
      : expirationTime(base::DateTime::FromUnixMilliseconds(round.expiresAt)),
        roundIndex(round.roundIndex),
        isLastRound(isLastRound) {
    for (const auto& tie : round.ties)
      ties.push_back(std::make_shared<CupTieWrapper>(*tie, int32_t(ties.size()), roundIndex, isLastRound));
  }

  base::DateTime expirationTime;
  int32_t roundIndex;
  bool isLastRound;
  std::vector<std::shared_ptr<const CupTieWrapper>> ties;

  bool IsFirstRound() const { return roundIndex == 0; }
  std::shared_ptr<const CupTieWrapper> FindTieForUser(int64_t userId) const;  // null where he has none
};

// The place in the list of the last round in which somebody has a tie; 0 also for who has none.
int32_t GetLastRoundForUser(const std::vector<std::shared_ptr<const CupRoundWrapper>>& rounds, int64_t userId);

struct CupRoundRecapWrapper {
  int32_t roundIndex;
  MatchList matches;
};

// What happened while the user was away.
struct CupRecapWrapper {
  int32_t totalFansWon = 0;
  int32_t totalMatches = 0;
  int32_t totalWins = 0;
  int32_t totalLosses = 0;
  std::vector<std::shared_ptr<const CupRoundRecapWrapper>> roundRecaps;

  template <class Recap>
  void AddRecap(const Recap& recap) {
    totalFansWon += recap.totalFansWon;
    for (const auto& round : recap.roundRecaps) AddRound(round->roundIndex, WrapMatches(round->matches));
  }
  MatchList MissedHomeMatches() const;
  MatchList MissedAwayMatches() const;
  int32_t LastRound() const;

 private:
  void AddRound(int32_t roundIndex, MatchList matches);
};

// How the user's last cup ended.
struct PreviousCupResultWrapper {
  // Of the cup, or the champions league.
  template <class Result>
  explicit PreviousCupResultWrapper(const Result& result)
      : PreviousCupResultWrapper(result.roundIndex, result.previousDivision, result.reward) {
    if (result.tie) lastTie = std::make_shared<CupTieWrapper>(*result.tie, 0, roundIndex, isLastRound);
  }

  int32_t roundIndex;                            // the last one that the user reached
  std::shared_ptr<const CupTieWrapper> lastTie;  // null where he had none
  int32_t divisionId;
  bool isLastRound;
  std::shared_ptr<const RewardInfoWrapper> rewardInfo;

  bool IsUserWinner() const { return lastTie && lastTie->IsUserWinner(); }

 private:
  PreviousCupResultWrapper(int32_t roundIndex, const std::shared_ptr<Communication::DivisionInfo>& division,
                           const std::shared_ptr<Communication::RewardInfo>& reward);
};

// The cup and the user's place in it.
struct CupDataWrapper {
  using TiePtr = std::shared_ptr<const CupTieWrapper>;

  // What the home screen shows: no rounds, ties, next match or recap.
  explicit CupDataWrapper(const Communication::HomeScreenCupInformation& cup);
  // Everything. The old recap is one that the user hasn't seen yet, or null. Nothing but an end for a null record.
  CupDataWrapper(const std::shared_ptr<Communication::CupData>& cup,
                 const std::shared_ptr<const CupRecapWrapper>& oldRecap);

  bool isInShort = false;  // what the home screen shows, and no more
  std::string id;          // empty where the user takes no part
  int32_t roundIndex = 0;
  int32_t myRoundIndex = 0;  // the latest one in which the user has a tie
  base::DateTime expirationTime;
  std::shared_ptr<const MatchWrapper> nextMatch;  // of the user
  std::vector<std::shared_ptr<const CupRoundWrapper>> rounds;
  std::shared_ptr<const CupRecapWrapper> cupRecap;                    // until the user has seen it
  std::shared_ptr<const PreviousCupResultWrapper> previousCupResult;  // until its reward is claimed
  base::DateTime roundExpiringTime;
  TiePtr myTieInCurrentRound;
  TiePtr myTieInNextRound;
  TiePtr myLastTie;
  int32_t matchesInRoundCount = 0;             // of the user, in his round
  int32_t matchesIPlayedInThisRoundCount = 0;  // of these
  std::shared_ptr<const DivisionInfoWrapper> currentDivision;
  int32_t roundsCount = 0;
  bool wonInLastTie = false;

  bool IsParticipating() const { return !id.empty(); }
  bool IsFinalRound() const { return int32_t(rounds.size()) == myRoundIndex + 1; }
  std::shared_ptr<const MatchParticipantWrapper> CupWinner() const;  // null until the final is played

 private:
  void FindMyTies();
  void CountMyMatches();
};

}  // namespace model
