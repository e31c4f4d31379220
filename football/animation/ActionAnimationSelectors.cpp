/*
 * Picks the clip a footballer plays for ball contacts, special actions, celebrations, staggers,
 * walls and jostling. Some selectors gather their candidates from the library when they are built
 * and rank them by a cost, in which the heavier weights stand for what matters more. Others look
 * up a list by key and take the first clip that can follow the present state, trying the modes in
 * the order given. The choice goes into the AnimationSelectionResult, except for jostling, which
 * returns the clip itself. All of them hold pointers to the library's nodes, so the library has to
 * outlive them and must not move its nodes.
 */
#include "football/animation/ActionAnimationSelectors.h"

#include <limits>

#include "base/Exception.h"
#include "base/Text.h"
#include "football/animation/AnimationLibrary.h"
#include "football/animation/FootballerAnimationCommand.h"
#include "football/animation/SelectorAngles.h"
#include "football/match/Time.h"

namespace football {
namespace {

using Parameters = DravelFootballerStateMachineParameters;
using enum SpeedMatchMode;

// In degrees: how far the wanted turn may be from a dribble clip that ends straight on. Clips that
// turn are held to TurnTolerance instead.
constexpr float StraightTolerance = 40;

// In the default rounding mode halves go to the even multiple: with a step of 45, 22.5 gives 0 and
// 67.5 gives 90.
float RoundTo(float angle, float step) { return std::nearbyint(angle / step) * step; }

template <class Filter>
AnimationNodes NodesWhere(const AnimationLibrary& library, Filter filter) {
  // Keeps the order of the library, which decides wherever the first of several clips is taken.
  AnimationNodes found;
  for (const FootballerAnimationNode& node : library.FootballerNodes())
    if (filter(node.Metadata())) found.push_back(&node);
  return found;
}

AnimationNodes NodesOf(const AnimationLibrary& library, BallContactType type) {
  return NodesWhere(library, [type](const auto& metadata) { return metadata.ballContactType == type; });
}

Range ReachOf(const FootballerAnimationMetadata& metadata) {
  return DravelPlayerConsts::GetBallContactRangeForHeightIndex(metadata.ballContactHeightIndex);
}
bool ReachesHeight(const FootballerAnimationMetadata& metadata, float height) {
  return ReachOf(metadata).IsInRangeInclusive(height);
}

// Groups the clips by one of their angles, so that a selector can dismiss a whole group by its
// angle alone. Angles are compared exactly: clips share a group only if their metadata holds the
// same value, and a slightly different one opens a group of its own.
std::vector<NodesOfAngle> NodesByAngle(const AnimationLibrary& library, BallContactType type,
                                       float FootballerAnimationMetadata::*angle) {
  std::vector<NodesOfAngle> found;
  for (const FootballerAnimationNode* node : NodesOf(library, type)) {
    const float own = node->Metadata().*angle;
    auto group = std::ranges::find(found, own, &NodesOfAngle::angle);
    // The insertion may move the groups in memory, so the iterator has to be taken anew from what
    // insert returns.
    if (group == found.end()) group = found.insert(found.end(), {own, {}});
    group->nodes.push_back({node, ReachOf(node->Metadata())});
  }
  return found;
}

// The clip of the lowest cost. Nothing of it is negative, so a part of it that is higher already ends a clip's chance.
template <class Cost>
class BestNode {
 public:
  // An equal cost still has a chance, because Offer settles ties by the id.
  bool CanBeat(Cost cost) const { return cost <= lowest; }
  void Offer(Cost cost, const FootballerAnimationNode& node) {
    // Among clips of equal cost the lowest id wins, so the outcome doesn't depend on the order in
    // which they are offered.
    if (cost > lowest || (cost == lowest && best && best->Id() < node.Id())) return;
    lowest = cost;
    best = &node;
  }
  // Leaves the result as it was if no clip has been offered.
  void SetTo(AnimationSelectionResult& result) const {
    if (best) result.SetNode(best);
  }

 private:
  const FootballerAnimationNode* best = nullptr;
  Cost lowest = std::numeric_limits<Cost>::max();
};

bool HasSameContact(const FootballerAnimationNode& node, const Parameters& parameters) {
  return node.Metadata().ballContactType == parameters.ballContactType;
}
bool HasSameSpecialAction(const FootballerAnimationNode& node, const Parameters& parameters) {
  return node.Metadata().specialActionType == parameters.specialActionType;
}

}  // namespace

// Files each clip under its own key. Find computes its key from the parameters, so both ways of
// computing it have to agree or clips can no longer be found.
AnimationNodesDictionary::AnimationNodesDictionary(const AnimationLibrary& library) {
  for (const FootballerAnimationNode& node : library.FootballerNodes()) nodes[node.GetNodeKey()].push_back(&node);
}

const AnimationNodes& AnimationNodesDictionary::Find(const Parameters& parameters) const {
  // An unknown key yields this empty list, so callers can loop over the answer without a check. It
  // is static because a reference to it is returned.
  static const AnimationNodes none;
  const auto found = nodes.find(
      FootballerAnimationNode::CalculateNodeKey(parameters.ballContactType, parameters.orientation,
                                                parameters.celebrationAttitude, parameters.specialActionType));
  return found != nodes.end() ? found->second : none;
}

// --- The lowest cost wins ------------------------------------------------------------------------------------------

KickAnimationSelector::KickAnimationSelector(const AnimationLibrary& library)
    : kicks(NodesByAngle(library, BallContactType::Kick, &FootballerAnimationMetadata::kickDirection)) {}

void KickAnimationSelector::GetTargetAnimationNode(const AnimationStateDescriptor& state, const Parameters& parameters,
                                                   const AdditionalMatchingParams&,
                                                   AnimationSelectionResult& result) const {
  const float height = parameters.ballContactHeight;
  // Volleys can be kicked from any start.
  const bool restrictStart = !DravelPlayerConsts::GetBallContactRangeForHeightIndex(2).IsInRangeExclusive(height) &&
                             !DravelPlayerConsts::GetBallContactRangeForHeightIndex(4).IsInRangeExclusive(height);
  // Whoever moves in any direction but straight ahead is treated like one who stands: under
  // restrictStart he only gets kicks that begin from a stand.
  const bool startsStopped = state.outSpeed == SpeedCategory::Stop || state.direction != 0;
  BestNode<double> best;
  for (const auto& [kickDirection, nodes] : kicks) {
    // Costs are summed in double because they span too many digits for a float: near 1e10 a float
    // moves in steps of 1024, and the terms for turn and side would vanish.
    const double missedDirection = double(Difference(kickDirection, parameters.kickDirection)) * 1e9;
    // If the best clip so far costs 3.2e9, a group whose direction is 4 degrees off starts at 4e9
    // and is skipped without a look at its clips.
    if (!best.CanBeat(missedDirection)) continue;
    for (const auto& [node, heights] : nodes) {
      if (!heights.IsInRangeInclusive(height)) continue;
      const FootballerAnimationMetadata& metadata = node->Metadata();
      if (restrictStart && (metadata.inSpeed == SpeedCategory::Stop) != startsStopped) continue;
      // The weights trade off against each other. A clip in the exact direction with the wrong
      // loft costs 1e8 and still beats one with the right loft that is half a degree off, at 5e8.
      // The wrong loft in turn weighs as much as missing the range of kick speeds by 100.
      double cost = missedDirection;
      if (metadata.kickLofted != parameters.kickLofted) cost += 1e8;
      cost += double(std::abs(metadata.kickSpeed.Distance(parameters.kickSpeed))) * 1e6;
      cost += GetSpeedDiff(metadata.outSpeed, parameters.speed) * 100000.0;
      // A turn within TurnTolerance of the wanted one is free. Beyond it even 180 degrees cost
      // 18000, less than a single step of speed at 100000, so the turn never outweighs the speed
      // after the kick.
      cost +=
          double(std::max(0.0f, Difference(metadata.outOrientation, parameters.orientation) - TurnTolerance)) * 100.0;
      // Just enough to prefer the clip that turns to the wanted side when all else is equal.
      if (!OnSameSide(metadata.outOrientation, parameters.orientation)) cost += 1;
      best.Offer(cost, *node);
    }
  }
  best.SetTo(result);
}

TrapAnimationSelector::TrapAnimationSelector(const AnimationLibrary& library)
    : traps(NodesByAngle(library, BallContactType::Trap, &FootballerAnimationMetadata::outOrientation)) {}

// The turn and the speed aren't compared: a trap that differs only in these still matches.
bool TrapAnimationSelector::NodeMatchesParams(const FootballerAnimationNode& node, const Parameters& parameters) const {
  return node.Metadata().ballContactType == BallContactType::Trap &&
         ReachesHeight(node.Metadata(), parameters.ballContactHeight);
}

void TrapAnimationSelector::GetTargetAnimationNode(const AnimationStateDescriptor& state, const Parameters& parameters,
                                                   const AdditionalMatchingParams& matchingParams,
                                                   AnimationSelectionResult& result) const {
  const SpeedCategory speed = StartSpeed(state, matchingParams);
  BestNode<float> best;
  for (const auto& [turn, nodes] : traps) {
    const float missedTurn = Difference(turn, parameters.orientation) * 1e7f;
    if (!best.CanBeat(missedTurn)) continue;
    for (const auto& [node, heights] : nodes) {
      if (!heights.IsInRangeInclusive(parameters.ballContactHeight)) continue;
      const FootballerAnimationMetadata& metadata = node->Metadata();
      // A trap that begins from a stand can follow anything. One that begins in motion needs a
      // player who moves, and in exactly the clip's direction.
      const bool canFollow = metadata.inSpeed == SpeedCategory::Stop ||
                             (speed != SpeedCategory::Stop && state.direction == metadata.inDirection);
      if (!canFollow) continue;
      // Within a group the speed at the start matters most: one step off there and two steps off
      // at the end add 10000 + 20. So a runner gets a trap from a stand only if no moving one with
      // the same turn fits him better.
      float cost = missedTurn;
      cost += float(GetSpeedDiff(metadata.inSpeed, speed) * 10000);
      cost += float(GetSpeedDiff(metadata.outSpeed, parameters.speed) * 10);
      if (!OnSameSide(turn, parameters.orientation)) cost += 4;
      best.Offer(cost, *node);
    }
  }
  best.SetTo(result);
}

BlockAnimationSelector::BlockAnimationSelector(const AnimationLibrary& library)
    : nodes(NodesWhere(library, [](const auto& metadata) {
        // Failed blocks are left out once and for all here, so the search needs no test for them.
        return metadata.ballContactType == BallContactType::Block && !metadata.isFail;
      })) {}

void BlockAnimationSelector::GetTargetAnimationNode(const AnimationStateDescriptor& state, const Parameters& parameters,
                                                    const AdditionalMatchingParams& matchingParams,
                                                    AnimationSelectionResult& result) const {
  // Sorts directions into steps of 45 degrees counted from -180: 0 and 44 both give 4, 45 gives 5
  // and -1 gives 3.
  const auto directionStep = [](float direction) { return int32_t((direction + 180) / 45); };
  const SpeedCategory speed = StartSpeed(state, matchingParams);
  float lowestCost = std::numeric_limits<float>::max();
  for (const FootballerAnimationNode* node : nodes) {
    const FootballerAnimationMetadata& metadata = node->Metadata();
    const bool startsStopped = metadata.inSpeed == SpeedCategory::Stop;
    // Unlike the trap, a block from a stand is no substitute for a moving one: both have to stand
    // or both have to move.
    if (startsStopped != (state.outSpeed == SpeedCategory::Stop)) continue;
    if (!startsStopped && directionStep(metadata.inDirection) != directionStep(state.direction)) continue;
    if (!ReachesHeight(metadata, parameters.ballContactHeight)) continue;
    // Each clip serves 22 degrees to either side of its own direction at no cost. One at 45 covers
    // 23 to 67, so a wanted 70 is 3 degrees outside and costs 300. A step of speed costs only 1
    // and decides between clips that are equally far off.
    const Range sector(metadata.ballBlockDirection - 22, metadata.ballBlockDirection + 22);
    const float cost =
        std::abs(sector.Distance(parameters.ballBlockDirection)) * 100 + float(GetSpeedDiff(metadata.inSpeed, speed));
    if (cost > lowestCost) continue;
    // Only a strictly better clip drops those gathered before. Equal ones stay side by side, so
    // the result can hold several clips.
    if (cost < lowestCost) result.animations.clear();
    lowestCost = cost;
    result.animations.push_back(node);
  }
}

// --- The first that fits -------------------------------------------------------------------------------------------

bool KeyedAnimationSelector::SetFirstMatch(const AnimationStateDescriptor& state, const Parameters& parameters,
                                           const AdditionalMatchingParams& matchingParams,
                                           std::initializer_list<SpeedMatchMode> modes, Matches matches,
                                           AnimationSelectionResult& result) const {
  // The key covers contact, orientation, celebration attitude and special action. Speed and trick
  // aren't in it and are left to the matches function.
  const AnimationNodes& nodes = dictionary.Find(parameters);
  // The modes form the outer loop: every clip is tried under one mode before any is tried under
  // the next. Swapping the loops would let an early clip with a loose fit beat a later one with a
  // close fit.
  for (const SpeedMatchMode mode : modes)
    for (const FootballerAnimationNode* node : nodes)
      if (NodeCanFollow(*node, state, matchingParams, mode) && matches(*node, parameters)) {
        result.SetNode(node);
        return true;
      }
  // The result hasn't been touched here, so the caller can go on with another search.
  return false;
}

namespace {

bool NodeMatchesDribbleParams(const FootballerAnimationNode& node, const Parameters& parameters) {
  const FootballerAnimationMetadata& metadata = node.Metadata();
  if (metadata.outSpeed != parameters.speed || metadata.trickType != parameters.trickType) return false;
  // Without a contact the turn isn't compared; speed and trick are enough.
  if (parameters.ballContactType == BallContactType::DribbleNoContact) return true;
  return OnSameSide(metadata.outOrientation, parameters.orientation) &&
         Difference(metadata.outOrientation, parameters.orientation) <=
             (metadata.outOrientation == 0 ? StraightTolerance : TurnTolerance);
}

}  // namespace

void DribbleAnimationSelector::UpdateCurrentAnimation(Layer& layer, const Parameters& parameters,
                                                      AnimationSelectionResult& result) const {
  const bool finishesTurn =
      parameters.ballContactType == BallContactType::DribbleNoContact &&
      std::abs(layer.currentNode->Animation().data.GetRemainingRotationAtTime(layer.CurrentNodeContext().LoopTime())) >
          1;
  if (!finishesTurn) KeyedAnimationSelector::UpdateCurrentAnimation(layer, parameters, result);
}

bool DribbleAnimationSelector::NodeMatchesParams(const FootballerAnimationNode& node,
                                                 const Parameters& parameters) const {
  // The node need not come from a search by key, so its contact has to be compared here too.
  return IsDribble(node.Metadata().ballContactType) && HasSameContact(node, parameters) &&
         NodeMatchesDribbleParams(node, parameters);
}

void DribbleAnimationSelector::GetTargetAnimationNode(const AnimationStateDescriptor& state,
                                                      const Parameters& parameters,
                                                      const AdditionalMatchingParams& matchingParams,
                                                      AnimationSelectionResult& result) const {
  if (SetFirstMatch(state, parameters, matchingParams, {Match, AllowInstantStop, IsStopOrIsMoving},
                    NodeMatchesDribbleParams, result))
    return;
  // Only a dribble with contact gets a second try; for any other contact the result stays as it
  // is.
  if (parameters.ballContactType != BallContactType::Dribble) return;
  // The key doesn't contain the speed, so this goes through the same list again, now accepting
  // clips that end at a run.
  Parameters running = parameters;
  running.speed = SpeedCategory::Run;
  SetFirstMatch(state, running, matchingParams, {Match, IsStopOrIsMoving}, NodeMatchesDribbleParams, result);
}

bool TackleAnimationSelector::NodeMatchesParams(const FootballerAnimationNode& node,
                                                const Parameters& parameters) const {
  // The orientation isn't compared, so a tackle still matches when the wanted direction changes.
  return IsTackle(node.Metadata().ballContactType) && HasSameContact(node, parameters);
}

void TackleAnimationSelector::GetTargetAnimationNode(const AnimationStateDescriptor& state,
                                                     const Parameters& parameters,
                                                     const AdditionalMatchingParams& matchingParams,
                                                     AnimationSelectionResult& result) const {
  Parameters nearest = parameters;
  const float widest = parameters.ballContactType == BallContactType::StandingTackle ? 45 : 0;
  // Standing tackles come in steps of 45 degrees up to 45 on either side: 20 becomes 0, -30
  // becomes -45, and 70 rounds to 90 and is cut to 45. For the other tackles the width is 0, so
  // they always look straight on.
  nearest.orientation = std::clamp(RoundTo(parameters.orientation, 45), -widest, widest);
  if (const AnimationNodes& nodes = dictionary.Find(nearest); !nodes.empty()) {
    // Taken without asking whether it can follow the present state: having a tackle in the right
    // direction comes first.
    result.SetNode(nodes.front());
    return;
  }

  // Reached only if there is no clip for the rounded direction; now the direction is used as it
  // was asked for.
  if (SetFirstMatch(state, parameters, matchingParams, {Match, AllowInstantStop, IsStopOrIsMoving, None},
                    HasSameContact, result))
    return;
  // This changes the key only for a standing tackle that had been rounded to one side.
  nearest.orientation = 0;
  SetFirstMatch(state, nearest, matchingParams, {None}, HasSameContact, result);
}

bool SpecialActionAnimationSelector::NodeMatchesParams(const FootballerAnimationNode& node,
                                                       const Parameters& parameters) const {
  // Without the first test, None would match every clip that has no special action.
  return parameters.specialActionType != PlayerSpecialActionType::None && HasSameSpecialAction(node, parameters);
}

void SpecialActionAnimationSelector::GetTargetAnimationNode(const AnimationStateDescriptor& state,
                                                            const Parameters& parameters,
                                                            const AdditionalMatchingParams& matchingParams,
                                                            AnimationSelectionResult& result) const {
  // A clip with the wanted turn is taken only under the first two modes. After that a straight one
  // is preferred, under the looser modes, to a turned one that follows badly.
  if (SetFirstMatch(state, parameters, matchingParams, {Match, AllowInstantStop}, HasSameSpecialAction, result)) return;
  Parameters straight = parameters;
  straight.orientation = 0;
  SetFirstMatch(state, straight, matchingParams, {IsStopOrIsMoving, None}, HasSameSpecialAction, result);
}

// Whatever else he plays gives way, where it may be interrupted.
bool CelebrationAnimationSelector::NodeMatchesParams(const FootballerAnimationNode& node,
                                                     const Parameters& parameters) const {
  return node.Metadata().celebrationAttitude == parameters.celebrationAttitude;
}

void CelebrationAnimationSelector::GetTargetAnimationNode(const AnimationStateDescriptor& state,
                                                          const Parameters& parameters,
                                                          const AdditionalMatchingParams& matchingParams,
                                                          AnimationSelectionResult& result) const {
  // Attitude and orientation are already part of the key, so nothing is left to compare.
  const auto any = [](const FootballerAnimationNode&, const Parameters&) { return true; };
  if (SetFirstMatch(state, parameters, matchingParams, {Match}, any, result)) return;
  Parameters rounded = parameters;
  // The exact direction has been tried; now the nearest quarter turn is, so 130 looks for 90 and
  // 140 for 180. If that has no clip that follows under Match either, nothing is selected.
  rounded.orientation = RoundTo(parameters.orientation, 90);
  SetFirstMatch(state, rounded, matchingParams, {Match}, any, result);
}

// --- Staggers ------------------------------------------------------------------------------------------------------

bool StaggerActionAnimationSelector::NodeMatchesParams(const FootballerAnimationNode& node,
                                                       const Parameters& parameters) const {
  return HasSameSpecialAction(node, parameters);
}

void StaggerActionAnimationSelector::UpdateCurrentAnimation(Layer& layer, const Parameters& parameters,
                                                            AnimationSelectionResult& result) const {
  const AnimationInterruptContext interrupt = GetInterruptContext(layer, parameters);
  // Handed on even if no clip is to be selected, so this has to come before the return.
  result.matchingParams = interrupt.additionalMatchingParams;
  if (!interrupt.shouldSelectAnimation) return;

  // Whoever is hit may have been in the middle of anything: what counts is how fast he moves now.
  AnimationStateDescriptor state = AnimationStateDescriptor::Of(layer);
  // The root motion of a single tick divided by the length of a tick gives the speed at this
  // moment, whatever speed the clip's metadata names.
  const float speed = layer.CurrentNodeContext().RootMotionPositionDelta().Length() / TickDuration;
  const float running = DravelPlayerConsts::GetRangeForRunSpeed(SpeedCategory::Run, false).minValue;
  // Only two cases are told apart: anything slower than the lower end of the run range counts as
  // standing.
  state.outSpeed = speed >= running ? SpeedCategory::Run : SpeedCategory::Stop;
  GetTargetAnimationNode(state, parameters, result.matchingParams, result);

  const FootballerAnimationNode* node = result.GetNode();
  // The clip that is already playing isn't chosen again if it loops or was interrupted by force.
  // In other cases choosing it again is allowed.
  if (node && node == layer.currentNode && (interrupt.wasForceInterrupted || node->Metadata().loop))
    result.SetNode(nullptr);
}

void StaggerActionAnimationSelector::GetTargetAnimationNode(const AnimationStateDescriptor& state,
                                                            const Parameters& parameters,
                                                            const AdditionalMatchingParams&,
                                                            AnimationSelectionResult& result) const {
  Parameters straight = parameters;
  // Staggers are looked up under orientation 0; where the player falls is decided by
  // staggerDirection below.
  straight.orientation = 0;
  float lowestCost = std::numeric_limits<float>::max();
  for (const FootballerAnimationNode* node : dictionary.Find(straight)) {
    const FootballerAnimationMetadata& metadata = node->Metadata();
    // A clip that falls straight on still leans to one side.
    const float lean = node->Mirrored() ? -1.0f : 1.0f;
    // With a lean of 1 or -1 the mirrored twin can win: for a wanted -10 the mirrored clip is 9
    // degrees off and costs 900, the other is 11 off and costs 1100.
    const float direction = metadata.staggerDirection != 0 ? metadata.staggerDirection : lean;
    const float cost = std::nearbyint(Difference(direction, parameters.staggerDirection)) * 100 +
                       float(GetSpeedDiff(metadata.inSpeed, state.outSpeed) * 10) +
                       float(GetSpeedDiff(metadata.outSpeed, parameters.speed));
    // On a tie the clip that comes first in the list stays.
    if (cost >= lowestCost) continue;
    lowestCost = cost;
    result.SetNode(node);
  }
}

// --- Set pieces and jostling ---------------------------------------------------------------------------------------

DefenseWallAnimationSelector::DefenseWallAnimationSelector(const AnimationLibrary& library)
    : nodes(NodesWhere(library, [](const auto& metadata) { return IsDefenseWall(metadata.specialActionType); })) {}

bool DefenseWallAnimationSelector::NodeMatchesParams(const FootballerAnimationNode& node,
                                                     const Parameters& parameters) const {
  // The variant isn't compared, so a different seed alone doesn't end the match.
  return HasSameSpecialAction(node, parameters);
}

void DefenseWallAnimationSelector::GetTargetAnimationNode(const AnimationStateDescriptor&, const Parameters& parameters,
                                                          const AdditionalMatchingParams&,
                                                          AnimationSelectionResult& result) const {
  // The variant has to be exactly the one asked for; no other variant of the same action stands in
  // for it.
  const auto found = std::ranges::find_if(nodes, [&](const FootballerAnimationNode* node) {
    return HasSameSpecialAction(*node, parameters) &&
           node->Metadata().animationVariantSeed == parameters.animationVariantSeed;
  });
  // Finding nothing clears the node here, where most searches above would leave the result alone.
  result.SetNode(found != nodes.end() ? *found : nullptr);
}

SetPieceAnimationSelector::SetPieceAnimationSelector(const AnimationLibrary& library, BallContactType type) {
  const AnimationNodes nodes = NodesOf(library, type);
  // The first clip of this contact in the library serves every time. If there is none, node keeps
  // its initial value.
  if (!nodes.empty()) node = nodes.front();
}

JostleAnimationSelector::JostleAnimationSelector(const AnimationLibrary& library)
    : nodes(NodesWhere(library, [](const auto& metadata) {
        return metadata.specialActionType == PlayerSpecialActionType::Jostle;
      })) {}

// Jostling goes with a player who runs or dribbles straight on, without turning or changing
// direction. For anything else, or without a command, the answer is null, so callers have to check
// it.
const FootballerAnimationNode* JostleAnimationSelector::Find(const DravelFootballerJostleCommand* command,
                                                             const FootballerAnimationNode& baseLayerNode) const {
  const FootballerAnimationMetadata& running = baseLayerNode.Metadata();
  const bool runsStraight = running.outOrientation == 0 && running.inDirection == running.outDirection;
  if (!command || !runsStraight || !(running.IsLocomotion() || IsDribble(running.ballContactType))) return nullptr;

  const FootballerAnimationNode* best = nullptr;
  auto lowestCost = std::numeric_limits<int32_t>::max();
  for (const FootballerAnimationNode* node : nodes) {
    const FootballerAnimationMetadata& metadata = node->Metadata();
    // The direction counts in whole degrees, at 10 each, and the wrong alt adds 1. An exact clip
    // with the wrong alt, at 1, therefore beats one with the right alt that is a degree off, at
    // 10.
    const int32_t cost = int32_t(std::nearbyint(Difference(command->direction, metadata.jostleDirection))) * 10 +
                         (command->alt != metadata.jostleAlt ? 1 : 0);
    if (cost >= lowestCost) continue;
    lowestCost = cost;
    best = node;
  }
  return best;
}

}  // namespace football
