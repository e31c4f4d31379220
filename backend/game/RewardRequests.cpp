/*
 * Answers the requests about the trophy road: claiming a milestone, setting the number of fans,
 * and doing both at once. ClaimMilestone and ClaimWhatClaimsItself give the rewards and change the
 * account; the handlers then build their answer from the state as it stands afterwards.
 */
#include <algorithm>

#include "backend/game/Rewards.h"
#include "communication/handlers/TrophyRoad.h"
#include "communication/session/HandlerCode.h"
#include "wire/messages/Training.h"

namespace backend {

using namespace Communication;
namespace Handlers = communication::Handlers;

namespace {

using ClaimRoad = ClaimTrophyRoadRewardRequest;

ClaimTrophyRoadRewardResponse RoadAnswer(const Turn& turn, std::shared_ptr<ClaimedTrophyRoadMilestone> claimed) {
  return {.wallet = turn.State().wallet,
          .trophyRoadProgress = turn.State().trophyRoadProgress,
          .trainingData = turn.State().trainingData->modelData,
          .squadData = turn.State().squadData,
          .claimedMilestone = std::move(claimed)};
}

// Whoever claims a milestone again learns what it gave.
ClaimTrophyRoadRewardResponse Claim(Turn& turn, const ClaimRoad& request) {
  // ClaimMilestone returns null for a milestone claimed before, so its result is ignored and the
  // answer comes from what the first claim stored.
  for (const auto& milestone : turn.State().trophyRoadSettings->milestones)
    if (milestone->fans == request.fans) ClaimMilestone(turn, milestone);
  const auto& first = FirstGain(turn, "milestone-" + std::to_string(request.fans)).milestones;
  return RoadAnswer(turn, first.empty() ? nullptr : first.front());
}

// As if the user had so many fans. The last milestone that this brings is told.
ClaimTrophyRoadRewardResponse SetFans(Turn& turn, const ClaimRoad& request) {
  constexpr int64_t Most = 1'000'000'000'000;  // matches add to them
  TrophyRoadProgress& progress = *turn.State().trophyRoadProgress;
  progress.fans = std::clamp<int64_t>(request.fans, 0, Most);
  // The maximum never falls: with 800 fans and a maximum of 900, a request for 500 leaves 500 and
  // 900. It has to be raised before ClaimWhatClaimsItself, which leads to a comparison with it.
  progress.maxFans = std::max(progress.maxFans, progress.fans);
  const auto claimed = ClaimWhatClaimsItself(turn);
  return RoadAnswer(turn, claimed.empty() ? nullptr : claimed.back());
}

ClaimTrophyRoadRewardResponse ReachMilestone(Turn& turn, const ClaimRoad& request) {
  // Taking the larger number keeps this request from lowering the fans. Where SetFans already
  // claims the milestone, Claim still finds the stored gain.
  SetFans(turn, {.fans = std::max(request.fans, turn.State().trophyRoadProgress->fans)});
  return Claim(turn, request);
}

}  // namespace

void AddRewardRequests(Requests& requests) {
  requests.On(Handlers::ClaimTrophyRoadReward, &Claim);
  requests.On(Handlers::AddFansAndClaimTrophyRoadMilestones, &ReachMilestone);
  requests.On(Handlers::AddFans, &SetFans);
}

}  // namespace backend
