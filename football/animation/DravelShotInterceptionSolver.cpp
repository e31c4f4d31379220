/*
 * Follows the simulated ball tick by tick to where it crosses two planes, one through the
 * goalkeeper and one through the goal, and judges whether he gets there first. Solve builds the
 * planes, FindCrossings records at most one crossing for each, Choose picks the one to defend, and
 * CanReachTheBall weighs the flight time against the time a model gives him.
 */
#include "football/animation/DravelShotInterceptionSolver.h"

namespace football::DravelShotInterceptionSolver {
namespace {

struct Crossing {
  Vector3 point;
  int32_t tick = 0;
  Vector3 velocity;
};

struct Crossings {
  std::optional<Crossing> goalkeeper;
  std::optional<Crossing> goal;
};

Crossings FindCrossings(const GeometryUtil::Plane& goalkeeperPlane, const GeometryUtil::Plane& goalPlane,
                        PhysicalBallSimulation& shot) {
  constexpr int32_t MaxTicks = 1200;
  Crossings found;
  Vector3 from = shot[0];
  for (int32_t tick = 1; tick < MaxTicks && !(found.goalkeeper && found.goal); ++tick) {
    const Vector3 to = shot[tick];
    const auto look = [&](const GeometryUtil::Plane& plane, std::optional<Crossing>& crossing) {
      // Keeps the first crossing, so a ball that comes back through the plane doesn't replace it.
      if (crossing) return;
      // The tick is the one that ends the crossing segment, and the velocity is the mean over that
      // segment.
      if (const auto point = GeometryUtil::IntersectionPlaneLineSegment(plane, from, to))
        crossing = {*point, tick, (to - from) / TickDuration};
    };
    look(goalkeeperPlane, found.goalkeeper);
    look(goalPlane, found.goal);
    from = to;
  }
  return found;
}

// The earlier one, unless the ball comes down to him only on the line.
std::optional<Crossing> Choose(const Crossings& found) {
  if (!found.goalkeeper || !found.goal) return found.goalkeeper ? found.goalkeeper : found.goal;
  // A ball 3.0 high at the goalkeeper and 2.2 on the line is taken on the line, since his reach
  // ends at 2.6.
  const bool dropsIntoReach =
      found.goalkeeper->point.y > GoalkeeperMaxYReach && found.goal->point.y < GoalkeeperMaxYReach;
  return found.goal->tick <= found.goalkeeper->tick || dropsIntoReach ? found.goal : found.goalkeeper;
}

// At 60 ticks a second a crossing in tick 45 leaves 0.75 seconds: a model time of 0.7 is enough,
// 0.8 isn't.
bool CanReachTheBall(const GoalkeeperHeuristicsModel& model, Vector3 goalkeeperPosition, const Crossing& crossing) {
  return crossing.point.y <= GoalkeeperMaxYReach &&
         model.EvaluateTime(Distance(goalkeeperPosition, crossing.point)) < float(crossing.tick) * TickDuration;
}

}  // namespace

std::optional<ShotInterceptionSolverResult> Solve(PhysicalBallSimulation& shot, Vector3 goalkeeperPosition,
                                                  Vector3 goalPosition, const ReachModels& models) {
  const Vector3 intoField = {goalPosition.x > 0 ? -1.0f : 1.0f, 0, 0};
  const auto goalPlane = GeometryUtil::Plane::Through(goalPosition, intoField);
  const auto goalkeeperPlane =
      GeometryUtil::Plane::Through(goalkeeperPosition, (shot[0] - goalkeeperPosition).Normalized());
  const auto crossing = Choose(FindCrossings(goalkeeperPlane, goalPlane, shot));
  if (!crossing) return std::nullopt;

  using enum GoalkeeperBallContactType;
  const bool reaches = CanReachTheBall(models.deflect, goalkeeperPosition, *crossing);
  // A miss also carries Deflect as its type, so contactType means something only together with
  // contactOutcome.
  const bool catches = reaches && CanReachTheBall(models.caught, goalkeeperPosition, *crossing);
  return ShotInterceptionSolverResult{
      .contactPoint = crossing->point,
      .contactType = catches ? Catch : Deflect,
      .contactOutcome = reaches ? GoalkeeperDefendOutcome::Success : GoalkeeperDefendOutcome::Miss,
      .goalkeeperPlane = goalkeeperPlane,
      .goalPlane = goalPlane,
      .ticksForBallToReachThePlane = crossing->tick,
      .ballVelocityAtInterception = crossing->velocity,
      .diveDistance = CalculateDiveDistance(goalkeeperPlane, goalkeeperPosition, crossing->point),
  };
}

Vector3 CalculateDiveDistance(const GeometryUtil::Plane& goalkeeperPlane, Vector3 goalkeeperPosition, Vector3 point) {
  const Vector3 forward = goalkeeperPlane.normal;
  // Needs a forward that isn't vertical, or the cross product with Up has no length. Facing +z,
  // side is +x, and a point 2 aside and 1 up gives (2, 1, 0).
  const Vector3 side = Cross(base::Up, forward).Normalized();
  const Vector3 way = point - goalkeeperPosition;
  return {Dot(way, side), Dot(way, Cross(forward, side)), Dot(way, forward)};
}

}  // namespace football::DravelShotInterceptionSolver
