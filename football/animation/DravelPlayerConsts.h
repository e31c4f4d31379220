#pragma once

#include <array>
#include <span>

#include "football/animation/AnimationTypes.h"
#include "football/animation/Range.h"

// The vocabulary of the animation engine: how fast a category is, which category a speed is, and the bands of kick
// speed and contact height. The AI has speeds of its own (GFConsts).
namespace football::DravelPlayerConsts {

constexpr float ShortKickSpeed = 16;
constexpr float MidKickSpeedLow = 16;
constexpr float MidKickSpeedHigh = 21;
constexpr float LongKickSpeedLow = 21;
constexpr float LongKickSpeedHigh = 27;
constexpr float MaxKickSpeedLow = 27;
constexpr float MaxKickSpeedHigh = 65;

constexpr Range DefaultBallAngleRange = {-180, 180};
constexpr Range TrapFrontalBallAngleRange = {-75, 75};
constexpr Range Trap180BallAngleRange = {-75, 0};
constexpr Range TrapSideBallAngleRange = {75, 170};

// The bands that clips' metadata name by index: their order is part of the stored data.
inline constexpr auto AllRanges = std::to_array<Range>({
    {0, 0},
    // Speeds of running: stop, walk, jog, run, sprint, extreme sprint.
    {0, 0.5f},
    {0.5f, 2},
    {2, 4},
    {4, 6},
    {6, 8},
    {8, 11},
    // Speeds with the ball: stop, jog, run, sprint, extreme sprint. There is no band for a walk.
    {0, 0.5f},
    {1.5f, 3.5f},
    {3.5f, 5},
    {5, 7},
    {7, 9},
    // Heights of a contact: ground, low volley, high volley, chest, head.
    {0, 0.33f},
    {0.33f, 0.77f},
    {0.77f, 1.21f},
    {1.21f, 1.65f},
    {1.65f, 2.4f},
    // Speeds of kicks: short, mid, long, max, max in metadata, headers.
    {0, 16},
    {16, 21},
    {21, 27},
    {27, 65},
    {27, 1000},
    {5, 65},
});

constexpr std::span<const Range> PlayerSpeedRanges = std::span(AllRanges).subspan(1, 11);
constexpr std::span<const Range> PlayerLocomotionSpeedRanges = std::span(AllRanges).subspan(1, 6);
constexpr std::span<const Range> PlayerDribbleSpeedRanges = std::span(AllRanges).subspan(7, 5);
constexpr std::span<const Range> BallContactHeightRanges = std::span(AllRanges).subspan(12, 5);
constexpr std::span<const Range> KickSpeedRanges = std::span(AllRanges).subspan(17, 4);
constexpr Range PlayerHeaderKickSpeed = AllRanges[22];

inline constexpr auto TrapHeightIndexes = std::to_array<int32_t>({0, 2, 4, 6, 8});
inline constexpr auto KickHeightIndexes = std::to_array<int32_t>({0, 2, 4, 9});
inline constexpr auto GroundHeightIndexes = std::to_array<int32_t>({0});

float GetPlayerSpeed(SpeedCategory category, bool isDribbling);

// A speed between two categories is the lower one; what lies in no band is a sprint.
SpeedCategory GetSpeedCategory(float speed, bool isDribbling);

// The first band that holds the speed, or (0, 0).
Range GetRangeForRunSpeed(float speed, bool isDribble);
// By category. With the ball a walk gives the band of a jog, a jog that of a run and so on.
Range GetRangeForRunSpeed(SpeedCategory category, bool isDribble);
int32_t GetRangeIdForRunSpeed(SpeedCategory category, bool isDribble);  // its index in AllRanges
int32_t GetKickSpeedRangeIndex(float kickSpeed);                        // in KickSpeedRanges, or -1

// Heights of contacts go by index, 0.22 m apart from a ball on the grass upwards.
std::span<const int32_t> GetHeightIndexesForBallContactType(BallContactType type, bool isHighBall);
float GetBallContactHeightForHeightIndex(int32_t index);
float GetBallContactIndexForHeight(float height);
Range GetBallContactRangeForHeightIndex(int32_t index);

// Seconds between two touches of a dribble.
float GetDribbleTimeForSpeedCategory(SpeedCategory category);
float GetDribbleTime(SpeedCategory inSpeed, float inOrientation, SpeedCategory outSpeed, float outOrientation);

// How far, in degrees, a clip that doesn't turn may be off the wanted facing.
float GetTurnAngleOrientationThreshold(TurnAngleSharpness sharpness);

}  // namespace football::DravelPlayerConsts
