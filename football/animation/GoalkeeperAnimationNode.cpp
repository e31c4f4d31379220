/*
 * Holds the rules by which a goalkeeper's clips are played and chosen, and the formula for the
 * time he needs to reach a ball. CanFollow compares a clip with the one before it, MatchesParams
 * with the parameters wanted now. Nodes stay constant while they play: Tick changes only the
 * DravelNodeContext handed in.
 */
#include "football/animation/GoalkeeperAnimationNode.h"

#include "base/Describe.h"
#include "base/math/Scalar.h"

namespace football {
namespace {

constexpr float TurnRate = 20;           // degrees a second, towards the wanted facing
constexpr float FastestInstantStop = 3;  // m/s

}  // namespace

void GoalkeeperAnimationNode::Tick(float deltaTime, DravelNodeContext& context,
                                   const DravelGoalkeeperStateMachineParameters& parameters) const {
  context.realAnimationPlayTime += deltaTime;
  context.Animate(deltaTime);
  if (metadata.GetHasBallContact()) return;
  // The orientation counts from his present facing. DeltaAngle takes the shorter way, so 350
  // becomes -10, and a tick of 0.05 s turns him by at most 1 degree. Clips with a ball contact
  // have returned above and keep the facing of the clip.
  context.ApplyWarpRotationDelta(
      base::MoveTowards(0, base::DeltaAngle(0, parameters.orientation), TurnRate * deltaTime));
}

bool GoalkeeperAnimationNode::CanFollow(const GoalkeeperAnimationNode& currentNode, bool shouldRecoverFromCatch,
                                        SpeedMatchMode matchInSpeed) const {
  const GoalkeeperAnimationMetadata& current = currentNode.metadata;
  const bool holdsBall = current.ballContactType == GoalkeeperBallContactType::Catch ||
                         current.ballContactType == GoalkeeperBallContactType::Collect;
  if (holdsBall && !shouldRecoverFromCatch) return false;
  if (metadata.GetHasBallContact()) return true;

  const auto speedFits = [&] {
    const bool isInRange = current.outSpeedRange.IsInRangeInclusive(metadata.inSpeed);
    switch (matchInSpeed) {
      case SpeedMatchMode::Match: return isInRange;
      case SpeedMatchMode::AllowInstantStop:
        return isInRange || (current.outSpeed <= FastestInstantStop && metadata.inSpeed == 0);
      // A speed range that starts at 0 counts as a stop: after a range of 0 to 2 a clip that
      // begins at 0 fits, while one that begins at 1.5 does not.
      case SpeedMatchMode::IsStopOrIsMoving: return (current.outSpeedRange.minValue == 0) == (metadata.inSpeed == 0);
      case SpeedMatchMode::None: return true;
    }
    return false;
  };
  return speedFits() && (metadata.inSpeed == 0 || current.outSpeed == 0 ||
                         std::abs(metadata.inDirection - current.outDirection) <= 0.1f);
}

bool GoalkeeperAnimationNode::MatchesParams(const DravelGoalkeeperStateMachineParameters& parameters,
                                            bool ignoreSpeed) const {
  if (metadata.ballContactType != parameters.ballContactType) return false;
  const bool isSameSide = metadata.ballContactSideDistance == parameters.ballContactSideDistance;
  switch (metadata.ballContactType) {
    case GoalkeeperBallContactType::BlockCover: return true;
    case GoalkeeperBallContactType::Collect: return isSameSide;
    case GoalkeeperBallContactType::Catch:
    case GoalkeeperBallContactType::Deflect:
      return isSameSide && metadata.ballContactHeight == parameters.ballContactHeight;
    default: break;
  }
  if (!ignoreSpeed && !metadata.outSpeedRange.IsInRangeInclusive(parameters.speed)) return false;
  // Checked even with ignoreSpeed. For a clip whose speeds start at 0 the direction doesn't
  // matter.
  const bool isSameDirection = metadata.outSpeedRange.minValue == 0 || parameters.direction == metadata.outDirection;
  return isSameDirection && metadata.stance == parameters.stance;
}

// The cubic term makes far balls expensive. With the default values 4.5 m take 0.6 + 0.225 + 1 =
// 1.825 s, and 9 m take 0.6 + 0.45 + 8 = 9.05 s.
float GoalkeeperHeuristicsModel::EvaluateTime(float distance) const {
  const float far = distance / ds2;
  return c + distance / ds + far * far * far;
}

void Describe(base::Description<GoalkeeperHeuristicsModel>& type) {
  using Model = GoalkeeperHeuristicsModel;
  type.Name("GoalkeeperHeuristicsModel").Field<&Model::c>("C").Field<&Model::ds>("DS").Field<&Model::ds2>("DS2");
}

void Describe(base::Description<GoalkeeperHeuristicsHolder>& type) {
  using Holder = GoalkeeperHeuristicsHolder;
  type.Name("GoalkeeperHeuristicsHolder");
  type.Field<&Holder::deflectParams>("DeflectParams").Field<&Holder::catchParams>("CatchParams");
}

}  // namespace football
