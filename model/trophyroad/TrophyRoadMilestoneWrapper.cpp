/*
 * Wraps a milestone together with the stretch of fans around it, and works out the progress within
 * that stretch and the names and amounts for analytics. The constructor fixes the limits of the
 * stretch from the neighbours' fans, and both percentages build on them. The tracked type and
 * amount are chosen by the type of the first reward, so they describe the same thing and a change
 * to one usually needs a look at the other.
 */
#include "model/trophyroad/TrophyRoadMilestoneWrapper.h"

#include <algorithm>

#include "base/Checked.h"
#include "model/visuals/VisualSettings.h"
#include "wire/messages/Packs.h"
#include "wire/messages/Rewards.h"
#include "wire/messages/Wallet.h"

namespace model {
namespace {

using Communication::NewFeatureType;
using Communication::PackInfo_PackType;
using Communication::RewardContent;
using Communication::RewardContent_RewardType;
using Communication::TrainingXp_TrainingXpType;
using RewardPtr = std::shared_ptr<RewardContent>;

// How much of the way between two fan counts is gone, 0 to 1.
float Share(int64_t from, int64_t to, int64_t at) {
  // Equal ends would divide by zero, so the share jumps from 0 to 1 as soon as the point is
  // reached.
  return from == to ? float(at >= from) : std::clamp(float(at - from) / float(to - from), 0.0f, 1.0f);
}

// Needs at least one reward. Two attacking cards give "att_txp"; an attacking and a defending one,
// or a card beside another kind of reward, give "txp".
std::string CardsName(const std::vector<RewardPtr>& rewards) {
  const auto& first = rewards.front()->trainingXpReward;
  const bool areAlike = first && std::ranges::all_of(rewards, [&](const RewardPtr& reward) {
                          return reward->trainingXpReward && reward->trainingXpReward->type == first->type;
                        });
  if (!areAlike) return "txp";
  switch (first->type) {
    case TrainingXp_TrainingXpType::Goalkeeper: return "gk_txp";
    case TrainingXp_TrainingXpType::Defending: return "def_txp";
    case TrainingXp_TrainingXpType::Midfielder: return "mid_txp";
    case TrainingXp_TrainingXpType::Attacking: return "att_txp";
    default: return "txp";
  }
}

std::string PackName(const RewardContent& reward) {
  // The content of a pack takes precedence over the pack reward when both are there.
  const auto type = reward.packContent ? reward.packContent->packType : base::Deref(reward.packReward).type;
  switch (type) {
    case PackInfo_PackType::Training: return "pro_pack";
    case PackInfo_PackType::TrainingGreat: return "champion_pack";
    case PackInfo_PackType::TrainingSuperb:
    case PackInfo_PackType::ShopPlatinum: return "legendary_pack";
    default: return std::string(base::ToText(type));
  }
}

}  // namespace

// The limits are halfway points, rounded down: 100 fans between 40 and 201 give 70 and 150. The
// milestone member is declared before them and so is set first; they must read it and not the
// parameter, which has been moved from.
TrophyRoadMilestoneWrapper::TrophyRoadMilestoneWrapper(
    std::shared_ptr<const Communication::TrophyRoadMilestone> theMilestone, int64_t previousFans, int64_t nextFans)
    : milestone(std::move(theMilestone)),
      startFans((previousFans + base::Deref(milestone).fans) / 2),
      endFans((milestone->fans + nextFans) / 2) {}

std::vector<NewFeatureType> TrophyRoadMilestoneWrapper::FeatureRewards() const {
  std::vector<NewFeatureType> features;
  for (const auto& reward : Rewards())
    if (reward->type == RewardContent_RewardType::NewFeature) features.push_back(reward->newFeatureReward);
  return features;
}

// Each side of the milestone fills half of the bar at its own pace. With a stretch from 70 to 150
// and the milestone at 100, 85 fans give 25 and 125 fans give 75.
float TrophyRoadMilestoneWrapper::CalculatePercentage(int64_t currentFans) const {
  if (currentFans < startFans) return 0;
  if (currentFans > endFans) return 100;
  // On the last milestone Fans() equals endFans, and Share would give 1 there; the 0 keeps the
  // result at 50 instead of 100.
  const float upper = currentFans == Fans() ? 0 : Share(Fans(), endFans, currentFans);  // also where the road ends
  return (Share(startFans, Fans(), currentFans) + upper) * 50;
}

// For the same stretch from 70 to 150, 85 fans give 18.75 here, since the place of the milestone
// doesn't matter.
float TrophyRoadMilestoneWrapper::CalculateMaxPercentage(int64_t currentFans) const {
  return Share(startFans, endFans, currentFans) * 100;
}

std::string TrophyRoadMilestoneWrapper::TrackingRewardType() const {
  if (Rewards().empty()) return "";
  const RewardContent& first = *Rewards().front();
  switch (first.type) {
    case RewardContent_RewardType::TrainingXp: return CardsName(Rewards());
    case RewardContent_RewardType::PlayerXp: return "player_xp";
    case RewardContent_RewardType::Player:
    case RewardContent_RewardType::RiggedPlayer: return "player";
    case RewardContent_RewardType::Currency:
      // A wallet with both currencies counts as hard currency; TrackingAmount tests the same
      // condition so that name and number fit.
      return base::Deref(first.wallet).hardCurrency >= 1 ? "hard_currency" : "soft_currency";
    case RewardContent_RewardType::Pack: return PackName(first);
    default: return "";
  }
}

int64_t TrophyRoadMilestoneWrapper::TrackingAmount() const {
  if (Rewards().empty()) return 0;
  int64_t sum = 0;
  const RewardContent& first = *Rewards().front();
  switch (first.type) {
    // Adds up the experience on the cards, not their number. Rewards of another kind in the list
    // are skipped.
    case RewardContent_RewardType::TrainingXp:
      for (const auto& reward : Rewards())
        if (reward->trainingXpReward) sum += int64_t(reward->trainingXpReward->amount);
      return sum;
    case RewardContent_RewardType::PlayerXp:
      for (const auto& reward : Rewards())
        if (reward->playerXpReward) sum += reward->playerXpReward->amount;
      return sum;
    case RewardContent_RewardType::Player:
    case RewardContent_RewardType::Pack:
    // Counts the whole list, whatever the type of the later rewards.
    case RewardContent_RewardType::RiggedPlayer: return int64_t(Rewards().size());
    case RewardContent_RewardType::Currency: {
      const auto& wallet = base::Deref(first.wallet);
      return wallet.hardCurrency >= 1 ? wallet.hardCurrency : wallet.softCurrency;
    }
    default: return 0;
  }
}

// No neighbours are passed, so both limits become half of the milestone's fans. Use this wrapper
// for its rewards and stadium, not for percentages.
TrophyRoadClaimedMilestoneWrapper::TrophyRoadClaimedMilestoneWrapper(
    const Communication::ClaimedTrophyRoadMilestone& claimed)
    : milestone(claimed.milestone), reward(claimed.reward) {}

std::string TrophyRoadExtensions::GetBadgeSrc(NewFeatureType newFeatureType) {
  return VisualSettings::I().GetNewFeatureSprite(newFeatureType);
}

}  // namespace model
