#pragma once

#include "model/competitions/CompetitionReward.h"
#include "model/competitions/LeagueWrappers.h"
#include "model/state/DataOwner.h"
#include "wire/messages/Matches.h"

namespace Communication {
struct MatchesStats;
}

namespace model {

// The user's league season.
//
//   LeagueModel::Instance().GetLeague();  // before ModelUpdated tells that table, rounds and matches are there
//
// After a login and when a round is over, only what the home screen shows is known: times, positions and how many
// matches the user has played. Rounds and matches are gone until somebody asks for the league.
class LeagueModel : public GameModel<LeagueModel> {
 public:
  using MatchPtr = std::shared_ptr<const MatchWrapper>;
  using RoundPtr = std::shared_ptr<const LeagueRoundWrapper>;

  // Among the rewards of a league match.
  struct LeaguePointsWrapper {
    int32_t amount;
  };

  core::QvDelegate<> OnRoundFinished{"OnRoundFinished"};  // ask for the league again

  const std::string& Id() const { return id; }
  base::DateTime ExpiringTime() const { return expiringTime; }  // of the season
  bool IsSeasonActive() const { return isSeasonActive; }
  bool IsLoading() const { return isLoading; }
  bool NewLeagueStarted() const { return newLeagueStarted; }
  const std::shared_ptr<const DivisionInfoWrapper>& CurrentDivision() const { return currentDivision; }

  // The table, the first place first.
  const std::vector<std::shared_ptr<const LeagueUserInfoWrapper>>& LeagueList() const { return leagueList; }
  std::shared_ptr<Communication::LeagueTable> Table() const { return leagueData ? leagueData->table : nullptr; }
  std::vector<std::shared_ptr<Communication::LeagueRankReward>> LeagueRankRewards() const;
  int32_t MyPosition() const { return myPosition; }  // from 1; 0 where the user isn't in the table, -1 without one
  int64_t MyScore() const { return myScore; }
  bool IsWon() const;  // nobody can pass the user any more; false while only the home screen's part is known
  // The user's position before his last match.
  int32_t UserOldPosition() const { return userOldPosition; }
  void SetUserOldPosition(int32_t value) { userOldPosition = value; }

  const std::vector<RoundPtr>& Rounds() const { return rounds; }
  int32_t RoundsCount() const { return roundsCount; }
  int32_t CurrentRoundIndex() const { return currentRoundIndex; }
  int32_t NextRoundIndex() const { return currentRoundIndex + 1; }
  RoundPtr CurrentRound() const;
  bool IsLastRound() const;
  base::DateTime RoundExpiringTime() const { return roundExpiringTime; }

  const MatchPtr& NextMatch() const { return nextMatch; }          // of the user
  const MatchPtr& PreviousMatch() const { return previousMatch; }  // of the user
  const MatchPtr& FirstHomeMatchInNextRound() const { return firstHomeMatchInNextRound; }
  const MatchList& HomeMatchesInCurrentRound() const { return homeMatchesInCurrentRound; }
  const MatchList& AwayMatchesInCurrentRound() const { return awayMatchesInCurrentRound; }

  // Of the user, in the current round.
  int32_t FinishedMatchesInRound() const { return finishedMatchesInRound; }
  int32_t TotalMatchesInRound() const { return totalMatchesInRound; }
  int32_t RemainingMatchesInRound() const { return totalMatchesInRound - finishedMatchesInRound; }
  int32_t FinishedHomeMatchesInRound() const { return finishedHomeMatchesInRound; }
  int32_t TotalHomeMatchesInRound() const { return totalHomeMatchesInRound; }
  int32_t RemainingHomeMatchesInRound() const { return totalHomeMatchesInRound - finishedHomeMatchesInRound; }
  int32_t FinishedAwayMatchesInRound() const { return finishedAwayMatchesInRound; }
  int32_t TotalAwayMatchesInRound() const { return totalAwayMatchesInRound; }
  int32_t RemainingAwayMatchesInRound() const { return totalAwayMatchesInRound - finishedAwayMatchesInRound; }

  // Matches that were played while the user was away, until he has seen them.
  const std::shared_ptr<const LeagueRecapWrapper>& Recap() const { return recap; }
  void MarkRecapAsSeen();

  // Until its reward is claimed.
  const std::shared_ptr<const PreviousLeagueResultWrapper>& PreviousLeagueResult() const {
    return previousLeagueResult;
  }
  void ClaimPreviousLeagueReward(RewardClaimed onClaim = {});

  const std::shared_ptr<Communication::MatchesStats>& AllMatchesStats() const { return allMatchesStats; }
  void UpdateAllTimeMatchesStats(std::shared_ptr<Communication::MatchesStats> stats) {
    allMatchesStats = std::move(stats);
  }

  // The callback learns whether the server answered.
  void GetLeague(base::Callback<void(bool isSuccess)> callback = {});
  void UpdateLeagueData(std::shared_ptr<Communication::LeagueData> league);  // nothing for null

  // From 1; 0 for somebody who isn't in the table, -1 without a table.
  static int32_t GetUserPositionInTable(const std::shared_ptr<Communication::LeagueTable>& table, int64_t userId);
  int64_t GetLeaguePoints(int64_t userId) const;  // -1 for somebody who isn't in the table

  static void WinMatchesInLeagueRound();  // for developers

  void InitializeWithLoginResponse(const LoginResponse& loginResponse) override;
  void Clear() override;

 private:
  void OnLeagueRoundFinished(const std::shared_ptr<Communication::HomeScreenLeagueInformation>& league);
  void Forget();  // the last user's season
  void EnterSeason(const std::string& leagueId);
  void Fill(const Communication::HomeScreenLeagueInformation& league);
  void Fill(const Communication::LeagueData& league);
  void FillMatchesOfRound(int64_t userId);
  void FillTable(int64_t userId);

  std::string id;
  base::DateTime expiringTime, roundExpiringTime;
  bool isSeasonActive = false, isLoading = false, newLeagueStarted = false;
  std::vector<std::shared_ptr<const LeagueUserInfoWrapper>> leagueList;
  int32_t myPosition = 0, userOldPosition = 0;
  int64_t myScore = 0;
  std::shared_ptr<const DivisionInfoWrapper> currentDivision;
  std::shared_ptr<const PreviousLeagueResultWrapper> previousLeagueResult;
  std::shared_ptr<const LeagueRecapWrapper> recap;
  std::vector<RoundPtr> rounds;
  int32_t roundsCount = 0, currentRoundIndex = 0;
  MatchPtr nextMatch, previousMatch, firstHomeMatchInNextRound;
  MatchList homeMatchesInCurrentRound, awayMatchesInCurrentRound;
  int32_t finishedMatchesInRound = 0, totalMatchesInRound = 0;
  int32_t finishedHomeMatchesInRound = 0, totalHomeMatchesInRound = 0;
  int32_t finishedAwayMatchesInRound = 0, totalAwayMatchesInRound = 0;
  std::shared_ptr<Communication::MatchesStats> allMatchesStats;
  std::shared_ptr<const Communication::LeagueData> leagueData;
  DataOwner owner;
};

}  // namespace model
