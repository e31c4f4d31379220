#include "model/shop/SeasonDealWrapper.h"

#include <algorithm>

#include "base/Checked.h"
#include "model/rewards/RewardWrappers.h"
#include "model/squad/RiggedPlayerWrapper.h"
#include "wire/messages/Quests.h"

namespace model {
namespace {

using RewardType = Communication::RewardContent::RewardType;

std::vector<std::shared_ptr<RiggedPlayerWrapper>> Wrap(
    const std::vector<std::shared_ptr<Communication::RiggedPlayer>>& players) {
  std::vector<std::shared_ptr<RiggedPlayerWrapper>> wrapped;
  for (const auto& player : players) wrapped.push_back(std::make_shared<RiggedPlayerWrapper>(base::Deref(player)));
  return wrapped;
}

}  // namespace

SeasonDealStepWrapper::SeasonDealStepWrapper(const Communication::SeasonDealStep& step)
    : stepId(step.stepId),
      purchases(step.purchases),
      maxPurchases(step.maxPurchases),
      tokensPrice(step.tokensPrice),
      tooltipKey(step.tooltipKey),
      guaranteedRewards(std::make_shared<RewardInfoWrapper>(step.guaranteedRewards)),
      possibleRewards(std::make_shared<RewardInfoWrapper>(step.possibleRewards)),
      rollsCount(step.rollsCount) {
  guaranteedRewards->AccumulateAllTrainingXpCards();
  guaranteedRewards->AccumulateAllTrainingSessions();
  possibleRewards->AccumulateAllTrainingSessions();
}

bool SeasonDealStepWrapper::HasPossiblePlayerReward() const {
  return std::ranges::any_of(possibleRewards->rewards,
                             [](const auto& reward) { return reward->rewardType == RewardType::RiggedPlayer; });
}

SeasonDealWrapper::SeasonDealWrapper(const Communication::SeasonDeal& deal)
    : id(deal.id), titleKey(deal.titleKey), tooltipKey(deal.tooltipKey), featuredPlayers(Wrap(deal.featuredPlayers)) {
  for (const auto& step : deal.steps) steps.push_back(std::make_shared<SeasonDealStepWrapper>(base::Deref(step)));
}

bool SeasonDealWrapper::HaveAvailableStepForPurchase() const {
  return std::ranges::any_of(steps, [](const auto& step) { return step->purchases == 0; });
}

int32_t SeasonDealWrapper::GuaranteedPlayerStepIndex() const {
  const auto found = std::ranges::find_if(steps, [](const auto& step) {
    const auto& guaranteed = step->guaranteedRewards->rewards;
    return guaranteed.size() == 1 && guaranteed[0]->rewardType == RewardType::RiggedPlayer &&
           step->possibleRewards->rewards.empty();
  });
  return found == steps.end() ? -1 : int32_t(found - steps.begin());
}

SeasonFeaturedPlayersWrapper::SeasonFeaturedPlayersWrapper(const Communication::SeasonFeaturedPlayers& players)
    : featuredPlayers(Wrap(players.featuredPlayers)) {}

}  // namespace model
