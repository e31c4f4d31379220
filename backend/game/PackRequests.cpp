/*
 * Opens the user's packs and keeps them in order. OpenPack finds the slot by its id and Open takes
 * the price, starts the next wait and unpacks; AdvancePacks then sorts the lists and sets the
 * states, before the answer is filled. What a slot gave last stays in its Gain, for a client that
 * asks again. SetPackLevels exchanges what the slots contain but leaves their prices and order.
 */
#include <algorithm>

#include "backend/game/Packs.h"
#include "backend/game/Rewards.h"
#include "communication/handlers/Packs.h"
#include "wire/messages/Rewards.h"
#include "wire/messages/Training.h"
#include "world/Packs.h"

namespace backend {

using namespace Communication;
namespace Handlers = communication::Handlers;

namespace {

constexpr int64_t Second = 1000;

constexpr int64_t LostAnswer = 10 * 60 * Second;  // a client asks again within that time

using Content = std::shared_ptr<PackContentInfo>;

int32_t GoalsFor(const std::shared_ptr<PackData>& slot) {
  return slot->packInfo ? slot->packInfo->additionalCondition : 0;
}

// The slot's next pack needs its time again. Goals are spent on the pack that is opened.
Content Open(const Turn& turn, PackData& slot) {
  if (!slot.packInfo) return nullptr;
  // A reference, since the new reward is stored through it below.
  Gain& last = FirstGain(turn, "pack " + slot.packId);
  const int64_t wait = slot.timeToUnlock * Second;
  if (slot.unlockedAt > turn.now) {
    // The end less the wait is when it was opened. With a wait of four hours, opened at 12:00, it
    // is locked until 16:00: a request at 12:05 gets the same content without paying, one at 12:15
    // gets nothing.
    const bool wasJustOpened = last.reward && turn.now - (slot.unlockedAt - wait) < LostAnswer;
    return wasJustOpened ? last.reward->contents.at(0)->pack : nullptr;
  }
  // Paid before anything changes: whoever lacks the goals keeps the slot as it was.
  if (!Pay(turn, CurrencyType::Goals, slot.packInfo->additionalCondition)) return nullptr;
  slot.unlockedAt = turn.now + wait;
  const Content content = Unpack(turn, *slot.packInfo);
  last.reward = New<GainedRewardInfo>({.contents = {New<GainedRewardContent>({.pack = content})}});
  return content;
}

OpenPackResponse OpenPack(Turn& turn, const OpenPackRequest& request) {
  OpenPackResponse response;
  PackModelData& packs = *turn.State().packsData;
  for (const auto* slots : {&packs.FreePacks, &packs.GoalPacks})
    for (const auto& slot : *slots)
      if (slot->packId == request.packId) response.packContent = Open(turn, *slot);
  // Sorts the lists, so it has to wait until the loop over them has ended.
  AdvancePacks(turn.account, turn.now);
  response.trainingData = turn.State().trainingData->modelData;
  response.walllet = turn.State().wallet;
  response.squadData = turn.State().squadData;
  response.packData = turn.State().packsData;
  return response;
}

// Slots is the member that holds the list, so both handlers share this. It ends only the wait;
// packs for goals still need their goals.
template <auto Slots>
PackModelData Unlock(Turn& turn, const EmptyMessage&) {
  for (const auto& slot : (*turn.State().packsData).*Slots) slot->unlockedAt = turn.now;
  AdvancePacks(turn.account, turn.now);
  return *turn.State().packsData;
}

}  // namespace

// Clients show and open the first pack of each list: what is ready has to stand there, or what is next.
void AdvancePacks(Account& account, int64_t now) {
  // Waits that are over all count as now, so among these the cheapest comes first; the others
  // follow by time. Being stable, the sort doesn't swap equal ones from call to call.
  const auto byTurn = [now](const auto& slot) { return std::pair(std::max(slot->unlockedAt, now), GoalsFor(slot)); };
  for (const auto slots : {&PackModelData::FreePacks, &PackModelData::GoalPacks})
    std::ranges::stable_sort((*account.state->packsData).*slots, {}, byTurn);
  for (const auto& slot : account.state->packsData->FreePacks)
    slot->state = slot->unlockedAt > now ? PackState::Opening : PackState::Ready;
  // Only a copy is counted down, so that the same goals don't make two packs ready. With 25 goals
  // and prices of 10, 12 and 20, the first two are ready and 3 are left for the third.
  int64_t goals = account.state->wallet->goalsCurrency;
  for (const auto& slot : account.state->packsData->GoalPacks) {
    const int32_t price = GoalsFor(slot);
    const bool isReady = slot->unlockedAt <= now && goals >= price;
    slot->state = slot->unlockedAt > now ? PackState::Locked : isReady ? PackState::Ready : PackState::Opening;
    if (isReady) goals -= price;
  }
}

void SetPackLevels(PackModelData& packs, int32_t lowest) {
  const auto renew = [](PackData& slot, int32_t to) {
    if (!slot.packInfo) return;
    // Kept aside, because the new pack brings its own condition.
    const int32_t goals = slot.packInfo->additionalCondition;
    slot.packInfo = world::Pack(slot.packInfo->type, to)->packReward;
    slot.packInfo->additionalCondition = goals;
  };
  for (const auto& slot : packs.FreePacks) renew(*slot, lowest);

  // Copies the pointers only: sorting leaves the list alone, but renewing reaches its slots. With
  // a lowest level of 3, prices of 30, 10 and 20 get levels 5, 3 and 4.
  auto byPrice = packs.GoalPacks;  // they stand in the order in which they come
  std::ranges::stable_sort(byPrice, {}, &GoalsFor);
  int32_t level = lowest;
  for (const auto& slot : byPrice) renew(*slot, level++);
}

void AddPackRequests(Requests& requests) {
  requests.On(Handlers::OpenPack, &OpenPack);
  requests.On(Handlers::UnlockFreePack, &Unlock<&PackModelData::FreePacks>);
  requests.On(Handlers::UnlockGoalsPack, &Unlock<&PackModelData::GoalPacks>);
}

}  // namespace backend
