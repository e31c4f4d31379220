#pragma once

#include <string>

namespace model {

class TrophyRoadMilestoneWrapper;

// Tells analytics that the user has reached it. What else happened by the same deed has the same group.
void TrackMilestone(const TrophyRoadMilestoneWrapper& milestone, const std::string& eventGroupId);

}  // namespace model
