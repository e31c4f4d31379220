/*
 * Judges played situations by what the match shows at the end or by what was gathered on the way.
 * Predicates that need a history collect it in Tick, as positions or as flags that stay set, and
 * Evaluate only reads it; the others look at the match's state in Evaluate alone. Tick must
 * therefore have run before Evaluate for the first kind, and a new run needs new objects, since
 * nothing resets the counts. Small helpers at the top turn ticks into seconds and reach positions
 * and animation nodes.
 */
#include "tools/scenarios/Predicates.h"

#include <numeric>

#include "core/helpers/StringFormat.h"
#include "football/ai/AISystem.h"
#include "football/ai/Player.h"
#include "football/ai/Team.h"
#include "football/animation/FootballerAnimationNode.h"
#include "football/ball/BallController.h"
#include "football/behaviours/PassBehaviour.h"
#include "football/decisions/ProtoHumanoid.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMatchEventHub.h"
#include "football/match/FootballMath.h"
#include "football/match/FootballPlayer.h"
#include "football/match/VectorText.h"

namespace football {
namespace {

using core::Substitute;

// Counts collected positions, one for each tick after the delay, so it is a least duration and not
// a least distance.
constexpr size_t FewestPositionsInCircle = 20;
constexpr float OrientationTolerance = 5;  // degrees

float Elapsed(int32_t ticks) { return float(ticks) * TickDuration; }

Vector3 PositionOf(const FootballMatchContext& context, PlayerId player) {
  return base::Deref(context.GetFootballPlayer(player)).Position();
}

// For the checks that need the animation controller, which they reach through FootballPlayer and
// not through the base type that the AI's player hands out.
FootballPlayer& FieldPlayer(Player* player) {
  return base::Deref(base::Cast<FootballPlayer>(&base::Deref(player).FootballPlayer()));
}

const FootballerAnimationNode& CurrentNode(const DravelFootballerAnimationController& controller) {
  return base::Deref(controller.StateMachineContext().CurrentNode());
}

}  // namespace

PredicateStatus CounterPredicate::Evaluate(FootballMatchContext& context, Player*) {
  // The member pointer selects which counter of the tracker's data is read, so one class serves
  // them all. The match needs a tracker for this. One event too many fails just as one too few
  // does.
  const int32_t tracked = (base::Deref(context.matchTracker).data.*counter).counter;
  return {tracked == requestedValue,
          Substitute("Event name: {0} requested: {1} tracked: {2}", eventName, requestedValue, tracked)};
}

AvgPlayerSpeedPredicate::AvgPlayerSpeedPredicate(PlayerId playerId, float startTime, float endTime,
                                                 float expectedAvgSpeed, float tolerance)
    : playerId(playerId),
      startMeasuringTime(startTime),
      endMeasuringTime(endTime),
      expectedAvgSpeed(expectedAvgSpeed),
      tolerance(tolerance) {
  // Equal times are refused too, because Evaluate divides by the difference.
  if (startTime >= endTime)
    throw base::ArgumentException("Start measuring time can not be greater or equal to end measuring time");
}

void AvgPlayerSpeedPredicate::Tick(FootballMatchContext& context, Player*) {
  // The tick is counted before it is used, so the first call already stands for one TickDuration
  // and not for zero.
  const float elapsed = Elapsed(++currentTick);
  // Each position is taken at the first tick that reaches its time and then kept, since a filled
  // optional is not written again.
  if (!startPosition && startMeasuringTime <= elapsed) startPosition = PositionOf(context, playerId);
  if (!endPosition && endMeasuringTime <= elapsed) endPosition = PositionOf(context, playerId);
}

PredicateStatus AvgPlayerSpeedPredicate::Evaluate(FootballMatchContext&, Player*) {
  // A situation that ended before endMeasuringTime leaves a position empty. That is reported as
  // missing data and not as a wrong speed.
  if (!startPosition || !endPosition)
    return PredicateStatus::Fail(Substitute(
        "Scenario unexpectedly ended at {0:F2} s, could not collect data for player {1} from {2:F2} s to {3:F2} s",
        Elapsed(currentTick), playerId.id, startMeasuringTime, endMeasuringTime));

  // This is the straight line between two positions, not the path run: 12 m apart from 2 s to 5 s
  // gives 4 m/s, while a player who came back to his start gets 0. The divisor is the requested
  // span, not the one between the two ticks.
  const float measured = Distance(*startPosition, *endPosition) / (endMeasuringTime - startMeasuringTime);
  if (std::abs(measured - expectedAvgSpeed) <= tolerance) return PredicateStatus::Success();
  return PredicateStatus::Fail(
      Substitute("Expected avg speed not met for player {0}: expected {1:F2}, measured {2:F2} ", playerId.id,
                 expectedAvgSpeed, measured));
}

void PlayerAtStablePositionPredicate::Tick(FootballMatchContext& context, Player*) {
  if (startMeasuringTime <= Elapsed(++currentTick)) positions.push_back(PositionOf(context, playerId));
}

PredicateStatus PlayerAtStablePositionPredicate::Evaluate(FootballMatchContext&, Player*) {
  if (positions.empty())
    return PredicateStatus::Fail(Substitute(
        "Scenario unexpectedly ended at {0:F2} s, could not collect data for player {1} starting from {2:F2} s",
        Elapsed(currentTick), playerId.id, startMeasuringTime));

  const auto count = float(positions.size());
  // The count can't be zero here, as an empty list has returned above. The centre is the mean of
  // all positions, so time spent far away also pulls it.
  const Vector3 centroid = std::accumulate(positions.begin(), positions.end(), Vector3()) * (1 / count);
  const auto inside = std::ranges::count_if(
      positions, [&](Vector3 position) { return Distance(position, centroid) <= toleranceRadius; });
  // With 45 of 50 positions inside the radius the rate is 0.9, which passes where 0.8 is expected.
  // Reaching the expected rate exactly is enough.
  const float inRate = float(inside) / count;
  if (inRate >= expectedInRate) return PredicateStatus::Success();
  return PredicateStatus::Fail(
      Substitute("Player {0} is not standing near a stable position. Expected {1:F2} but got {2:F2}", playerId.id,
                 expectedInRate, inRate));
}

void PlayerRunningInCirclesPredicate::Tick(FootballMatchContext& context, Player*) {
  if (Elapsed(++tickCount) >= delayTime) positions.push_back(PositionOf(context, playerId));
}

// Where he is back at the way on which he began, after he was on the other side.
std::optional<size_t> PlayerRunningInCirclesPredicate::FindFullCircleIndex() const {
  const Vector3 beginning = GetNormalized(positions.front() - center);
  bool isFirstHalf = true;
  for (size_t i = 1; i < positions.size(); ++i) {
    const float cosine = Dot(beginning, GetNormalized(positions[i] - center));
    // The first half ends when he is more than 90 degrees away from the beginning, and it can't
    // start again. Without this, the second position, still close to the first, would pass for a
    // full circle.
    if (isFirstHalf) isFirstHalf = cosine >= 0;
    // A cosine over 0.99 means within about 8 degrees of the beginning. Positions are taken tick
    // by tick, so an exact return can't be expected.
    if (!isFirstHalf && cosine > 0.99f) return i;
  }
  return std::nullopt;
}

float PlayerRunningInCirclesPredicate::MaxDeviationBefore(size_t fullCircleIndex) const {
  const float radius = Distance(positions.front(), center);
  float deviation = 0;
  // Position 0 defines the radius and has no deviation of its own. What he does after the circle
  // is closed doesn't count.
  for (size_t i = 1; i < fullCircleIndex; ++i)
    deviation = std::max(deviation, std::abs(Distance(positions[i], center) - radius));
  return deviation;
}

PredicateStatus PlayerRunningInCirclesPredicate::Evaluate(FootballMatchContext&, Player*) {
  if (positions.empty())
    return PredicateStatus::Fail(
        Substitute("Player {0} was supposed to run in circles, but no data was collected", playerId.id));
  // The checks go from no data to too little to no circle, so that each failure gets its own
  // message. The first also protects the calls of front() further down.
  if (positions.size() < FewestPositionsInCircle)
    return PredicateStatus::Fail(
        Substitute("Player {0} was supposed to run in circles, but not enough data was collected", playerId.id));
  const auto fullCircle = FindFullCircleIndex();
  if (!fullCircle)
    return PredicateStatus::Fail(
        Substitute("Player {0} was supposed to run in circles, but did not complete at least one circle", playerId.id));

  // A tenth of the radius at the first position: with 10 m he may be up to 1 m off, so distances
  // between 9.2 m and 10.7 m give a deviation of 0.8 and pass. Exactly 1 m fails.
  const float tolerance = 0.1f * Distance(positions.front(), center);
  const float deviation = MaxDeviationBefore(*fullCircle);
  if (deviation < tolerance)
    return PredicateStatus::Success(
        Substitute("Player {0} was running in circles, within tolerance limits. Tolerance {1}, max found {2}",
                   playerId.id, tolerance, deviation));
  return PredicateStatus::Fail(
      Substitute("Player {0} was running in circles, but deviation from a perfect circle is "
                 "too high. Tolerance {1}, max found {2}",
                 playerId.id, tolerance, deviation));
}

void PlayerRunningForwardPredicate::Tick(FootballMatchContext& context, Player*) {
  if (Elapsed(++tickCount) < delayTime) return;
  const auto* player = dynamic_cast<const FootballPlayer*>(context.GetFootballPlayer(playerId));
  // Without a FootballPlayer behind the id there is no clip to look at, and the tick is passed
  // over.
  if (!player) return;
  const FootballerAnimationMetadata& clip = CurrentNode(player->AnimationController()).Metadata();
  // One clip that turns, leads aside or ends in a stop is enough; later straight ones don't clear
  // the flag.
  if (clip.outOrientation != 0 || clip.outDirection != 0 || clip.outSpeed == SpeedCategory::Stop)
    foundNotRunningStraightAnimation = true;
}

PredicateStatus PlayerRunningForwardPredicate::Evaluate(FootballMatchContext&, Player*) {
  // If no clip was looked at, as when the situation ended before the delay, the flag is still
  // false and this succeeds.
  if (foundNotRunningStraightAnimation)
    return PredicateStatus::Fail(
        Substitute("Player {0} was not using run straight animation while running in circles", playerId.id));
  return PredicateStatus::Success(
      Substitute("Player {0} used run straight animation while running in circles", playerId.id));
}

void BallKeptPredicate::Tick(FootballMatchContext& context, Player*) {
  // The hub is only within reach through the context, so the subscription waits for the first tick
  // and is made once. The handler keeps this, so the predicate must live as long as the hub can
  // raise shots.
  if (std::exchange(isInitialized, true)) return;
  context.eventHub->OnShotFinished += [this](const ShootEvent& shot) {
    if (shot.descriptor.player && shot.descriptor.player->Id() == playerId) shootAtGoal = true;
  };
}

PredicateStatus BallKeptPredicate::Evaluate(FootballMatchContext& context, Player*) {
  // Asked before possession, because after a shot the ball is no longer expected at his feet.
  if (shootAtGoal) return PredicateStatus::Success("Player shoot at the goal!");
  const Player* player = context.aiMaster->GetTeam(teamId).GetPlayerByIdentifier(playerId);
  if (player && player->HasBall()) return PredicateStatus::Success("Player kept the ball");
  return PredicateStatus::Fail("Player lost the ball");
}

PredicateStatus PassInterceptedPredicate::Evaluate(FootballMatchContext& context, Player*) {
  Player& passer = base::Deref(context.aiMaster->GetPlayer(playerId));
  const EvaluatedPassLogData* best = passer.PassBehaviour().PassContext().passIdeaQueue.GetBestPassFor(targetPlayerId);
  // No idea for this target counts as no expectation. With a threshold of 0.6, a rating of 0.8
  // fails if the passer's team no longer has the best possession, while 0.5 succeeds whoever has
  // the ball. Past the next check, best can't be null.
  const bool expectedSuccess = best && passingOddsThreshold < best->passRating;
  if (!expectedSuccess || context.aiMaster->BestPossessionTeam() == &passer.Team())
    return PredicateStatus::Success("Pass resolver predicted good that pass will succeed or fail");
  return PredicateStatus::Fail(
      Substitute("Player {0} thought that pass will succeed with {1} but it failed", playerId.id, best->passRating));
}

PredicateStatus PlayerOrientationPlayerPredicate::Evaluate(FootballMatchContext&, Player* player) {
  const float current = base::Deref(player).FootballPlayer().Orientation();
  // DeltaAngle instead of a subtraction, so that 359 and 1 degrees are 2 apart and not 358.
  return {std::abs(base::DeltaAngle(current, orientationAssert)) < comparisonDelta,
          Substitute("Requested orientation={0} Current orientation={1}", orientationAssert, current)};
}

PredicateStatus PlayerPositionPlayerPredicate::Evaluate(FootballMatchContext&, Player* player) {
  const Vector3 current = base::Deref(player).FootballPlayer().Position();
  return {Distance(current, positionAssert) < comparisonDelta,
          Substitute("Requested position={0} Current position={1}", ToFixed(positionAssert, 2), ToFixed(current, 2))};
}

PredicateStatus PlayerReachesPointPredicate::Evaluate(FootballMatchContext&, Player* player) {
  const BaseFootballPlayer& body = base::Deref(player).FootballPlayer();
  const float error = Distance(body.Position(), targetPoint);
  // An error equal to the threshold still passes, unlike in the position check above, where the
  // difference must be smaller.
  if (error <= threshold)
    return PredicateStatus::Success(
        Substitute("Player {0} reached point {1}, error is {2}", body.Id().id, ToFixed(body.Position(), 2), error));
  return PredicateStatus::Fail(Substitute("Player {0} failed to reach point {1} - currently is in {2}", body.Id().id,
                                          ToFixed(targetPoint, 2), ToFixed(body.Position(), 2)));
}

PredicateStatus PlayerNearTheBallPredicate::Evaluate(FootballMatchContext& context, Player* player) {
  if (!player) return PredicateStatus::Fail("No player assigned to this player controller!");
  if (Distance(context.ballController->GetPosition(), player->FootballPlayer().Position()) > maxDistance)
    return PredicateStatus::Fail("Distance between the player and the ball is greater than maximum allowed");
  return PredicateStatus::Success();
}

PredicateStatus PlayerPossessesTheBallPredicate::Evaluate(FootballMatchContext& context, Player* player) {
  const FootballPlayer* holder = context.PlayerWithBall();
  // Nobody having the ball is reported first, even if there is no player to compare with.
  if (!holder) return PredicateStatus::Fail("No player has the ball, but one should!");
  if (!player) return PredicateStatus::Fail("Player not assigned to this controller!");
  if (holder->Id() == player->Id()) return PredicateStatus::Success();
  return PredicateStatus::Fail(
      Substitute("Player in possession of player {0} instead of player {1}", holder->Id().id, player->Id().id));
}

PredicateStatus PlayerStandsStillPredicate::Evaluate(FootballMatchContext&, Player* player) {
  const FootballerAnimationNode& node = CurrentNode(FieldPlayer(player).AnimationController());
  // Both ends of the clip must be at a stop; one that sets off from standing or brakes into it
  // still moves him.
  const bool standsStill =
      node.Metadata().inSpeed == SpeedCategory::Stop && node.Metadata().outSpeed == SpeedCategory::Stop;
  return {
      standsStill,
      Substitute(standsStill ? "Player stands still in {0}" : "Player is still in animation with movement: {0}", node)};
}

PredicateStatus PlayerInAnimationWithDirectionPredicate::Evaluate(FootballMatchContext&, Player* player) {
  const FootballPlayer& body = FieldPlayer(player);
  const FootballerAnimationNode& node = CurrentNode(body.AnimationController());
  const FootballerAnimationMetadata& clip = node.Metadata();
  auto target = GFUtil::CalculateMovementAngles(speed, movementDirection, lookDirection, false);
  // With the ball he is expected to face where he moves. An orientation of 90 with a local
  // direction of 45 becomes 135, and the other angles fall back to their defaults.
  if (body.HasBall()) target = {.targetOrientation = target.targetOrientation + target.directionAngleLocalRounded};

  if (clip.inSpeed != clip.outSpeed)
    return PredicateStatus::Fail(Substitute("Player is still in animation with transitions: {0}", node));
  // Angles of the clip are compared exactly, as they are fixed data; only the body's own
  // orientation below gets a tolerance.
  if (clip.outDirection != target.directionAngleLocalRounded)
    return PredicateStatus::Fail(Substitute("Player's current direction is: {0}, target is {1}", clip.outDirection,
                                            target.directionAngleLocalRounded));
  if (clip.lookAtDirection != target.lookAtAngleLocal)
    return PredicateStatus::Fail(
        Substitute("Player's current look at is: {0}, target is {1}", clip.lookAtDirection, target.lookAtAngleLocal));
  if (std::abs(base::DeltaAngle(body.Orientation(), target.targetOrientation)) > OrientationTolerance)
    return PredicateStatus::Fail(Substitute("Player's current orientation is: {0}, target is {1}", body.Orientation(),
                                            target.targetOrientation));
  return PredicateStatus::Success(Substitute("Player transitioned to target animation {0}", node));
}

void TrapDirectionPredicate::Tick(FootballMatchContext&, Player* player) {
  const ProtoHumanoid& humanoid = base::Deref(player).Humanoid();
  if (humanoid.IsTrapping()) {
    enteredTrapping = true;
    const PlayerCommand& command = humanoid.CurrentCommand();
    // Direction and speed must match in the same command, on at least one tick of trapping. A
    // later change of command doesn't take it back.
    if (AreIdentical(command.desiredDirection, desiredDirection) &&
        command.desiredSpeedCategory == desiredSpeedCategory)
      receivedInDirection = true;
  }
  // Having the ball counts only once he has begun to trap, so a ball he already held without
  // trapping is ignored.
  if (enteredTrapping && player->HasBall()) trappedTheBall = true;
}

PredicateStatus TrapDirectionPredicate::Evaluate(FootballMatchContext&, Player*) {
  // Also covers a trap that was begun but never brought him the ball.
  if (!trappedTheBall) return PredicateStatus::Success("No trap, nothing to check");
  if (receivedInDirection) return PredicateStatus::Success("Player trapped in the desired direction!");
  return PredicateStatus::Fail("Player trapped but couldn't achieve desired direction!");
}

}  // namespace football
