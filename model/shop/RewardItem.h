#pragma once

#include <optional>
#include <string>

#include "base/Describe.h"
#include "wire/messages/Players.h"
#include "wire/messages/Training.h"
#include "wire/messages/Wallet.h"

// What an offer promises. The server describes it for display only: what a purchase gives comes with the purchase.
namespace model {

enum class BaseOvrType : int32_t { BestEleven, BestPlayer };
constexpr auto EnumNames(BaseOvrType) {
  return std::to_array<base::EnumName<BaseOvrType>>(
      {{BaseOvrType::BestEleven, "BestEleven"}, {BaseOvrType::BestPlayer, "BestPlayer"}});
}

struct PlayerRewardItem {
  int32_t startOvr = 0;  // where it is 0, his rating follows from the user's squad at the beginning of the season
  int32_t endOvr = 0;    // that he can reach
  std::optional<Communication::PositionOnPitch> position;
  Communication::PlayerRarity playerRarity = {};
  BaseOvrType baseOvr = {};
  int32_t nationalityId = 0;
  int32_t baseOvrAdditionLowerBound = 0;
  int32_t baseOvrAdditionUpperBound = 0;
};

struct TxpRewardItem {
  Communication::TrainingXp::TrainingXpType type = {};
  int32_t amount = 0;
};

struct CurrencyRewardItem {
  Communication::CurrencyType type = {};
  int64_t amount = 0;
};

struct UpgradeTeamRewardItem {
  int32_t value = 0;  // the rating to which the team on the pitch rises
};

struct ContractsRewardItem {
  std::string definitionId;
  int32_t amount = 0;
  int32_t matchesAmount = 0;  // of each
};

// One of these.
struct RewardItem {
  std::optional<PlayerRewardItem> player;
  std::optional<TxpRewardItem> txp;
  std::optional<CurrencyRewardItem> currency;
  std::optional<UpgradeTeamRewardItem> teamOvr;
  std::optional<ContractsRewardItem> contracts;
};

void Describe(base::Description<PlayerRewardItem>& type);
void Describe(base::Description<TxpRewardItem>& type);
void Describe(base::Description<CurrencyRewardItem>& type);
void Describe(base::Description<UpgradeTeamRewardItem>& type);
void Describe(base::Description<ContractsRewardItem>& type);
void Describe(base::Description<RewardItem>& type);

}  // namespace model
