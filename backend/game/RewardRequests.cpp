#include <algorithm>

#include "backend/game/Rewards.h"
#include "communication/session/HandlerCode.h"

namespace backend {

using namespace Communication;
using communication::Handlers;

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
  for (const auto& milestone : turn.State().trophyRoadSettings->milestones)
    if (milestone->fans == request.fans) ClaimMilestone(turn, milestone);
  const auto& first = FirstGain(turn, "milestone-" + std::to_string(request.fans)).milestones;
  return RoadAnswer(turn, first.empty() ? nullptr : first.front());
}

// As if the user had so many fans. The last milestone that this brings is told.
ClaimTrophyRoadRewardResponse SetFans(Turn& turn, const ClaimRoad& request) {
  TrophyRoadProgress& progress = *turn.State().trophyRoadProgress;
  progress.fans = std::max<int64_t>(request.fans, 0);
  progress.maxFans = std::max(progress.maxFans, progress.fans);
  const auto claimed = ClaimWhatClaimsItself(turn);
  return RoadAnswer(turn, claimed.empty() ? nullptr : claimed.back());
}

ClaimTrophyRoadRewardResponse ReachMilestone(Turn& turn, const ClaimRoad& request) {
  SetFans(turn, {.fans = std::max(request.fans, turn.State().trophyRoadProgress->fans)});
  return Claim(turn, request);
}

const SponsorDeal* FindDeal(const Turn& turn, int32_t id) {
  const auto& deals = turn.State().sponsorDeals;
  const auto found = std::ranges::find(deals, id, &SponsorDeal::sponsorDealId);
  return found == deals.end() ? nullptr : found->get();
}

void PayTokens(const Turn& turn, int32_t tokens) {
  turn.Wallet().hardCurrency += tokens;
  turn.Push(communication::MessageCode::WALLET_BROADCAST, turn.Wallet());
}

SignSponsorResponse SignSponsor(Turn& turn, const SignSponsorRequest& request) {
  auto& active = turn.State().activeSponsorDeal;
  const SponsorDeal* const deal = FindDeal(turn, request.sponsorDealId);
  if (deal && !active) {
    PayTokens(turn, deal->tokensOnSign);
    active = New<ActiveSponsorDeal>({.sponsorDealId = deal->sponsorDealId, .daysRemaining = deal->duration});
  }
  return {.wallet = turn.State().wallet, .activeSponsorDeal = active};
}

ClaimSponsorRewardResponse ClaimSponsor(Turn& turn, const ClaimSponsorRewardRequest& request) {
  const auto& active = turn.State().activeSponsorDeal;
  const SponsorDeal* const deal = FindDeal(turn, request.sponsorDealId);
  if (deal && active && active->sponsorDealId == deal->sponsorDealId && !active->hasClaimedRewardToday) {
    active->hasClaimedRewardToday = true;
    ++active->daysLoggedInConsecutive;
    const int32_t row = deal->daysInRowForConsecutiveBonus;
    const bool hasBonus = row > 0 && active->daysLoggedInConsecutive % row == 0;
    PayTokens(turn, deal->tokensToClaimDaily + (hasBonus ? deal->consecutiveLoginBonus : 0));
  }
  return {.wallet = turn.State().wallet, .activeSponsorDeal = active};
}

SimpleResponse FinishSponsorDay(Turn& turn, const SimpleRequest&) {
  auto& active = turn.State().activeSponsorDeal;
  if (!active) return {.status = SimpleStatus::Success};
  if (const SponsorDeal* deal = FindDeal(turn, active->sponsorDealId)) PayTokens(turn, deal->tokensAutoClaimedDaily);
  active->hasClaimedRewardToday = false;
  turn.Push(Handlers::SponsorshipUpdatedBroadcast, *active);
  if (--active->daysRemaining <= 0) active = nullptr;
  return {.status = SimpleStatus::Success};
}

}  // namespace

void AddRewardRequests(Requests& requests) {
  requests.On(Handlers::ClaimTrophyRoadReward, &Claim);
  requests.On(Handlers::AddFansAndClaimTrophyRoadMilestones, &ReachMilestone);
  requests.On(Handlers::AddFans, &SetFans);
  requests.On(Handlers::SignSponsorship, &SignSponsor);
  requests.On(Handlers::ClaimSponsorship, &ClaimSponsor);
  requests.On(Handlers::FinishDayForSponsorship, &FinishSponsorDay);
}

}  // namespace backend
