/*
 * Keeps the season's deals in the shop and sells their steps. The list is built anew from the
 * season's featured players whenever it is offered; purchase counts are carried over by step id,
 * and stars who are already in the squad are taken out. A purchase refreshes the list, checks and
 * pays for the step, rolls its rewards and refreshes the list again. The counts and the stars that
 * are left together decide when a limited step must start to bring stars for certain.
 */
#include "backend/game/SeasonDeals.h"

#include <algorithm>

#include "backend/game/Rewards.h"
#include "backend/game/Squad.h"
#include "communication/handlers/Shop.h"
#include "wire/messages/Quests.h"
#include "world/Deals.h"

namespace backend {

using namespace Communication;
namespace Handlers = communication::Handlers;

namespace {

using Contents = std::vector<std::shared_ptr<RewardContent>>;

bool IsStar(const std::shared_ptr<RewardContent>& reward) { return reward->riggedPlayer != nullptr; }

Contents ContentsOf(const std::shared_ptr<RewardInfo>& rewards) { return rewards ? rewards->contents : Contents(); }

// Takes the user's own players out of both the featured list and the possible rewards. A step that
// has nothing left to win gets no rolls, because Roll would otherwise pick an index from an empty
// list; its guaranteed rewards can still be bought.
void LeaveOutStars(SeasonDeal& deal, const std::vector<std::shared_ptr<PlayerData>>& squad) {
  std::erase_if(deal.featuredPlayers, [&](const auto& star) { return Holds(squad, *star); });
  for (const auto& step : deal.steps) {
    auto& possible = step->possibleRewards->contents;
    std::erase_if(possible, [&](const auto& reward) { return IsStar(reward) && Holds(squad, *reward->riggedPlayer); });
    if (possible.empty()) step->rollsCount = 0;
  }
}

// Searches all deals for the step, so step ids must be unique across them. A step that wasn't
// there before starts at 0.
int32_t PurchasesOf(const std::vector<std::shared_ptr<SeasonDeal>>& deals, const std::string& stepId) {
  for (const auto& deal : deals)
    for (const auto& step : deal->steps)
      if (step->stepId == stepId) return step->purchases;
  return 0;
}

// Whoever buys all that there is has all stars in the end: the last purchases bring those who are missing.
Contents Roll(const Turn& turn, const SeasonDealStep& step) {
  const Contents possible = ContentsOf(step.possibleRewards);
  Contents stars, won;
  std::ranges::copy_if(possible, std::back_inserter(stars), IsStar);
  const bool isLimited = step.maxPurchases > 0;
  // True once there are as many stars left as purchases: with 5 allowed, 3 made and 2 stars left,
  // both remaining purchases must bring a star. Buy has turned away sold-out steps, so at least
  // one purchase remains here and the stars can't be empty when this holds.
  const bool isLastChance = isLimited && std::ssize(stars) >= step.maxPurchases - step.purchases;
  const Contents& choice = isLastChance ? stars : possible;
  // On the last chance a roll can't fail, and it picks among stars alone; otherwise it must first
  // succeed by chance.
  for (int32_t roll = 0; roll < step.rollsCount; ++roll)
    if (isLastChance || turn.Chance(world::ChanceInDeals))
      won.push_back(choice[size_t(turn.Roll(0, int32_t(choice.size()) - 1))]);
  return won;
}

std::shared_ptr<GainedRewardInfo> Buy(const Turn& turn, const BuySeasonDealStepRequest& request) {
  const auto& deals = turn.State().shopData->seasonDeal;
  const auto deal = std::ranges::find(deals, request.id, &SeasonDeal::id);
  if (deal == deals.end()) return nullptr;
  const auto found = std::ranges::find((*deal)->steps, request.stepId, &SeasonDealStep::stepId);
  if (found == (*deal)->steps.end()) return nullptr;

  const bool isReached = found == (*deal)->steps.begin() || (*std::prev(found))->purchases > 0;  // as the game shows it
  SeasonDealStep& step = **found;
  const bool isSoldOut = step.maxPurchases > 0 && step.purchases >= step.maxPurchases;
  // Payment comes last in the condition, so a refused step costs nothing.
  if (!isReached || isSoldOut || !Pay(turn, CurrencyType::Hard, step.tokensPrice)) return nullptr;
  Contents rewards = ContentsOf(step.guaranteedRewards);
  // Must run before the purchase is counted, since Roll includes the current one among those that
  // remain.
  std::ranges::copy(Roll(turn, step), std::back_inserter(rewards));
  ++step.purchases;
  return Give(turn, rewards);
}

// Who names no step, or one that he can't buy yet or any more, buys nothing, and learns how the deals stand.
BuySeasonDealStepResponse BuyStep(Turn& turn, const BuySeasonDealStepRequest& request) {
  // The squad may have changed since the deals were last built, and a star whom the user has got
  // meanwhile must not be rolled.
  OfferSeasonDeals(turn.State());
  const auto reward = Buy(turn, request);
  // Now takes out a star that this very purchase brought, so the response doesn't promise him
  // again.
  OfferSeasonDeals(turn.State());
  return {.reward = reward,
          .seasonDeal = turn.State().shopData->seasonDeal,
          .wallet = turn.State().wallet,
          .squadData = turn.State().squadData,
          .trainingModelData = turn.State().trainingData->modelData};
}

}  // namespace

void OfferSeasonDeals(CleanLoginResponse& state) {
  const auto& season = state.seasonInformation->featuredPlayers;
  // Without featured players the deals stay as they are.
  if (!season || season->featuredPlayers.empty()) return;
  // The old list has to outlive the exchange, because the new steps take their purchase counts
  // from it.
  const auto before = std::exchange(state.shopData->seasonDeal, world::SeasonDeals(season->featuredPlayers));
  for (const auto& deal : state.shopData->seasonDeal) {
    for (const auto& step : deal->steps) step->purchases = PurchasesOf(before, step->stepId);
    LeaveOutStars(*deal, state.squadData->allPlayers);
  }
}

// Gives back purchases of a limited step when one of its stars belongs to the weekly quest and
// hasn't been collected. As many purchases are left as there are stars: with 5 allowed, 5 made and
// 2 stars listed, the count goes back to 3, and Roll then brings stars for certain. A count that
// is already lower stays.
void ReopenSeasonDeals(CleanLoginResponse& state) {
  const auto& quest = state.quests->weekly->featuredPlayerQuestEntry;
  if (!quest) return;
  const auto isMissed = [&quest](const auto& reward) {
    return Holds(quest->players, *reward->riggedPlayer) && !Holds(quest->collectedPlayers, *reward->riggedPlayer);
  };
  for (const auto& deal : state.shopData->seasonDeal)
    for (const auto& step : deal->steps) {
      Contents stars = ContentsOf(step->possibleRewards);
      // Other rewards must go first, as isMissed reads the player of whatever it is given.
      std::erase_if(stars, [](const auto& reward) { return !IsStar(reward); });
      if (step->maxPurchases > 0 && std::ranges::any_of(stars, isMissed))
        step->purchases = std::min(step->purchases, step->maxPurchases - int32_t(stars.size()));
    }
}

void AddSeasonDealRequests(Requests& requests) { requests.On(Handlers::BuySeasonDealStep, &BuyStep); }

}  // namespace backend
