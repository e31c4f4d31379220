/*
 * Turns the server's reward messages into wrappers and flattens these into mixed lists for
 * display. Wrapping keeps whichever payloads a message has, and rewardType decides later which of
 * them is used. Rewards on offer and gained ones share AddReward for their common kinds and add
 * their own kinds beside it. Accumulating changes the wrappers in place, so it has to run before
 * ToRewardsList if the list is to show merged cards.
 */
#include "model/rewards/RewardWrappers.h"

#include <algorithm>

#include "core/QvLog.h"
#include "model/buffs/WeeklyBuffsModel.h"
#include "model/squad/RiggedPlayerWrapper.h"
#include "model/squad/WrapPlayer.h"
#include "model/training/TrainingWrappers.h"
#include "model/trophyroad/TrophyRoadModel.h"
#include "model/wallet/Currencies.h"

namespace model {
namespace {

using Communication::CurrencyType;

// A payload that is absent from the message stays null in the wrapper.
template <class Wrapper, class Message>
std::shared_ptr<Wrapper> WrapIfPresent(const std::shared_ptr<Message>& message) {
  return message ? std::make_shared<Wrapper>(*message) : nullptr;
}

// Takes one member from each reward of the given type, in order. A null member is added too, so
// callers must test the results.
template <class Rewards, class Type, class Member>
auto SelectFrom(const Rewards& rewards, Type type, Member member) {
  // The element type is that of the member. Nothing is evaluated inside decltype, so front() does
  // no harm with an empty list.
  std::vector<std::remove_cvref_t<decltype(rewards.front().get()->*member)>> selected;
  for (const auto& each : rewards)
    if (each->rewardType == type) selected.push_back(each.get()->*member);
  return selected;
}

template <class Rewards, class Type>
int32_t FansIn(const Rewards& rewards, Type type) {
  int32_t fans = 0;
  // Only rewards of the fans type count: 100 and 50 give 150, whatever fansReward holds in the
  // others.
  for (const auto& each : rewards)
    if (each->rewardType == type) fans += each->fansReward;
  return fans;
}

void AddCurrency(RewardsList& list, CurrencyType type, int64_t amount) {
  // A wallet has a field for each currency, and those at zero would only show as empty items.
  if (amount != 0) list.push_back(CurrencyWrapper(type, amount));
}

// Rewards on offer and those that were given have these kinds in common.
template <class Reward>
void AddReward(RewardsList& list, const Reward& reward) {
  using Type = typename Reward::Type;
  switch (reward.rewardType) {
    case Type::TrainingXp: list.push_back(reward.trainingXp); break;
    case Type::Currency:
      // One wallet can give two items or none: 500 soft and 0 hard give a single item, for the
      // soft currency.
      if (!reward.wallet) break;
      AddCurrency(list, CurrencyType::Soft, reward.wallet->softCurrency);
      AddCurrency(list, CurrencyType::Hard, reward.wallet->hardCurrency);
      break;
    case Type::Pack:
      if (reward.packContentInfo) list.push_back(reward.packContentInfo);
      break;
    case Type::NewFeature: list.push_back(reward.newFeatureReward); break;
    case Type::Fans: list.push_back(TrophyRoadModel::TrophyRoadFansWrapper{reward.fansReward}); break;
    // A kind without a case is logged and left out of the list; the other rewards still appear.
    default: core::QvLog::Error("CHECK RENDERER FOR " + base::ToText(reward.rewardType), "Models");
  }
}

// The first item of that type takes over the amounts of the others.
template <class Payload>
void Accumulate(std::vector<std::shared_ptr<RewardContentWrapper>>& rewards, RewardContentWrapper::Type type,
                std::shared_ptr<Payload> RewardContentWrapper::*payload, int32_t Payload::*amount) {
  // Points to the payload, not to the vector's element, because erase_if moves elements while it
  // runs. The payload stays alive, as its item is the one that is kept.
  Payload* first = nullptr;
  // The captures are by reference, so that copies of the predicate made by the algorithm still
  // share the same first.
  std::erase_if(rewards, [&](const auto& each) {
    Payload* const current = (each.get()->*payload).get();
    // Items of other types stay, and so do those of this type without a payload.
    if (each->rewardType != type || !current) return false;
    if (!first) {
      first = current;
      return false;
    }
    // Amounts of 10, 20 and 5 leave one item with 35. The flag is set only when something was
    // merged, so a single item keeps it as it was.
    first->*amount += current->*amount;
    first->isAccumulated = true;
    return true;
  });
}

}  // namespace

RandomPlayerRewardWrapper::RandomPlayerRewardWrapper(const Communication::RandomPlayerReward& reward)
    : fromOvr(reward.fromOvr),
      rarity(reward.playerRarity),
      isPositionSet(reward.isPositionSet),
      position(reward.position),
      nationalityId(reward.nationalityId),
      isBuffed(WeeklyBuffsModel::Instance().IsNationalityBuffed(reward.nationalityId)) {
  // Done in the body because fromOvr is initialised before isBuffed. An offer from 70 with a buff
  // of 3 becomes 73, and it keeps that value if the buff changes later.
  if (isBuffed) fromOvr += WeeklyBuffsModel::Instance().BuffValue();
}

// Payloads are taken over without looking at the type. The wallet and the pack content are shared
// with the message, not copied, so a change to them shows in both.
RewardContentWrapper::RewardContentWrapper(const Communication::RewardContent& content)
    : rewardType(content.type),
      trainingXp(WrapIfPresent<TrainingXpWrapper>(content.trainingXpReward)),
      randomPlayerReward(WrapIfPresent<RandomPlayerRewardWrapper>(content.randomPlayerReward)),
      packInfo(WrapIfPresent<PackInfoWrapper>(content.packReward)),
      playerXpReward(WrapIfPresent<PlayerXpRewardWrapper>(content.playerXpReward)),
      wallet(content.wallet),
      newFeatureReward(content.newFeatureReward),
      fansReward(content.fans),
      packContentInfo(content.packContent),
      playerData(WrapPlayer(content.player)),
      trainingSession(WrapIfPresent<TrainingSessionWrapper>(content.trainingSession)),
      riggedPlayerReward(WrapIfPresent<RiggedPlayerWrapper>(content.riggedPlayer)),
      randomTrainingXpReward(WrapIfPresent<RandomTrainingXpRewardWrapper>(content.randomTrainingXp)),
      randomTrainingSessionReward(WrapIfPresent<RandomTrainingSessionsRewardWrapper>(content.randomTrainingSessions)) {}

RewardInfoWrapper::RewardInfoWrapper(const std::shared_ptr<Communication::RewardInfo>& info) {
  if (!info) return;
  // The order of the message is kept, and each content must be non-null.
  for (const auto& content : info->contents) rewards.push_back(std::make_shared<RewardContentWrapper>(*content));
}

RewardsList RewardInfoWrapper::ToRewardsList() const {
  RewardsList list;
  for (const auto& reward : rewards) {
    AddReward(list, *reward);
    // AddReward handles only soft and hard currency, so boosters are added here and stand right
    // behind those of the same wallet.
    if (reward->rewardType == RewardContentWrapper::Type::Currency && reward->wallet)
      AddCurrency(list, CurrencyType::StaminaBooster, reward->wallet->staminaBoosterCurrency);
  }
  return list;
}

std::vector<std::shared_ptr<Communication::Wallet>> RewardInfoWrapper::AllCurrencies() const {
  return SelectFrom(rewards, RewardContentWrapper::Type::Currency, &RewardContentWrapper::wallet);
}
int32_t RewardInfoWrapper::Fans() const { return FansIn(rewards, RewardContentWrapper::Type::Fans); }
std::vector<std::shared_ptr<Communication::PackContentInfo>> RewardInfoWrapper::Packs() const {
  return SelectFrom(rewards, RewardContentWrapper::Type::Pack, &RewardContentWrapper::packContentInfo);
}

// Goes by the reward type alone: the first session keeps its other fields, and those of the merged
// ones are dropped.
void RewardInfoWrapper::AccumulateAllTrainingSessions() {
  Accumulate(rewards, RewardContentWrapper::Type::TrainingSession, &RewardContentWrapper::trainingSession,
             &TrainingSessionWrapper::amount);
}

void RewardInfoWrapper::AccumulateAllTrainingXpCards() {
  // Only amountInt is summed; the other fields remain those of the first card.
  Accumulate(rewards, RewardContentWrapper::Type::TrainingXp, &RewardContentWrapper::trainingXp,
             &TrainingXpWrapper::amountInt);
}

GainedRewardContentWrapper::GainedRewardContentWrapper(const Communication::GainedRewardContent& content)
    : rewardType(content.type),
      trainingXp(WrapIfPresent<TrainingXpWrapper>(content.trainingXp)),
      wallet(content.wallet),
      newFeatureReward(content.newFeature),
      fansReward(content.fans),
      packContentInfo(content.pack),
      playerData(WrapPlayer(content.player)),
      specificPlayerTrainingXp(WrapIfPresent<SpecificPlayerXpRewardWrapper>(content.playerXp)),
      trainingSession(WrapIfPresent<TrainingSessionWrapper>(content.trainingSession)) {}

GainedRewardInfoWrapper::GainedRewardInfoWrapper(const std::shared_ptr<Communication::GainedRewardInfo>& info) {
  // A claim that succeeded without a reward thus gives an empty wrapper, which differs from the
  // null that QuestsModel passes on failure.
  if (!info) return;
  for (const auto& content : info->contents) rewards.push_back(std::make_shared<GainedRewardContentWrapper>(*content));
}

RewardsList GainedRewardInfoWrapper::ToRewardsList() const {
  using Type = GainedRewardContentWrapper::Type;
  RewardsList list;
  for (const auto& reward : rewards) {
    // These two kinds exist only among gained rewards here; putting them into AddReward would
    // demand their members of the offered ones as well.
    switch (reward->rewardType) {
      case Type::PlayerXp: list.push_back(reward->specificPlayerTrainingXp); break;
      case Type::Player: list.push_back(reward->playerData); break;
      default: AddReward(list, *reward);
    }
  }
  return list;
}

std::vector<std::shared_ptr<Communication::Wallet>> GainedRewardInfoWrapper::AllCurrencies() const {
  return SelectFrom(rewards, GainedRewardContentWrapper::Type::Currency, &GainedRewardContentWrapper::wallet);
}
int32_t GainedRewardInfoWrapper::Fans() const { return FansIn(rewards, GainedRewardContentWrapper::Type::Fans); }
std::vector<std::shared_ptr<Communication::PackContentInfo>> GainedRewardInfoWrapper::Packs() const {
  return SelectFrom(rewards, GainedRewardContentWrapper::Type::Pack, &GainedRewardContentWrapper::packContentInfo);
}

}  // namespace model
