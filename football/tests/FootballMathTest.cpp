#include "football/match/FootballMath.h"

#include <gtest/gtest.h>

#include <bit>

#include "base/Exception.h"
#include "football/animation/DravelPlayerConsts.h"
#include "football/animation/DravelTransform.h"
#include "football/animation/GeometryUtilities.h"
#include "football/ball/GeometryUtil.h"
#include "football/match/MatchTypes.h"
#include "football/match/PitchDescription.h"

namespace football {
namespace {

constexpr float NaN = std::numeric_limits<float>::quiet_NaN();

TEST(FootballMath, KnowsSineAndCosineToTheLastBit) {
  for (float radians = -400; radians < 400; radians += 0.0137f) {
    const auto [sine, cosine] = SinCos(radians);
    ASSERT_FLOAT_EQ(sine, float(std::sin(double(radians)))) << radians;
    ASSERT_FLOAT_EQ(cosine, float(std::cos(double(radians)))) << radians;
  }
  EXPECT_TRUE(std::isnan(Sin(NaN)));
  EXPECT_TRUE(std::isfinite(Sin(1e30f)));
}

TEST(FootballMath, KnowsAnglesToTheLastBitAllRoundAndWhereOneSideIsNothing) {
  const auto expectExact = [](float y, float x) {
    const auto exact = float(std::atan2(double(y), double(x)));
    EXPECT_EQ(std::bit_cast<uint32_t>(Atan2(y, x)), std::bit_cast<uint32_t>(exact)) << y << " " << x;
  };
  for (float angle = -3.2f; angle < 3.2f; angle += 0.0037f) expectExact(7 * std::sin(angle), 7 * std::cos(angle));
  for (const float y : {0.0f, -0.0f, 1.0f, -1.0f, 1e-38f, 1e38f})
    for (const float x : {0.0f, -0.0f, 1.0f, -1.0f, 1e-38f, 1e38f}) expectExact(y, x);
  EXPECT_TRUE(std::isnan(Atan2(NaN, 1)) && std::isnan(Atan2(1, NaN)));
}

TEST(FootballMath, TurnsInTheSensesThatItsCallersRelyOn) {
  EXPECT_FLOAT_EQ(GetAngle2D({0, 0, 1}, {1, 0, 0}), base::Pi / 2);  // with the orientation
  EXPECT_EQ(GetRotated2DDegrees({1, 5, 0}, 90), Vector3(0, 0, 1));  // against it
  EXPECT_EQ(GFUtil::ConvertOrientationToDirection(90), Vector3(1, 0, 0));
  EXPECT_EQ(GFUtil::ConvertDirectionToOrientation({-1, 0, 0}), -90);

  // From p, a quarter to the left, to q, a quarter to the right.
  const Vector3 p = {-1, 0, 1}, q = {1, 0, 1};
  EXPECT_EQ(GetClamped2D({0, 0, 2}, p, q), Vector3(0, 0, 2));
  EXPECT_EQ(GetClamped2D({1, 0, 0.5f}, p, q), q);
  EXPECT_EQ(GetClamped2D({-1, 0, 0.5f}, p, q), p);
}

TEST(FootballMath, GivesAnAnswerWhereThereIsNone) {
  EXPECT_EQ(GetNormalized({1e-20f, 0, 0}, {0, 0, 1}), Vector3(0, 0, 1));
  EXPECT_EQ(GFUtil::NormalizedClamp(NaN, 0, 2), 1);
  EXPECT_EQ(GFConsts::GetVelocity(NaN, 10, 0), 7);
  EXPECT_EQ(EnforceMaximumDeviation({}, {10, 0, 0}, 3), Vector3(7, 0, 0));
  EXPECT_EQ(EnforceMaximumDeviation({}, {10, 0, 0}, 12), Vector3());
}

TEST(FootballMath, MovesOneWayAndLooksAnother) {
  struct Case {
    SpeedCategory speed;
    float movement, look;
    bool forceForward;
    float target, direction, lookAt;
  };
  const Case cases[] = {
      {SpeedCategory::Stop, 10, 100, false, 100, 0, 0}, {SpeedCategory::Jog, 0, 100, false, 90, -90, 0},
      {SpeedCategory::Jog, 0, 100, true, 0, 0, 0},      {SpeedCategory::Walk, 145, 0, false, -35, 180, 0},
      {SpeedCategory::Run, 0, 100, false, 0, 0, 90},    {SpeedCategory::Run, 170, 0, false, -10, 180, 0},
      {SpeedCategory::Run, 170, 0, true, 170, 0, -90},  {SpeedCategory::Run, 45, 0, false, 45, 0, -90},
      {SpeedCategory::Sprint, 45, 0, false, 45, 0, 0},  {SpeedCategory::Sprint, 170, 0, false, 170, 0, -90},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(base::ToText(c.speed) + " " + std::to_string(c.movement));
    const auto angles = GFUtil::CalculateMovementAngles(c.speed, c.movement, c.look, c.forceForward);
    EXPECT_EQ(angles.targetOrientation, c.target);
    EXPECT_EQ(angles.directionAngleLocalRounded, c.direction);
    EXPECT_EQ(angles.lookAtAngleLocal, c.lookAt);
  }
}

TEST(DravelPlayerConsts, PutsSpeedsIntoBandsWithAndWithoutTheBall) {
  using namespace DravelPlayerConsts;
  using enum SpeedCategory;
  const std::tuple<float, SpeedCategory, SpeedCategory> cases[] = {
      {0.5f, Stop, Stop}, {0.51f, Walk, Walk}, {1.6f, Walk, Jog},       {2, Walk, Jog},       {3.5f, Jog, Jog},
      {5, Run, Run},      {5.5f, Run, Sprint}, {6.01f, Sprint, Sprint}, {-1, Sprint, Sprint}, {NaN, Sprint, Sprint}};
  for (const auto& [speed, running, dribbling] : cases) {
    EXPECT_EQ(GetSpeedCategory(speed, false), running) << speed;
    EXPECT_EQ(GetSpeedCategory(speed, true), dribbling) << speed;
  }
  for (bool isDribble : {false, true})
    EXPECT_EQ(GetRangeForRunSpeed(Run, isDribble), AllRanges[size_t(GetRangeIdForRunSpeed(Run, isDribble))]);
  EXPECT_EQ(GetRangeForRunSpeed(Walk, true), Range(1.5f, 3.5f));
  EXPECT_THROW(GetRangeForRunSpeed(SpeedCategory(5), true), base::IndexOutOfRangeException);
  EXPECT_EQ(GetKickSpeedRangeIndex(65.5f), -1);
  EXPECT_FLOAT_EQ(GetBallContactRangeForHeightIndex(4).minValue, 0.77f);
}

TEST(DravelPlayerConsts, TouchesTheBallMoreOftenInTurns) {
  using DravelPlayerConsts::GetDribbleTime;
  using enum SpeedCategory;
  EXPECT_FLOAT_EQ(GetDribbleTime(Stop, 0, Sprint, 30), 0.4f);
  EXPECT_FLOAT_EQ(GetDribbleTime(Run, 0, Jog, 170), 0.875f);
  EXPECT_FLOAT_EQ(GetDribbleTime(Run, 0, Run, 90), 0.71f / 1.2f);
}

TEST(DravelTransform, TurnsFirstAndThenMovesAlongTheNewFacing) {
  DravelTransform player = {{1, 0, 2}, 170};
  player.ApplyDeltaMotion({0, 3, 1}, 100);
  EXPECT_EQ(player.orientation, -90);
  EXPECT_EQ(player.position, Vector3(0, 0, 2));
  EXPECT_EQ((DravelTransform{{1, 0, 2}, 90}.ToString()), "(1.000, 0.000, 2.000):90.00");
  EXPECT_EQ(player.Matrix().Point({0, 0, 1}), Vector3(-1, 0, 2));

  EXPECT_EQ(GeometryUtilities::CalculateClosestPointOnSegment({5, 1, 0}, {}, {0.03f, 0, 0}), Vector3());
  EXPECT_EQ(GeometryUtilities::CalculateNormalToLine({5, 1, 0}, {}, {2, 0, 0}), Vector3(0, -1, 0));
  EXPECT_ANY_THROW(GeometryUtilities::CalculateProjectionOntoLine({5, 1, 0}, {}, {0.03f, 0, 0}));
}

TEST(GeometryUtil, FindsCrossingsAndAnglesOverTheGround) {
  using namespace GeometryUtil;
  const Plane goalLine = Plane::Through({52.5f, 0, 0}, {1, 0, 0});
  const Vector3 path[] = {{50, 0, 0}, {53, 1, 0}, {52, 1, 2}, {54, 1, 2}};
  EXPECT_EQ(IntersectionPlaneLineSegment(goalLine, path[0], path[1]), Vector3(52.5f, 2.5f / 3, 0));
  EXPECT_EQ(IntersectionPlaneLineSegment(goalLine, path[0], {52.4f, 0, 0}), std::nullopt);
  EXPECT_EQ(IntersectionPlaneLineSegment(goalLine, path[0], {50, 0, 9}), std::nullopt);
  EXPECT_EQ(IntersectionPlaneTrajectory(goalLine, path, 3), Vector3(52.5f, 1, 2));
  EXPECT_EQ(IntersectionPlaneTrajectory(goalLine, std::span(path).first(2), 3), std::nullopt);
  EXPECT_EQ(TimeToPoint(path, {52, 0, 2}, 0.5f), 1);

  EXPECT_TRUE(PointIsInTriangle({1, 1}, {0, 0}, {2, 0}, {0, 2}));
  EXPECT_FALSE(PointIsInTriangle({1.1f, 1}, {0, 0}, {2, 0}, {0, 2}));
  EXPECT_FLOAT_EQ(SignedAngle({1, 0}, {0, 1}), 90);
  EXPECT_FLOAT_EQ(SignedAngle({0, 1}, {1, 0}), -90);
  EXPECT_EQ(Angle({}, {1, 0}), 0);
  EXPECT_TRUE(AngleIsInRange(370, 0, 20));
  EXPECT_TRUE(AngleIsInRange(-350, 0, 20));
  EXPECT_FALSE(AngleIsInRange(200, 0, 20));
}

TEST(PitchDescription, NamesThePlacesOnThePitch) {
  const PitchDescription pitch;
  EXPECT_EQ(pitch.GetMyGoalPosition(1), Vector3(52.5f, 0, 0));
  EXPECT_EQ(pitch.LeftPostPosition(false), Vector3(52.5f, 0, 3.65f));
  EXPECT_EQ(pitch.RightCornerPosition(true), pitch.GetCornerPosition(CornerID::LeftFar));
  EXPECT_EQ(pitch.GetPenaltyMarkPosition(true), Vector3(-41.5f, 0, 0));
  EXPECT_TRUE(pitch.IsInsideThePenaltyBox({-36.3f, 0, 19}));
  EXPECT_FALSE(pitch.IsInsideThePenaltyBox({-36.3f, 0, 19}, false));
  EXPECT_FALSE(pitch.IsOutOfBounds({52.5f, 9, 34}));
  EXPECT_TRUE(pitch.IsOutOfBounds({52.5f, 0, 0}, 1));
  EXPECT_ANY_THROW(pitch.GetCornerPosition(CornerID::None));

  // Points in the middle between two corners or posts.
  EXPECT_EQ(pitch.GetNearestCornerPosition({}), pitch.GetCornerPosition(CornerID::RightClose));
  EXPECT_EQ(pitch.GetNearestCornerPosition({-1, 0, 0}), pitch.GetCornerPosition(CornerID::LeftFar));
  EXPECT_EQ(pitch.GetNearestPostPosition({-50, 0, 0}), Vector3(-52.5f, 0, 3.65f));
  EXPECT_EQ(pitch.GetNearestPostPosition({-50, 0, -1}), Vector3(-52.5f, 0, -3.65f));
}

}  // namespace
}  // namespace football
