#include "football/views/BodyInertia.h"

#include "football/animation/DravelAnimationController.h"
#include "football/match/FootballMath.h"
#include "football/match/Time.h"

namespace football {
namespace {

constexpr float Jump = 0.5f;          // nobody gets that far in a tick: he was put somewhere else
constexpr float ComesBackIn = 0.5f;   // seconds, about
constexpr float StrengthOfLegs = 27;  // m/s², as the quickest clips have it
constexpr float FastestReturn = 2;    // m/s, right before a touch
constexpr float Farthest = 0.3f;
constexpr float StrengthOfTurn = 6000, FastestTurnBack = 300, FarthestTurn = 40;  // degrees

}  // namespace

void BodyInertia::Motion::Tick(Vector3 step, float strength, float fastestReturn, float farthest, float comesBackIn) {
  const Vector3 newSpeed = step / TickDuration;
  const Vector3 wanted = newSpeed - speed.value_or(newSpeed);
  // Clips have a key frame in every second tick, and change their speed only then.
  const Vector3 possible = GetNormalizedMax(wanted, std::max(2 * strength * TickDuration - lastChange, 0.0f));
  lastChange = possible.Length();
  change -= wanted - possible;
  speed = newSpeed;
  constexpr float Abrupt = 3 * TickDuration;
  if (comesBackIn < Abrupt)
    change = GetNormalizedMax(offset / -std::max(comesBackIn, TickDuration), fastestReturn);
  else  // the least force that ends both offset and change by then
    change -= (offset * (6 / comesBackIn) + change * 4) * (TickDuration / comesBackIn);
  const Vector3 before = offset;
  offset = GetNormalizedMax(offset + change * TickDuration, farthest);
  change = (offset - before) / TickDuration;
}

DravelTransform BodyInertia::Follow(const DravelTransform& now, float timeToTouch) {
  const DravelTransform before = last.value_or(now);
  const bool isAnew = !last || Distance(before.position, now.position) > Jump;
  last = now;
  if (isAnew) return place = facing = {}, DravelTransform();
  const float time = timeToTouch < 0 ? ComesBackIn : std::min(timeToTouch + TickDuration, ComesBackIn);
  place.Tick(now.position - before.position, StrengthOfLegs, FastestReturn, Farthest, time);
  facing.Tick({base::DeltaAngle(before.orientation, now.orientation), 0, 0}, StrengthOfTurn, FastestTurnBack,
              FarthestTurn, time);
  return {place.offset, facing.offset.x};
}

float TimeToTouch(const DravelAnimationController& controller) {
  if (controller.PlayerId().IsGoalkeeper() && controller.HasBall()) return 0;
  return controller.IsBallContactAborted() ? -1 : controller.Playing().timeToKick;
}

DravelTransform Sum(const DravelTransform& place, const DravelTransform& offset) {
  return {place.position + offset.position, place.orientation + offset.orientation};
}

DravelTransform Lerp(const DravelTransform& from, const DravelTransform& to, float t) {
  return {base::Lerp(from.position, to.position, t), base::LerpAngle(from.orientation, to.orientation, t)};
}

}  // namespace football
