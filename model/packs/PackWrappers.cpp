#include "model/packs/PackWrappers.h"

#include "content/text/QvLocalization.h"
#include "model/squad/WrapPlayer.h"
#include "model/training/TrainingWrappers.h"
#include "platform/frame/Clock.h"

namespace model {

using Communication::New;

PackChancesWrapper::PackChancesWrapper(const Communication::PackChances& chances)
    : numberOfPlayers(chances.numberOfPlayers),
      tokensMin(chances.tokensMin),
      tokensMax(chances.tokensMax),
      moneyMin(chances.moneyMin),
      moneyMax(chances.moneyMax),
      newPlayerDropChance(chances.newPlayerDropChance),
      newPlayerMinOvr(chances.newPlayerMinOvr),
      playerRarity(chances.playerRarity),
      playerSpecificTxpMin(chances.playerSpecificTxpMin),
      playerSpecificTxpMax(chances.playerSpecificTxpMax),
      txpCardValueMin(chances.txpCardValueMin),
      txpCardValueMax(chances.txpCardValueMax),
      trainingSessionsCount(chances.numberOfTrainingSessions) {}

std::shared_ptr<Communication::PackChances> PackChancesWrapper::ToProto() const {
  return New<Communication::PackChances>({
      .numberOfPlayers = numberOfPlayers,
      .tokensMin = tokensMin,
      .tokensMax = tokensMax,
      .moneyMin = moneyMin,
      .moneyMax = moneyMax,
      .newPlayerDropChance = newPlayerDropChance,
      .newPlayerMinOvr = newPlayerMinOvr,
      .playerSpecificTxpMin = playerSpecificTxpMin,
      .playerSpecificTxpMax = playerSpecificTxpMax,
      .txpCardValueMin = txpCardValueMin,
      .txpCardValueMax = txpCardValueMax,
      .playerRarity = playerRarity,
      .numberOfTrainingSessions = trainingSessionsCount,
  });
}

PackInfoWrapper::PackInfoWrapper(const Communication::PackInfo& info)
    : packType(info.type),
      packLevel(info.level),
      packState(info.packState),
      additionalCondition(info.additionalCondition),
      chances(info.packChances ? std::make_shared<PackChancesWrapper>(*info.packChances) : nullptr) {}

std::shared_ptr<Communication::PackInfo> PackInfoWrapper::ToProto() const {
  return New<Communication::PackInfo>({
      .type = packType,
      .level = packLevel,
      .packState = packState,
      .packChances = chances ? chances->ToProto() : nullptr,
      .additionalCondition = additionalCondition,
  });
}

PackDataWrapper::PackDataWrapper(const Communication::PackData& data)
    : packId(data.packId),
      state(data.state),
      unlockedAt(data.unlockedAt),
      timeToUnlock(data.timeToUnlock),
      packInfo(data.packInfo ? PackInfoWrapper(*data.packInfo) : PackInfoWrapper()) {}

// By the device's clock.
bool PackDataWrapper::IsCountdownDone() const {
  return unlockedAt > 0 && platform::UtcNow().ToUnixMilliseconds() >= unlockedAt;
}

base::TimeSpan PackDataWrapper::TimeLeft() const {
  if (unlockedAt <= 0) return {};
  return {(unlockedAt - platform::UtcNow().ToUnixMilliseconds()) * base::TicksPerMillisecond};
}

PackModelDataWrapper::PackModelDataWrapper(const Communication::PackModelData& data) {
  for (const auto& each : data.FreePacks) freePacks.push_back(std::make_shared<PackDataWrapper>(*each));
  for (const auto& each : data.GoalPacks) goalPacks.push_back(std::make_shared<PackDataWrapper>(*each));
}

PackContentInfoWrapper::PackContentInfoWrapper(const Communication::PackContentInfo& content)
    : packType(content.packType), level(content.level), wallet(content.wallet) {
  for (const auto& each : content.trainingXp) trainingXpItems.push_back(std::make_shared<TrainingXpWrapper>(*each));
  for (const auto& each : content.specificPlayerTrainingXp)
    specificPlayerTrainingXp.push_back(std::make_shared<SpecificPlayerTrainingXpWrapper>(*each));
  for (const auto& each : content.players) players.push_back(WrapPlayer(each));
  for (const auto& each : content.trainingSessions)
    trainingSessions.push_back(std::make_shared<TrainingSessionWrapper>(*each));
}

std::string PackUtil::LocalizedPackName(Communication::PackInfo_PackType packType) {
  return content::QvLocalization::Get("PackName_" + base::ToText(packType));
}

std::string PackUtil::LocalizedPackDescription(int32_t packLevel) {
  return content::QvLocalization::Get("PackName_LevelLabel", packLevel);
}

}  // namespace model
