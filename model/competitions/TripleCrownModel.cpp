/*
 * Keeps the result of last season's titles until its reward is claimed. The result comes with the
 * login or by broadcast, and both ways go through SetResult, which stores it and tells the
 * listeners.
 */
#include "model/competitions/TripleCrownModel.h"

#include "communication/handlers/Competitions.h"
#include "model/rewards/RewardWrappers.h"
#include "model/user/UserModel.h"
#include "wire/messages/Login.h"

namespace model {

PreviousSeasonMultipleCrownsResultWrapper::PreviousSeasonMultipleCrownsResultWrapper(
    const Communication::PreviousSeasonMultipleCrownsResult& result)
    : leagueWon(result.leagueWon),
      cupWon(result.cupWon),
      clWon(result.championsLeagueWon),
      rewardInfo(result.reward ? std::make_shared<RewardInfoWrapper>(result.reward) : nullptr) {}

// The old result has to go before SetResult runs, or a new one would be wiped. SetResult ignores
// null, so while the owner stays the same, a login without crowns keeps the result that is still
// unclaimed.
void TripleCrownModel::InitializeWithLoginResponse(const LoginResponse& loginResponse) {
  Hear(communication::Handlers::MultipleCrownBroadcast, &TripleCrownModel::OnMultipleCrowns);
  if (owner.ChangesWith(loginResponse)) previousSeasonData = nullptr;
  SetResult(loginResponse.multipleCrowns);
}

void TripleCrownModel::OnMultipleCrowns(
    const std::shared_ptr<Communication::PreviousSeasonMultipleCrownsResult>& result) {
  // Only the broadcast raises the counter, and only for all three titles. A result that comes with
  // the login leaves it alone.
  SetResult(result);
  const auto& user = UserModel::Instance().Data();
  if (user && result && result->leagueWon && result->cupWon && result->championsLeagueWon)
    ++user->clubData.tripleCrown;  // as the server does
}

void TripleCrownModel::SetResult(const std::shared_ptr<Communication::PreviousSeasonMultipleCrownsResult>& result) {
  if (!result) return;
  previousSeasonData = std::make_shared<PreviousSeasonMultipleCrownsResultWrapper>(*result);
  DispatchModelUpdated();
}

void TripleCrownModel::ClaimPreviousSeasonRewards(RewardClaimed onClaim) {
  ClaimCompetitionReward(communication::Handlers::ClaimTripleCrownReward, std::move(onClaim));
  // Dropped without looking at the outcome of the claim.
  previousSeasonData = nullptr;
}

void TripleCrownModel::GiveTripleCrownReward() { communication::Handlers::GiveTripleCrownReward.Send({}); }
void TripleCrownModel::GiveDoubleCrownReward() { communication::Handlers::GiveDoubleCrownReward.Send({}); }

}  // namespace model
