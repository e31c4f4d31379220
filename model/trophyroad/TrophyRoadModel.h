#pragma once

#include <map>

#include "model/state/GameModel.h"
#include "model/trophyroad/TrophyRoadMilestoneWrapper.h"

namespace model {

// How far the user has come by his fans: milestones, their rewards, and the stadiums among them.
//
//   TrophyRoadModel::Instance().ClaimMilestone(milestone->Fans(), true);
class TrophyRoadModel : public GameModel<TrophyRoadModel> {
 public:
  using MilestonePtr = std::shared_ptr<const TrophyRoadMilestoneWrapper>;

  // Fans among other rewards.
  struct TrophyRoadFansWrapper {
    int64_t fans;
  };

  // After a claim, also a failed one, and when fans have come or gone without the user.
  core::QvDelegate<> OnTrophyRoadProgressUpdated{"OnTrophyRoadProgressUpdated"};

  int64_t Fans() const { return fans; }
  int64_t MaxFans() const { return maxFans; }  // the most that the user has ever had
  const std::vector<MilestonePtr>& Milestones() const { return milestones; }
  const std::vector<MilestonePtr>& ClaimedMilestones() const { return claimedMilestones; }  // objects of Milestones
  bool IsClaimed(const TrophyRoadMilestoneWrapper& milestone) const;

  const MilestonePtr& CurrentMilestone() const { return currentMilestone; }  // the last one reached, at first the first
  const MilestonePtr& NextMilestone() const { return nextMilestone; }
  const MilestonePtr& CurrentArenaMilestone() const { return currentArenaMilestone; }  // likewise, of the stadiums
  const MilestonePtr& NextArenaMilestone() const { return nextArenaMilestone; }
  int32_t NumberOfUnclaimedMilestones() const { return numberOfUnclaimedMilestones; }  // before the next stadium
  int32_t CurrentStadiumLevel() const;                                                 // of those claimed; at least 1
  MilestonePtr TransferCenterMilestone() const;                             // null where none opens the transfers
  MilestonePtr MilestoneWith(Communication::NewFeatureType feature) const;  // null where none opens it

  // Does nothing for one that is already claimed. The popup shows what it gave; the callback learns whether the server
  // has given it.
  using Claimed = base::Callback<void(bool isSuccess)>;
  void ClaimMilestone(int64_t fans, bool openPopup, Claimed onClaim = {});

  // For answers to other requests: nothing for null.
  void UpdateTrophyRoadProgress(const std::shared_ptr<Communication::TrophyRoadProgress>& progress);
  void DisplayMultipleMilestoneRewards(
      const std::vector<std::shared_ptr<Communication::ClaimedTrophyRoadMilestone>>& milestones);

  // For developers.
  static void ClaimTrophyRoadMilestone(int64_t fans);
  static void UnlockNewFeature(Communication::NewFeatureType newFeatureType);
  static void AddFans(int32_t fansToAdd);

  void InitializeWithLoginResponse(const LoginResponse& loginResponse) override;
  void Subscribe() override;

 private:
  using Response = std::shared_ptr<Communication::ClaimTrophyRoadRewardResponse>;

  void OnProgress(const std::shared_ptr<Communication::TrophyRoadProgress>& progress);
  void SetTrophyModelDefinition(const Communication::TrophyRoadSettings& settings);
  void FindMilestones();
  void CountUnclaimedMilestones();
  void UnlockFeatures() const;
  void OnClaimTrophyRoadMilestone(const Response& response, bool openPopup);
  static void DisplayMilestoneRewards(const Communication::ClaimedTrophyRoadMilestone& claimed);
  static void TrackTrophyRoadMilestone(const TrophyRoadMilestoneWrapper& milestone);

  int64_t fans = 0, maxFans = 0;
  std::vector<MilestonePtr> milestones;
  std::vector<MilestonePtr> claimedMilestones;
  std::map<int64_t, MilestonePtr> milestonesByFans;
  MilestonePtr currentMilestone, nextMilestone, currentArenaMilestone, nextArenaMilestone;
  int32_t numberOfUnclaimedMilestones = 0;
};

}  // namespace model
