#include "football/ball/PhysicalBallSolver.h"

#include "base/Rounding.h"
#include "football/ball/BallStep.h"
#include "football/ball/BallVerticalVelocity.h"
#include "football/ball/PhysicalBall.h"
#include "football/match/FootballMath.h"

namespace football::PhysicalBallSolver {
namespace {

constexpr float HeightForBottomSpin = 5;
constexpr float QuarterTurn = base::Pi / 2;

// A ball on trial.
struct Flight {
  const SimulationParams& params;
  BallState ball;
  BallPathEnvelope envelope = {};

  void Step() {
    if (MoveBall(ball, params)) ++envelope.bounceCount;
    envelope.maxHeight = std::max(envelope.maxHeight, ball.position.y);
    envelope.minHeight = std::min(envelope.minHeight, ball.position.y);
  }
};

// What a trial gives that has no error to measure. It counts as too low.
constexpr float Unknown = std::numeric_limits<float>::quiet_NaN();

constexpr float Unlimited = std::numeric_limits<float>::infinity();

// Closes in on the value whose error is 0, where larger values give larger errors. As long as each trial halves the
// error it goes where the last two point to; when they mislead, it halves what is left between too low and too high.
class Bracket {
 public:
  explicit Bracket(float low, float high = Unlimited) : low(low), high(high) {}

  void Add(float value, float error) {
    (error > 0 ? high : low) = value;
    isImproving = !(std::abs(error) > std::abs(last.error) / 2);
    previous = last;
    last = {value, error};
  }

  // The next to try. Until two trials point somewhere, the caller may have an idea.
  float Next(float suggestion = Unknown) const {
    const float slope = (last.error - previous.error) / (last.value - previous.value);
    const float crossing = last.value - last.error / slope;
    if (isImproving && IsInside(crossing)) return crossing;
    if (isImproving && IsInside(suggestion)) return suggestion;
    return high == Unlimited ? 2 * low : low + (high - low) / 2;
  }

  float Width() const { return high - low; }
  bool IsEnd(float value) const { return value == low || value == high; }

 private:
  struct Trial {
    float value = Unknown;
    float error = Unknown;
  };

  bool IsInside(float value) const { return value > low && value < high; }

  float low;
  float high;
  Trial last;
  Trial previous;
  bool isImproving = true;
};

// A target over the ground, as seen from the start of the kick.
struct Aim {
  float distance;
  Vector3 direction;  // none for a target straight above or below

  Aim(Vector3 from, Vector3 to)
      : distance(GFUtil::DistHorizontal(from, to)), direction(Get2D(to - from).Normalized()) {}

  Vector3 Velocity(float horizontalSpeed, float verticalSpeed) const {
    return direction * horizontalSpeed + base::Up * verticalSpeed;
  }

  // The same speeds, turned away by as much as its spin has drawn the ball aside on its way to `reached`.
  Vector3 CorrectedVelocity(float horizontalSpeed, float verticalSpeed, Vector3 from, Vector3 reached) const {
    if (distance == 0) return Velocity(0, verticalSpeed);
    const float wanted = GFUtil::ConvertDirectionToOrientation(direction);
    const float flown = GFUtil::ConvertDirectionToOrientation(from, reached);
    const auto [sine, cosine] = SinCos((2 * wanted - flown) * base::DegreesToRadians);
    return {horizontalSpeed * sine, verticalSpeed, horizontalSpeed * cosine};
  }
};

// The horizontal speed that a ball in the air would need, if nothing but drag along the ground held it up: a good first
// trial. On the way to places that no ball reaches it is merely large.
float EstimateSpeed(float distance, float time, const SimulationParams& params) {
  const float resistance = params.airDrag * std::min(distance, 200.0f);
  return distance / time * (1 + resistance / 2 + resistance * resistance / 6);
}

struct VelocitySearch {
  Vector3 velocity;
  float height = 0;  // where the ball is after the time
  BallPathEnvelope envelope;
};

// Tries speeds until a flight ends close enough to the distance; `fly` tells how far it went.
template <class Fly>
bool FindSpeed(float distance, float firstSpeed, float tolerance, Fly fly) {
  constexpr float Impossible = 4000;  // the drag of a whole step would throw a faster ball back
  Bracket speeds(0);
  for (float speed = std::clamp(firstSpeed, 1.0f, Impossible); speed <= Impossible;) {
    const float reached = fly(speed);
    const float error = reached - distance;
    if (std::abs(error) < tolerance) return true;
    speeds.Add(speed, error);
    speed = speeds.Next(speed * distance / reached);
    if (speeds.IsEnd(speed)) return false;
  }
  return false;
}

// The speed at a launch angle.
VelocitySearch FindSpeedForAngle(Vector3 from, Vector3 to, float angle, float time, Vector3 spin,
                                 const SimulationParams& params, float tolerance) {
  const Aim aim(from, to);
  const auto [sine, cosine] = SinCos(angle);
  const int32_t steps = base::ToNearestEven(time / TickDuration) + 1;

  VelocitySearch found;
  float bestError = std::numeric_limits<float>::max();
  const bool succeeded =
      FindSpeed(aim.distance, EstimateSpeed(aim.distance, time, params) / cosine, tolerance, [&](float speed) {
        Flight flight{
            params,
            {.position = from, .velocity = aim.Velocity(speed * cosine, speed * sine), .angularVelocity = spin}};
        for (int32_t i = 0; i < steps; ++i) flight.Step();
        const float reached = GFUtil::DistHorizontal(from, flight.ball.position);
        const float error = std::abs(reached - aim.distance);
        if (error < bestError) {
          bestError = error;
          found.velocity = aim.CorrectedVelocity(speed * cosine, speed * sine, from, flight.ball.position);
          found.height = flight.ball.position.y;
          found.envelope = flight.envelope;
        }
        return reached;
      });
  found.envelope.successful = succeeded;
  return found;
}

// The horizontal speed beside a vertical one, for a ball that its spin doesn't bend.
VelocitySearch FindSpeedForVerticalSpeed(Vector3 from, Vector3 to, float verticalSpeed, float time, float tolerance) {
  const Aim aim(from, to);
  const int32_t steps = base::ToNearestEven(time / TickDuration);

  VelocitySearch found;
  const SimulationParams& params = SimulationParams::Default();
  const bool succeeded =
      FindSpeed(aim.distance, EstimateSpeed(aim.distance, time, params), tolerance, [&](float speed) {
        Flight flight{params, {.position = {0, from.y, 0}, .velocity = {0, verticalSpeed, speed}}};
        for (int32_t i = 0; i < steps; ++i) flight.Step();
        found = {aim.Velocity(speed, verticalSpeed), flight.ball.position.y, flight.envelope};
        return flight.ball.position.z;
      });
  found.envelope.successful = succeeded;
  return found;
}

// How high above the target a ball is when it has come as far; nothing when it never does.
struct Crossing {
  float error;
  Vector3 reached;
};
std::optional<Crossing> FlyToDistance(Flight& flight, Vector3 from, Vector3 to, float distance, int32_t mostSteps,
                                      bool mayBounce) {
  float flown = 0;
  for (int32_t i = 0; i < mostSteps; ++i) {
    const BallState previous = flight.ball;
    const float before = flown;
    flight.Step();
    flown = GFUtil::DistHorizontal(from, flight.ball.position);
    if (flown < distance) {
      if (!mayBounce && flight.envelope.bounceCount > 0) return std::nullopt;
      continue;
    }
    // Along the line on which it came, which ends on the grass: a ball may well be wanted where it lands.
    const float share = flown > before ? (distance - before) / (flown - before) : 1;
    const float height = previous.position.y + share * TickDuration * previous.velocity.y;
    return Crossing{std::max(height, BallRadius) - to.y, flight.ball.position};
  }
  return std::nullopt;
}

}  // namespace

Vector3 RandomAngularVelocity(Vector3 direction, RandomGenerator& random, float min, float max) {
  float vertical = random.Range(min, max);
  if (random.Proc(0.5f)) vertical = -vertical;
  float across = random.Range(min, max);
  if (random.Proc(0.5f)) across = -across;

  const Vector3 along = Get2D(direction).Normalized();
  return {across * -along.z, vertical, across * along.x};
}

KickDescriptor CalculateKickForGroundPass(Vector3 from, Vector3 to, float verticalAngle, float timeToContact,
                                          Vector3 spin, const SimulationParams& params, float tolerance) {
  if (Distance(from, to) < tolerance) return {{}, {}, {}, params};
  const auto found = FindSpeedForAngle(from, to, verticalAngle, timeToContact, spin, params, tolerance);
  return {found.velocity, spin, found.envelope, params};
}

KickDescriptor CalculateKickForHighBallWithTimeToContactUsingSimulation(Vector3 from, Vector3 to, float timeToContact,
                                                                        Vector3 spin, const SimulationParams& params,
                                                                        float tolerance) {
  constexpr float NarrowestWidth = 0.00001f;
  float across = EstimateSpeed(GFUtil::DistHorizontal(from, to), timeToContact, params);
  // What a ball without drag would need; then as much more or less as the last one missed the height by.
  float upward = (to.y - from.y) / timeToContact - params.gravity / 2 * timeToContact;
  Bracket angles(0, QuarterTurn);
  while (true) {
    const float angle = angles.Next(Atan2(upward, across));
    const auto found = FindSpeedForAngle(from, to, angle, timeToContact, spin, params, tolerance);
    const float error = found.height - to.y;
    const bool bounced = found.envelope.bounceCount > 0;
    if (!bounced && std::abs(error) < tolerance) return {found.velocity, spin, found.envelope, params};

    angles.Add(angle, bounced ? Unknown : error);
    if (angles.Width() < NarrowestWidth)
      return {found.velocity, spin, found.envelope, params, {0, -error / timeToContact, 0}};
    across = GFUtil::DistHorizontal(found.velocity, {});
    upward = found.velocity.y - error / timeToContact;
  }
}

KickDescriptor CalculateKickForHighBallUsingPrecalculatedTable(Vector3 from, Vector3 to, float timeToContact,
                                                               RandomGenerator& random, float tolerance) {
  const float verticalSpeed = GetInitialVerticalVelocity(to.y, from.y, timeToContact);
  const auto found = FindSpeedForVerticalSpeed(from, to, verticalSpeed, timeToContact, tolerance);
  return KickDescriptor::WithRandomAngularVelocity(found.velocity, random, SimulationParams::Default(),
                                                   {0, (to.y - found.height) / timeToContact, 0});
}

std::optional<KickDescriptor> CalculateKickForHighBallWithTimeToContact(Vector3 from, Vector3 to, float timeToContact,
                                                                        RandomGenerator& random, KickType allowed,
                                                                        HorizontalSpinType spinType, float spinSpeed,
                                                                        float tolerance,
                                                                        const SimulationParams& params) {
  const float side = spinType == HorizontalSpinType::Regular    ? 0
                     : spinType == HorizontalSpinType::LeftSpin ? 0.5f
                                                                : -0.5f;
  std::optional<KickDescriptor> best;
  float lowestPeak = std::numeric_limits<float>::max();
  const auto consider = [&](const KickDescriptor& kick) {
    const float peak = GetMaxHeight(kick, timeToContact);
    if (!(peak < lowestPeak)) return;
    lowestPeak = peak;
    best = kick;
  };

  if (Allows(allowed, KickType::Bounce))
    consider(CalculateKickForHighBallUsingPrecalculatedTable(from, to, timeToContact, random, tolerance));
  if (Allows(allowed, KickType::Regular)) {
    const Vector3 spin = side != 0 ? Vector3{0, side * spinSpeed, 0} : RandomAngularVelocity(to - from, random);
    consider(CalculateKickForHighBallWithTimeToContactUsingSimulation(from, to, timeToContact, spin, params));
  }
  if (Allows(allowed, KickType::BottomSpin) && lowestPeak > HeightForBottomSpin) {
    const Vector3 along = Aim(from, to).direction;
    const Vector3 spin = spinSpeed * (Vector3{0, side, 0} + 0.5f * Vector3{-along.z, 0, along.x}).Normalized();
    consider(CalculateKickForHighBallWithTimeToContactUsingSimulation(from, to, timeToContact, spin, params));
  }
  return best;
}

float GetMaxHeight(const KickDescriptor& kick, float timeToContact) {
  PhysicalBall ball(SimulationParams::DefaultWithMagnus(), true);
  ball.Kick(kick);
  ball.Tick(timeToContact);
  return ball.ReportBallPathEnvelope()->maxHeight;
}

KickDescriptor CalculateKickForHighBallWithInitialSpeedUsingSimulation(Vector3 from, Vector3 to, float initialSpeed,
                                                                       Vector3 spin, float tolerance,
                                                                       bool bounceWithGroundAllowed) {
  constexpr float LowestAngle = -0.0872665f;  // 5 degrees into the ground
  constexpr float HighestAngle = QuarterTurn / 2;
  constexpr float NarrowestWidth = 0.001f;
  constexpr float PlainAngle = 20 * base::DegreesToRadians;
  constexpr int32_t MostSteps = 600;

  const SimulationParams& params = SimulationParams::DefaultWithMagnus();
  const Aim aim(from, to);
  std::optional<KickDescriptor> best;
  float bestError = std::numeric_limits<float>::max();
  Bracket angles(LowestAngle, HighestAngle);
  for (float angle = HighestAngle; angles.Width() >= NarrowestWidth; angle = angles.Next()) {
    const auto [sine, cosine] = SinCos(angle);
    const float across = initialSpeed * cosine;
    const float upward = initialSpeed * sine;
    Flight flight{params, {.position = from, .velocity = aim.Velocity(across, upward), .angularVelocity = spin}};
    const auto crossing = FlyToDistance(flight, from, to, aim.distance, MostSteps, bounceWithGroundAllowed);
    if (crossing && std::abs(crossing->error) < bestError) {
      bestError = std::abs(crossing->error);
      best.emplace(aim.CorrectedVelocity(across, upward, from, crossing->reached), spin, flight.envelope, params);
      if (bestError <= tolerance) return *best;
    }
    angles.Add(angle, crossing ? crossing->error : Unknown);
  }
  if (best) return *best;
  if (!bounceWithGroundAllowed)
    return CalculateKickForHighBallWithInitialSpeedUsingSimulation(from, to, initialSpeed, spin, tolerance, true);
  const auto [sine, cosine] = SinCos(PlainAngle);
  return {aim.Velocity(initialSpeed * cosine, initialSpeed * sine), spin, {}, params};
}

KickDescriptor CalculateKickForHighBallWithAngleUsingSimulation(Vector3 from, Vector3 to, float angleDegrees,
                                                                Vector3 spin, float tolerance) {
  constexpr float HighestSpeed = 60;
  constexpr float PlainSpeed = 25;
  constexpr float NarrowestWidth = 0.001f;
  constexpr int32_t MostSteps = 300;

  const SimulationParams& params = SimulationParams::DefaultWithMagnus();
  const Aim aim(from, to);
  const auto [sine, cosine] = SinCos(angleDegrees * base::DegreesToRadians);
  for (Bracket speeds(0, HighestSpeed); speeds.Width() >= NarrowestWidth;) {
    const float speed = speeds.Next();
    const float across = speed * cosine;
    const float upward = speed * sine;
    Flight flight{params, {.position = from, .velocity = aim.Velocity(across, upward), .angularVelocity = spin}};
    const auto crossing = FlyToDistance(flight, from, to, aim.distance, MostSteps, false);
    if (crossing && std::abs(crossing->error) <= tolerance)
      return {aim.CorrectedVelocity(across, upward, from, crossing->reached), spin, flight.envelope, params};
    speeds.Add(speed, crossing ? crossing->error : Unknown);
  }
  return {aim.Velocity(PlainSpeed * cosine, PlainSpeed * sine), spin, {}, params};
}

}  // namespace football::PhysicalBallSolver
