#pragma once

#include "base/DateTime.h"
#include "wire/messages/Packs.h"

namespace model {

class PlayerDataWrapper;
struct SpecificPlayerTrainingXpWrapper;
struct TrainingSessionWrapper;
struct TrainingXpWrapper;

// What a pack may give.
struct PackChancesWrapper {
  PackChancesWrapper() = default;
  explicit PackChancesWrapper(const Communication::PackChances& chances);
  std::shared_ptr<Communication::PackChances> ToProto() const;

  int32_t numberOfPlayers = 0;
  int32_t tokensMin = 0;
  int32_t tokensMax = 0;
  int32_t moneyMin = 0;
  int32_t moneyMax = 0;
  float newPlayerDropChance = 0;
  int32_t newPlayerMinOvr = 0;
  Communication::PlayerRarity playerRarity{};
  int32_t playerSpecificTxpMin = 0;
  int32_t playerSpecificTxpMax = 0;
  int32_t txpCardValueMin = 0;
  int32_t txpCardValueMax = 0;
  int32_t trainingSessionsCount = 0;
};

struct PackInfoWrapper {
  PackInfoWrapper() = default;
  explicit PackInfoWrapper(const Communication::PackInfo& info);
  std::shared_ptr<Communication::PackInfo> ToProto() const;

  Communication::PackInfo_PackType packType = Communication::PackInfo_PackType::Invalid;
  int32_t packLevel = 0;
  Communication::PackState packState = Communication::PackState::Empty;
  int32_t additionalCondition = 0;                    // goals that a goal pack needs
  std::shared_ptr<const PackChancesWrapper> chances;  // null where they aren't told
};

// A slot for a pack.
struct PackDataWrapper {
  explicit PackDataWrapper(const Communication::PackData& data);

  std::string packId;
  Communication::PackState state;
  int64_t unlockedAt;  // milliseconds since 1970; 0 or less: no countdown
  int32_t timeToUnlock;
  PackInfoWrapper packInfo;

  bool IsCountdownDone() const;     // never without a countdown
  base::TimeSpan TimeLeft() const;  // negative once it is done
  bool IsFree() const { return packInfo.packType == Communication::PackInfo_PackType::Free; }
  bool IsGoals() const { return packInfo.packType == Communication::PackInfo_PackType::Goals; }
  bool IsLocked() const { return state == Communication::PackState::Locked; }
  bool IsOpening() const { return state == Communication::PackState::Opening; }
  bool IsReady() const { return state == Communication::PackState::Ready; }
};

struct PackModelDataWrapper {
  using Slots = std::vector<std::shared_ptr<PackDataWrapper>>;

  PackModelDataWrapper() = default;
  explicit PackModelDataWrapper(const Communication::PackModelData& data);

  Slots freePacks;
  Slots goalPacks;

  bool IsFreePackReady() const { return !freePacks.empty() && freePacks.front()->IsReady(); }
  bool IsGoalsPackReady() const { return !goalPacks.empty() && goalPacks.front()->IsReady(); }
};

// What a pack gave.
struct PackContentInfoWrapper {
  PackContentInfoWrapper() = default;
  explicit PackContentInfoWrapper(const Communication::PackContentInfo& content);

  Communication::PackInfo_PackType packType = Communication::PackInfo_PackType::Invalid;
  int32_t level = 0;
  std::shared_ptr<Communication::Wallet> wallet;  // that of the message, or null
  std::vector<std::shared_ptr<TrainingXpWrapper>> trainingXpItems;
  std::vector<std::shared_ptr<SpecificPlayerTrainingXpWrapper>> specificPlayerTrainingXp;
  std::vector<std::shared_ptr<PlayerDataWrapper>> players;
  std::vector<std::shared_ptr<TrainingSessionWrapper>> trainingSessions;
};

struct PackUtil {
  static std::string LocalizedPackName(Communication::PackInfo_PackType packType);
  static std::string LocalizedPackDescription(int32_t packLevel);
};

}  // namespace model
