/*
 * Judges footballers tick by tick against what a test asks of them, such as a clip, a facing, a
 * place or a speed. The base class holds a condition back until its time, then hands each tick to
 * Watch, which either returns nothing to go on watching or settles the matter through Decide.
 * Conditions over an interval note what they see before they look at the clock, so the last tick
 * counts too, and Reset must clear these notes before another run. Variants of clips for defenders
 * are remembered in the run context. The Describe functions tie fields to their names in files.
 */
#include "tools/animationtests/PlayerConditions.h"

#include "base/Describe.h"
#include "core/helpers/StringFormat.h"
#include "football/animation/AnimationLibrary.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/VectorText.h"

namespace football {
namespace {

using core::Substitute;
using Node = FootballerAnimationNode;

float DistanceFrom(const TestedPlayer& player, Vector3 target) { return Distance(player.Position(), target); }

// The same clip for a defender, or none.
const Node* FindDefensiveVariant(const Node& node, const AnimationLibrary& library, DravelTestRunContext& runContext) {
  // A null counts as an answer too: it says that an earlier search found nothing, so a clip
  // without a variant is not searched for again.
  const auto known = runContext.defensiveAnimationNodePairs.find(&node);
  if (known != runContext.defensiveAnimationNodePairs.end()) return known->second;

  auto& defensive = runContext.defensiveNodes;
  // Gathered at the first need and kept in the run context, so the library is gone through once as
  // long as it has any near clips.
  if (defensive.empty())
    for (const Node& each : library.FootballerNodes())
      if (each.Metadata().isNear) defensive.push_back(&each);
  // Two clips move the same way when all five values are equal, without tolerance; what they are
  // called plays no part.
  const auto movement = [](const Node* each) {
    const FootballerAnimationMetadata& clip = each->Metadata();
    return std::tuple(clip.inDirection, clip.outDirection, clip.inSpeed, clip.outSpeed, clip.outOrientation);
  };
  const auto variant = std::ranges::find(defensive, movement(&node), movement);
  return runContext.defensiveAnimationNodePairs[&node] = variant == defensive.end() ? nullptr : *variant;
}

}  // namespace

std::optional<ConditionResult> DravelTestPlayerCondition::Evaluate(FootballMatch& match, const DravelTest& test,
                                                                   DravelTestRunContext& runContext,
                                                                   std::span<const float>) {
  const float start = time.GetValue(runContext.runParams);
  if (TimeOf(match) < start) return std::nullopt;
  const TestedPlayer player = TestedPlayer::Of(match, test, playerIndex);
  // With a start of 2 and the match at 2.5, sinceThen is 0.5. The time in Moment stays at 2, so
  // messages name the moment that was asked for, not the tick that answered.
  return Watch({player, match, runContext, start, TimeOf(match) - start});
}

// Settled in the first tick at or after the time, as direction and position are: none of the three
// ever returns nothing.
std::optional<ConditionResult> DravelTestPlayerAnimationCondition::Watch(const Moment& now) {
  const auto message = [&](std::string_view format) {
    return Substitute(format, now.player.name, now.player.clip, animationName, now.time);
  };
  return Decide(now.player.Plays(animationName, acceptMirrored),
                message("{0} animation {1} does not match the required animation {2} at time {3:F3}."),
                message("{0} EXPECTED TO FAIL but animation {1} matches the required animation {2} at time {3:F3}."));
}

std::optional<ConditionResult> DravelTestPlayerDirectionCondition::Watch(const Moment& now) {
  // With a target of 359, a tolerance of 1 and a clip that leads to 2, way becomes 362, which a
  // message can set beside (358.0,360.0) where a bare 2 would puzzle.
  const float target = now.ValueOf(direction);
  // The same way, told so that it can be compared with the range.
  const float way = target + base::DeltaAngle(target, now.player.Orientation() + now.player.Metadata().outDirection);
  const auto message = [&](std::string_view format) {
    return Substitute(format, now.player.name, way, target - tolerance, target + tolerance, now.time);
  };
  // A clip that ends standing leads nowhere, so it meets any direction.
  return Decide(now.player.Metadata().outSpeed == SpeedCategory::Stop || IsWithin(way, target, tolerance),
                message("{0} direction {1:F1} is outside of required range ({2:F1},{3:F1}) at time {4:F3}."),
                message("{0} EXPECTED TO FAIL but direction {1:F1} is inside required range ({2:F1},{3:F1}) at time "
                        "{4:F3}."));
}

std::optional<ConditionResult> DravelTestPlayerHasBallCondition::Watch(const Moment& now) {
  // One wrong tick is enough and no later one makes up for it; only Reset clears the flag.
  if (now.player.body.HasBall() != shouldHaveBall) conditionBroken = true;
  // Even when the flag is set, the verdict waits for the end of the interval. With a duration of 0
  // the first tick watched is also the last.
  if (now.sinceThen < now.ValueOf(duration)) return std::nullopt;
  const std::string message = now.player.name + (shouldHaveBall ? " Player should have the ball but doesn't"
                                                                : " Player shouldn't have the ball but does");
  return Decide(!conditionBroken, message, message);
}

// --- Orientation -----------------------------------------------------------------------------------------------------

std::optional<ConditionResult> DravelTestPlayerOrientationCondition::Watch(const Moment& now) {
  const float current = now.player.Orientation();
  if (now.player.Metadata().animationName.starts_with("zzStub")) seen.usesStubAnimations = true;
  // Once a stub has been seen no more samples are taken, so those kept are from before it.
  // TurnsBack judges these alone, and LeavesRange gives up altogether.
  if (!seen.usesStubAnimations) seen.pastOrientations.push_back(current);
  // A single clip made to turn him is enough, even if he comes back to the same facing later.
  if (now.player.Metadata().outOrientation != 0) seen.orientationChangeNotUsingWarping = true;
  if (now.sinceThen < now.ValueOf(duration)) return std::nullopt;

  const float target = now.ValueOf(orientation);
  const bool isAtTarget = IsWithin(current, target, tolerance);
  // This and the next two count only if the test asks for them; the facing at the end always
  // counts.
  const bool turnsByClips = checkOrientationChangeWithRotationWarpingOnly && seen.orientationChangeNotUsingWarping;
  const bool leavesRange = checkOrientationInRange && LeavesRange(now.ValueOf(startOrientation), target);
  const bool turnsBack = checkOrientationChangeOneWay && TurnsBack();

  // The facing is told relative to the target: at 358 with a target of 0 and a tolerance of 1 the
  // text says -2.0, which compares with (-1.0,1.0).
  const auto final = [&](std::string_view format) {
    return Substitute(format, target + base::DeltaAngle(target, current), target - tolerance, target + tolerance,
                      now.time + now.ValueOf(duration));
  };
  std::string faults = now.player.name + " ";
  if (!isAtTarget)
    faults += final("Final orientation {0:F1} is outside of required range ({1:F1},{2:F1}) at time {3:F3}; ");
  if (turnsByClips) faults += "Did not use rotational warping; ";
  if (leavesRange) faults += "At some point orientation was outside given range; ";
  if (turnsBack) faults += "Orientation was changing in two rotation directions; ";

  // Checks that were not asked for are left out here too, hence the flags in the conditions below.
  std::string successes = now.player.name + " EXPECTED TO FAIL, BUT DID NOT. ";
  if (isAtTarget)
    successes += final("Final orientation {0:F1} is inside of required range ({1:F1},{2:F1}) at time {3:F3}; ");
  if (checkOrientationChangeWithRotationWarpingOnly && !turnsByClips) successes += "Used only rotational warping; ";
  if (checkOrientationInRange && !leavesRange) successes += "At any time orientation was within given range; ";
  if (checkOrientationChangeOneWay && !turnsBack)
    successes += "Orientation was changing in one rotation direction only; ";
  return Decide(isAtTarget && !turnsByClips && !leavesRange && !turnsBack, faults, successes);
}

// Near the end he may swing a little.
bool DravelTestPlayerOrientationCondition::TurnsBack() const {
  constexpr float SmallestTurn = 1;  // in a tick
  constexpr float NearTheEnd = 15;
  const auto sign = [](float value) { return (value > 0) - (value < 0); };
  const std::vector<float>& samples = seen.pastOrientations;
  if (samples.size() <= 2) return false;
  // The first step sets the way, however small. If the first two samples are equal it stays 0,
  // which means none yet.
  int way = sign(base::DeltaAngle(samples[0], samples[1]));
  for (size_t i = 1; i + 1 < samples.size(); ++i) {
    const float turn = base::DeltaAngle(samples[i], samples[i + 1]);
    // From here on, steps below a degree are passed over: they neither count as turning back nor
    // set the way.
    if (std::abs(turn) < SmallestTurn) continue;
    // Measured from before the turn to the last sample: 0, 10, 20, 14 passes, since 20 is only 6
    // from the end, while 0, 10, 40, 20 turns back, since 40 is 20 from it.
    const bool isNearTheEnd = std::abs(base::DeltaAngle(samples[i], samples.back())) < NearTheEnd;
    // While way is 0, so is -way, and a turn that got here has a sign of 1 or -1, so nothing
    // matches.
    if (!isNearTheEnd && sign(turn) == -way) return true;
    if (way == 0) way = sign(turn);
  }
  return false;
}

bool DravelTestPlayerOrientationCondition::LeavesRange(float start, float target) const {
  if (seen.usesStubAnimations) return false;
  // A sample has to be within this of both ends, which leaves the way between them and the
  // tolerance at either side. From 0 to 90 with 5 the span is 95: 100 is too far from 0, and -10
  // too far from 90.
  const float span = std::abs(base::DeltaAngle(start, target)) + rangeTolerance;
  return std::ranges::any_of(seen.pastOrientations, [&](float sample) {
    return !IsWithin(sample, start, span) || !IsWithin(sample, target, span);
  });
}

// --- Places ----------------------------------------------------------------------------------------------------------

std::optional<ConditionResult> DravelTestPlayerPositionCondition::Watch(const Moment& now) {
  const Vector3 target = {now.ValueOf(positionX), 0, now.ValueOf(positionZ)};
  const auto message = [&](std::string_view format) {
    return Substitute(format, now.player.name, ToFixed(now.player.Position(), 3), tolerance, ToFixed(target, 3),
                      now.time);
  };
  return Decide(
      DistanceFrom(now.player, target) <= tolerance,
      message("{0} position {1} is outside of required tolerance of {2} from {3} at time {4:F3}."),
      message("{0} EXPECTED TO FAIL but position {1} is inside required tolerance of {2} from {3} at time {4:F3}."));
}

std::optional<ConditionResult> DravelTestPlayerRunThroughPositionCondition::Watch(const Moment& now) {
  const Vector3 target = {now.ValueOf(positionX), 0, now.ValueOf(positionZ)};
  // One tick near enough settles it, though the verdict still waits for the end of the interval.
  if (DistanceFrom(now.player, target) <= tolerance) conditionFulfilled = true;
  if (now.sinceThen < now.ValueOf(duration)) return std::nullopt;
  const auto message = [&](std::string_view format) {
    return Substitute(format, now.player.name, tolerance, ToFixed(target, 3), now.time,
                      now.time + now.ValueOf(duration));
  };
  return Decide(conditionFulfilled,
                message("{0} position was outside of required tolerance of {1} from {2} during time interval "
                        "{3:F3}-{4:F3}."),
                message("{0} EXPECTED TO FAIL but his position was inside required tolerance of {1} from {2} during "
                        "time interval {3:F3}-{4:F3}."));
}

// --- Clips -----------------------------------------------------------------------------------------------------------

std::optional<ConditionResult> DravelTestPlayerSpeedInRangeCondition::Watch(const Moment& now) {
  // Added only when the clip changes, so the same clip can stand here twice with another between.
  // Nodes are told apart by address and must live until Reset.
  if (playedAnimationNodes.empty() || playedAnimationNodes.back() != &now.player.clip)
    playedAnimationNodes.push_back(&now.player.clip);
  if (now.sinceThen < now.ValueOf(duration)) return std::nullopt;

  // The two speeds may come in either order. With a braced list minmax returns copies; with two
  // plain arguments it would return references to values that are gone after this line.
  const auto [slowest, fastest] = std::minmax(
      {GetSpeedCategory(now.runContext.runParams, startSpeed), GetSpeedCategory(now.runContext.runParams, endSpeed)});
  const auto isInRange = [&](SpeedCategory speed) {
    return (allowStop && speed == SpeedCategory::Stop) || (slowest <= speed && speed <= fastest);
  };
  // How he came into the first clip is his past.
  const auto fits = [&](const Node* const& node) {
    // The first clip is known by its place in the list, so node must stay a reference: the address
    // of a copy would never be that of the front. Comparing the clips instead would excuse the
    // first one's entry also when it is played again.
    return isInRange(node->Metadata().outSpeed) &&
           (&node == &playedAnimationNodes.front() || isInRange(node->Metadata().inSpeed));
  };
  const auto outside = std::ranges::find_if_not(playedAnimationNodes, fits);
  const bool holds = outside == playedAnimationNodes.end();
  const auto message = [&](std::string_view format) {
    // If all fit, the last clip is named. The list can't be empty here, since this tick's clip
    // went in above, so std::prev has something to step back to.
    return Substitute(format, now.player.name, **(holds ? std::prev(outside) : outside), slowest, fastest, now.time,
                      now.time + now.ValueOf(duration));
  };
  return Decide(holds,
                message("{0} uses animation {1} with speed out of range ({2}-{3}) in time interval {4:F3}-{5:F3}."),
                message("{0} EXPECTED TO FAIL but uses animation {1} with speed in range ({2}-{3}) in time interval "
                        "{4:F3}-{5:F3}."));
}

std::optional<ConditionResult> DravelTestUseDefensiveAnimationCondition::Watch(const Moment& now) {
  auto& played = playedNonDefensiveNodes;
  if (!now.player.Metadata().isNear && std::ranges::count(played, &now.player.clip) == 0)
    played.push_back(&now.player.clip);
  const float end = now.ValueOf(duration);
  if (now.sinceThen < end) return std::nullopt;

  const AnimationLibrary& library = *now.match.MatchContext().animationLibrary;
  // Playing a clip that isn't defensive is a fault only if a variant exists. The search waits for
  // the end of the interval, and the first clip with a variant is the one reported.
  const auto replaceable = std::ranges::find_if(
      played, [&](const Node* node) { return FindDefensiveVariant(*node, library, now.runContext) != nullptr; });
  if (replaceable == played.end())
    return Decide(true, "",
                  Substitute("{0} EXPECTED TO FAIL but played only defensive animations, or non-defensive animations "
                             "when no matching defensive exist, during time interval {1:F3} - {2:F3}.",
                             now.player.name, now.time, now.time + end));
  // The second lookup is answered from the pairs kept in the run context, and not with null, as
  // find_if chose the clip for having a variant.
  return Decide(false,
                Substitute("{0} played non-defensive animation {1} but found defensive variant {2} in time interval "
                           "{3:F3} - {4:F3}.",
                           now.player.name, **replaceable,
                           *FindDefensiveVariant(**replaceable, library, now.runContext), now.time, now.time + end),
                "");
}

std::optional<ConditionResult> DravelTestDoNotUseDefensiveAnimationCondition::Evaluate(FootballMatch& match,
                                                                                       const DravelTest& test,
                                                                                       DravelTestRunContext&,
                                                                                       std::span<const float>) {
  const TestedPlayer player = TestedPlayer::Of(match, test, playerIndex);
  // Only the first near clip is kept; the empty name stands for none so far. Nothing is returned
  // even when one is found, so the verdict is left to ForceEvaluate.
  if (defensiveAnimationName.empty() && player.Metadata().isNear) defensiveAnimationName = player.clip.ToString();
  return std::nullopt;
}

// Judges by what Evaluate noted, so it means something only after the ticks of the run have been
// through that; the match is asked just for the player's name.
ConditionResult DravelTestDoNotUseDefensiveAnimationCondition::ForceEvaluate(FootballMatch& match,
                                                                             const DravelTest& test,
                                                                             DravelTestRunContext&,
                                                                             std::span<const float>) {
  const std::string& name = TestedPlayer::Of(match, test, playerIndex).name;
  return Decide(defensiveAnimationName.empty(),
                name + " played animation " + defensiveAnimationName + " during test run.",
                name + " EXPECTED TO FAIL but did not play defensive animation during test run.");
}

// --- In files --------------------------------------------------------------------------------------------------------

void DravelTestPlayerCondition::Describe(base::Description<DravelTestPlayerCondition>& type) {
  using Self = DravelTestPlayerCondition;
  // The names in quotes are those used in files and are independent of the members' own, so a
  // member can be renamed freely, but a changed text no longer fits files written before.
  type.Name("DravelTestPlayerCondition").Base<DravelTestCondition>();
  type.Field<&Self::time>("Time").Field<&Self::playerIndex>("PlayerIndex");
}

void DravelTestPlayerAnimationCondition::Describe(base::Description<DravelTestPlayerAnimationCondition>& type) {
  using Self = DravelTestPlayerAnimationCondition;
  type.Name("DravelTestPlayerAnimationCondition").Base<DravelTestPlayerCondition>();
  type.Field<&Self::animationName>("AnimationName").Field<&Self::acceptMirrored>("AcceptMirrored");
}

void DravelTestPlayerDirectionCondition::Describe(base::Description<DravelTestPlayerDirectionCondition>& type) {
  using Self = DravelTestPlayerDirectionCondition;
  type.Name("DravelTestPlayerDirectionCondition").Base<DravelTestPlayerCondition>();
  type.Field<&Self::direction>("Direction").Field<&Self::tolerance>("Tolerance");
}

void DravelTestPlayerHasBallCondition::Describe(base::Description<DravelTestPlayerHasBallCondition>& type) {
  using Self = DravelTestPlayerHasBallCondition;
  type.Name("DravelTestPlayerHasBallCondition").Base<DravelTestPlayerCondition>();
  // conditionBroken is left out, as it belongs to a run and not to the test.
  type.Field<&Self::duration>("Duration").Field<&Self::shouldHaveBall>("ShouldHaveBall");
}

void DravelTestPlayerOrientationCondition::Describe(base::Description<DravelTestPlayerOrientationCondition>& type) {
  using Self = DravelTestPlayerOrientationCondition;
  type.Name("DravelTestPlayerOrientationCondition").Base<DravelTestPlayerCondition>();
  type.Field<&Self::duration>("Duration").Field<&Self::orientation>("Orientation");
  type.Field<&Self::tolerance>("Tolerance").Field<&Self::checkOrientationInRange>("CheckOrientationInRange");
  type.Field<&Self::startOrientation>("StartOrientation").Field<&Self::rangeTolerance>("RangeTolerance");
  type.Field<&Self::checkOrientationChangeOneWay>("CheckOrientationChangeOneWay");
  type.Field<&Self::checkOrientationChangeWithRotationWarpingOnly>("CheckOrientationChangeWithRotationWarpingOnly");
}

void DravelTestPlayerPositionCondition::Describe(base::Description<DravelTestPlayerPositionCondition>& type) {
  using Self = DravelTestPlayerPositionCondition;
  type.Name("DravelTestPlayerPositionCondition").Base<DravelTestPlayerCondition>();
  type.Field<&Self::positionX>("PositionX").Field<&Self::positionZ>("PositionZ");
  type.Field<&Self::tolerance>("Tolerance");
}

void DravelTestPlayerRunThroughPositionCondition::Describe(
    base::Description<DravelTestPlayerRunThroughPositionCondition>& type) {
  using Self = DravelTestPlayerRunThroughPositionCondition;
  type.Name("DravelTestPlayerRunThroughPositionCondition").Base<DravelTestPlayerCondition>();
  type.Field<&Self::duration>("Duration");
  type.Field<&Self::positionX>("PositionX").Field<&Self::positionZ>("PositionZ");
  // The outcome is a field too, so it can be read in already true; Reset is what makes the
  // condition start from nothing.
  type.Field<&Self::tolerance>("Tolerance").Field<&Self::conditionFulfilled>("ConditionFulfilled");
  type.Field<&Self::conditionFulfilled>("Success", {base::NonSerialized});  // its name in old files
}

void DravelTestPlayerSpeedInRangeCondition::Describe(base::Description<DravelTestPlayerSpeedInRangeCondition>& type) {
  using Self = DravelTestPlayerSpeedInRangeCondition;
  type.Name("DravelTestPlayerSpeedInRangeCondition").Base<DravelTestPlayerCondition>();
  type.Field<&Self::duration>("Duration").Field<&Self::startSpeed>("StartSpeed").Field<&Self::endSpeed>("EndSpeed");
  // The clips played are left out, being addresses that mean nothing in a file.
  type.Field<&Self::allowStop>("AllowStop");
}

void DravelTestUseDefensiveAnimationCondition::Describe(
    base::Description<DravelTestUseDefensiveAnimationCondition>& type) {
  using Self = DravelTestUseDefensiveAnimationCondition;
  type.Name("DravelTestUseDefensiveAnimationCondition").Base<DravelTestPlayerCondition>();
  type.Field<&Self::duration>("Duration");
}

}  // namespace football
