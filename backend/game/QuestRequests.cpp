/*
 * Makes the daily and weekly quests, counts their progress and pays for them. AdvanceQuests moves
 * the quests of a kind in both lists, and the claims turn finished quests into rewards and points,
 * which in turn reach the milestones. The overloads of Claim each work out an id and whether the
 * goal is reached, and end in the one that pays. RefreshQuests runs as time passes: it claims what
 * is left of a list that has ended, then begins the next. It needs a league that is up to date, so
 * PassTime calls AdvanceCompetitions before it.
 */
#include <algorithm>
#include <array>

#include "backend/game/Quests.h"
#include "backend/game/Rewards.h"
#include "backend/game/Rounds.h"
#include "backend/game/Squad.h"
#include "base/Checked.h"
#include "communication/handlers/Matches.h"
#include "communication/handlers/Quests.h"
#include "wire/messages/Divisions.h"
#include "wire/messages/League.h"
#include "wire/messages/Rewards.h"
#include "wire/messages/SeasonDeals.h"
#include "wire/messages/Stadium.h"
#include "world/Calendar.h"
#include "world/Prizes.h"
#include "world/Quests.h"
#include "world/Rewards.h"

namespace backend {

using namespace Communication;
namespace Handlers = communication::Handlers;

namespace {

using world::Day;

// Other kinds by turns; no two alike stand side by side.
std::shared_ptr<QuestList> NewList(const Turn& turn, bool isDaily, int64_t expiresAt) {
  const auto& prizes = isDaily ? world::DailyQuests : world::WeeklyQuests;
  const auto rewards = isDaily ? world::RewardsOfDailyQuests()
                               : world::RewardsOfWeeklyQuests(turn.account.league->divisionInfo->division);
  // A running number of the day, or of the week in which the season ends. It goes into the ids and
  // chooses the kinds.
  const int64_t period = expiresAt / (isDaily ? Day : 7 * Day);
  const auto list = New<QuestList>({.expiresAt = expiresAt});
  for (size_t i = 0; i < world::QuestsOfList; ++i) {
    // Period 10 takes the kinds 10, 12, 14 and so on, and period 11 takes 11, 13, 15, each modulo
    // their number. So the list moves on by one kind each time.
    const world::QuestKind& kind = world::QuestKinds[(size_t(period) + 2 * i) % world::QuestKinds.size()];
    const int32_t target = isDaily ? kind.daily : kind.weekly;
    list->entries.push_back(New<QuestEntry>(
        {.id = (isDaily ? "daily-" : "weekly-") + std::to_string(period) + '-' + std::to_string(i + 1),
         .quest = New<Quest>({.descriptionKey = kind.key, .target = target, .isMatchQuest = kind.isOfMatches}),
         .reward = New<QuestReward>(
             {.reward = New<RewardInfo>({.contents = {rewards.at(i)}}), .progressPoints = prizes.points})}));
    // Each quest brings the points of one step: at 10 points the steps are 10, 20, 30, and all
    // quests together reach the last. In the weekly list the featured players' quest can make up
    // for one that is missing.
    list->milestones.push_back(New<QuestProgressMilestone>(
        {.points = int32_t(i + 1) * prizes.points,
         .reward = New<RewardInfo>({.contents = {world::HardCurrency(int64_t(i + 1) * prizes.tokens)}})}));
  }
  return list;
}

// The last one is the reward for having the others.
void AddFeaturedPlayers(const Turn& turn) {
  QuestList& list = *turn.State().quests->weekly;
  const auto& featured = turn.State().seasonInformation->featuredPlayers;
  // Does nothing once the entry is there, so it can be called again at any time without losing the
  // players collected.
  if (list.featuredPlayerQuestEntry || !featured || featured->featuredPlayers.empty()) return;
  // A copy, because the last one is taken out and the season's own list has to keep him.
  auto wanted = featured->featuredPlayers;
  const auto reward = world::Signing(wanted.back());
  wanted.pop_back();
  list.featuredPlayerQuestEntry =
      New<FeaturedPlayerQuestEntry>({.id = "featured-" + std::to_string(list.expiresAt),
                                     .players = std::move(wanted),
                                     .reward = New<QuestReward>({.reward = New<RewardInfo>({.contents = {reward}}),
                                                                 .progressPoints = world::WeeklyQuests.points}),
                                     .tooltipKey = "Quest_FeaturedPlayers_Tooltip",
                                     .descriptionKey = "Quest_FeaturedPlayers"});
}

// At midnight exactly it is the next midnight, so a new list is never over at once.
int64_t EndOfDay(int64_t now) { return (now / Day + 1) * Day; }

// The weekly ones last as long as the season.
void BeginLists(const Turn& turn, bool daily, bool weekly) {
  // A reference to the account's quests, so the old lists are replaced in place. Whatever is to be
  // claimed from them has to be claimed before.
  QuestData& quests = *turn.State().quests;
  if (daily) quests.daily = NewList(turn, true, EndOfDay(turn.now));
  if (weekly) quests.weekly = NewList(turn, false, turn.account.league->expiresAt);
}

// Once collected, a player counts even if he is sold again.
void CollectFeaturedPlayers(const Turn& turn) {
  const auto& entry = turn.State().quests->weekly->featuredPlayerQuestEntry;
  if (!entry || entry->claimed) return;
  // Players are only ever added here, and the first test keeps them from being added twice.
  for (const auto& player : entry->players)
    if (!Holds(entry->collectedPlayers, *player) && Holds(turn.Squad().allPlayers, *player))
      entry->collectedPlayers.push_back(player);
}

// A quest that is claimed again has its first answer again.
std::shared_ptr<GainedRewardInfo> Claim(const Turn& turn, const std::string& id, bool& isClaimed, bool isReached,
                                        const std::shared_ptr<RewardInfo>& reward) {
  // Three cases: claimed already gives the stored answer, not reached gives none, and only the
  // third goes on to pay.
  if (isClaimed || !isReached) return isClaimed ? FirstGain(turn, id).reward : nullptr;
  isClaimed = true;
  // The right side runs first, so the Gain is looked up after Give has done its work. The same
  // reward is stored and returned.
  return FirstGain(turn, id).reward = Give(turn, reward ? reward->contents : RewardInfo().contents);
}

std::shared_ptr<GainedRewardInfo> Claim(const Turn& turn, QuestList& list, const std::string& id, bool& isClaimed,
                                        bool isReached, const QuestReward& reward) {
  // Has to come before the call below, which sets isClaimed. Points are added just where that call
  // will pay, so a repeated claim doesn't add them again.
  if (!isClaimed && isReached) list.currentProgress += reward.progressPoints;
  return Claim(turn, id, isClaimed, isReached, reward.reward);
}
std::shared_ptr<GainedRewardInfo> Claim(const Turn& turn, QuestList& list, const QuestEntry& entry) {
  Quest& quest = *entry.quest;
  // The claimed flag lies in the quest here, but in the entry itself for featured players.
  return Claim(turn, list, entry.id, quest.claimed, quest.currentProgress >= quest.target, base::Deref(entry.reward));
}
std::shared_ptr<GainedRewardInfo> Claim(const Turn& turn, QuestList& list, FeaturedPlayerQuestEntry& entry) {
  return Claim(turn, list, entry.id, entry.claimed, entry.collectedPlayers.size() >= entry.players.size(),
               base::Deref(entry.reward));
}
// Milestones bring no points of their own, so this one goes straight to the payment.
std::shared_ptr<GainedRewardInfo> Claim(const Turn& turn, const QuestList& list, QuestProgressMilestone& milestone) {
  return Claim(turn, std::to_string(list.expiresAt) + '-' + std::to_string(milestone.points), milestone.claimed,
               list.currentProgress >= milestone.points, milestone.reward);
}

// Before its quests go. Whoever has reached something and didn't claim it has it nevertheless.
void ClaimRest(const Turn& turn, QuestList& list) {
  for (const auto& entry : list.entries) Claim(turn, list, *entry);
  if (const auto& featured = list.featuredPlayerQuestEntry) Claim(turn, list, *featured);
  // Last, because the claims above add points. With 20 points and two finished quests of 10 each,
  // the milestone at 40 is reached only now.
  for (const auto& milestone : list.milestones) Claim(turn, list, *milestone);
}

ClaimQuestResponse ClaimQuest(Turn& turn, const ClaimQuestRequest& request) {
  const QuestData& quests = *turn.State().quests;
  std::shared_ptr<GainedRewardInfo> gained;
  // The user needn't say which list is meant, since the ids begin differently. An unknown id or an
  // unfinished quest leaves the reward empty.
  for (const auto& list : {quests.daily, quests.weekly}) {
    for (const auto& entry : list->entries)
      if (entry->id == request.id) gained = Claim(turn, *list, *entry);
    const auto& featured = list->featuredPlayerQuestEntry;
    if (featured && featured->id == request.id) gained = Claim(turn, *list, *featured);
  }
  return {.questData = turn.State().quests, .wallet = turn.State().wallet, .reward = gained};
}

ClaimQuestMilestoneResponse ClaimQuestMilestone(Turn& turn, const ClaimQuestMilestoneRequest& request) {
  const QuestList& list = request.isDaily ? *turn.State().quests->daily : *turn.State().quests->weekly;
  // Quests and wallet are pointers to the user's own, so the answer shows them as they are after
  // the claim below.
  ClaimQuestMilestoneResponse response = {.questData = turn.State().quests, .wallet = turn.State().wallet};
  for (const auto& milestone : list.milestones)
    if (milestone->points == request.points) response.reward = Claim(turn, list, *milestone);
  return response;
}

// Those of developers have no minute.
EmptyMessage OnGoal(Turn& turn, const GoalAction& goal) {
  auto& minutes = turn.account.season.goalMinutes;
  // A goal told twice for the same minute counts once. Goals without a minute are never noted, so
  // each of them counts.
  if (std::ranges::count(minutes, goal.minute)) return {};
  if (goal.minute > 0) minutes.push_back(goal.minute);
  ++turn.Wallet().goalsCurrency;
  AdvanceQuests(turn, "Quest_ScoreGoals");
  // Such a goal moves both kinds of quests.
  if (std::ranges::count(goal.tags, ActionTag::FromTheBox)) AdvanceQuests(turn, "Quest_ScoreFromTheBox");
  return {};
}

QuestData ClearQuests(Turn& turn, const EmptyMessage&) {
  // Both lists start over, and what was reached but not claimed in the old ones is not paid.
  BeginLists(turn, true, true);
  AddFeaturedPlayers(turn);
  return *turn.State().quests;
}

EmptyMessage NextQuests(Turn& turn, const EmptyMessage& request) {
  ClearQuests(turn, request);
  return {};
}

QuestData FillQuests(Turn& turn, const FillAllQuestsProgressRequest& request) {
  // With a target of 5 and 2 left, progress becomes 3, but someone at 4 keeps his 4. A number
  // above the target changes nothing.
  const int32_t left = std::max(request.numberToFullProgress, 0);  // what each lacks in the end
  for (const auto& list : {turn.State().quests->daily, turn.State().quests->weekly})
    for (const auto& entry : list->entries)
      entry->quest->currentProgress = std::max(entry->quest->target - left, entry->quest->currentProgress);
  return *turn.State().quests;
}

}  // namespace

void AdvanceQuests(const Turn& turn, std::string_view descriptionKey, int32_t steps) {
  // What happens in a lesson moves no quest.
  if (turn.isLesson) return;
  for (const auto& list : {turn.State().quests->daily, turn.State().quests->weekly})
    for (const auto& entry : list->entries) {
      Quest& quest = *entry->quest;
      if (quest.descriptionKey != descriptionKey || quest.currentProgress >= quest.target) continue;
      // Stops at the target: 4 of 5 and three steps more make 5.
      quest.currentProgress = std::min(quest.currentProgress + steps, quest.target);
    }
}

void RefreshQuests(const Turn& turn) {
  const QuestData& quests = *turn.State().quests;
  const bool isDayOver = quests.daily->expiresAt <= turn.now;
  // Waits until the league has its next end. Before that, the new list would take over the old
  // end, be over at once and be replaced on each call.
  const bool isSeasonOver = quests.weekly->expiresAt <= turn.now && turn.account.league->expiresAt > turn.now;
  // Before BeginLists, which drops the old lists.
  if (isDayOver) ClaimRest(turn, *quests.daily);
  if (isSeasonOver) ClaimRest(turn, *quests.weekly);
  BeginLists(turn, isDayOver, isSeasonOver);
  if (isDayOver) turn.State().stadiumData->numberOfMatchesWithPackRemaining = world::FriendliesWithPack;
  // Asked each time, not just for a new list, as the season's featured players may not have been
  // there when it began.
  AddFeaturedPlayers(turn);
  // After the entry is there, so players whom the user already owns count right away.
  CollectFeaturedPlayers(turn);
}

void AddQuestRequests(Requests& requests) {
  requests.On(Handlers::ClaimQuest, &ClaimQuest);
  requests.On(Handlers::ClaimQuestMilestone, &ClaimQuestMilestone);
  requests.On(Handlers::GoalAction, &OnGoal);
  requests.On(Handlers::NextQuestSequence, &NextQuests);
  requests.On(Handlers::ClearUserQuestProgress, &ClearQuests);
  requests.On(Handlers::FillProgressForAllQuests, &FillQuests);
}

}  // namespace backend
