#pragma once

#include <limits>
#include <optional>

#include "football/animation/DravelFootballerStateMachineContext.h"
#include "football/animation/DravelTransform.h"
#include "football/animation/FootballerAnimationQueryResult.h"
#include "football/match/MatchTypes.h"

// What one may ask the FootballerAnimationCommandGenerator. Facings are in degrees, times those of the match unless a
// comment says otherwise.
namespace football {

class FootballPlayer;

// Whether a solved movement keeps the drift that takes the player exactly to his goal.
enum class WarpingType : int32_t { None, Offset };

constexpr Range AnyTime = {0, std::numeric_limits<float>::max()};

// To a point: at a given time, or at a given speed, and then on or to a stop.
struct LocomotionQuery {
  FootballPlayer* footballPlayer = nullptr;
  Vector3 position;
  bool shouldStop = false;
  std::optional<float> orientation;        // at the point
  std::optional<float> timeSpan;           // seconds until he arrives; speed and stop don't count then
  std::optional<SpeedCategory> speed;      // a stop needs one
  float maxHorizontalOffsetPerSecond = 1;  // m/s of drift, for a stop
  TurnAngleSharpness turnAngleSharpness = TurnAngleSharpness::AllowSharpTurns;

  std::string ToString() const;
};

// To touch the ball. Two-touch kicks change their query: it then describes the first touch.
struct BallContactQuery {
  FootballPlayer* footballPlayer = nullptr;
  Vector3 ballOutgoingVelocity;                            // of a touch that is no kick, only its direction counts
  SpeedCategory speedBeforeContact = SpeedCategory::Stop;  // a stop waits for the ball
  SpeedCategory speedAfterContact = SpeedCategory::Stop;
  std::optional<float> orientationAfterContact;
  bool isHighBall = false;
  BallContactType contactType = BallContactType::None;
  bool isTwoTouchKick = false;
  float tolerablePositionalErrorPerSecond = 0;
  Range timeOfContactRange = AnyTime;
  bool allowForceInterrupt = false;  // of a kick in progress
  TrickType trickType = TrickType::None;
  std::shared_ptr<FootballerAnimationQueryResult> scheduledKick;  // somebody's, whose ball is to be touched
  bool simulatePlayerBeforeKickTime = false;                      // he goes on as he does until that kick
  bool isBlock = false;
};

struct ReceiveAtPointQuery {
  FootballPlayer* footballPlayer = nullptr;
  Vector3 position;
  SpeedCategory speedBeforeContact = SpeedCategory::Stop;
  BallContactType contactType = BallContactType::None;
  bool isTwoTouchKick = false;
  SpeedCategory speedAfterContact = SpeedCategory::Stop;
  float dribbleOrientation = 0;  // after a trap
  Vector3 ballOutgoingVelocity;
  Vector3 ballSourcePosition;
  float maxErrorPerSecond = 1;

  std::string ToString() const;
};

struct RunningReceiveQuery {
  FootballPlayer* footballPlayer = nullptr;
  Vector3 position;
  SpeedCategory speedBeforeContact = SpeedCategory::Stop;
  BallContactType contactType = BallContactType::None;
  SpeedCategory speedAfterContact = SpeedCategory::Stop;
  float dribbleOrientation = 0;
  Vector3 ballOutgoingVelocity;
  Vector3 ballSourcePosition;

  std::string ToString() const;
};

// To plan a contact anew that the ball or the player has moved away from.
struct ResolveBallContactQuery {
  FootballPlayer* footballPlayer = nullptr;
  SpeedCategory speedBeforeContact = SpeedCategory::Stop;
  std::shared_ptr<FootballerAnimationQueryResult> scheduledKick;
  bool isHighBall = false;
  BallContactType contactType = BallContactType::None;
  SpeedCategory speedAfterContact = SpeedCategory::Stop;
  float orientationAfterContact = 0;
  Vector3 ballOutgoingVelocity;
  float maxTolerableHorizontalError = 2;  // m/s of drift
  bool isTwoTouchKick = false;

  std::string ToString() const;
};

struct TrapSimulationQuery {
  FootballPlayer* footballPlayer = nullptr;
  Vector3 ballSourcePosition;
  BallContactType contactType = BallContactType::None;
  bool isTwoTouchKick = false;
  float ballContactHeight = 0;
  bool shouldStop = false;
  SpeedCategory speedAfterContact = SpeedCategory::Stop;
  float orientationAfterContact = 0;
  float stopAfterTime = 0;
  Vector3 ballOutgoingVelocity;

  std::string ToString() const;
};

struct TrapAttemptQuery {
  FootballPlayer* footballPlayer = nullptr;
  float maxTimeForTrapAttempt = 0;  // seconds
  SpeedCategory speedBeforeAttempt = SpeedCategory::Stop;
  SpeedCategory speedAfterAttempt = SpeedCategory::Stop;

  std::string ToString() const;
};

struct TackleQuery {
  FootballPlayer* attacker = nullptr;
  FootballPlayer* victim = nullptr;  // who has the ball
  bool isSlideTackle = false;
  SpeedCategory speedOfApproach = SpeedCategory::Stop;
  float maxErrorPerSecond = 0;
  float maxTimeToEnterTackle = 0;  // by then he has to reach the ball; no limit unless it is positive
  float tackleOrientation = 0;
};

struct BallThroughPlayerQuery {
  FootballPlayer* footballPlayer = nullptr;
  Range timeOfContactRange = AnyTime;
  std::shared_ptr<DravelFootballerAnimationCommand> command;  // that he is taken to carry out
  float duration = 0;                                         // seconds
  std::shared_ptr<FootballerAnimationQueryResult> scheduledKick;
};

struct MovementDescription {
  SpeedCategory speed = SpeedCategory::Stop;
  float orientation = 0;
  float direction = 0;
  float lookAtDirection = 0;
  bool defensivePosture = false;
  PlayerCelebrationAttitude celebrationAttitude = PlayerCelebrationAttitude::None;
  PlayerSpecialActionType specialActionType = PlayerSpecialActionType::None;
  int32_t animationVariantSeed = 0;
  float distanceToBall = 0;
  TurnAngleSharpness turnAngleSharpness = TurnAngleSharpness::NoSharpTurns;
};

// Where and when a command really touches the ball.
struct ActualBallContactPositionResult {
  float ballContactTime = 0;
  Vector3 ballContactPosition;  // on the player
  float orientationAtBallContact = 0;
  bool isPassAndMove = false;
  std::optional<Vector3> ballPositionAtContact;  // foreseen, once the drift has been worked out
};

// A player who goes on under a command.
struct CommandSimulationQuery {
  const FootballPlayer* footballPlayer = nullptr;
  std::shared_ptr<DravelFootballerAnimationCommand> command;
  float duration = 0;                           // seconds
  std::vector<Vector3>* debugPoints = nullptr;  // gets his place before each tick
};
struct CommandSimulationResult {
  DravelTransform currentTransform;
  DravelFootballerStateMachineContext stateMachineContext;
};

// How soon a player reaches the ball. Without a way there he stands, and the time is the largest of all.
struct GetToBallResult {
  float timeToBall = std::numeric_limits<float>::max();
  SpeedCategory speed = SpeedCategory::Stop;
  Vector3 direction;  // of length 1
  Vector3 lookAt;     // where he meets it
};

// A touch of a dribble, and the kick that the one before it must give the ball.
struct DribbleKickResult {
  std::shared_ptr<FootballerAnimationQueryResult> result;
  std::shared_ptr<KickDescriptor> kickDescriptor;
};

}  // namespace football
