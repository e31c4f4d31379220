/*
 * Turns each call into a predicate, or two, and appends them to one list in the order of the
 * calls. The counting asserts all go through Count, which gets a label and the address of a member
 * of the tracker data; the others make a predicate of their own kind. Each method here returns the
 * builder itself, so that calls can be chained. Nothing is judged at this point: the predicates
 * only keep what was asked until they are evaluated. Calls add up rather than replace each other,
 * so two different numbers for the same counter can't both be met.
 */
#include "tools/scenarios/ScenarioAssertBuilder.h"

namespace football {

using Data = FootballMatchTrackerData;

// Takes which counter to look at, not its value, so that a situation can be described before there
// is a match.
ScenarioAssertBuilder& ScenarioAssertBuilder::Count(std::string eventName, CounterPredicate::Counter counter,
                                                    int32_t requestedValue) {
  predicates.push_back(std::make_shared<CounterPredicate>(std::move(eventName), counter, requestedValue));
  return *this;
}

ScenarioAssertBuilder& ScenarioAssertBuilder::AssertNumberOfAllPasses(int32_t counter) {
  return Count("regular passing", &Data::passingEventTracker, counter);
}

// Zero is a real demand too: AssertNumberOfOffsides(0) adds a predicate, while leaving the call
// out accepts any number.
ScenarioAssertBuilder& ScenarioAssertBuilder::AssertNumberOfOffsides(int32_t counter) {
  return Count("offside", &Data::offsideEventTracker, counter);
}

// Looks at another counter than AssertNumberOfAllPasses does. To pin down both numbers, ask for
// both.
ScenarioAssertBuilder& ScenarioAssertBuilder::AssertNumberOfOneTouchPasses(int32_t counter) {
  return Count("one touch passing", &Data::oneTouchPassEventTracker, counter);
}

ScenarioAssertBuilder& ScenarioAssertBuilder::AssertNumberOfTwoTouchPasses(int32_t counter) {
  return Count("two touch passing", &Data::twoTouchPassEventTracker, counter);
}

ScenarioAssertBuilder& ScenarioAssertBuilder::AssertNumberOfPassAndMovePasses(int32_t counter) {
  return Count("pass and move", &Data::passAndMoveEventTracker, counter);
}

ScenarioAssertBuilder& ScenarioAssertBuilder::AssertNumberOfShots(int32_t counter) {
  return Count("shoot", &Data::shootingEventTracker, counter);
}

// Kept apart from AssertNumberOfShots in the same way, with a counter of its own.
ScenarioAssertBuilder& ScenarioAssertBuilder::AssertNumberOfOneTouchShots(int32_t counter) {
  return Count("one touch shoot", &Data::shootingOneTouchCounter, counter);
}

// What is compared is the tracker of the ball's collisions with players, as the label says.
ScenarioAssertBuilder& ScenarioAssertBuilder::AssertNumberOfBlocksFromPlayers(int32_t counter) {
  return Count("ball hitting player", &Data::ballCollisionWithPlayerTracker, counter);
}

ScenarioAssertBuilder& ScenarioAssertBuilder::AssertNumberOfTraps(int32_t counter) {
  return Count("trap", &Data::trapEventTracker, counter);
}

ScenarioAssertBuilder& ScenarioAssertBuilder::AssertNumberOfTackles(int32_t counter) {
  return Count("tackle", &Data::tackleEventTracker, counter);
}

ScenarioAssertBuilder& ScenarioAssertBuilder::AssertNumberOfGoals(int32_t counter) {
  return Count("goal", &Data::goalTracker, counter);
}

ScenarioAssertBuilder& ScenarioAssertBuilder::AssertNumberOfGoalkeeperCatches(int32_t counter) {
  return Count("ball-caught-by-goalkeeper", &Data::ballCaughtByGoalkeeper, counter);
}

ScenarioAssertBuilder& ScenarioAssertBuilder::AssertNumberOfHitThePosts(int32_t counter) {
  return Count("ball-hit-the-post", &Data::ballHitThePost, counter);
}

ScenarioAssertBuilder& ScenarioAssertBuilder::AssertNumberOfGoalOuts(int32_t counter) {
  return Count("goal-out", &Data::goalOutTracker, counter);
}

ScenarioAssertBuilder& ScenarioAssertBuilder::AssertNumberOfThrowIns(int32_t counter) {
  return Count("throw-in", &Data::throwInTracker, counter);
}

// Not the counter of AssertNumberOfGoals, so one doesn't stand in for the other.
ScenarioAssertBuilder& ScenarioAssertBuilder::AssertNumberOfBallHitTheNet(int32_t counter) {
  return Count("ball-hit-the-net", &Data::ballHitTheNetTracker, counter);
}

// Team and player are handed on as they come, and nothing here compares them, so the caller must
// name a player of that team.
ScenarioAssertBuilder& ScenarioAssertBuilder::AssertPlayerKeptPossession(int32_t teamId, PlayerId playerId) {
  predicates.push_back(std::make_shared<BallKeptPredicate>(teamId, playerId));
  return *this;
}

// The passer comes first and the receiver second. Both have the same type, so the compiler won't
// notice when they are swapped.
ScenarioAssertBuilder& ScenarioAssertBuilder::AssertPassSuccess(float passingOddsThreshold, PlayerId playerId,
                                                                PlayerId targetPlayerId) {
  predicates.push_back(std::make_shared<PassInterceptedPredicate>(passingOddsThreshold, playerId, targetPlayerId));
  return *this;
}

// Four floats in a row, which the compiler can't tell apart: first the two times, then the speed
// and its tolerance.
ScenarioAssertBuilder& ScenarioAssertBuilder::AssertAvgSpeed(PlayerId playerId, float startTime, float endTime,
                                                             float expectedAvgSpeed, float tolerance) {
  predicates.push_back(
      std::make_shared<AvgPlayerSpeedPredicate>(playerId, startTime, endTime, expectedAvgSpeed, tolerance));
  return *this;
}

ScenarioAssertBuilder& ScenarioAssertBuilder::AssertPlayerAtStablePosition(PlayerId playerId, float startTime,
                                                                           float toleranceRadius,
                                                                           float expectedInRate) {
  predicates.push_back(
      std::make_shared<PlayerAtStablePositionPredicate>(playerId, startTime, toleranceRadius, expectedInRate));
  return *this;
}

// The one call that adds two predicates. Both wait for the same delay, and each gives a verdict of
// its own, so a player who circles without running forward, or the other way round, still fails
// one of them.
ScenarioAssertBuilder& ScenarioAssertBuilder::AssertPlayerRunningInCircles(PlayerId playerId, DeploymentPosition center,
                                                                           float delayTime) {
  predicates.push_back(std::make_shared<PlayerRunningInCirclesPredicate>(playerId, center, delayTime));
  predicates.push_back(std::make_shared<PlayerRunningForwardPredicate>(playerId, delayTime));
  return *this;
}

}  // namespace football
