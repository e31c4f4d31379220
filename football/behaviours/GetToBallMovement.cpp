/*
 * Walks along the predicted way of the ball, rates the moments at which the player could be there,
 * and turns the best one into a direction, a speed and a place to look at. The loop settles
 * nothing but a time in milliseconds; the rest is worked out from that time afterwards. With haste
 * the earliest moment that he can make wins, without it the one that best suits the way he wants
 * to go.
 */
#include <numbers>

#include "base/Rounding.h"
#include "football/ai/Line.h"
#include "football/behaviours/BaseMovementBehaviour.h"

// The search of the ball's way for the place where a player should meet it.
namespace football {
namespace {

using GFUtil::NormalizedClamp;

// Milliseconds.
constexpr float LookAhead = 3000;
// Below LookAhead, so that the loop looks at one moment at least.
constexpr float Latest = 2990;

constexpr float MaxHeight = 1;  // of a ball that can be met, in metres
constexpr float MaxVelocity = 7;

struct Choice {
  // Lower than any rating the search gives, so the first moment that is rated always becomes the
  // choice.
  float rating = -10000;
  float time_ms = 0;  // 0: none yet
};

// He watches the ball, but looks up to 45 degrees towards where he wants to go.
Vector3 CalculateBestLookAt(const Player& player, Vector3 desiredDirection, const Choice& choice, Vector3 direction,
                            SpeedCategory speed) {
  const Vector3 ball = Get2D(player.MentalImage().GetBallPrediction(20));
  const Vector3 toBall = GetNormalized(ball - player.Position(), desiredDirection);
  if (choice.time_ms >= 100 && speed != SpeedCategory::Stop)
    desiredDirection = GetClamped2D(desiredDirection, toBall, direction);
  constexpr float MaxTurn = std::numbers::pi_v<float> / 4;
  const float turn = std::clamp(GetAngle2D(toBall, desiredDirection), -MaxTurn, MaxTurn);
  return player.Position() + GetRotated2D(toBall, -turn) * 10;
}

}  // namespace

GetToBallResult BaseMovementBehaviour::GetToBallMovement(Vector3 desiredDirection, SpeedCategory speed,
                                                         bool hasHaste) const {
  const football::MentalImage& image = MentalImage();
  const Vector3 position = player.Position();
  const Vector3 desiredVelocity = desiredDirection * GFUtil::EnumToFloatVelocity(speed);
  const auto isOut = [&](Vector3 ball) { return MatchContext().pitchDescription.IsOutOfBounds(ball, 0.2f); };
  const auto velocityTo = [&](Vector3 target) { return std::clamp(player.GetVelocityTo(target), 0.0f, MaxVelocity); };

  const float usualTime = player.GetTimeNeededToGetToBall_ms();
  // What the ball covers in 10 ms, times 100, is its way in a second. A ball lying still has none,
  // and the desired direction stands in.
  const Vector3 ballWay =
      GetNormalized((Get2D(image.GetBallPrediction(usualTime + 10)) - Get2D(image.GetBallPrediction(usualTime))) * 100,
                    desiredDirection);
  const ai::Line ballLine = {Get2D(image.GetBallPrediction(0)), Get2D(image.GetBallPrediction(1000))};
  const Vector3 nearestOfLine = ballLine.GetPointOnLine(ballLine.GetClosestToPoint(position));

  // The search starts at 40 ms or later, which keeps 0 free to mean that nothing was chosen.
  float time = usualTime < Latest ? std::max(usualTime, 40.0f) : Latest;
  // A ball that is out by then may still be met earlier, so the search begins near the present
  // instead.
  if (isOut(image.GetBallPrediction(time))) time = 80;
  Choice best;
  bool stoppedEarly = false;
  // Steps are 10 to 100 ms long. Being 200 ms late gives 200 * 0.05 - 5 = 5, so the next look is
  // 50 ms on; up to 120 ms late it stays at 10 ms, to find the first possible moment closely. A
  // ball too high leaves the step as it was.
  for (float step = 1; time < LookAhead; time += 10 * step) {
    const Vector3 ball = image.GetBallPrediction(time);
    const bool out = isOut(ball);
    if (!out && ball.y >= MaxHeight) continue;
    const Vector3 target = Get2D(ball);
    const float needed = player.CalculateTimeNeededForDistance_ms(target, time).usual_ms;
    // The further he is from being there in time, the longer the steps.
    step = std::clamp(base::HalfToEven(std::trunc(needed - time) * 0.05f) - 5, 1.0f, 10.0f);
    // Too late for this moment, he tries a later one, unless the ball is out: then the search ends
    // and this time remains for the fallback below.
    if (time < needed) {
      if (!out) continue;
      stoppedEarly = true;
      break;
    }

    const Vector3 way = (target - position).Normalized();
    // This moment is still rated, but none after it. The search ends once the time passes
    // usualTime / 0.35, 2000 ms for a usual 700, or once he would be running after a ball that
    // moves away from him.
    const bool isLast = out || base::Clamp01(usualTime / time) < 0.35f || Dot(way, ballWay) > 0.0001f;
    float rating = 1 - NormalizedClamp(time, 0, 5000);
    if (!hasHaste) {
      const Vector3 velocity = way * velocityTo(target);
      const float angle = std::abs(GetAngle2D(desiredDirection, GetNormalized(velocity, desiredDirection)));
      const float sameWay = 1 - NormalizedClamp(angle, 0, std::numbers::pi_v<float> / 2);
      const float sameVelocity = 1 - NormalizedClamp(Distance(desiredVelocity, velocity), 0, MaxVelocity);
      // At 45 degrees off, 3.5 m/s off and 7 m from the nearest point of the ball's line this
      // gives 0.3 + 0.2 + 0.05 = 0.55.
      rating =
          sameWay * 0.6f + sameVelocity * 0.4f + 0.1f * (1 - NormalizedClamp(Distance(nearestOfLine, target), 0, 14));
    }
    // Of equal ratings the earlier moment stays.
    if (rating > best.rating) best = {rating, time};
    if (isLast) {
      stoppedEarly = true;
      break;
    }
  }
  if (best.time_ms == 0) best.time_ms = stoppedEarly ? time : Latest;

  const Vector3 target = Get2D(image.GetBallPrediction(best.time_ms));
  const Vector3 direction = GetNormalized(target - position, player.GetMovement().Normalized());
  float velocity = velocityTo(target);
  // With time in hand a little of his present speed is mixed in: from a standstill, 5 m/s becomes
  // 4.85.
  if (best.time_ms > 250) velocity = 0.03f * player.GetSpeed() + 0.97f * velocity;
  const SpeedCategory category = GFUtil::FloatToEnumVelocity(velocity);
  return {.timeToBall = best.time_ms,
          .speed = category,
          .direction = direction,
          .lookAt = CalculateBestLookAt(player, desiredDirection, best, direction, category)};
}

}  // namespace football
