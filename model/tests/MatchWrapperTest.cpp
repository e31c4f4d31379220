#include "model/matches/MatchWrapper.h"

#include <gtest/gtest.h>

#include "model/matches/GoalUtil.h"
#include "wire/messages/Users.h"

namespace model {
namespace {

using Communication::New;
using enum Communication::MatchLeg;

MatchWrapper Played(Communication::MatchResult result) {
  const auto participant = [](int64_t userId) {
    return New<Communication::MatchParticipant>({.userInfo = New<Communication::UserInfo>({.userId = userId})});
  };
  return MatchWrapper({.home = participant(1), .away = participant(2), .result = New(std::move(result))});
}

TEST(MatchWrapper, JudgesResults) {
  const struct {
    int32_t home, away, penaltiesHome, penaltiesAway;
    int64_t winner;
    int32_t pointsHome, pointsAway;
    bool draw;
  } cases[] = {
      {2, 1, 0, 0, 1, 3, 0, false}, {0, 3, 0, 0, 2, 0, 3, false},
      {1, 1, 3, 4, 2, 1, 1, false}, {1, 1, 5, 4, 1, 1, 1, false},
      {2, 2, 0, 0, 2, 1, 1, true},  {2, 1, 3, 4, 2, 3, 0, false},  // the second of two matches
  };
  for (const auto& [home, away, penaltiesHome, penaltiesAway, winner, pointsHome, pointsAway, draw] : cases) {
    const auto match =
        Played({.goalsHome = home, .goalsAway = away, .penaltiesHome = penaltiesHome, .penaltiesAway = penaltiesAway});
    SCOPED_TRACE(testing::Message() << home << ":" << away << " " << penaltiesHome << ":" << penaltiesAway);
    EXPECT_EQ(match.Winner()->userInfo->userId, winner);
    EXPECT_EQ(match.result->RegularPointsForHome(), pointsHome);
    EXPECT_EQ(match.result->RegularPointsForAway(), pointsAway);
    EXPECT_EQ(match.result->IsDraw(), draw);
  }
}

TEST(MatchWrapper, LivesWithoutResultAndParticipants) {
  const MatchWrapper match({.home = New<Communication::MatchParticipant>({})});
  EXPECT_FALSE(match.IsFinished());
  EXPECT_EQ(match.Winner(), nullptr);
  EXPECT_FALSE(match.IsParticipant(1));
  EXPECT_TRUE(Played({}).IsParticipant(2));
}

TEST(MatchScore, CountsGoalsAndPenaltiesApart) {
  const MatchScore score = {1, 1, 2, 2};
  EXPECT_EQ(score.AddGoal(true, true), (MatchScore{1, 1, 3, 2}));
  EXPECT_EQ(score.AddGoal(false, false), (MatchScore{1, 2, 2, 2}));
}

TEST(GoalUtil, KnowsTheLimitsOfItsAreas) {
  EXPECT_TRUE(GoalUtil::IsInBox({40, 0, 20}));
  EXPECT_FALSE(GoalUtil::IsInBox({36, 0, 0}));
  EXPECT_FALSE(GoalUtil::IsInBox({-52, 0, 0}));
  EXPECT_TRUE(GoalUtil::IsTopCorner({52.5f, 1.5f, 2}, true));
  EXPECT_FALSE(GoalUtil::IsTopCorner({52.5f, 1.5f, 2}, false));
  EXPECT_FALSE(GoalUtil::IsTopCorner({52.5f, 1.49f, 2}, true));
  EXPECT_TRUE(GoalUtil::IsTopCorner({52.5f, 1.5f, -3.65f}, false));
  EXPECT_TRUE(GoalUtil::IsFromCross({20, 0, 25}, {45, 0, 5}));
  EXPECT_FALSE(GoalUtil::IsFromCross({12.5f, 0, 25}, {45, 0, 5}));
  EXPECT_FALSE(GoalUtil::IsFromCross({20, 0, 18}, {45, 0, 5}));
}

}  // namespace
}  // namespace model
