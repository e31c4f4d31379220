#pragma once

#include "football/animation/GoalkeeperQueries.h"
#include "football/ball/PhysicalBallSimulation.h"

// The first, cheap look at a shot: where it passes the goalkeeper or the goal line, and whether he gets there in time
// by what is known of his reach.
namespace football::DravelShotInterceptionSolver {

constexpr float GoalkeeperMaxYReach = 2.6f;

// How long he needs for a touch, and for a catch.
struct ReachModels {
  GoalkeeperHeuristicsModel deflect;
  GoalkeeperHeuristicsModel caught;
};

// None for a shot that passes neither within 20 seconds.
std::optional<ShotInterceptionSolverResult> Solve(PhysicalBallSimulation& shot, Vector3 goalkeeperPosition,
                                                  Vector3 goalPosition, const ReachModels& models);

// As the goalkeeper sees a point: aside, up, and towards the ball.
Vector3 CalculateDiveDistance(const GeometryUtil::Plane& goalkeeperPlane, Vector3 goalkeeperPosition, Vector3 point);

}  // namespace football::DravelShotInterceptionSolver
