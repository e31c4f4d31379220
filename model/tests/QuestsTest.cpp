#include "model/quests/QuestsModel.h"

#include <gmock/gmock.h>

#include "communication/handlers/Quests.h"
#include "communication/session/Handlers.h"
#include "content/tests/ContentWorld.h"
#include "model/rewards/RewardWrappers.h"
#include "model/squad/RiggedPlayerWrapper.h"
#include "wire/messages/Login.h"

namespace model {
namespace {

namespace Handlers = communication::Handlers;
using Communication::New;
using testing::ElementsAre;
using testing::IsEmpty;

struct QuestsTest : testing::Test {
  QuestsTest() { Handlers::Register(); }
  ~QuestsTest() override { communication::Session::ClearSessionFactory(); }

  struct Task {
    const char* id;
    int32_t target;
    int32_t progress;
    bool isClaimed = false;
  };
  static std::shared_ptr<Communication::QuestList> List(const std::vector<Task>& tasks, int32_t progress = 0,
                                                        int32_t claimedMilestones = 0) {
    const auto list = New<Communication::QuestList>({.currentProgress = progress});
    for (const Task& task : tasks)
      list->entries.push_back(New<Communication::QuestEntry>(
          {.id = task.id,
           .quest = New<Communication::Quest>(
               {.target = task.target, .currentProgress = task.progress, .claimed = task.isClaimed})}));
    for (const int32_t points : {10, 20, 40})
      list->milestones.push_back(
          New<Communication::QuestProgressMilestone>({.points = points, .claimed = claimedMilestones-- > 0}));
    return list;
  }
  static std::shared_ptr<Communication::RiggedPlayer> Player(const char* name) {
    return New<Communication::RiggedPlayer>({.lastName = name});
  }

  content::ContentWorld world;
};

TEST_F(QuestsTest, StandInTheOrderOfTheScreen) {
  const auto list = List({{"a", 3, 3, true}, {"b", 3, 1}, {"c", 3, 3, true}, {"d", 10, 12}}, 20, 1);
  list->featuredPlayerQuestEntry = New<Communication::FeaturedPlayerQuestEntry>(
      {.id = "stars", .players = {Player("x"), Player("y")}, .collectedPlayers = {Player("y")}});
  const QuestListWrapper quests(*list, false);
  std::string order;
  for (const auto& entry : quests.entries) order += entry->id;
  EXPECT_EQ(order, "bdac");
  EXPECT_EQ(quests.GetQuestIndex("stars"), 0);
  EXPECT_EQ(quests.GetQuestIndex("d"), 2);
  EXPECT_EQ(quests.ClaimableQuestsCount(), 0) << "12 of 10 isn't complete, and a star is missing";
  EXPECT_EQ(quests.FirstClaimableMilestone()->points, 20);
  EXPECT_TRUE(quests.milestones[2]->isNextToComplete && !quests.milestones[1]->isNextToComplete);

  list->featuredPlayerQuestEntry->collectedPlayers.push_back(Player("x"));
  EXPECT_TRUE(QuestDataWrapper({.daily = List({}), .weekly = list}).ClaimableQuest()->id == "stars");
  list->featuredPlayerQuestEntry->claimed = true;
  EXPECT_EQ(QuestListWrapper(*list, false).GetQuestIndex("stars"), 4);
  EXPECT_EQ(QuestListWrapper(*list, false).GetQuestIndex("d"), 1);
}

TEST_F(QuestsTest, TellWhatMovedForwardSinceTheLastTime) {
  QuestsModel& model = QuestsModel::Instance();
  const auto stars = New<Communication::FeaturedPlayerQuestEntry>(
      {.id = "stars", .players = {Player("x"), Player("y"), Player("z")}, .collectedPlayers = {Player("x")}});
  const auto weekly = List({{"w", 5, 5}});
  weekly->featuredPlayerQuestEntry = stars;
  IGameModel::LoginResponse login = {
      .userInfo = New<Communication::UserInfo>({.userId = 1}),
      .quests = New<Communication::QuestData>({.daily = List({{"a", 3, 2}, {"b", 3, 2}}), .weekly = weekly})};
  model.InitializeWithLoginResponse(login);
  EXPECT_THAT(model.UpdatedQuests(), IsEmpty());

  const auto newStars = New(*stars);
  newStars->collectedPlayers.push_back(Player("z"));
  const auto newWeekly = List({{"w", 5, 5}});
  newWeekly->featuredPlayerQuestEntry = newStars;
  Handlers::QuestBroadcast.Simulate(
      New<Communication::QuestData>({.daily = List({{"a", 3, 3}, {"b", 3, 1}, {"new", 3, 3}}), .weekly = newWeekly}));
  world.game.Frame();
  const auto updated = model.UpdatedQuests();
  ASSERT_EQ(updated.size(), 2u);
  EXPECT_EQ(updated[0].questId, "a");
  EXPECT_EQ(updated[0].previousProgress, 2);
  EXPECT_EQ(updated[1].featuredQuestData->collectedPlayer->lastName, "z");
  EXPECT_FALSE(updated[1].featuredQuestData->isCompleted);

  model.Clear();
  login.quests = nullptr;
  model.InitializeWithLoginResponse(login);
  EXPECT_TRUE(model.QuestData());
  login.userInfo = New<Communication::UserInfo>({.userId = 2});
  model.InitializeWithLoginResponse(login);
  EXPECT_FALSE(model.QuestData()) << "they are another user's";
}

TEST_F(QuestsTest, AnswerAClaimThatCannotBe) {
  int answers = 0;
  const QuestsModel::Claimed note = [&](const auto& reward) { answers += reward == nullptr; };
  QuestsModel::Instance().ClaimMilestone(true, note);  // there are no quests at all
  EXPECT_EQ(answers, 1);
}

}  // namespace
}  // namespace model
