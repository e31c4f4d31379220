#include "football/views/BodyInertia.h"

#include "football/animation/DravelAnimationController.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMath.h"
#include "football/match/Time.h"

namespace football {
namespace {

constexpr float Jump = 0.5f;         // nobody gets that far in a tick: he was put somewhere else
constexpr float ComesBackIn = 0.5f;  // seconds, about
constexpr float RoomForTwo = 0.36f;  // between the middles of two who stand back to back

// Seconds; 0 while he holds it in his hands, and negative while he isn't about to touch it.
float TimeToTouch(const DravelAnimationController& controller) {
  if (controller.PlayerId().IsGoalkeeper() && controller.HasBall()) return 0;
  return controller.IsBallContactAborted() ? -1 : controller.Playing().timeToKick;
}

}  // namespace

// The quickest clips change his speed as fast.
constexpr BodyInertia::Limits BodyInertia::Legs = {
    .strength = 27, .fastest = 9.5f, .fastestReturn = 2, .farthest = 0.3f};
constexpr BodyInertia::Limits BodyInertia::Turns = {
    .strength = 6000, .fastest = 720, .fastestReturn = 300, .farthest = 40};  // degrees

void BodyInertia::Motion::Tick(Vector3 step, const Limits& limits, float comesBackIn) {
  const Vector3 newSpeed = step / TickDuration;
  const Vector3 wanted = newSpeed - speed.value_or(newSpeed);
  // Clips have a key frame in every second tick, and change their speed only then.
  const Vector3 possible = GetNormalizedMax(wanted, std::max(2 * limits.strength * TickDuration - lastChange, 0.0f));
  lastChange = possible.Length();
  change -= wanted - possible;
  speed = newSpeed;
  constexpr float Abrupt = 3 * TickDuration;
  if (comesBackIn < Abrupt) {
    change = GetNormalizedMax(offset / -std::max(comesBackIn, TickDuration), limits.fastestReturn);
  } else {  // the least force that ends both offset and change by then
    change -= (offset * (6 / comesBackIn) + change * 4) * (TickDuration / comesBackIn);
    change = GetNormalizedMax(newSpeed + change, std::max(newSpeed.Length(), limits.fastest)) - newSpeed;
  }
  const Vector3 before = offset;
  offset = GetNormalizedMax(offset + change * TickDuration, limits.farthest);
  change = (offset - before) / TickDuration;
}

// How far he may be off in a direction. Two who run through each other don't jump aside for it.
void BodyInertia::Motion::KeepWithin(Vector3 direction, float most) {
  constexpr float Quickest = 2.5f * TickDuration;
  const float tooFar = std::min(Dot(offset, direction) - most, Quickest);
  if (tooFar <= 0) return;
  offset -= direction * tooFar;
  change -= direction * std::max(Dot(change, direction), 0.0f);
}

DravelTransform BodyInertia::Follow(const DravelAnimationController& controller, const DravelTransform& now) {
  std::array<Vector3, PlayersInMatch> others;
  size_t count = 0;
  if (const FootballMatchContext* match = controller.Context())
    for (size_t i = 0; i < PlayersInMatch; ++i)
      if (match->playerMotions.isActive[i] && int32_t(i) != controller.PlayerId().id)
        others[count++] = match->playerMotions.position[i];
  return Follow(now, TimeToTouch(controller), std::span(others).first(count));
}

DravelTransform BodyInertia::Follow(const DravelTransform& now, float timeToTouch, std::span<const Vector3> others) {
  const DravelTransform before = last.value_or(now);
  const bool isAnew = !last || Distance(before.position, now.position) > Jump;
  last = now;
  if (isAnew) return place = facing = {}, DravelTransform();
  const float time = timeToTouch < 0 ? ComesBackIn : std::min(timeToTouch + TickDuration, ComesBackIn);
  place.Tick(now.position - before.position, Legs, time);
  facing.Tick({base::DeltaAngle(before.orientation, now.orientation), 0, 0}, Turns, time);
  for (const Vector3 other : others) {
    const Vector3 between = Get2D(other - now.position);
    const float distance = between.Length();
    if (0 < distance && distance < RoomForTwo + 2 * Legs.farthest)
      place.KeepWithin(between / distance, (distance - RoomForTwo) / 2);  // the other one has the same room
  }
  return {place.offset, facing.offset.x};
}

DravelTransform Sum(const DravelTransform& place, const DravelTransform& offset) {
  return {place.position + offset.position, place.orientation + offset.orientation};
}

DravelTransform Lerp(const DravelTransform& from, const DravelTransform& to, float t) {
  return {base::Lerp(from.position, to.position, t), base::LerpAngle(from.orientation, to.orientation, t)};
}

}  // namespace football
