#include "model/packs/PackOpeningData.h"

#include "wire/messages/Wallet.h"

namespace model {

PackOpeningData::PackOpeningData(const PackContentInfoWrapper& content, const PackChancesWrapper* chances,
                                 bool ignoreRewardsAtEnd, int32_t remainingMultiplePacksCount)
    : title(PackUtil::LocalizedPackName(content.packType)),
      description(PackUtil::LocalizedPackDescription(content.level)),
      packType(content.packType),
      level(content.level),
      trainingXpItems(content.trainingXpItems),
      players(content.players),
      specificPlayerTrainingXp(content.specificPlayerTrainingXp),
      trainingSessions(content.trainingSessions),
      megaPackIndex(remainingMultiplePacksCount),
      ignoreRewardsAtEnd(ignoreRewardsAtEnd) {
  if (content.wallet) {
    softCurrency = content.wallet->softCurrency;
    hardCurrency = content.wallet->hardCurrency;
    staminaBoosters = content.wallet->staminaBoosterCurrency;
  }
  if (chances) {
    newPlayerMinOvr = chances->newPlayerMinOvr;
    playerRarity = chances->playerRarity;
  }
}

}  // namespace model
