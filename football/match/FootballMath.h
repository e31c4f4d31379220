#pragma once

#include <limits>

#include "football/animation/AnimationTypes.h"
#include "football/animation/Range.h"
#include "football/match/Vectors.h"

// The small geometry that the whole engine shares. Horizontal means x and z. Angles are in degrees unless a name says
// otherwise; an orientation is that of Vectors.h. No operation may be reordered: matches are replayed bit for bit.
namespace football {

// Sine, cosine and arc tangent whose last bit doesn't depend on how a compiler or C library works them out, and in a
// fraction of its time: all of the engine uses these.
struct SineCosine {
  float sine;
  float cosine;
};
SineCosine SinCos(float radians);
inline float Sin(float radians) { return SinCos(radians).sine; }
inline float Cos(float radians) { return SinCos(radians).cosine; }
float Atan2(float y, float x);

// --- Vectors -------------------------------------------------------------------------------------------------------

constexpr Vector3 Get2D(Vector3 v) { return {v.x, 0, v.z}; }
constexpr bool AreIdentical(Vector3 a, Vector3 b) { return a.x == b.x && a.y == b.y && a.z == b.z; }

// What has no direction gives the default. Rules differ in it, and it is part of them.
Vector3 GetNormalized(Vector3 v, Vector3 defaultValue = {});
Vector3 GetNormalizedMax(Vector3 v, float length);  // shortened to the length where it is longer

// Counter-clockwise as x and z are drawn on paper, which is against the sense of orientations.
Vector3 GetRotated2D(Vector3 v, float radians);
Vector3 GetRotated2DDegrees(Vector3 v, float degrees);
// In radians, from v to `test`, growing with the orientation.
float GetAngle2D(Vector3 v, Vector3 test);

// Between the two, whichever way: from 0 to 180 degrees, and 0 where one of them has no direction.
float GetAngle(Vector3 a, Vector3 b);

// v where it lies within the angle from p to q, else whichever of the two is nearer in angle.
Vector3 GetClamped2D(Vector3 v, Vector3 p, Vector3 q);
// v, drawn towards `deviant` until it is no further from it than that.
Vector3 EnforceMaximumDeviation(Vector3 v, Vector3 deviant, float maxDeviation);

bool IsInRange(float value, float min, float max);  // bounds in either order

// --- Distances, angles and speeds ----------------------------------------------------------------------------------

namespace GFUtil {

constexpr float DistHorizontalSq(Vector3 a, Vector3 b) { return (a.z - b.z) * (a.z - b.z) + (a.x - b.x) * (a.x - b.x); }
inline float DistHorizontal(Vector3 a, Vector3 b) { return std::sqrt(DistHorizontalSq(a, b)); }
constexpr bool DistHorizontalInRange(Vector3 a, Vector3 b, float threshold) {
  return DistHorizontalSq(a, b) <= threshold * threshold;
}

Vector3 RotatePointAroundPivot(Vector3 point, Vector3 pivot, Vector3 eulerDegrees);

float ConvertDirectionToOrientation(Vector3 direction);
float ConvertDirectionToOrientation(Vector3 from, Vector3 to);
Vector3 ConvertOrientationToDirection(float orientation);

bool IsLocalDirectionSidestep(float direction);
bool IsLocalDirectionBack(float direction);

float Curve(float source, float bias = 1);  // eases from 0 to 1; the bias says how much
// How far the value lies between the bounds, from 0 to 1. NaN counts as the upper bound.
float NormalizedClamp(float value, float min, float max);
float ModulateIntoRange(float min, float max, float value);

// Speeds in m/s and their categories, as the AI has them. There is no walk between standing and jogging.
float RangeVelocity(float velocity);
SpeedCategory FloatToEnumVelocity(float velocity);
float EnumToFloatVelocity(SpeedCategory category);

// Whether the way to the target leads across the pitch rather than forward.
bool NeedDefendingMovement(float mySide, Vector3 position, Vector3 target);

// How a player moves one way and looks another: a walk or jog may go sideways or backwards, while a run faces its way
// and turns the head.
struct MovementAngles {
  float targetOrientation = 0;
  float directionAngleLocalRounded = 0;  // 0, 90, -90 or 180
  float lookAtAngleLocal = 0;
};
MovementAngles CalculateMovementAngles(SpeedCategory speed, float movementDirectionAngle, float lookDirectionAngle,
                                       bool forceForward);
MovementAngles CalculateMovementAngles(SpeedCategory speed, Vector3 movementDirection, Vector3 lookDirection,
                                       bool forceForward);

}  // namespace GFUtil

// --- The AI's speeds -----------------------------------------------------------------------------------------------

// They are not those of the animation engine (DravelPlayerConsts.h).
namespace GFConsts {

constexpr float hysteresis = 0.5f;
constexpr float idleVelocity = 0;
constexpr float walkVelocity = 1;
constexpr float dribbleVelocity = 4;
constexpr float runVelocity = 5;
constexpr float sprintVelocity = 7;
constexpr float idleDribbleSwitch = 1.8f;
constexpr float dribbleRunSwitch = 4.2f;
constexpr float runSprintSwitch = 6;
constexpr float distanceToVelocityMultiplier = 2.6f;
constexpr float defaultTouchOffset = 80;
constexpr float standingStillSpeedThreshold = 1;
constexpr int32_t ballPredictionDuration_ms = 3000;
constexpr float ballDistanceOptimizeThreshold = 10;
constexpr int32_t playerNum = 11;
constexpr int32_t defaultTouchOffset_ms = 80;
constexpr int32_t temporalSmoother_history_ms = 20;

// A player keeps his category until his speed leaves its range. Throws for Walk, which has none.
Range RangeWithHysteresis(SpeedCategory category);

// The speed with which a player sets out for a point at that distance. He who leads the attack starts slowly.
float GetVelocity(float distance, float currentTime, float dynamicRoleMindset, bool isUrgent = false);

}  // namespace GFConsts

}  // namespace football
