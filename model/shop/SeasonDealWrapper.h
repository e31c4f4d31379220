#pragma once

#include <memory>
#include <string>
#include <vector>

#include "wire/messages/SeasonDeals.h"

namespace model {

class RewardInfoWrapper;
struct RiggedPlayerWrapper;

// One of the steps of a deal, each of which can be bought a limited number of times.
struct SeasonDealStepWrapper {
  explicit SeasonDealStepWrapper(const Communication::SeasonDealStep& step);

  std::string stepId;
  int32_t purchases;     // how often the user bought it
  int32_t maxPurchases;  // 0 for no limit
  int32_t tokensPrice;
  std::string tooltipKey;
  std::shared_ptr<RewardInfoWrapper> guaranteedRewards;  // of every purchase
  std::shared_ptr<RewardInfoWrapper> possibleRewards;
  int32_t rollsCount;  // how many of the possible ones a purchase draws

  bool CanPurchase() const { return maxPurchases == 0 || purchases < maxPurchases; }
  bool HasPossiblePlayerReward() const;
};

struct SeasonDealWrapper {
  explicit SeasonDealWrapper(const Communication::SeasonDeal& deal);

  std::string id;
  std::string titleKey;
  std::string tooltipKey;
  std::vector<std::shared_ptr<SeasonDealStepWrapper>> steps;
  std::vector<std::shared_ptr<RiggedPlayerWrapper>> featuredPlayers;

  bool HaveAvailableStepForPurchase() const;  // one that was never bought
  int32_t GuaranteedPlayerStepIndex() const;  // of the step that gives a certain player and nothing else, or -1
};

// The players whom this season's quests and deals are about.
struct SeasonFeaturedPlayersWrapper {
  explicit SeasonFeaturedPlayersWrapper(const Communication::SeasonFeaturedPlayers& players);

  std::vector<std::shared_ptr<RiggedPlayerWrapper>> featuredPlayers;
};

}  // namespace model
