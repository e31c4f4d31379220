#include "base/Rounding.h"
#include "football/ai/AISystem.h"
#include "football/ai/Player.h"
#include "football/ai/Team.h"
#include "football/ball/BallController.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballPlayer.h"

// How soon a player reaches the ball, and whether he has possession of it.
namespace football {
namespace {

constexpr float SprintSpeed = 7;
constexpr float RunSpeed = 0.75f * SprintSpeed;  // on the average, with the start
constexpr float Optimism_ms = 200;
constexpr float Horizon_ms = 3000;
constexpr float ReachableHeight = 1.5f;

// To the nearest even number, as base::HalfToEven does, but without a call: adding so much drops the fraction.
float Rounded(float value) {
  constexpr float Bias = 0x1.8p23f;
  return value + Bias - Bias;
}

// Most places are too far, which is seen without working out how long he takes.
bool IsWithinReach(Vector3 way, float time_ms) {
  constexpr float Rounding_ms = 1;
  const float reach = (time_ms + Rounding_ms) * (RunSpeed / 1000);
  return way.SquaredLength() <= reach * reach;
}

// Whoever stands on the spot already runs away from it first. How long he needs to be back within reach is found step
// by step: his present movement fades out over 0.7 s while his run builds up.
TimeNeeded SimulateRunFrom(Vector3 position, Vector3 velocity, Vector3 target, float maxTime_ms, float fallback_ms) {
  constexpr float FullSpeed = 0.94f * SprintSpeed;
  constexpr float BuildUp_ms = 700;
  const float speed = velocity.Length();
  Vector3 start = position;
  if (speed > 1.8f) start = position + velocity / speed * 0.1f + velocity * 0.01f;

  float elapsed = 0, reach = 0.28f, optimisticReach = 0.9f;
  const float initialReach = reach;
  std::optional<float> usual, optimistic;
  while (!usual) {
    const float built = std::clamp(elapsed / BuildUp_ms, 0.0f, 1.0f);
    const float missing = Distance(target, start);
    if (built == 1) {
      usual = elapsed + std::max(0.0f, missing - reach) / FullSpeed * 1000;
      if (!optimistic) optimistic = elapsed + std::max(0.0f, missing - optimisticReach) / FullSpeed * 1000;
      break;
    }
    const float fading = (1 - built) * TickDuration_ms / 1000;
    start.x += velocity.x * fading;
    start.z += velocity.z * fading;
    const float growth = built * FullSpeed * TickDuration_ms / 1000;
    reach += growth;
    optimisticReach += growth;
    const float left = Distance(target, start);
    const bool isTimedOut = maxTime_ms != -1 && elapsed > maxTime_ms;
    if (!optimistic && (left < optimisticReach || isTimedOut)) optimistic = elapsed;
    if (left < reach || isTimedOut)
      usual = elapsed;
    else
      elapsed += TickDuration_ms;
  }

  if (maxTime_ms != -1 && elapsed > maxTime_ms) {
    const float late = std::max(fallback_ms, (elapsed + 100) * 2);
    return {late, optimistic.value_or(late)};
  }
  if (*usual != 0) return {*usual, optimistic.value_or(*usual)};
  const float step = base::HalfToEven(std::clamp(Distance(position, target) / initialReach, 0.0f, 1.0f) * 10);
  return {step, step};
}

}  // namespace

TimeNeeded Player::CalculateTimeNeededForDistance_ms(Vector3 targetPos, float maxTime_ms) const {
  const Vector3 position = Position();
  const Vector3 velocity = GetMovement();
  const float usual = Rounded(Distance(targetPos, position + velocity * 0.2f) / RunSpeed * 1000);
  if ((targetPos - position).SquaredLength() > 0) return {usual, usual - Optimism_ms};
  return SimulateRunFrom(position, velocity, targetPos, maxTime_ms, usual);
}

void Player::UpdatePossessionStats() {
  const bool isPassingOrShooting = FootballPlayer().IsPassingOrShooting();
  EstimateTimeToBall(isPassingOrShooting);
  if (HasBall()) {
    state.hasPossession = true;
    state.timeNeededToGetToBall_ms = state.timeNeededToGetToBall_optimistic_ms = 0;
  } else {
    state.hasPossession = !isPassingOrShooting && !matchContext.PlayerWithBall() && CalculateBallPossession();
  }
  const football::Team& opponents = team.OpponentTeam();
  state.hasBestPossession =
      state.hasPossession && opponents.TimeNeededToGetToBall_ms() > state.timeNeededToGetToBall_ms;
  state.hasUniquePossession = state.hasPossession && AISystem().BestPossessionTeam() != &opponents;
}

// Looks along the ball's way in wide steps until he could be there before the ball, and then for the first tick in
// which he can.
void Player::EstimateTimeToBall(bool isPassingOrShooting) {
  constexpr float WhilePassing_ms = 500;
  const auto& way = matchContext.ballController->Predictions().Positions();
  const Vector3 position = Position();
  const Vector3 ahead = position + GetMovement() * 0.2f;
  float& usual = state.timeNeededToGetToBall_ms;
  float& optimistic = state.timeNeededToGetToBall_optimistic_ms;
  usual = std::max(Horizon_ms, Rounded(Distance(Get2D(way.back()), ahead) / RunSpeed * 1000));
  optimistic = usual;

  float time = isPassingOrShooting ? WhilePassing_ms : 0;
  float previous = 0;
  size_t tick = isPassingOrShooting ? size_t(WhilePassing_ms / TickDuration_ms + 0.5f) : 0;  // nearest to that time
  size_t previousTick = 0;
  bool isRefining = false;
  while (time < Horizon_ms) {
    const Vector3 there = Get2D(way[tick]);
    const float timeThatCounts = time < optimistic ? time + Optimism_ms : time;
    const bool mayBeThere =
        way[tick].y < ReachableHeight && (IsWithinReach(there - ahead, timeThatCounts) || there.x == position.x);
    if (isRefining && !mayBeThere) {
      time += TickDuration_ms;
      ++tick;
      continue;
    }
    bool isReachable = false;
    if (mayBeThere) {
      const TimeNeeded needed = CalculateTimeNeededForDistance_ms(there, time);
      if (needed.optimistic_ms <= time && time < optimistic) optimistic = time;
      isReachable = needed.usual_ms <= time;
    }
    if (isReachable && isRefining) {
      usual = time;
      break;
    }
    int32_t steps = 1;
    if (isReachable) {
      isRefining = true;
      time = previous;
      tick = previousTick;
    } else if (!isRefining) {
      const float wide = Rounded((Distance(position, there) + 0.2f) / 50 * 1000);
      steps = int32_t(std::clamp(wide, TickDuration_ms, 500.0f) / TickDuration_ms);
    }
    previous = time;
    previousTick = tick;
    time += float(steps) * TickDuration_ms;
    tick += size_t(steps);
  }

  if (usual < 80) {
    constexpr size_t Soon = 5;  // the tick in 80 ms
    usual = std::min(Distance(position + GetMovement() * 0.08f, Get2D(way[Soon])), 0.6f) / 0.6f * 80;
    optimistic = usual;
  }
}

bool Player::CalculateBallPossession() const {
  const BallController& ball = *matchContext.ballController;
  const Vector3 velocity = GetMovement();
  const Vector3 now = ball.GetPredictedBallPosition_ms(0);
  if (Distance(Position(), now) > 5 || std::abs(now.y) > 0.5f) return false;
  const Vector3 feet = Position() + velocity * 0.05f + velocity.Normalized() * 0.1f;
  const Vector3 ballVelocity = (ball.GetPredictedBallPosition_ms(10) - now) * 100;
  return Distance(Get2D(now), feet) <= 1 && Distance(ballVelocity, velocity) <= 6;
}

}  // namespace football
