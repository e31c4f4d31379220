#pragma once

#include "base/Value.h"
#include "model/packs/PackWrappers.h"
#include "wire/messages/Rewards.h"

namespace model {

struct RiggedPlayerWrapper;
struct PlayerXpRewardWrapper;
struct SpecificPlayerXpRewardWrapper;

// Mixed things to show in one list: a std::shared_ptr of TrainingXpWrapper, SpecificPlayerXpRewardWrapper,
// PlayerDataWrapper or Communication::PackContentInfo, or a CurrencyWrapper, Communication::NewFeatureType or
// TrophyRoadModel::TrophyRoadFansWrapper.
using RewardsList = std::vector<base::Value>;

struct RandomPlayerRewardWrapper {
  explicit RandomPlayerRewardWrapper(const Communication::RandomPlayerReward& reward);

  int32_t fromOvr;  // with this week's buff, if he would have it
  Communication::PlayerRarity rarity;
  bool isPositionSet;
  Communication::PositionOnPitch position;
  int32_t nationalityId;
  bool isBuffed;
};

struct RandomTrainingXpRewardWrapper {
  explicit RandomTrainingXpRewardWrapper(const Communication::RandomTrainingXpReward& reward)
      : type(reward.type), amount(reward.amount) {}

  Communication::TrainingXp_TrainingXpType type;
  int32_t amount;
};

struct RandomTrainingSessionsRewardWrapper {
  explicit RandomTrainingSessionsRewardWrapper(const Communication::RandomTrainingSessionsReward& reward)
      : type(reward.type), amount(reward.amount) {}

  Communication::TrainingSession_Type type;
  int32_t amount;
};

// A reward on offer. Its type says which of the others is there.
struct RewardContentWrapper {
  using Type = Communication::RewardContent_RewardType;
  explicit RewardContentWrapper(const Communication::RewardContent& content);

  Type rewardType;
  std::shared_ptr<TrainingXpWrapper> trainingXp;
  std::shared_ptr<const RandomPlayerRewardWrapper> randomPlayerReward;
  std::shared_ptr<const PackInfoWrapper> packInfo;
  std::shared_ptr<const PlayerXpRewardWrapper> playerXpReward;
  std::shared_ptr<Communication::Wallet> wallet;
  Communication::NewFeatureType newFeatureReward;
  int32_t fansReward;
  std::shared_ptr<Communication::PackContentInfo> packContentInfo;
  std::shared_ptr<PlayerDataWrapper> playerData;
  std::shared_ptr<TrainingSessionWrapper> trainingSession;
  std::shared_ptr<const RiggedPlayerWrapper> riggedPlayerReward;
  std::shared_ptr<const RandomTrainingXpRewardWrapper> randomTrainingXpReward;
  std::shared_ptr<const RandomTrainingSessionsRewardWrapper> randomTrainingSessionReward;
};

// Rewards on offer.
struct RewardInfoWrapper {
  RewardInfoWrapper() = default;
  explicit RewardInfoWrapper(const std::shared_ptr<Communication::RewardInfo>& info);  // null: none

  std::vector<std::shared_ptr<RewardContentWrapper>> rewards;

  RewardsList ToRewardsList() const;
  std::vector<std::shared_ptr<Communication::Wallet>> AllCurrencies() const;
  int32_t Fans() const;
  std::vector<std::shared_ptr<Communication::PackContentInfo>> Packs() const;  // null where the content isn't known

  // All of the kind become the first one, if there are several.
  void AccumulateAllTrainingSessions();
  void AccumulateAllTrainingXpCards();
};

// A reward that was given.
struct GainedRewardContentWrapper {
  using Type = Communication::GainedRewardContent_RewardType;
  explicit GainedRewardContentWrapper(const Communication::GainedRewardContent& content);

  Type rewardType;
  std::shared_ptr<TrainingXpWrapper> trainingXp;
  std::shared_ptr<Communication::Wallet> wallet;
  Communication::NewFeatureType newFeatureReward;
  int32_t fansReward;
  std::shared_ptr<Communication::PackContentInfo> packContentInfo;
  std::shared_ptr<PlayerDataWrapper> playerData;
  std::shared_ptr<SpecificPlayerXpRewardWrapper> specificPlayerTrainingXp;
  std::shared_ptr<TrainingSessionWrapper> trainingSession;
};

struct GainedRewardInfoWrapper {
  GainedRewardInfoWrapper() = default;
  explicit GainedRewardInfoWrapper(const std::shared_ptr<Communication::GainedRewardInfo>& info);  // null: none

  std::vector<std::shared_ptr<GainedRewardContentWrapper>> rewards;

  RewardsList ToRewardsList() const;
  std::vector<std::shared_ptr<Communication::Wallet>> AllCurrencies() const;
  int32_t Fans() const;
  std::vector<std::shared_ptr<Communication::PackContentInfo>> Packs() const;
};

}  // namespace model
