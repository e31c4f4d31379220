#pragma once

#include "football/animation/AnimationTypes.h"
#include "football/diagnostics/FootballMatchTracker.h"
#include "football/match/DeploymentPosition.h"
#include "football/match/PlayerId.h"
#include "tools/scenarios/Predicate.h"

// What situations are judged by, but for the contacts with the ball (BallContactPredicates.h). ScenarioAssertBuilder
// and the options of scripted players make most of them.
//
// Those that count ticks measure times so. Players are named by their number in the match, where nothing else is said.
namespace football {

// Something happened exactly so often since the match began, in both teams together.
class CounterPredicate final : public IntegrationTestPredicate {
 public:
  using Counter = TrackCounter FootballMatchTrackerData::*;

  CounterPredicate(std::string eventName, Counter counter, int32_t requestedValue)
      : eventName(std::move(eventName)), counter(counter), requestedValue(requestedValue) {}
  PredicateStatus Evaluate(FootballMatchContext& context, Player* player) override;

 private:
  const std::string eventName;
  const Counter counter;
  const int32_t requestedValue;
};

// How far a player came between two moments, divided by the time between them.
class AvgPlayerSpeedPredicate final : public IntegrationTestPredicate {
 public:
  // In seconds and m/s. Throws where the times are not in order.
  AvgPlayerSpeedPredicate(PlayerId playerId, float startTime, float endTime, float expectedAvgSpeed, float tolerance);
  void Tick(FootballMatchContext& context, Player* player) override;
  PredicateStatus Evaluate(FootballMatchContext& context, Player* player) override;

 private:
  const PlayerId playerId;
  const float startMeasuringTime;
  const float endMeasuringTime;
  const float expectedAvgSpeed;
  const float tolerance;
  int32_t currentTick = 0;
  std::optional<Vector3> startPosition;
  std::optional<Vector3> endPosition;
};

// From a moment on, a player was most of the time near one place: the middle of all where he was.
class PlayerAtStablePositionPredicate final : public IntegrationTestPredicate {
 public:
  PlayerAtStablePositionPredicate(PlayerId playerId, float startTime, float toleranceRadius, float expectedInRate)
      : playerId(playerId),
        startMeasuringTime(startTime),
        toleranceRadius(toleranceRadius),
        expectedInRate(expectedInRate) {}
  void Tick(FootballMatchContext& context, Player* player) override;
  PredicateStatus Evaluate(FootballMatchContext& context, Player* player) override;

 private:
  const PlayerId playerId;
  const float startMeasuringTime;
  const float toleranceRadius;
  const float expectedInRate;  // the share of that time, from 0 to 1
  int32_t currentTick = 0;
  std::vector<Vector3> positions;
};

// From a moment on, a player completed a circle around a point, and was never a tenth of its radius off it.
class PlayerRunningInCirclesPredicate final : public IntegrationTestPredicate {
 public:
  PlayerRunningInCirclesPredicate(PlayerId playerId, DeploymentPosition center, float delayTime)
      : playerId(playerId), center(center.Get({})), delayTime(delayTime) {}
  void Tick(FootballMatchContext& context, Player* player) override;
  PredicateStatus Evaluate(FootballMatchContext& context, Player* player) override;

 private:
  std::optional<size_t> FindFullCircleIndex() const;
  float MaxDeviationBefore(size_t fullCircleIndex) const;

  const PlayerId playerId;
  const Vector3 center;
  const float delayTime;
  int32_t tickCount = 0;
  std::vector<Vector3> positions;
};

// From a moment on, a player played no clip but those of running straight ahead.
class PlayerRunningForwardPredicate final : public IntegrationTestPredicate {
 public:
  PlayerRunningForwardPredicate(PlayerId playerId, float delayTime) : playerId(playerId), delayTime(delayTime) {}
  void Tick(FootballMatchContext& context, Player* player) override;
  PredicateStatus Evaluate(FootballMatchContext& context, Player* player) override;

 private:
  const PlayerId playerId;
  const float delayTime;
  int32_t tickCount = 0;
  bool foundNotRunningStraightAnimation = false;
};

// A player has the ball at the end, or has shot it at the goal.
class BallKeptPredicate final : public IntegrationTestPredicate {
 public:
  BallKeptPredicate(int32_t teamId, PlayerId playerId) : teamId(teamId), playerId(playerId) {}
  void Tick(FootballMatchContext& context, Player* player) override;
  PredicateStatus Evaluate(FootballMatchContext& context, Player* player) override;

 private:
  const int32_t teamId;
  const PlayerId playerId;
  bool isInitialized = false;
  bool shootAtGoal = false;
};

// A pass that the passer thought good enough stayed with his team.
class PassInterceptedPredicate final : public IntegrationTestPredicate {
 public:
  PassInterceptedPredicate(float passingOddsThreshold, PlayerId playerId, PlayerId targetPlayerId)
      : passingOddsThreshold(passingOddsThreshold), playerId(playerId), targetPlayerId(targetPlayerId) {}
  PredicateStatus Evaluate(FootballMatchContext& context, Player* player) override;

 private:
  const float passingOddsThreshold;
  const PlayerId playerId;
  const PlayerId targetPlayerId;
};

// What follows judges the player in whose script it stands, at the end of its option.

// He faces that way.
class PlayerOrientationPlayerPredicate final : public IntegrationTestPredicate {
 public:
  explicit PlayerOrientationPlayerPredicate(float orientationAssert, float comparisonDelta = 1)
      : orientationAssert(orientationAssert), comparisonDelta(comparisonDelta) {}
  PredicateStatus Evaluate(FootballMatchContext& context, Player* player) override;

 private:
  const float orientationAssert;
  const float comparisonDelta;
};

class PlayerPositionPlayerPredicate final : public IntegrationTestPredicate {
 public:
  explicit PlayerPositionPlayerPredicate(Vector3 positionAssert, float comparisonDelta = 0.1f)
      : positionAssert(positionAssert), comparisonDelta(comparisonDelta) {}
  PredicateStatus Evaluate(FootballMatchContext& context, Player* player) override;

 private:
  const Vector3 positionAssert;
  const float comparisonDelta;
};

class PlayerReachesPointPredicate final : public IntegrationTestPredicate {
 public:
  PlayerReachesPointPredicate(Vector3 targetPoint, float threshold) : targetPoint(targetPoint), threshold(threshold) {}
  PredicateStatus Evaluate(FootballMatchContext& context, Player* player) override;

 private:
  const Vector3 targetPoint;
  const float threshold;
};

class PlayerNearTheBallPredicate final : public IntegrationTestPredicate {
 public:
  explicit PlayerNearTheBallPredicate(float maxDistance) : maxDistance(maxDistance) {}
  PredicateStatus Evaluate(FootballMatchContext& context, Player* player) override;

 private:
  const float maxDistance;
};

class PlayerPossessesTheBallPredicate final : public IntegrationTestPredicate {
 public:
  PredicateStatus Evaluate(FootballMatchContext& context, Player* player) override;
};

class PlayerStandsStillPredicate final : public IntegrationTestPredicate {
 public:
  PredicateStatus Evaluate(FootballMatchContext& context, Player* player) override;
};

// He plays a steady clip, no transition, that moves him this way while he looks that way.
class PlayerInAnimationWithDirectionPredicate final : public IntegrationTestPredicate {
 public:
  PlayerInAnimationWithDirectionPredicate(Vector3 movementDirection, Vector3 lookDirection, SpeedCategory speed)
      : movementDirection(movementDirection), lookDirection(lookDirection), speed(speed) {}
  PredicateStatus Evaluate(FootballMatchContext& context, Player* player) override;

 private:
  const Vector3 movementDirection;
  const Vector3 lookDirection;
  const SpeedCategory speed;
};

// If he trapped the ball, then with the wish to take it that way, and that fast.
class TrapDirectionPredicate final : public IntegrationTestPredicate {
 public:
  TrapDirectionPredicate(Vector3 desiredDirection, SpeedCategory desiredSpeedCategory)
      : desiredDirection(desiredDirection), desiredSpeedCategory(desiredSpeedCategory) {}
  void Tick(FootballMatchContext& context, Player* player) override;
  PredicateStatus Evaluate(FootballMatchContext& context, Player* player) override;

 private:
  const Vector3 desiredDirection;
  const SpeedCategory desiredSpeedCategory;
  bool receivedInDirection = false;
  bool enteredTrapping = false;
  bool trappedTheBall = false;
};

}  // namespace football
