/*
 * Brings a stored account up to the rules of the running game. TakeTodaysRules makes a fresh
 * sample account and moves its settings into the user's state piece by piece, while the helpers
 * carry over what he has claimed, bought or been given. Parts that depend on the user, such as
 * shop and packs, are merged rather than replaced.
 */
#include "backend/game/WorldRules.h"

#include <algorithm>
#include <limits>

#include "backend/game/Identity.h"
#include "backend/game/Market.h"
#include "backend/game/Packs.h"
#include "backend/game/SeasonDeals.h"
#include "wire/messages/Divisions.h"
#include "wire/messages/Packs.h"
#include "world/Players.h"
#include "world/Shop.h"
#include "world/sample/Account.h"

namespace backend {

using namespace Communication;

namespace {

// A stadium is recognised by its level alone and never matches a mere prize. Otherwise the rewards
// must be equal by value and in the same order.
bool IsStadiumOrPrizeOf(const TrophyRoadMilestone& before, const TrophyRoadMilestone& today) {
  if (before.stadium || today.stadium)
    return before.stadium && today.stadium && before.stadium->level == today.stadium->level;
  return std::ranges::equal(before.rewards, today.rewards, [](const auto& a, const auto& b) { return *a == *b; });
}

// Milestones are known by their fans. Whoever has claimed one that lies elsewhere today can't claim it again.
void TakeRoad(CleanLoginResponse& state, std::shared_ptr<TrophyRoadSettings> road) {
  // The old milestones are copied out, since the old settings may die with this statement. A claim
  // that exists today stays. If 501 was claimed and the same prize now lies at 500, the claim
  // becomes 500; without a counterpart it stays as it is.
  const auto before = std::exchange(state.trophyRoadSettings, std::move(road))->milestones;
  const auto& today = state.trophyRoadSettings->milestones;
  for (int64_t& claimed : state.trophyRoadProgress->claimedMilestones) {
    if (std::ranges::count(today, claimed, &TrophyRoadMilestone::fans)) continue;
    const auto old = std::ranges::find(before, claimed, &TrophyRoadMilestone::fans);
    if (old == before.end()) continue;
    const auto moved =
        std::ranges::find_if(today, [&](const auto& milestone) { return IsStadiumOrPrizeOf(**old, *milestone); });
    if (moved != today.end()) claimed = (*moved)->fans;
  }
}

void TakeShop(CleanLoginResponse& state, int32_t division) {
  // The new shop takes over the user's helper data and season deals before it replaces the old
  // one. The deals are refreshed last, because both calls work on the state.
  const auto shop = world::Shop(division);
  shop->shopHelperData = state.shopData->shopHelperData;
  shop->seasonDeal = state.shopData->seasonDeal;
  state.shopData = shop;
  OfferSeasonDeals(state);
  ReopenSeasonDeals(state);
}

// What he gets for them is as good as when they were given to him.
void TakePacks(PackModelData& packs, const PackModelData& today) {
  // Finds the lowest level among the packs that still exist today, and gives it to all: levels 3
  // and 4 become 3.
  int32_t level = std::numeric_limits<int32_t>::max();
  for (const auto slots : {&PackModelData::FreePacks, &PackModelData::GoalPacks})
    for (const auto& slot : packs.*slots)
      for (const auto& model : today.*slots) {
        if (model->packId != slot->packId || !slot->packInfo) continue;
        level = std::min(level, slot->packInfo->level);
        slot->packInfo->additionalCondition = model->packInfo->additionalCondition;
        slot->timeToUnlock = model->timeToUnlock;
      }
  SetPackLevels(packs, level);
}

}  // namespace

void TakeTodaysRules(Account& account) {
  CleanLoginResponse& state = *account.state;
  const auto today = SampleAccount(0);
  TakeRoad(state, today->trophyRoadSettings);
  state.basicSettings = today->basicSettings;
  state.trainingData->trainingRequirements = today->trainingData->trainingRequirements;
  state.contractsInfo = today->contractsInfo;
  // Whoever has a sponsor keeps the offers as they were.
  if (!state.activeSponsorDeal) state.sponsorDeals = today->sponsorDeals;
  state.idleTrainingInformation->claimPossibleAfterSeconds = today->idleTrainingInformation->claimPossibleAfterSeconds;
  state.idleTrainingInformation->maxIdleTimeMinutes = today->idleTrainingInformation->maxIdleTimeMinutes;
  state.squadData->squadRules = today->squadData->squadRules;
  // The stamina rules come as one object, so the user's own next increment is saved around the
  // exchange.
  const int64_t nextRest = state.squadData->staminaInfo->nextStaminaIncrementTimestamp;
  state.squadData->staminaInfo = today->squadData->staminaInfo;
  state.squadData->staminaInfo->nextStaminaIncrementTimestamp = nextRest;
  for (const auto& player : state.squadData->allPlayers)
    player->stats->playerRarity = world::RarityOf(player->stats->currentOVR);
  TakeShop(state, account.league->divisionInfo->division);
  TakePacks(*state.packsData, *today->packsData);
  ForgetFailedSales(account);
  if (state.userData->ClubData) state.userData->ClubData->tripleCrowns = account.season.tripleCrowns;
  ShowNewIdentity(account);
}

}  // namespace backend
