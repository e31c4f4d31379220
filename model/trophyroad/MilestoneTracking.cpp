/*
 * Reports a reached milestone to analytics as a single event, made of the milestone's own data and
 * the user's match counts at that moment.
 */
#include "model/trophyroad/MilestoneTracking.h"

#include "model/competitions/LeagueModel.h"
#include "model/trophyroad/TrophyRoadMilestoneWrapper.h"
#include "model/user/UserModel.h"
#include "services/analytics/QvAnalytics.h"

namespace model {
namespace {

constexpr int32_t MilestoneReached = 7020;

}  // namespace

void TrackMilestone(const TrophyRoadMilestoneWrapper& milestone, const std::string& eventGroupId) {
  services::AnalyticsEvent event(MilestoneReached);
  // A stadium changes both the event type and the level; -1 marks a milestone without one.
  event.Add("event_type", milestone.IsStadium() ? "new_arena_unlocked" : "reward_milestone_unlocked")
      .Add("arena_level", milestone.IsStadium() ? milestone.Stadium()->level : -1)
      .Add("fans_amount", milestone.Fans())
      .Add("reward_type", milestone.TrackingRewardType())
      .Add("reward_amount", milestone.TrackingAmount())
      .Add("eventGroupId", eventGroupId);
  const auto &stadium = UserModel::Instance().AllStadiumMatchesStats(),
             &league = LeagueModel::Instance().AllMatchesStats();
  // Counts that aren't there are left out instead of sent as 0. The total needs both statistics,
  // so a partial sum is never reported as the total.
  if (stadium) event.Add("num_of_total_stadium_matches", stadium->matchesPlayed);
  if (stadium && league) event.Add("total_num_of_matches", stadium->matchesPlayed + league->matchesPlayed);
  services::QvAnalytics::Track(event);
}

}  // namespace model
