#include <algorithm>

#include "backend/game/Quests.h"
#include "backend/game/Rewards.h"
#include "communication/session/HandlerCode.h"
#include "wire/sample/Account.h"

namespace backend {

using namespace Communication;
using communication::Handlers;

namespace {

using Contents = std::vector<std::shared_ptr<RewardContent>>;
using ClaimRoad = ClaimTrophyRoadRewardRequest;

ClaimTrophyRoadRewardResponse RoadAnswer(const Turn& turn, std::shared_ptr<ClaimedTrophyRoadMilestone> claimed) {
  return {.wallet = turn.State().wallet,
          .trophyRoadProgress = turn.State().trophyRoadProgress,
          .trainingData = turn.State().trainingData->modelData,
          .squadData = turn.State().squadData,
          .claimedMilestone = std::move(claimed)};
}

ClaimTrophyRoadRewardResponse ClaimMilestone(Turn& turn, const ClaimRoad& request) {
  TrophyRoadProgress& progress = *turn.State().trophyRoadProgress;
  for (const auto& milestone : turn.State().trophyRoadSettings->milestones) {
    if (milestone->fans != request.fans || milestone->fans > progress.maxFans) continue;
    if (std::ranges::count(progress.claimedMilestones, milestone->fans)) continue;
    progress.claimedMilestones.push_back(milestone->fans);
    return RoadAnswer(
        turn, New<ClaimedTrophyRoadMilestone>({.milestone = milestone, .reward = Give(turn, milestone->rewards)}));
  }
  return RoadAnswer(turn, nullptr);
}

ClaimTrophyRoadRewardResponse AddFansAndClaim(Turn& turn, const ClaimRoad& request) {
  const auto claimed = AddFans(turn, request.fans);
  return RoadAnswer(turn, claimed.empty() ? nullptr : claimed.back());
}

ClaimTrophyRoadRewardResponse AddFansOnly(Turn& turn, const ClaimRoad& request) {
  TrophyRoadProgress& progress = *turn.State().trophyRoadProgress;
  progress.fans += request.fans;
  progress.maxFans = std::max(progress.maxFans, progress.fans);
  return RoadAnswer(turn, nullptr);
}

Contents ContentsOf(const std::shared_ptr<QuestReward>& reward) {
  return reward && reward->reward ? reward->reward->contents : Contents();
}

ClaimQuestResponse ClaimQuest(Turn& turn, const ClaimQuestRequest& request) {
  ClaimQuestResponse response = {.questData = turn.State().quests, .wallet = turn.State().wallet};
  for (const auto& list : {turn.State().quests->daily, turn.State().quests->weekly}) {
    for (const auto& entry : list->entries) {
      Quest& quest = *entry->quest;
      if (entry->id != request.id || quest.claimed || quest.currentProgress < quest.target) continue;
      quest.claimed = true;
      list->currentProgress += entry->reward->progressPoints;
      response.reward = Give(turn, ContentsOf(entry->reward));
    }
    const auto& featured = list->featuredPlayerQuestEntry;
    if (!featured || featured->id != request.id || featured->claimed) continue;
    if (featured->collectedPlayers.size() < featured->players.size()) continue;
    featured->claimed = true;
    list->currentProgress += featured->reward->progressPoints;
    response.reward = Give(turn, ContentsOf(featured->reward));
  }
  return response;
}

ClaimQuestMilestoneResponse ClaimQuestMilestone(Turn& turn, const ClaimQuestMilestoneRequest& request) {
  QuestList& list = request.isDaily ? *turn.State().quests->daily : *turn.State().quests->weekly;
  ClaimQuestMilestoneResponse response = {.questData = turn.State().quests, .wallet = turn.State().wallet};
  for (const auto& milestone : list.milestones) {
    if (milestone->points != request.points || milestone->claimed || list.currentProgress < milestone->points) continue;
    milestone->claimed = true;
    response.reward = Give(turn, milestone->reward->contents);
  }
  return response;
}

EmptyMessage OnGoal(Turn& turn, const GoalAction& goal) {
  ++turn.Wallet().goalsCurrency;
  AdvanceQuests(turn, "Quest_ScoreGoals");
  if (std::ranges::count(goal.tags, ActionTag::FromTheBox)) AdvanceQuests(turn, "Quest_ScoreFromTheBox");
  return {};
}

QuestData ClearQuests(Turn& turn, const EmptyMessage&) {
  turn.State().quests = SampleAccount(turn.now)->quests;
  return *turn.State().quests;
}

EmptyMessage NextQuests(Turn& turn, const EmptyMessage& request) {
  turn.Push(Handlers::QuestBroadcast, ClearQuests(turn, request));
  return {};
}

QuestData FillQuests(Turn& turn, const FillAllQuestsProgressRequest& request) {
  int32_t left = request.numberToFullProgress;  // what each lacks in the end
  left = std::max(left, 0);
  for (const auto& list : {turn.State().quests->daily, turn.State().quests->weekly})
    for (const auto& entry : list->entries)
      entry->quest->currentProgress = std::max(entry->quest->target - left, entry->quest->currentProgress);
  return *turn.State().quests;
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

void AdvanceQuests(const Turn& turn, std::string_view descriptionKey) {
  bool hasChanged = false;
  for (const auto& list : {turn.State().quests->daily, turn.State().quests->weekly})
    for (const auto& entry : list->entries) {
      Quest& quest = *entry->quest;
      if (quest.descriptionKey != descriptionKey || quest.currentProgress >= quest.target) continue;
      ++quest.currentProgress;
      hasChanged = true;
    }
  if (hasChanged) turn.Push(Handlers::QuestBroadcast, *turn.State().quests);
}

void AddRewardRequests(Requests& requests) {
  requests.On(Handlers::ClaimTrophyRoadReward, &ClaimMilestone);
  requests.On(Handlers::AddFansAndClaimTrophyRoadMilestones, &AddFansAndClaim);
  requests.On(Handlers::AddFans, &AddFansOnly);
  requests.On(Handlers::ClaimQuest, &ClaimQuest);
  requests.On(Handlers::ClaimQuestMilestone, &ClaimQuestMilestone);
  requests.On(Handlers::GoalAction, &OnGoal);
  requests.On(Handlers::NextQuestSequence, &NextQuests);
  requests.On(Handlers::ClearUserQuestProgress, &ClearQuests);
  requests.On(Handlers::FillProgressForAllQuests, &FillQuests);
  requests.On(Handlers::SignSponsorship, &SignSponsor);
  requests.On(Handlers::ClaimSponsorship, &ClaimSponsor);
  requests.On(Handlers::FinishDayForSponsorship, &FinishSponsorDay);
}

}  // namespace backend
