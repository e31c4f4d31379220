#include "model/competitions/CompetitionReward.h"

#include "communication/session/HandlerDefinition.h"
#include "model/packs/PackModel.h"
#include "model/shop/ShopModel.h"
#include "model/squad/SquadModel.h"
#include "model/training/TrainingModel.h"
#include "model/trophyroad/TrophyRoadModel.h"
#include "model/wallet/WalletModel.h"
#include "wire/messages/General.h"
#include "wire/messages/Login.h"
#include "wire/messages/Payments.h"

namespace model {

void ClaimCompetitionReward(const ClaimDefinition& claim, RewardClaimed onClaim) {
  claim.Send({}, [onClaim](const auto& response) {
    std::shared_ptr<Communication::GainedRewardInfo> reward;
    if (response) {
      WalletModel::Instance().UpdateWallet(response->wallet);
      if (response->squadData) SquadModel::Instance().UpdateData(*response->squadData);
      if (response->trainingData) TrainingModel::Instance().UpdateData(*response->trainingData);
      PackModel::Instance().UpdateData(response->packsData);
      if (!response->packOffers.empty()) ShopModel::Instance().UpdatePackOffers(response->packOffers);
      TrophyRoadModel::Instance().UpdateTrophyRoadProgress(response->trophyRoadProgress);
      TrophyRoadModel::Instance().DisplayMultipleMilestoneRewards(response->autoClaimedMilestones);
      reward = response->reward ? response->reward : Communication::New<Communication::GainedRewardInfo>();
    }
    if (onClaim) onClaim(reward);
  });
}

}  // namespace model
