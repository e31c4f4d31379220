#pragma once

#include "football/match/DeploymentPosition.h"
#include "football/match/PlayerId.h"
#include "tools/scenarios/Predicates.h"

namespace football {

// Collects what must hold at the end of a situation:
//
//   .AddScenarioAsserts(ScenarioAssertBuilder().AssertNumberOfAllPasses(1).AssertNumberOfShots(1).Done())
//
// Numbers count what both teams did since the match began, and must be met exactly.
class ScenarioAssertBuilder {
 public:
  ScenarioAssertBuilder& AssertNumberOfAllPasses(int32_t counter);
  ScenarioAssertBuilder& AssertNumberOfOffsides(int32_t counter);
  ScenarioAssertBuilder& AssertNumberOfOneTouchPasses(int32_t counter);
  ScenarioAssertBuilder& AssertNumberOfTwoTouchPasses(int32_t counter);
  ScenarioAssertBuilder& AssertNumberOfPassAndMovePasses(int32_t counter);
  ScenarioAssertBuilder& AssertNumberOfShots(int32_t counter);
  ScenarioAssertBuilder& AssertNumberOfOneTouchShots(int32_t counter);
  ScenarioAssertBuilder& AssertNumberOfBlocksFromPlayers(int32_t counter);
  ScenarioAssertBuilder& AssertNumberOfTraps(int32_t counter);
  ScenarioAssertBuilder& AssertNumberOfTackles(int32_t counter);
  ScenarioAssertBuilder& AssertNumberOfGoals(int32_t counter);
  ScenarioAssertBuilder& AssertNumberOfGoalkeeperCatches(int32_t counter);
  ScenarioAssertBuilder& AssertNumberOfHitThePosts(int32_t counter);
  ScenarioAssertBuilder& AssertNumberOfGoalOuts(int32_t counter);
  ScenarioAssertBuilder& AssertNumberOfThrowIns(int32_t counter);
  ScenarioAssertBuilder& AssertNumberOfBallHitTheNet(int32_t counter);

  // These name players by their number in the match. Times are seconds since the predicate began to watch.
  ScenarioAssertBuilder& AssertPlayerKeptPossession(int32_t teamId, PlayerId playerId);
  // Where the passer thought better of his pass than the threshold says.
  ScenarioAssertBuilder& AssertPassSuccess(float passingOddsThreshold, PlayerId playerId, PlayerId targetPlayerId);
  ScenarioAssertBuilder& AssertAvgSpeed(PlayerId playerId, float startTime, float endTime, float expectedAvgSpeed,
                                        float tolerance);
  ScenarioAssertBuilder& AssertPlayerAtStablePosition(PlayerId playerId, float startTime, float toleranceRadius,
                                                      float expectedInRate);
  ScenarioAssertBuilder& AssertPlayerRunningInCircles(PlayerId playerId, DeploymentPosition center, float delayTime);

  const Predicates& Done() const { return predicates; }

 private:
  ScenarioAssertBuilder& Count(std::string eventName, CounterPredicate::Counter counter, int32_t requestedValue);

  Predicates predicates;
};

}  // namespace football
