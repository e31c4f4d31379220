/*
 * Holds the user's place on the trophy road and derives it anew from each progress that the server
 * sends. Login builds the list of milestones first and then applies the progress; broadcasts and
 * answers to claims later take the same way through UpdateTrophyRoadProgress. Answers to claims
 * also pass their data on to the wallet, squad and training models. Claimed, current and next
 * milestones are shared pointers to objects of the one list, which is why they can be compared by
 * identity.
 */
#include "model/trophyroad/TrophyRoadModel.h"

#include <algorithm>

#include "base/Checked.h"
#include "communication/handlers/TrophyRoad.h"
#include "core/helpers/ListExtensions.h"
#include "model/popups/PopupFor.h"
#include "model/squad/SquadModel.h"
#include "model/training/TrainingModel.h"
#include "model/trophyroad/MilestoneTracking.h"
#include "model/trophyroad/TrophyRoadUtils.h"
#include "model/user/UserModel.h"
#include "model/wallet/WalletModel.h"
#include "platform/device/Guid.h"
#include "wire/messages/Login.h"

namespace model {
namespace {

using Communication::NewFeatureType;

bool Unlocks(const Communication::RewardContent& reward, NewFeatureType feature) {
  return reward.type == Communication::RewardContent_RewardType::NewFeature && reward.newFeatureReward == feature;
}

}  // namespace

void TrophyRoadModel::InitializeWithLoginResponse(const LoginResponse& loginResponse) {
  if (!loginResponse.trophyRoadProgress) return;
  // Has to come before the progress, whose claimed milestones are looked up among those built
  // here.
  if (loginResponse.trophyRoadSettings) SetTrophyModelDefinition(*loginResponse.trophyRoadSettings);
  UpdateTrophyRoadProgress(loginResponse.trophyRoadProgress);
}

void TrophyRoadModel::Subscribe() { Hear(communication::Handlers::TrophyRoadBroadcast, &TrophyRoadModel::OnProgress); }

// Matches that the user has missed bring fans and cost them.
void TrophyRoadModel::OnProgress(const std::shared_ptr<Communication::TrophyRoadProgress>& progress) {
  // Null progress leaves the model as it is, but the listeners are called all the same.
  UpdateTrophyRoadProgress(progress);
  OnTrophyRoadProgressUpdated.Dispatch();
}

void TrophyRoadModel::SetTrophyModelDefinition(const Communication::TrophyRoadSettings& settings) {
  // The claimed and current milestones still point to the old objects until the next
  // UpdateTrophyRoadProgress.
  milestones.clear();
  milestonesByFans.clear();
  const auto& all = settings.milestones;
  for (size_t i = 0; i < all.size(); ++i) {
    // The first and the last milestone stand in for their missing neighbour, so the road begins
    // and ends exactly at them. Fans of 100, 200 and 400 give the stretches 100 to 150, 150 to 300
    // and 300 to 400.
    const int64_t previousFans = all[i ? i - 1 : 0]->fans;
    const int64_t nextFans = all[std::min(i + 1, all.size() - 1)]->fans;
    milestones.push_back(std::make_shared<TrophyRoadMilestoneWrapper>(all[i], previousFans, nextFans));
    milestonesByFans[all[i]->fans] = milestones.back();
  }
}

void TrophyRoadModel::UpdateTrophyRoadProgress(const std::shared_ptr<Communication::TrophyRoadProgress>& progress) {
  if (!progress) return;
  claimedMilestones.clear();
  // The server names claimed milestones by their fans; a number that fits no milestone is dropped.
  for (const int64_t fansOfMilestone : progress->claimedMilestones)
    if (const auto found = milestonesByFans.find(fansOfMilestone); found != milestonesByFans.end())
      claimedMilestones.push_back(found->second);
  fans = progress->fans;
  maxFans = progress->maxFans;
  // The order matters: counting needs the next stadium found here, and listeners are told last,
  // when all the values fit together.
  FindMilestones();
  CountUnclaimedMilestones();
  UnlockFeatures();
  DispatchModelUpdated();
}

void TrophyRoadModel::FindMilestones() {
  currentMilestone = nextMilestone = currentArenaMilestone = nextArenaMilestone = nullptr;
  const auto pass = [this](MilestonePtr& current, const MilestonePtr& milestone) {
    // The first candidate is taken even if it isn't reached, so there is a current one from the
    // start. After that only a reached one with more fans replaces it.
    if (!current || (milestone->IsReached(fans) && current->Fans() < milestone->Fans())) current = milestone;
  };
  for (const auto& milestone : milestones) {
    // Stands before pass, so the first milestone can't be the next one. With milestones at 100,
    // 200 and 400, 50 fans give 100 as current and 200 as next; 250 fans give 200 and 400. Relies
    // on the list being in ascending order.
    if (currentMilestone && !nextMilestone && !milestone->IsReached(fans)) nextMilestone = milestone;
    pass(currentMilestone, milestone);
    if (milestone->IsStadium()) pass(currentArenaMilestone, milestone);
  }
  if (!currentArenaMilestone) return;
  // The next stadium is found by its level, not by its place in the list; without a level exactly
  // one higher it stays null.
  const auto next = std::ranges::find_if(milestones, [this](const auto& milestone) {
    return milestone->IsStadium() && milestone->Stadium()->level == currentArenaMilestone->Stadium()->level + 1;
  });
  if (next != milestones.end()) nextArenaMilestone = *next;
}

void TrophyRoadModel::CountUnclaimedMilestones() {
  numberOfUnclaimedMilestones = 0;
  for (const auto& milestone : milestones) {
    // Rewards behind the next stadium don't count yet. Where there is no next stadium, nothing
    // matches and the whole list is counted.
    if (milestone == nextArenaMilestone) return;
    if (milestone->IsReached(fans) && !milestone->IsStadium() && !IsClaimed(*milestone)) ++numberOfUnclaimedMilestones;
  }
}

void TrophyRoadModel::UnlockFeatures() const {
  // Runs over all claimed milestones on every update, so features claimed earlier are set again.
  for (const auto& milestone : claimedMilestones)
    for (const NewFeatureType feature : milestone->FeatureRewards()) UserModel::Instance().SetFeatureUnlocked(feature);
}

bool TrophyRoadModel::IsClaimed(const TrophyRoadMilestoneWrapper& milestone) const {
  // Compares addresses: a wrapper made from a server's answer is not found, even with the same
  // fans.
  return std::ranges::any_of(claimedMilestones, [&](const auto& claimed) { return claimed.get() == &milestone; });
}

int32_t TrophyRoadModel::CurrentStadiumLevel() const {
  int32_t level = 1;
  for (const auto& milestone : claimedMilestones)
    if (milestone->IsStadium()) level = std::max(level, milestone->Stadium()->level);
  return level;
}

// Looks at the first reward only, whereas MilestoneWith searches all of them.
TrophyRoadModel::MilestonePtr TrophyRoadModel::TransferCenterMilestone() const {
  return core::Find(milestones, [](const auto& milestone) {
    return !milestone->Rewards().empty() &&
           Unlocks(*milestone->Rewards().front(), NewFeatureType::TransferCenterFeature);
  });
}

TrophyRoadModel::MilestonePtr TrophyRoadModel::MilestoneWith(NewFeatureType feature) const {
  return core::Find(milestones, [feature](const auto& milestone) {
    return std::ranges::any_of(milestone->Rewards(), [&](const auto& reward) { return Unlocks(*reward, feature); });
  });
}

void TrophyRoadModel::ClaimMilestone(int64_t fansOfMilestone, bool openPopup, Claimed onClaim) {
  const auto isIt = [&](const auto& milestone) { return milestone->Fans() == fansOfMilestone; };
  // Answers false without asking the server, so false doesn't always mean that a request failed.
  if (std::ranges::any_of(claimedMilestones, isIt)) {
    if (onClaim) onClaim(false);
    return;
  }
  communication::Handlers::ClaimTrophyRoadReward.Send(
      {.fans = fansOfMilestone}, [this, openPopup, onClaim](const Response& response) {
        // With a popup, DisplayMilestoneRewards does the tracking; doing it here only without one
        // keeps it to one event per claim.
        if (!openPopup && response && response->claimedMilestone)
          TrackTrophyRoadMilestone(TrophyRoadMilestoneWrapper(response->claimedMilestone->milestone));
        // Comes before the callback, which therefore sees the updated model.
        OnClaimTrophyRoadMilestone(response, openPopup);
        if (onClaim) onClaim(response != nullptr);
      });
}

void TrophyRoadModel::OnClaimTrophyRoadMilestone(const Response& response, bool openPopup) {
  // A null response stands for a failed claim: nothing changes, but the listeners below are still
  // told.
  if (response) {
    UpdateTrophyRoadProgress(response->trophyRoadProgress);
    WalletModel::Instance().UpdateWallet(response->wallet);
    if (response->squadData) SquadModel::Instance().UpdateData(*response->squadData);
    if (response->trainingData) TrainingModel::Instance().UpdateData(*response->trainingData);
    // Comes last, so the models already have the new data when the popup opens.
    if (openPopup && response->claimedMilestone) DisplayMilestoneRewards(*response->claimedMilestone);
  }
  OnTrophyRoadProgressUpdated.Dispatch();
}

void TrophyRoadModel::DisplayMultipleMilestoneRewards(
    const std::vector<std::shared_ptr<Communication::ClaimedTrophyRoadMilestone>>& claimed) {
  for (const auto& milestone : claimed) DisplayMilestoneRewards(*milestone);
}

void TrophyRoadModel::DisplayMilestoneRewards(const Communication::ClaimedTrophyRoadMilestone& claimed) {
  const TrophyRoadClaimedMilestoneWrapper wrapper(claimed);
  // Tracked before the popup data is made, so the event is sent even if no popup follows.
  TrackTrophyRoadMilestone(wrapper.milestone);
  if (auto data = TrophyRoadUtils::CreatePackOpeningData(wrapper.reward, wrapper.milestone.Stadium()))
    OpenPopupFor(PackOpening{.data = std::move(data)});
}

void TrophyRoadModel::TrackTrophyRoadMilestone(const TrophyRoadMilestoneWrapper& milestone) {
  // A new id for each call puts every milestone into a group of its own.
  TrackMilestone(milestone, platform::NewGuid());
}

// Passing false means that neither a popup nor a tracking event follows.
void TrophyRoadModel::ClaimTrophyRoadMilestone(int64_t fansOfMilestone) {
  communication::Handlers::AddFansAndClaimTrophyRoadMilestones.Send(
      {.fans = fansOfMilestone},
      [](const Response& response) { Instance().OnClaimTrophyRoadMilestone(response, false); });
}

void TrophyRoadModel::UnlockNewFeature(NewFeatureType newFeatureType) {
  const auto milestone = Instance().MilestoneWith(newFeatureType);
  if (!milestone) return;
  // Asks for exactly the fans of the milestone that opens the feature; if none does, nothing is
  // sent.
  communication::Handlers::AddFansAndClaimTrophyRoadMilestones.Send(
      {.fans = milestone->Fans()}, [newFeatureType](const Response& response) {
        Instance().OnClaimTrophyRoadMilestone(response, false);
        // Set directly as well, so it doesn't depend on the returned progress listing the
        // milestone as claimed.
        if (response) UserModel::Instance().SetFeatureUnlocked(newFeatureType);
      });
}

void TrophyRoadModel::AddFans(int32_t fansToAdd) {
  // Sends the new total, not the difference: 300 fans and 50 more send 350.
  communication::Handlers::AddFans.Send({.fans = Instance().fans + fansToAdd}, [](const Response& response) {
    Instance().OnClaimTrophyRoadMilestone(response, true);
    if (!response || !response->claimedMilestone || !response->claimedMilestone->reward) return;
    // Unlocks from what was really gained, in addition to the features of the claimed milestones.
    for (const auto& content : response->claimedMilestone->reward->contents)
      if (content->type == Communication::GainedRewardContent_RewardType::NewFeature)
        UserModel::Instance().SetFeatureUnlocked(content->newFeature);
  });
}

}  // namespace model
