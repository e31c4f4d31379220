#include "football/views/BodyInertia.h"

#include "football/animation/DravelFootballerAnimationController.h"
#include "football/ball/BallController.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMath.h"
#include "football/match/Time.h"

namespace football {
namespace {

constexpr float Jump = 0.5f;         // nobody gets that far in a tick: he was put somewhere else
constexpr float ComesBackIn = 0.5f;  // seconds, about
constexpr float RoomForTwo = 0.36f;  // between the middles of two who stand back to back
// Who runs with the ball has it before him, also where he hurries to the place of his kick.
constexpr float NearestBall = 0.72f, PlayedBall = 0.4f;
constexpr float SlowestRun = 3;    // m/s
constexpr float LastSteps = 0.3f;  // seconds before a touch, in which he may turn round the ball

// Seconds; 0 while he holds it in his hands, and negative while he isn't about to touch it.
float TimeToTouch(const DravelAnimationController& controller) {
  if (controller.PlayerId().IsGoalkeeper() && controller.HasBall()) return 0;
  return controller.IsBallContactAborted() ? -1 : controller.Playing().timeToKick;
}

bool RunsUpToKick(const DravelAnimationController& controller) {
  const auto* footballer = dynamic_cast<const DravelFootballerAnimationController*>(&controller);
  if (!footballer || !footballer->HasBall() || !footballer->CurrentCommand()) return false;
  const auto* last = footballer->CurrentCommand()->LastEntry();
  return last && IsKick(last->parameters.ballContactType) && !footballer->IsBallContactAborted();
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
  offset = GetNormalizedMax(offset + change * TickDuration, std::max(limits.farthest, offset.Length()));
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

// A ball that he is about to kick stays before his feet.
void BodyInertia::KeepBehind(Vector3 ball, Vector3 way, float timeToTouch) {
  const bool turnsRoundIt = 0 <= timeToTouch && timeToTouch < LastSteps;
  if (turnsRoundIt || way.Length() < SlowestRun * TickDuration) return;
  const float nearest =
      timeToTouch < 0 ? NearestBall : base::Lerp(PlayedBall, NearestBall, std::min(timeToTouch / ComesBackIn, 1.0f));
  place.KeepWithin(way.Normalized(), Dot(Get2D(ball - last->position), way.Normalized()) - nearest);
}

DravelTransform BodyInertia::Follow(const DravelAnimationController& controller, const DravelTransform& now) {
  const FootballMatchContext* match = controller.Context();
  if (!match) return Follow(now, {});
  std::array<Vector3, PlayersInMatch> others;
  size_t count = 0;
  for (size_t i = 0; i < PlayersInMatch; ++i)
    if (match->playerMotions.isActive[i] && int32_t(i) != controller.PlayerId().id)
      others[count++] = match->playerMotions.position[i];
  Around around = {.timeToTouch = TimeToTouch(controller), .others = std::span(others).first(count)};
  if (RunsUpToKick(controller)) around.ballToKick = match->ballController->GetPosition();
  return Follow(now, around);
}

DravelTransform BodyInertia::Follow(const DravelTransform& now, const Around& around) {
  const DravelTransform before = last.value_or(now);
  const bool isAnew = !last || Distance(before.position, now.position) > Jump;
  last = now;
  if (isAnew) return place = facing = {}, DravelTransform();
  const float time = around.timeToTouch < 0 ? ComesBackIn : std::min(around.timeToTouch + TickDuration, ComesBackIn);
  const Vector3 step = now.position - before.position;
  place.Tick(step, Legs, time);
  facing.Tick({base::DeltaAngle(before.orientation, now.orientation), 0, 0}, Turns, time);
  if (around.ballToKick) KeepBehind(*around.ballToKick, Get2D(step), around.timeToTouch);
  for (const Vector3 other : around.others) {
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
