#pragma once

#include "football/match/PlayerId.h"
#include "football/match/Vectors.h"
#include "model/quests/QuestWrappers.h"
#include "model/state/DataOwner.h"
#include "wire/messages/Matches.h"

namespace model {

struct GainedRewardInfoWrapper;

// The user's quests as the server last told them, and what moved forward since the time before.
//
//   for (const auto& quest : QuestsModel::Instance().UpdatedQuests()) ShowToast(quest);  // at ModelUpdated
class QuestsModel : public GameModel<QuestsModel> {
 public:
  using QuestDataPtr = std::shared_ptr<const QuestDataWrapper>;

  struct FeaturedQuestData {
    std::shared_ptr<const FeaturedPlayerQuestEntryWrapper> featuredQuest;  // as it was before
    std::shared_ptr<const RiggedPlayerWrapper> collectedPlayer;            // the new one
    bool isCompleted;                                                      // now
  };

  // A quest that moved forward.
  struct UpdatedQuestData {
    std::string questId;
    std::shared_ptr<const QuestWrapper> quest;           // null for that of the featured players, which has
    std::optional<FeaturedQuestData> featuredQuestData;  // this
    int32_t previousProgress = 0;
    bool isDailyQuest = false;
  };

  // A goal of the user's side. Places are those of the pitch, in metres.
  struct GoalActionData {
    football::PlayerId shootingPlayer;
    football::PlayerId assistingPlayer;   // invalid where nobody passed
    football::Vector3 assistingPosition;  // of the pass
    football::Vector3 shootingPosition;
    football::Vector3 ballPosition;  // in the goal
    Communication::MatchType matchType = {};
    int32_t minute = 0;
  };

  const QuestDataPtr& QuestData() const { return questData; }  // null for a user without quests
  const QuestDataPtr& OldQuestData() const { return oldQuestData; }
  bool HasClaimedAllMilestones() const;
  std::vector<UpdatedQuestData> UpdatedQuests() const;

  // Null where nothing was claimed, or the server didn't answer.
  using Claimed = base::Callback<void(const std::shared_ptr<const GainedRewardInfoWrapper>& reward)>;
  void ClaimQuest(const std::string& questId, Claimed onClaim = {});
  void ClaimMilestone(bool isDaily, Claimed onClaim = {});  // the first one of the list that can be claimed

  // What was sent: nothing before all tutorials are finished.
  std::optional<Communication::GoalAction> SendUsersGoalAction(const GoalActionData& goal);

  // For developers.
  static void ClearUserProgress();
  static void NextQuestSequence();
  static void FillProgressForAllQuests(int32_t numberToFullProgress);

  void InitializeWithLoginResponse(const LoginResponse& loginResponse) override;

 private:
  void UpdateQuestData(const std::shared_ptr<Communication::QuestData>& quests);
  template <class Response>
  void OnClaimed(const std::shared_ptr<Response>& response, const Claimed& onClaim);

  QuestDataPtr questData;
  QuestDataPtr oldQuestData;
  DataOwner owner;
};

}  // namespace model
