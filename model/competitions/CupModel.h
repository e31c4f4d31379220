#pragma once

#include "model/competitions/CompetitionReward.h"
#include "model/competitions/CupWrappers.h"
#include "model/state/DataOwner.h"

namespace model {

// The user's cup season.
//
//   CupModel::Instance().GetCup();  // before ModelUpdated tells that rounds and ties are there
//
// As for the league, rounds are known only from somebody's question to the end of a round.
class CupModel : public GameModel<CupModel> {
 public:
  core::QvDelegate<> OnRoundFinished{"OnRoundFinished"};  // ask for the cup again

  std::shared_ptr<const CupDataWrapper> CupData() const { return cupData; }  // null before the first information
  bool IsLoading() const { return isLoading; }

  const std::shared_ptr<Communication::MatchesStats>& AllMatchesStats() const { return allMatchesStats; }
  void UpdateAllTimeMatchesStats(std::shared_ptr<Communication::MatchesStats> stats) {
    allMatchesStats = std::move(stats);
  }

  void GetCup();
  void UpdateCupData(std::shared_ptr<CupDataWrapper> cup);

  void MarkRecapAsSeen();
  void ClaimPreviousCupReward(RewardClaimed onClaim = {});

  // The place of a round in the list; 0 also for somebody without a tie.
  int32_t GetLastRoundForUserId(int64_t userId) const;

  static void WinMatchesInCupRound();  // for developers

  void InitializeWithLoginResponse(const LoginResponse& loginResponse) override;

 private:
  void ShowInShort(const Communication::HomeScreenCupInformation& cup);
  void OnCupRoundFinished(const std::shared_ptr<Communication::HomeScreenCupInformation>& cup);

  std::shared_ptr<CupDataWrapper> cupData;
  std::shared_ptr<Communication::MatchesStats> allMatchesStats;
  bool isLoading = false;
  DataOwner owner;
};

}  // namespace model
