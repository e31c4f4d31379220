/*
 * Checks the trophy road on two levels. A milestone wrapper alone computes how far its stretch of
 * the road is filled and how its rewards are named for analytics. The TrophyRoadModel singleton
 * takes the milestones at login and then progress updates, from which it derives the current and
 * next milestones, the arenas and the unclaimed rewards. It also unlocks features in UserModel, so
 * the fixture logs a user in first.
 */
#include <gmock/gmock.h>

#include "content/tests/ContentWorld.h"
#include "model/trophyroad/TrophyRoadModel.h"
#include "model/user/UserModel.h"
#include "wire/messages/Login.h"
#include "wire/messages/Packs.h"
#include "wire/messages/Rewards.h"
#include "wire/messages/Training.h"
#include "wire/messages/Wallet.h"

namespace model {
namespace {

using Communication::New;
using Communication::NewFeatureType;
using Communication::RewardContent;
using Communication::TrophyRoadMilestone;

std::shared_ptr<RewardContent> Cards(Communication::TrainingXp_TrainingXpType type,
                                     Communication::TrainingXp_TrainingXpAmount amount) {
  return New<RewardContent>({.trainingXpReward = New<Communication::TrainingXp>({.type = type, .amount = amount})});
}
std::shared_ptr<RewardContent> Money(int64_t hard, int64_t soft) {
  return New<RewardContent>({.type = Communication::RewardContent_RewardType::Currency,
                             .wallet = New<Communication::Wallet>({.hardCurrency = hard, .softCurrency = soft})});
}

TEST(TrophyRoadMilestone, OwnsTheRoadHalfwayToItsNeighbours) {
  // The neighbours are at 0 and 300, so this milestone owns the road from 50 to 200 and lies at 50
  // percent of it. The halves differ in length: 75 is halfway from 50 to 100 and gives 25, and 150
  // is halfway from 100 to 200 and gives 75.
  const TrophyRoadMilestoneWrapper milestone(New<TrophyRoadMilestone>({.fans = 100}), 0, 300);
  for (const auto& [fans, percentage] : {std::pair(49, 0), {75, 25}, {100, 50}, {150, 75}, {200, 100}, {201, 100}})
    EXPECT_EQ(milestone.CalculatePercentage(fans), percentage) << fans;
  // CalculatePercentage would be past 60 for 125 fans, but this one stays at the milestone itself.
  EXPECT_EQ(milestone.CalculateMaxPercentage(125), 50);

  // The first milestone equals its lower neighbour, so its lower half has no length. It starts at
  // 50 percent, and 25 of the 50 fans up to the middle add 25.
  const TrophyRoadMilestoneWrapper first(New<TrophyRoadMilestone>({.fans = 0}), 0, 100);
  EXPECT_EQ(first.CalculatePercentage(0), 50);
  EXPECT_EQ(first.CalculatePercentage(25), 75);
  // The last one has no length above it, so one fan more fills it completely.
  const TrophyRoadMilestoneWrapper last(New<TrophyRoadMilestone>({.fans = 100}), 0, 100);
  EXPECT_EQ(last.CalculatePercentage(100), 50);
  EXPECT_EQ(last.CalculatePercentage(101), 100);
}

TEST(TrophyRoadMilestone, NamesItsRewardsForAnalytics) {
  using enum Communication::TrainingXp_TrainingXpType;
  using enum Communication::TrainingXp_TrainingXpAmount;
  using Type = Communication::PackInfo_PackType;
  const auto pack = [](Type type) {
    return New<RewardContent>({.type = Communication::RewardContent_RewardType::Pack,
                               .packReward = New<Communication::PackInfo>({.type = type})});
  };
  struct Case {
    std::vector<std::shared_ptr<RewardContent>> rewards;
    const char* type;
    int64_t amount;
  };
  // Amounts of the same kind are added up, 100 + 200 = 300, and cards of different types share the
  // general name "txp". When a wallet has both currencies, the hard one is reported and the soft
  // one ignored. A pack counts as 1.
  for (const auto& [rewards, type, amount] : {Case{{Cards(Goalkeeper, Xp100), Cards(Goalkeeper, Xp200)}, "gk_txp", 300},
                                              {{Cards(Goalkeeper, Xp100), Cards(Defending, Xp100)}, "txp", 200},
                                              {{Money(0, 500)}, "soft_currency", 500},
                                              {{Money(5, 500)}, "hard_currency", 5},
                                              {{pack(Type::Free)}, "Free", 1},
                                              {{pack(Type::ShopPlatinum)}, "legendary_pack", 1},
                                              {{}, "", 0}}) {
    const TrophyRoadMilestoneWrapper milestone(New<TrophyRoadMilestone>({.rewards = rewards}));
    EXPECT_EQ(milestone.TrackingRewardType(), type);
    EXPECT_EQ(milestone.TrackingAmount(), amount) << type;
  }
}

struct TrophyRoadTest : testing::Test {
  TrophyRoadTest() {
    UserModel::Instance().InitializeWithLoginResponse(
        {.userData = New<Communication::UserData>({.UserId = 1, .RegistrationDate = "2026-01-01T00:00:00Z"})});
  }

  // A stadium level of 0 stands for a milestone without a stadium, which is then not an arena.
  static std::shared_ptr<TrophyRoadMilestone> Milestone(int64_t fans, int32_t stadium = 0) {
    return New<TrophyRoadMilestone>(
        {.fans = fans, .stadium = stadium ? New<Communication::TrophyRoadStadium>({.level = stadium}) : nullptr});
  }
  // Sets the highest number of fans to the current one, so these tests have no user who has lost
  // fans.
  void Progress(int64_t fans, std::vector<int64_t> claimed = {}) {
    road.UpdateTrophyRoadProgress(
        New<Communication::TrophyRoadProgress>({.fans = fans, .maxFans = fans, .claimedMilestones = claimed}));
  }

  content::ContentWorld world;
  TrophyRoadModel& road = TrophyRoadModel::Instance();
};

TEST_F(TrophyRoadTest, KnowsWhereTheUserStands) {
  const auto feature = Milestone(300);
  feature->rewards = {New<RewardContent>({.type = Communication::RewardContent_RewardType::NewFeature,
                                          .newFeatureReward = NewFeatureType::TransferCenterFeature})};
  road.InitializeWithLoginResponse({.trophyRoadSettings = New<Communication::TrophyRoadSettings>(
                                        {.milestones = {Milestone(50, 1), Milestone(100), Milestone(200, 2), feature,
                                                        Milestone(400, 3), Milestone(500)}}),
                                    .trophyRoadProgress = New<Communication::TrophyRoadProgress>({.fans = 10})});
  const auto& all = road.Milestones();
  // With 10 fans he hasn't reached the first milestone at 50, yet it is the current one, and so
  // there is always one to show.
  EXPECT_EQ(road.CurrentMilestone(), all[0]);
  EXPECT_EQ(road.NextMilestone(), all[1]);
  EXPECT_EQ(road.NumberOfUnclaimedMilestones(), 0);
  EXPECT_EQ(road.TransferCenterMilestone(), all[3]);

  // There is no milestone at 77, so of these four claims three are kept.
  Progress(320, {50, 200, 300, 77});
  EXPECT_EQ(road.CurrentMilestone(), all[3]);
  EXPECT_EQ(road.NextMilestone(), all[4]);
  // Arenas are the milestones with a stadium. At 320 fans the last one passed is at 200 and the
  // next is at 400, though the milestone at 300 lies between.
  EXPECT_EQ(road.CurrentArenaMilestone(), all[2]);
  EXPECT_EQ(road.NextArenaMilestone(), all[4]);
  // Four milestones are reached, 50 to 300, and the one at 100 is not claimed.
  EXPECT_EQ(road.NumberOfUnclaimedMilestones(), 1);
  EXPECT_EQ(road.CurrentStadiumLevel(), 2);
  EXPECT_EQ(road.ClaimedMilestones().size(), 3u);
  // The milestone at 300 carries this feature, and the user has now reached and claimed it.
  EXPECT_THAT(UserModel::Instance().Data()->unlockedFeatures,
              testing::ElementsAre(int32_t(NewFeatureType::TransferCenterFeature)));

  Progress(900);
  EXPECT_EQ(road.NextMilestone(), nullptr);
  EXPECT_EQ(road.NextArenaMilestone(), nullptr);
  // This update names no claims, but the three earlier ones still count: six milestones are
  // reached, and those at 100, 400 and 500 are open.
  EXPECT_EQ(road.NumberOfUnclaimedMilestones(), 3);
}

}  // namespace
}  // namespace model
