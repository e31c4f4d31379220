/*
 * Picks the clip with which a player moves on, and decides when the present one may be left. The
 * constructor sorts the library's locomotion clips into lists by speed and direction before and
 * after, and the other methods just read these. An update first judges the clip that is playing:
 * it goes on, has its remaining turn bent, or gives way to a search. The search tries the special
 * cases, then takes the cheapest candidate of one list. An update that ends without a node in the
 * result leaves the present clip playing.
 */
#include "football/animation/LocomotionAnimationSelector.h"

#include <limits>

#include "football/animation/AnimationLibrary.h"
#include "football/animation/SelectorAngles.h"

namespace football {
namespace {

using Parameters = DravelFootballerStateMachineParameters;

// In degrees. The test of a playing clip and the cost of a new one share it, so a clip that was
// chosen without a penalty for its gaze passes that test for the same parameters.
constexpr float LookAtTolerance = 45;

float OrientationTolerance(float outOrientation, const Parameters& parameters) {
  return outOrientation != 0 ? TurnTolerance
                             : DravelPlayerConsts::GetTurnAngleOrientationThreshold(parameters.turnAngleSharpness);
}

struct ParamsMatchInfo {
  bool posture;  // with direction and distance to the ball
  bool speed;
  bool orientation;
  bool lookAt;
};

// The rotation is what the caller wants judged: the whole turn of a clip that hasn't begun, or
// what is left of one that is playing. The four answers stay apart because an update forgives some
// misses and not others. A clip that ends in a stop fits every direction.
ParamsMatchInfo NodeMatchesLocomotionParams(const FootballerAnimationMetadata& node, const Parameters& parameters,
                                            bool isAccelerate, float rotation) {
  const bool direction =
      node.outSpeed == SpeedCategory::Stop || Difference(node.outDirection, parameters.direction) <= TurnTolerance;
  const bool distance =
      node.minDistanceToBall <= parameters.distanceToBall && parameters.distanceToBall <= node.maxDistanceToBall;
  return {
      .posture = node.accelerate == isAccelerate && node.isNear == parameters.defensivePosture && direction && distance,
      .speed = node.outSpeed == parameters.speed,
      .orientation =
          OnSameSide(rotation, parameters.orientation) &&
          Difference(rotation, parameters.orientation) <= OrientationTolerance(node.outOrientation, parameters),
      .lookAt = Difference(node.lookAtDirection, parameters.lookAtDirection) <= LookAtTolerance,
  };
}

// Jog, Run and Sprint flow into each other.
bool IsSwitchUninterruptibleSpeed(SpeedCategory speed) { return speed >= SpeedCategory::Jog; }

// The rest of a turn can become shorter or wider, but nobody whirls round with his last step.
bool CanBend(float remainingRotation, float newTurn) {
  constexpr float Widest = 2;
  // With 60 degrees left, a new turn of 90 gives 1.5 and passes, 150 gives 2.5 and is too wide,
  // and -30 gives -0.5, the wrong way. With nothing left the division yields infinity or NaN, and
  // both fail the test below.
  const float factor = newTurn / remainingRotation;
  return 0 <= factor && factor <= Widest;
}

// A stop, and -180 to 180 in steps of 45 degrees.
size_t DirectionIndex(SpeedCategory speed, float direction) {
  // A stop takes 0 whatever its direction; -180 becomes 1, 0 becomes 5 and 180 becomes 9, so 180
  // and -180 have different lists. Directions outside that span would leave the table.
  return speed == SpeedCategory::Stop ? 0 : size_t((direction + 180) / 45 + 1);
}

// Whole degrees by which a clip misses the facing, 0 within the tolerance. Half turns get no
// tolerance: a clip that ends at 180 misses a facing of 170 by 10, and one of -170 by 350, which
// sends that player round the other way.
int32_t CalculateAngleDiff(float outOrientation, const Parameters& parameters) {
  // Half turns to the left and to the right are not the same.
  if (std::abs(outOrientation) == 180)
    return int32_t(std::nearbyint(std::abs(outOrientation - parameters.orientation)));
  const auto difference = int32_t(std::nearbyint(Difference(outOrientation, parameters.orientation)));
  return float(difference) > OrientationTolerance(outOrientation, parameters) ? difference : 0;
}

}  // namespace

size_t LocomotionAnimationSelector::Key(SpeedCategory inSpeed, float inDirection, SpeedCategory outSpeed,
                                        float outDirection) {
  // Digits of a mixed-base number, so no two combinations share a list. Directions 0 and 90 have
  // the indices 5 and 7 and give 57; with speeds 3 and 4 the key is (57 * 5 + 3) * 5 + 4 = 1444,
  // out of 2500.
  const size_t directions = DirectionIndex(inSpeed, inDirection) * Directions + DirectionIndex(outSpeed, outDirection);
  return (directions * Speeds + size_t(inSpeed)) * Speeds + size_t(outSpeed);
}

LocomotionAnimationSelector::LocomotionAnimationSelector(const AnimationLibrary& library) {
  std::array<int32_t, Directions * Directions * Speeds * Speeds> smallestMiss;
  smallestMiss.fill(std::numeric_limits<int32_t>::max());
  const auto isStop = [](SpeedCategory speed) { return speed == SpeedCategory::Stop; };
  for (const FootballerAnimationNode& node : library.FootballerNodes()) {
    const FootballerAnimationMetadata& clip = node.Metadata();
    if (!clip.IsLocomotion()) continue;
    // Each clip is offered for all pairs of speeds, not just its own, so that a pair without a
    // clip of its own borrows the nearest one.
    for (size_t speeds = 0; speeds < Speeds * Speeds; ++speeds) {
      const auto in = SpeedCategory(speeds / Speeds), out = SpeedCategory(speeds % Speeds);
      // Standing is never approximated by moving, nor moving by standing. A list can therefore
      // stay empty.
      if (isStop(in) != isStop(clip.inSpeed) || isStop(out) != isStop(clip.outSpeed)) continue;
      const size_t key = Key(in, clip.inDirection, out, clip.outDirection);
      // The speed at the end weighs ten times as much: differences of 1 at the end and 0 at the
      // start make 10, and lose to 0 and 2, which make 2. A smaller miss empties the list, an
      // equal one joins it.
      const int32_t miss = GetSpeedDiff(clip.outSpeed, out) * 10 + GetSpeedDiff(clip.inSpeed, in);
      if (miss > smallestMiss[key]) continue;
      if (miss < smallestMiss[key]) candidates[key].clear();
      smallestMiss[key] = miss;
      candidates[key].push_back(
          {clip.outOrientation, clip.lookAtDirection, clip.accelerate, clip.isNear, node.Mirrored(), &node});
    }
  }

  const auto fromRunningBackwards = [&](Range orientation, std::string_view clip, bool mirrored) {
    if (const auto* node = library.FindFootballerNode(clip, mirrored))
      specialCaseDescriptors.push_back({SpeedCategory::Run, 180, orientation, SpeedCategory::Sprint, 0, node});
  };
  // The search takes the first range that holds the facing, and the bounds are shared, so the
  // order of these calls decides for 135. A clip that the library lacks leaves its case to the
  // ordinary lists.
  fromRunningBackwards({135, 180}, "back-fwd_s0505_a180", false);
  fromRunningBackwards({-135, 135}, "back-fwd_s0505_a000", false);
  fromRunningBackwards({-180, -135}, "back-fwd_s0505_a180", true);
}

bool LocomotionAnimationSelector::NodeMatchesParams(const FootballerAnimationNode& node,
                                                    const Parameters& parameters) const {
  if (!node.Metadata().IsLocomotion()) return false;
  const ParamsMatchInfo match =
      NodeMatchesLocomotionParams(node.Metadata(), parameters, false, node.Metadata().outOrientation);
  return match.posture && match.speed && match.orientation && match.lookAt;
}

void LocomotionAnimationSelector::UpdateCurrentAnimation(Layer& layer, const Parameters& parameters,
                                                         AnimationSelectionResult& result) const {
  const FootballerAnimationNode& current = *layer.currentNode;
  const FootballerAnimationMetadata& metadata = current.Metadata();
  DravelNodeContext& context = layer.CurrentNodeContext();
  const float time = context.LoopTime();
  const bool nearEnd = IsNearEnd(layer);

  const float clipRotation = current.Animation().data.GetRemainingRotationAtTime(time);
  // The clip's data knows only the unmirrored turn, so a mirrored node needs the opposite sign.
  const float remainingRotation = current.Mirrored() ? -clipRotation : clipRotation;
  const ParamsMatchInfo match =
      NodeMatchesLocomotionParams(metadata, parameters, layer.accelerationDuration > 0, remainingRotation);
  // After a touch of the ball the way on isn't judged by the turn that the touch made, but for kicks.
  const bool isLocomotion = metadata.IsLocomotion();
  const bool isKick = metadata.ballContactType == BallContactType::Kick;
  // The gaze is left out of these combinations: it alone neither bends nor interrupts a clip.
  const bool allButTurn = match.posture && match.speed;
  const bool all = allButTurn && match.orientation && (isLocomotion || isKick);
  const bool allButSpeed = match.posture && match.orientation && isLocomotion;
  const bool allButSpeedAndTurn = match.posture && isLocomotion;

  if (!nearEnd) {
    if (all && isLocomotion && match.lookAt) return;

    const InterruptibilityRangeRuntime* range = layer.CurrentNodeInterruptibilityRange();
    const InterruptibilityType type = layer.CurrentNodeInterruptibilityType();
    // Between two different speeds from jogging upwards a range can ask to be left alone. Then a
    // wrong speed is no reason to interrupt, and the turn can be bent in spite of it.
    const bool keepsSwitch = range && range->interruptionParams.dontInterruptOnRunSprintSwitch &&
                             metadata.outSpeed != parameters.speed && IsSwitchUninterruptibleSpeed(metadata.outSpeed) &&
                             IsSwitchUninterruptibleSpeed(parameters.speed);
    const float newTurn = FootballerAnimationNode::GetTargetOrientationForWarping(parameters, metadata);
    if (Has(type, InterruptibilityType::RotationWarpingAdjustable) && !all && CanBend(remainingRotation, newTurn) &&
        (allButTurn || (keepsSwitch && allButSpeedAndTurn))) {
      context.UpdateWarpRotationFactor(remainingRotation, newTurn);
      return;
    }

    const bool isFullyInterruptible = Has(type, InterruptibilityType::FullyInterruptible);
    const ForceAnimationInterruptType force = parameters.ExternalInterruptType();
    const bool canInterrupt = isFullyInterruptible || force == ForceAnimationInterruptType::InterruptAll ||
                              (force == ForceAnimationInterruptType::InterruptExceptBallContact &&
                               metadata.ballContactType == BallContactType::None);
    // Where the gaze is the only miss, this is false, and a clip that doesn't loop plays on below.
    // A loop has no end to wait for, so it goes on to the search in either case.
    if (!all && canInterrupt && !(keepsSwitch && allButSpeed)) {
      if (isFullyInterruptible && !metadata.loop && range) result.matchingParams = range->interruptionParams;
    } else if (!metadata.loop) {
      return;
    }
  }

  const AdditionalMatchingParams& matching = result.matchingParams;
  GetTargetAnimationNode(AnimationStateDescriptor::Of(layer), parameters, matching, result);
  const FootballerAnimationNode* node = result.GetNode();
  if (!node) return;
  const FootballerAnimationMetadata& next = node->Metadata();
  // A straight clip and its mirrored twin do the same: who changed from one to the other would never get to an end.
  // And who is about to go as he should would lose or gain speed at once by another clip that ends likewise.
  const bool doesTheSame = (&node->Animation() == &current.Animation() && next == metadata) ||
                           (isLocomotion && !metadata.loop && !next.accelerate && next.outSpeed == metadata.outSpeed &&
                            next.outDirection == metadata.outDirection &&
                            next.outOrientation == metadata.outOrientation && next.isNear == metadata.isNear);
  // A loop is only kept from restarting itself. Another clip may follow its own kind near its end,
  // or at any time if it begins and ends at the same speed, since no change of speed is then cut
  // short.
  const bool restartsInVain =
      metadata.loop ? node == &current : doesTheSame && !nearEnd && metadata.inSpeed != metadata.outSpeed;
  bool mustWait = false;  // the present clip has a better moment for it
  if (matching.doNotUseFallbackAnimationMatching) {
    // The lists also hold clips whose speeds merely come close, and here those are refused. If he
    // has to start at a run and the best clip starts at a jog, the present clip goes on.
    const SpeedCategory startSpeed = matching.useOutSpeed ? matching.outSpeed : metadata.outSpeed;
    mustWait = next.accelerate ? current.ExistsRangeAtOutSpeed(time, next.inSpeed) : next.inSpeed != startSpeed;
  }
  if (restartsInVain || mustWait) result.SetNode(nullptr);
}

void LocomotionAnimationSelector::GetTargetAnimationNode(const AnimationStateDescriptor& state,
                                                         const Parameters& parameters,
                                                         const AdditionalMatchingParams& matchingParams,
                                                         AnimationSelectionResult& result) const {
  const SpeedCategory speed = StartSpeed(state, matchingParams);
  const FootballerAnimationNode* node = FindMatchingNodeSpecialCase(state, speed, parameters);
  if (!node) node = FindMatchingNode(state, speed, parameters);
  if (node) result.SetNode(node);
}

const FootballerAnimationNode* LocomotionAnimationSelector::FindMatchingNodeSpecialCase(
    const AnimationStateDescriptor& state, SpeedCategory speed, const Parameters& parameters) const {
  // Directions are compared exactly, so these entries apply to 180 and not to -180.
  for (const SpecialCaseDescriptor& special : specialCaseDescriptors)
    if (special.currentSpeed == speed && special.currentDirection == state.direction &&
        special.targetSpeed == parameters.speed && special.targetDirection == parameters.direction &&
        special.targetOrientation.IsInRangeInclusive(parameters.orientation))
      return special.node;
  return nullptr;
}

const FootballerAnimationNode* LocomotionAnimationSelector::FindMatchingNode(const AnimationStateDescriptor& state,
                                                                             SpeedCategory speed,
                                                                             const Parameters& parameters) const {
  // From a standstill no accelerating clip is wanted, even if he is to sprint.
  const bool accelerates = speed != SpeedCategory::Stop && speed < parameters.speed;
  const FootballerAnimationNode* best = nullptr;
  int32_t lowestCost = std::numeric_limits<int32_t>::max();
  for (const Candidate& candidate : candidates[Key(speed, state.direction, parameters.speed, parameters.direction)]) {
    // The smaller penalties, 8, 4, 2 and 1, each outweigh all that follow them together. They add
    // up to 15 at most, so a miss of two degrees, at 20, already loses to any clip that faces the
    // right way.
    int32_t cost = CalculateAngleDiff(candidate.outOrientation, parameters) * 10;
    // Penalties only add to the cost, so a candidate that is no cheaper by its angle can be
    // dropped now. Among equals the earlier one stays.
    if (cost >= lowestCost) continue;
    if (candidate.accelerate != accelerates) cost += 8;
    if (candidate.isNear != parameters.defensivePosture) cost += 4;
    if (Difference(candidate.lookAtDirection, parameters.lookAtDirection) > LookAtTolerance) cost += 2;
    if (candidate.mirrored != state.mirrored) cost += 1;
    if (cost >= lowestCost) continue;
    lowestCost = cost;
    best = candidate.node;
  }
  return best;
}

}  // namespace football
