/*
 * Replays recorded ball states by tick, and makes new recordings of the same path with another
 * duration. The resampling functions share one scheme: they walk over the path in even steps of
 * time, blend the two neighbouring states through StateAt, and append the last state itself so
 * that the path ends exactly where it did. A trajectory of n states has n - 1 intervals, which is
 * the length they reckon with.
 */
#include "football/ball/PrecalculatedTrajectory.h"

#include "base/Checked.h"
#include "base/Rounding.h"
#include "football/match/StateFields.h"
#include "football/match/Time.h"

namespace football {

PrecalculatedTrajectory::PrecalculatedTrajectory(std::shared_ptr<const BallTrajectory> states)
    : ballStates(std::move(states)) {
  if (!ballStates) throw base::NullReferenceException("BallStatesPerTick can't be null");
}

const BallState& PrecalculatedTrajectory::CurrentBallState() const {
  const auto& states = base::Deref(ballStates);
  // The cast comes before the subtraction, so an empty trajectory gives index -1 instead of a huge
  // unsigned number. With 3 states, tick 5 shows state 2.
  return base::At(states, std::min(tickIndex, int32_t(states.size()) - 1));
}

void PrecalculatedTrajectory::VisitFields(StateFields& fields) {
  fields("TickIndex", tickIndex)("BallStates", ballStates);
}

void VisitField(StateFields& fields, std::shared_ptr<const BallTrajectory>& trajectory) {
  // The shared states are const, so reading builds a new trajectory instead of filling the old
  // one. The optional keeps no trajectory apart from an empty one.
  std::optional<BallTrajectory> states;
  if (trajectory) states = *trajectory;
  fields.Visit(states);
  if (fields.IsReading()) trajectory = states ? std::make_shared<const BallTrajectory>(std::move(*states)) : nullptr;
}

namespace PrecalculatedUtil {
namespace {

// The state at a place between two ticks.
BallState StateAt(const BallTrajectory& trajectory, float place) {
  // Place 2.25 blends states 2 and 3 with t = 0.25. At a whole place floor and ceil agree, so the
  // last state needs no successor.
  const float before = std::floor(place);
  return Lerp(base::At(trajectory, int64_t(before)), base::At(trajectory, int64_t(std::ceil(place))), place - before);
}

}  // namespace

BallState Lerp(const BallState& from, const BallState& to, float t) {
  const auto between = [t](Vector3 a, Vector3 b) { return a + (b - a) * t; };
  // Being grounded can't be blended, so the earlier state decides.
  return {.position = between(from.position, to.position),
          .velocity = between(from.velocity, to.velocity),
          .rotation = base::Lerp(from.rotation, to.rotation, t),
          .angularVelocity = between(from.angularVelocity, to.angularVelocity),
          .grounded = from.grounded};
}

BallTrajectory TimeStretchTrajectory(const BallTrajectory& trajectory, float timescale) {
  const float length = float(trajectory.size()) - 1;
  // 11 states at timescale 2 give 5 steps, at places 0, 2, 4, 6 and 8, and then the last state.
  // Because of the rounding the speed may differ slightly from the one asked for.
  const auto steps = base::ToNearestEven(length / timescale);
  BallTrajectory stretched;
  for (int32_t i = 0; i < steps; ++i) stretched.push_back(StateAt(trajectory, length / float(steps) * float(i)));
  stretched.push_back(base::At(trajectory, int64_t(trajectory.size()) - 1));
  return stretched;
}

BallTrajectory CalculateTrajectoryWithTime(const BallTrajectory& trajectory, float newTime) {
  // The timescale is old duration over new: a path of 2 seconds wanted in 1 is played at 2.
  return TimeStretchTrajectory(trajectory, (float(trajectory.size()) - 1) * TickDuration / newTime);
}

BallTrajectory CalculateTrajectoryWithTime(const BallTrajectory& trajectory, float newTime,
                                           const base::Callback<float(float)>& easing) {
  const float length = float(trajectory.size()) - 1;
  const auto steps = base::ToNearestEven(newTime / (length * TickDuration) * length);
  BallTrajectory eased;
  for (int32_t i = 0; i < steps; ++i) {
    const float share = easing(float(i) / float(steps));
    // An easing may overshoot 0 or 1; without the clamp StateAt would reach outside the
    // trajectory.
    eased.push_back(StateAt(trajectory, std::clamp(length * share, 0.0f, length)));
  }
  eased.push_back(base::At(trajectory, int64_t(trajectory.size()) - 1));
  return eased;
}

}  // namespace PrecalculatedUtil
}  // namespace football
