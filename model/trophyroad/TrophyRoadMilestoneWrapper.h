#pragma once

#include "wire/messages/TrophyRoad.h"
#include "wire/messages/Users.h"

namespace model {

// A milestone of the trophy road. It owns the stretch from halfway to the one before it to halfway to the one behind.
class TrophyRoadMilestoneWrapper {
 public:
  explicit TrophyRoadMilestoneWrapper(std::shared_ptr<const Communication::TrophyRoadMilestone> milestone,
                                      int64_t previousFans = 0, int64_t nextFans = 0);

  int64_t Fans() const { return milestone->fans; }
  int64_t StartFans() const { return startFans; }
  int64_t EndFans() const { return endFans; }
  const std::shared_ptr<Communication::TrophyRoadStadium>& Stadium() const { return milestone->stadium; }
  bool IsStadium() const { return Stadium() != nullptr; }
  const std::vector<std::shared_ptr<Communication::RewardContent>>& Rewards() const { return milestone->rewards; }
  std::vector<Communication::NewFeatureType> FeatureRewards() const;

  bool IsReached(int64_t currentFans) const { return currentFans >= Fans(); }
  float CalculatePercentage(int64_t currentFans) const;  // of the stretch, 0 to 100; the milestone itself is at 50
  float CalculateMaxPercentage(int64_t maxFans) const;   // likewise, but evenly over the whole stretch

  // What analytics call the rewards, and how much there is.
  std::string TrackingRewardType() const;
  int64_t TrackingAmount() const;

 private:
  std::shared_ptr<const Communication::TrophyRoadMilestone> milestone;
  int64_t startFans;
  int64_t endFans;
};

// A milestone that the user has just claimed, and what it gave him.
struct TrophyRoadClaimedMilestoneWrapper {
  explicit TrophyRoadClaimedMilestoneWrapper(const Communication::ClaimedTrophyRoadMilestone& claimed);

  TrophyRoadMilestoneWrapper milestone;
  std::shared_ptr<Communication::GainedRewardInfo> reward;
};

struct TrophyRoadExtensions {
  static std::string GetBadgeSrc(Communication::NewFeatureType newFeatureType);  // the path of a picture
};

}  // namespace model
