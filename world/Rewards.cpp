#include "world/Rewards.h"

#include "wire/messages/Packs.h"
#include "wire/messages/Training.h"
#include "wire/messages/Wallet.h"
#include "world/Players.h"

namespace Communication::world {

std::shared_ptr<RewardContent> SoftCurrency(int64_t amount) {
  return New<RewardContent>(
      {.type = RewardContent::RewardType::Currency, .wallet = New<Wallet>({.softCurrency = amount})});
}

std::shared_ptr<RewardContent> HardCurrency(int64_t amount) {
  return New<RewardContent>(
      {.type = RewardContent::RewardType::Currency, .wallet = New<Wallet>({.hardCurrency = amount})});
}

std::shared_ptr<RewardContent> StaminaBoosters(int64_t amount) {
  return New<RewardContent>(
      {.type = RewardContent::RewardType::Currency, .wallet = New<Wallet>({.staminaBoosterCurrency = amount})});
}

std::shared_ptr<RewardContent> XpCard(TrainingXp::TrainingXpType type, TrainingXp::TrainingXpAmount amount) {
  return New<RewardContent>({.type = RewardContent::RewardType::TrainingXp,
                             .trainingXpReward = New<TrainingXp>({.type = type, .amount = amount})});
}

std::shared_ptr<RewardContent> Sessions(TrainingSession::Type type, int32_t amount, int32_t nationality) {
  return New<RewardContent>(
      {.type = RewardContent::RewardType::TrainingSession,
       .trainingSession = New<TrainingSession>({.type = type, .nationality = nationality, .amount = amount})});
}

std::shared_ptr<RewardContent> SomePlayer(int32_t fromOvr) {
  return New<RewardContent>({.type = RewardContent::RewardType::Player,
                             .randomPlayerReward = New<RandomPlayerReward>(
                                 {.fromOvr = fromOvr, .toOvr = fromOvr + 4, .playerRarity = RarityOf(fromOvr)})});
}

std::shared_ptr<RewardContent> Signing(std::shared_ptr<RiggedPlayer> player) {
  return New<RewardContent>({.type = RewardContent::RewardType::RiggedPlayer, .riggedPlayer = std::move(player)});
}

std::shared_ptr<RewardContent> Feature(NewFeatureType feature) {
  return New<RewardContent>({.type = RewardContent::RewardType::NewFeature, .newFeatureReward = feature});
}

std::shared_ptr<RewardInfo> Rewards(std::vector<std::shared_ptr<RewardContent>> contents) {
  return New<RewardInfo>({.contents = std::move(contents)});
}

}  // namespace Communication::world
