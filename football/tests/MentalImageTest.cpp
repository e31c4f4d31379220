#include <gtest/gtest.h>

#include "football/tests/ThinkingMatch.h"

namespace football {
namespace {

struct MentalImageTest : testing::Test {
  ThinkingMatch thinking;
  AISystem& ai = thinking.AI();
};

TEST_F(MentalImageTest, ShowsPlayersAsTheyWereButNeverFarFromWhereTheyAre) {
  thinking.Place(3, {0, 0, 0}, {2, 0, 0});
  ai.Process();
  for (int tick = 0; tick < 12; ++tick) ai.Process();
  const MentalImage& image = ai.GetMentalImage(200);  // of the first tick
  const auto seen = [&](float futureSim) {
    PlayerImages images;
    image.GetTeamPlayerImages(0, images, PlayerId{5}, futureSim);
    EXPECT_EQ(images.size(), 10u) << "all but the one who is left out";
    return images[3];
  };
  thinking.Place(3, {4, 0, 0}, {0, 0, 0});
  EXPECT_NEAR(seen(0).position.x, 0.4f, 0.01f) << "0.2 s on, as he ran then";
  EXPECT_NEAR(seen(0.5f).position.x, 1.4f, 0.01f);
  thinking.Place(3, {20, 0, 0}, {0, 0, 9});
  EXPECT_NEAR(seen(0).position.x, 10, 0.01f);
  EXPECT_NEAR(Distance(seen(0).movement, {0, 0, 9}), 5, 0.01f);
  EXPECT_NEAR(image.GetPlayerImage({3}).position.x, 10, 0.01f);
}

TEST_F(MentalImageTest, ShowsTheBallOnItsOldCourseAfterAKick) {
  BallController& ball = *thinking.context.ballController;
  ball.Kick(KickDescriptor(Vector3{10, 0, 0}));
  ai.Process();
  for (int tick = 0; tick < 12; ++tick) ai.Process();
  const Vector3 onCourse = ball.GetPredictedBallPosition(0.7f);
  ball.Kick(KickDescriptor(Vector3{0, 0, 5}));
  ai.Process();
  EXPECT_LT(Distance(ai.GetMentalImage(200).GetBallPrediction(500), onCourse), 0.3f);
  ball.Kick(KickDescriptor(Vector3{-30, 0, 0}));
  ai.Process();
  const Vector3 truth = ball.GetPredictedBallPosition(1);
  EXPECT_NEAR(Distance(ai.GetMentalImage(200).GetBallPrediction(1000), truth), 10, 0.01f);
}

TEST_F(MentalImageTest, IsThatOfTheNearestTickOfTheLastHalfSecond) {
  EXPECT_ANY_THROW(ai.GetMentalImage(0));
  for (int tick = 0; tick < 40; ++tick) ai.Process();
  for (const auto& [ticks, index] : {std::pair{0.5f, 0}, {1.5f, 2}, {2.5f, 2}, {3.5f, 4}, {6, 6}, {30, 30}, {90, 30}})
    EXPECT_FLOAT_EQ(ai.GetMentalImage(TickDuration_ms * ticks).TimeStampNeg_ms(), TickDuration_ms * float(index))
        << ticks;
}

TEST(ValueHistory, AveragesTheNewestValues) {
  ValueHistory history(6000);
  EXPECT_EQ(history.GetAverage(100), 0);
  for (int i = 1; i <= 400; ++i) history.Insert(float(i));
  for (const auto& [time, average] : {std::pair{0.0f, 400.0f}, {-1, 400}, {20, 399.5f}, {-20, 0}, {9000, 221}})
    EXPECT_FLOAT_EQ(history.GetAverage(time), average) << time;  // 221: of the 359 from 42 on
}

}  // namespace
}  // namespace football
