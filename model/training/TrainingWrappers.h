#pragma once

#include "base/DateTime.h"
#include "wire/messages/Rewards.h"
#include "wire/messages/Training.h"

namespace Communication {
struct CleanLoginResponse;
}

namespace model {

// A card of experience.
struct TrainingXpWrapper {
  using TrainingXpType = Communication::TrainingXp_TrainingXpType;
  using TrainingXpAmount = Communication::TrainingXp_TrainingXpAmount;

  explicit TrainingXpWrapper(const Communication::TrainingXp& card);
  std::shared_ptr<Communication::TrainingXp> ToProto() const;

  TrainingXpType type;
  TrainingXpAmount amount;  // the number is the experience
  int32_t amountInt;        // more than that where it stands for several cards
  bool isAccumulated = false;
};

// So many training sessions of a kind.
struct TrainingSessionWrapper {
  explicit TrainingSessionWrapper(const Communication::TrainingSession& session);

  Communication::TrainingSession_Type type;
  int32_t nationality;  // of sessions of that type
  int32_t amount;
  bool isAccumulated = false;
};

using TrainingXpCards = std::vector<std::shared_ptr<TrainingXpWrapper>>;
using TrainingSessions = std::vector<std::shared_ptr<TrainingSessionWrapper>>;

// The next step of the rating that a player can reach.
struct NextMaxOvrInfoWrapper {
  explicit NextMaxOvrInfoWrapper(const Communication::NextMaxOvrInfo& info);

  int32_t nextMaxOvr;
  TrainingSessions nextMaxOvrRequirements;

  int32_t GetAmount(Communication::TrainingSession_Type type) const;  // of sessions that it costs
};

// Training that goes on while the user is away. All times are UTC.
struct IdleTrainingInformationWrapper {
  // Without information: an hour has passed, and it can be claimed.
  explicit IdleTrainingInformationWrapper(const std::shared_ptr<Communication::IdleTrainingInformation>& information);

  base::DateTime lastClaimTime;
  base::DateTime claimPossibleAfterTime;
  base::DateTime maxIdleTime;  // nothing more comes after it

  bool IsFull() const;
  bool CanBeClaimed() const;
};

struct IdleTrainingPlayerProgressWrapper {
  std::string playerId;
  int32_t xpGain;
};

// What the user owns for training.
class TrainingModelDataWrapper {
 public:
  explicit TrainingModelDataWrapper(const Communication::CleanLoginResponse& loginResponse);

  const model::TrainingXpCards& TrainingXpCards() const { return trainingXpCards; }
  const model::TrainingSessions& TrainingSessions() const { return trainingSessions; }
  const IdleTrainingInformationWrapper& IdleTrainingInformation() const { return idleTrainingInformation; }

  void UpdateData(const Communication::TrainingModelData& data);
  void UpdateIdleTrainingData(const std::shared_ptr<Communication::IdleTrainingInformation>& information);
  void AddCard(std::shared_ptr<TrainingXpWrapper> card) { trainingXpCards.push_back(std::move(card)); }

  // Null where there are none. The nationality counts for sessions of that type only.
  std::shared_ptr<TrainingSessionWrapper> GetTrainingSessionByType(Communication::TrainingSession_Type type,
                                                                   int32_t nationality) const;
  bool HasEnoughRequiredTrainingSessions(const model::TrainingSessions& requirements) const;

 private:
  model::TrainingXpCards trainingXpCards;
  model::TrainingSessions trainingSessions;
  IdleTrainingInformationWrapper idleTrainingInformation;
};

// Experience for a certain player, in packs and on the trophy road.
struct SpecificPlayerTrainingXpWrapper {
  explicit SpecificPlayerTrainingXpWrapper(const Communication::SpecificPlayerTrainingXp& xp)
      : trainingXpAmount(xp.TrainingXpAmount), playerId(xp.playerId) {}

  int32_t trainingXpAmount;
  std::string playerId;
};

// The same, once it was gained.
struct SpecificPlayerXpRewardWrapper {
  explicit SpecificPlayerXpRewardWrapper(const Communication::SpecificPlayerTrainingXp& xp)
      : xp(xp.TrainingXpAmount), playerId(xp.playerId) {}

  int32_t xp;
  std::string playerId;
};

struct PlayerXpRewardWrapper {
  explicit PlayerXpRewardWrapper(const Communication::PlayerXpReward& reward) : xp(reward.amount) {}

  int32_t xp;
};

}  // namespace model
