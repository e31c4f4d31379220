/*
 * Keeps two snapshots of the user's quests, the current and the one before, and finds progress by
 * comparing them. Login sets both to the same snapshot; after that, broadcasts, claim answers and
 * the developer calls all go through UpdateQuestData, which moves the current one back and tells
 * the listeners. They can then ask UpdatedQuests for the difference. Claims and goals go to the
 * server, and progress is never counted here.
 */
#include "model/quests/QuestsModel.h"

#include "base/Checked.h"
#include "communication/handlers/Matches.h"
#include "communication/handlers/Quests.h"
#include "core/QvLog.h"
#include "model/matches/GoalUtil.h"
#include "model/rewards/RewardWrappers.h"
#include "model/squad/RiggedPlayerWrapper.h"
#include "model/squad/SquadModel.h"
#include "model/tutorials/TutorialModel.h"
#include "model/wallet/WalletModel.h"
#include "wire/messages/Login.h"

namespace model {
namespace {

using Communication::ActionTag;

// Tags add up, except that the two top corners exclude each other. A goal from 27 m carries both
// MoreThan25m and MoreThan20m.
std::vector<ActionTag> TagsOf(const QuestsModel::GoalActionData& goal) {
  std::vector<ActionTag> tags;
  if (GoalUtil::IsInBox(goal.shootingPosition)) tags.push_back(ActionTag::FromTheBox);
  if (GoalUtil::IsTopCorner(goal.ballPosition, true))
    tags.push_back(ActionTag::TopLeftCorner);
  else if (GoalUtil::IsTopCorner(goal.ballPosition, false))
    tags.push_back(ActionTag::TopRightCorner);
  // The assisting position counts only with a valid assisting player, so that is tested first.
  if (goal.assistingPlayer.IsValid() && GoalUtil::IsFromCross(goal.assistingPosition, goal.shootingPosition))
    tags.push_back(ActionTag::AfterCrossFromTheSide);

  // Height is left out: the distance is measured along the ground. With 18 in x and 24 in z it is
  // 30, and since the bounds are inclusive, all three distance tags are given.
  const auto way = GoalUtil::OpponentGoalPosition - goal.shootingPosition;
  const float distance = std::hypot(way.x, way.z);
  if (distance >= 30) tags.push_back(ActionTag::MoreThan30m);
  if (distance >= 25) tags.push_back(ActionTag::MoreThan25m);
  if (distance >= 20) tags.push_back(ActionTag::MoreThan20m);
  return tags;
}

void Compare(const QuestListWrapper& old, const QuestListWrapper& now,
             std::vector<QuestsModel::UpdatedQuestData>& updated) {
  for (const auto& entry : now.entries) {
    // Quests are matched by id, not by place, so a reordered list does no harm. One that is new in
    // the list has nothing to compare with and isn't reported, nor is one whose progress stayed or
    // fell.
    const auto before = old.Find(entry->id);
    if (before && before->quest->currentProgress < entry->quest->currentProgress)
      updated.push_back({.questId = entry->id,
                         .quest = entry->quest,
                         .previousProgress = before->quest->currentProgress,
                         .isDailyQuest = now.isDaily});
  }
}

void CompareFeatured(const std::shared_ptr<const FeaturedPlayerQuestEntryWrapper>& old,
                     const std::shared_ptr<const FeaturedPlayerQuestEntryWrapper>& now,
                     std::vector<QuestsModel::UpdatedQuestData>& updated) {
  // Progress here is the number of collected players. Going from 2 to 3 gives one update; a quest
  // that was complete before gives none.
  if (!old || !now || old->collectedPlayers.size() >= now->collectedPlayers.size() || old->IsCompleted()) return;
  updated.push_back({.questId = now->id,
                     .featuredQuestData = QuestsModel::FeaturedQuestData{
                         .featuredQuest = old,
                         .collectedPlayer = FindDifferentPlayer(&old->collectedPlayers, &now->collectedPlayers),
                         .isCompleted = now->IsCompleted()}});
}

}  // namespace

void QuestsModel::InitializeWithLoginResponse(const LoginResponse& loginResponse) {
  // This comes before the early return, so that a change of owner clears the old quests even when
  // the response brings none.
  if (owner.ChangesWith(loginResponse)) questData = oldQuestData = nullptr;
  if (!loginResponse.quests) return;
  // Both point to the same snapshot, so UpdatedQuests stays empty until the first update after
  // login.
  questData = oldQuestData = std::make_shared<QuestDataWrapper>(*loginResponse.quests);
  Hear(communication::Handlers::QuestBroadcast, &QuestsModel::UpdateQuestData);
  DispatchModelUpdated();
}

void QuestsModel::UpdateQuestData(const std::shared_ptr<Communication::QuestData>& quests) {
  if (!quests) return;
  // Both snapshots have to be in place before the dispatch, since listeners compare them. If
  // progress goes from 2 to 3, the update reports 2 as previous; a further update that still says
  // 3 reports nothing.
  oldQuestData = std::exchange(questData, std::make_shared<QuestDataWrapper>(*quests));
  DispatchModelUpdated();
}

bool QuestsModel::HasClaimedAllMilestones() const {
  return questData && questData->dailyQuests->HasClaimedAllMilestones() &&
         questData->weeklyQuests->HasClaimedAllMilestones();
}

std::vector<QuestsModel::UpdatedQuestData> QuestsModel::UpdatedQuests() const {
  std::vector<UpdatedQuestData> updated;
  // An old snapshot implies a current one, so this single test covers both. The old one is null
  // when the first quests come by an update instead of the login.
  if (!oldQuestData) return updated;
  Compare(*oldQuestData->dailyQuests, *questData->dailyQuests, updated);
  Compare(*oldQuestData->weeklyQuests, *questData->weeklyQuests, updated);
  CompareFeatured(oldQuestData->weeklyQuests->featuredPlayerQuestEntry,
                  questData->weeklyQuests->featuredPlayerQuestEntry, updated);
  return updated;
}

void QuestsModel::ClaimQuest(const std::string& questId, Claimed onClaim) {
  communication::Handlers::ClaimQuest.Send({.id = questId},
                                           [this, onClaim](const auto& response) { OnClaimed(response, onClaim); });
}

void QuestsModel::ClaimMilestone(bool isDaily, Claimed onClaim) {
  const auto list = questData ? isDaily ? questData->dailyQuests : questData->weeklyQuests : nullptr;
  const auto milestone = list ? list->FirstClaimableMilestone() : nullptr;
  // With nothing to claim, the callback runs at once, before this method returns, and no request
  // is sent.
  if (!milestone) {
    if (onClaim) onClaim(nullptr);
    return;
  }
  // A milestone has no id: the server is told its points and which list it belongs to.
  communication::Handlers::ClaimQuestMilestone.Send(
      {.points = milestone->points, .isDaily = isDaily},
      [this, onClaim](const auto& response) { OnClaimed(response, onClaim); });
}

template <class Response>
void QuestsModel::OnClaimed(const std::shared_ptr<Response>& response, const Claimed& onClaim) {
  // An answer without quest data counts as a failure, and then neither the wallet nor the quests
  // change.
  const bool isSuccess = response && response->questData;
  if (isSuccess) {
    // The wallet goes first because UpdateQuestData notifies listeners, who then find the new
    // balance already there. The callback comes last and sees both updated.
    WalletModel::Instance().UpdateWallet(response->wallet);
    UpdateQuestData(response->questData);
  }
  if (onClaim) onClaim(isSuccess ? std::make_shared<GainedRewardInfoWrapper>(response->reward) : nullptr);
}

std::optional<Communication::GoalAction> QuestsModel::SendUsersGoalAction(const GoalActionData& goal) {
  if (!TutorialModel::Instance().IsEverythingFinished()) return std::nullopt;
  const auto players = SquadModel::Instance().PlayersOnPitchIds();
  // A player's number in the team is an index into the ids on the pitch. With 11 ids, number 11
  // gives an empty id, as does an invalid player; a negative number turns into a huge one by the
  // cast and fails the same bound.
  const auto idOf = [&players](football::PlayerId player) {
    const auto place = size_t(player.PlayerIdInTeam());
    return player.IsValid() && place < players.size() ? players[place] : "";
  };
  Communication::GoalAction action{
      .scorerPlayerId = idOf(goal.shootingPlayer),
      .assistantPlayerId = idOf(goal.assistingPlayer),
      .tags = TagsOf(goal),
      .minute = goal.minute,
      .formation = SquadModel::Instance().Formation(),
      .playersWhoPlayIds = players,
      .matchType = goal.matchType,
  };
  std::string names;
  for (const ActionTag tag : action.tags) names += base::ToText(tag) + ",";
  core::QvLog::Logger()->Info("Goal action tags: " + names, "Match");
  communication::Handlers::GoalAction.Send(
      action, [](const auto&) { core::QvLog::Logger()->Info("Goal action done!", "Match"); });
  // Returned without waiting for the server, so it tells what was sent, not that it was accepted.
  return action;
}

void QuestsModel::ClearUserProgress() {
  // The answer replaces the quests just as a broadcast would, so the old progress remains as the
  // previous snapshot.
  communication::Handlers::ClearUserQuestProgress.Send({}, {&Instance(), &QuestsModel::UpdateQuestData});
}

void QuestsModel::NextQuestSequence() { communication::Handlers::NextQuestSequence.Send({}); }

void QuestsModel::FillProgressForAllQuests(int32_t numberToFullProgress) {
  communication::Handlers::FillProgressForAllQuests.Send({.numberToFullProgress = numberToFullProgress},
                                                         {&Instance(), &QuestsModel::UpdateQuestData});
}

}  // namespace model
