#pragma once

#include <memory>
#include <optional>

#include "football/animation/GoalkeeperAnimationNode.h"
#include "football/ball/BallController.h"
#include "football/ball/GeometryUtil.h"
#include "football/match/GoalkeeperSaveDecision.h"

// What one may ask the GoalkeeperAnimationCommandGenerator, and what it finds out on the way.
namespace football {

class FootballPlayer;
class Goalkeeper;

// To save a shot, also one that is still to be kicked.
struct DiveQuery {
  const Goalkeeper* goalkeeper = nullptr;
  const PhysicalBall* ball = nullptr;
  Vector3 goalPosition;     // the middle of his goal line
  float goalkeeperOVR = 0;  // how good he is, from 0 to 1
  std::shared_ptr<const KickDescriptor> scheduledKickDescriptor;
  float scheduledKickTime = 0;
  GoalkeeperSaveDecision decision;  // what the game wants to come of it
};

// To take the ball from the feet of an opponent.
struct GoalkeeperCollectQuery {
  const Goalkeeper* goalkeeper = nullptr;
  const FootballPlayer* footballer = nullptr;  // who has it
  SpeedCategory speedOfApproach = SpeedCategory::Stop;
  std::shared_ptr<const KickDescriptor> scheduledKickDescriptor;
  float scheduledKickTime = 0;
};

// Where a shot passes the goalkeeper, and whether he can get there.
struct ShotInterceptionSolverResult {
  Vector3 contactPoint;
  GoalkeeperBallContactType contactType = GoalkeeperBallContactType::None;
  GoalkeeperDefendOutcome contactOutcome = GoalkeeperDefendOutcome::Undefined;
  GeometryUtil::Plane goalkeeperPlane;
  GeometryUtil::Plane goalPlane;
  int32_t ticksForBallToReachThePlane = 0;
  Vector3 ballVelocityAtInterception;
  Vector3 diveDistance;  // from him: aside, up, and towards the ball
};

struct GoalkeeperAnimationQueryResult {
  std::shared_ptr<DravelGoalkeeperAnimationCommand> command;
  GoalkeeperBallContactType contactType = GoalkeeperBallContactType::None;
  GoalkeeperDefendOutcome contactOutcome = GoalkeeperDefendOutcome::Undefined;
  // Lifts or lowers the ball into his hands. None for a miss.
  std::optional<OffsetContext> ballOffsetContext;
  ShotInterceptionSolverResult interception;
};

}  // namespace football
