#pragma once

#include "model/competitions/ChampionsLeagueWrappers.h"
#include "model/competitions/CompetitionReward.h"
#include "model/state/DataOwner.h"

namespace model {

// The user's champions league season. Its matches are played at their time, and no others just before.
//
//   if (ChampionsLeagueModel::Instance().CanStartMatch(match.get())) ...
//
// As for the league, groups and rounds are known only from somebody's question to the end of a round.
class ChampionsLeagueModel : public GameModel<ChampionsLeagueModel> {
 public:
  core::QvDelegate<> OnRoundFinished{"OnRoundFinished"};  // ask for the champions league again

  std::shared_ptr<const ChampionsLeagueDataWrapper> CLData() const { return clData; }  // null before any information
  std::optional<base::DateTime> NextMatchTime() const { return clData ? clData->nextMatchTime : std::nullopt; }
  bool IsLoading() const { return isLoading; }

  const std::shared_ptr<Communication::MatchesStats>& AllMatchesStats() const { return allMatchesStats; }
  void UpdateAllTimeMatchesStats(std::shared_ptr<Communication::MatchesStats> stats) {
    allMatchesStats = std::move(stats);
  }

  void GetChampionsLeague();
  void UpdateCLData(std::shared_ptr<ChampionsLeagueDataWrapper> championsLeague);

  void MarkRecapAsSeen();
  void ClaimPreviousChampionsLeagueReward(RewardClaimed onClaim = {});

  // The place of a round among the knockout rounds; 0 also for somebody without a tie.
  int32_t GetLastRoundForUserId(int64_t userId) const;

  // By the device's clock. A match can be started from a minute before its time to a minute after, and keeps others
  // from starting from 330 seconds before.
  static bool CanStartMatch(base::DateTime scheduledTime);
  static bool CanStartMatch(const MatchWrapper* match);  // false for null
  static bool IsMatchStartingSoon(base::DateTime scheduledTime);

  static void WinMatchesInChampionsLeagueRound();  // for developers
  static void RescheduleNextScheduledMatch();      // for developers

  void InitializeWithLoginResponse(const LoginResponse& loginResponse) override;

 private:
  void ShowInShort(const Communication::HomeScreenChampionsLeagueInformation& information);
  void OnScheduledMatchReceived(const std::shared_ptr<Communication::ScheduledMatchInformation>& scheduled);
  void OnChampionsLeagueRoundFinished(
      const std::shared_ptr<Communication::HomeScreenChampionsLeagueInformation>& information);

  std::shared_ptr<ChampionsLeagueDataWrapper> clData;
  std::shared_ptr<Communication::MatchesStats> allMatchesStats;
  bool isLoading = false;
  DataOwner owner;
};

}  // namespace model
