#pragma once

#include "model/competitions/CompetitionReward.h"
#include "model/state/DataOwner.h"
#include "wire/messages/League.h"

namespace model {

struct RewardInfoWrapper;

// Which competitions of the last season the user won.
struct PreviousSeasonMultipleCrownsResultWrapper {
  explicit PreviousSeasonMultipleCrownsResultWrapper(const Communication::PreviousSeasonMultipleCrownsResult& result);

  bool leagueWon;
  bool cupWon;
  bool clWon;
  std::shared_ptr<const RewardInfoWrapper> rewardInfo;  // null without a reward
};

// The reward for two or three titles in one season. ModelUpdated tells when there is one.
class TripleCrownModel : public GameModel<TripleCrownModel> {
 public:
  // Null where there is nothing to show or to claim.
  const std::shared_ptr<const PreviousSeasonMultipleCrownsResultWrapper>& PreviousSeasonData() const {
    return previousSeasonData;
  }

  void ClaimPreviousSeasonRewards(RewardClaimed onClaim = {});  // from now on there is nothing to claim

  static void GiveTripleCrownReward();  // for developers
  static void GiveDoubleCrownReward();  // for developers

  void InitializeWithLoginResponse(const LoginResponse& loginResponse) override;

 private:
  void OnMultipleCrowns(const std::shared_ptr<Communication::PreviousSeasonMultipleCrownsResult>& result);
  void SetResult(const std::shared_ptr<Communication::PreviousSeasonMultipleCrownsResult>& result);

  std::shared_ptr<const PreviousSeasonMultipleCrownsResultWrapper> previousSeasonData;
  DataOwner owner;
};

}  // namespace model
