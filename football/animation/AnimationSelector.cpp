/*
 * Decides whether the present clip may be left, and checks which clips can follow it.
 * UpdateCurrentAnimation first asks GetInterruptContext; if a change is due, it takes the clip
 * given in the parameters or has the derived selector search for one. NodeCanFollow offers such a
 * search the test of speed and direction. The layer must have a current node, as it is
 * dereferenced without a check.
 */
#include "football/animation/AnimationSelector.h"

namespace football {
AnimationSelector::AnimationStateDescriptor AnimationSelector::AnimationStateDescriptor::Of(const Layer& layer) {
  const FootballerAnimationNode& node = *layer.currentNode;
  const float phase = layer.CurrentNodeContext().animationSequence.CurrentPhase();
  const bool isOtherFootNext = 0.25f < phase && phase < 0.75f;
  // In the middle half of the stride the other foot comes next, which reverses the mirroring. A
  // plain clip at phase 0.5 asks for a mirrored successor, a mirrored one at 0.5 for a plain one;
  // at 0.9 both keep their side.
  return {node.Metadata().outSpeed, node.Metadata().outDirection, node.Mirrored() != isOtherFootNext};
}

void AnimationSelector::UpdateCurrentAnimation(Layer& layer, const Parameters& parameters,
                                               AnimationSelectionResult& result) const {
  const AnimationInterruptContext interrupt = GetInterruptContext(layer, parameters);
  result.matchingParams = interrupt.additionalMatchingParams;
  // The list of clips is left as it came in, so the caller has to pass an empty one for the
  // present clip to go on.
  if (!interrupt.shouldSelectAnimation) return;

  // A given clip is taken without testing whether it can follow. The search reads the same
  // matchingParams object that lies in its result, so an override that writes there changes its
  // own input.
  if (parameters.animationNode)
    result.SetNode(parameters.animationNode);
  else
    GetTargetAnimationNode(AnimationStateDescriptor::Of(layer), parameters, result.matchingParams, result);

  const FootballerAnimationNode* node = result.GetNode();
  // A loop that is chosen again just plays on, and a forced interruption does not restart the same
  // clip. A one-off clip that is near its end may follow itself.
  if (node && node == layer.currentNode && (interrupt.wasForceInterrupted || node->Metadata().loop))
    result.SetNode(nullptr);
}

AnimationSelector::AnimationInterruptContext AnimationSelector::GetInterruptContext(
    const Layer& layer, const Parameters& parameters) const {
  const FootballerAnimationMetadata& current = layer.currentNode->Metadata();
  const InterruptibilityType type = layer.CurrentNodeInterruptibilityType();
  const bool isFullyInterruptible = Has(type, InterruptibilityType::FullyInterruptible);
  const bool byContact =
      Has(type, InterruptibilityType::BallContactInterruptible) && IsBallContact(parameters.ballContactType);
  const ForceAnimationInterruptType force = parameters.ExternalInterruptType();
  const bool canInterrupt = byContact || isFullyInterruptible || force == ForceAnimationInterruptType::InterruptAll ||
                            (force == ForceAnimationInterruptType::InterruptExceptBallContact &&
                             current.ballContactType == BallContactType::None);

  // Comes before the other conditions, so a clip that ends gives way even if it is not
  // interruptible or still matches. The result carries no special matching parameters and does not
  // count as forced.
  if (IsNearEnd(layer)) return {.shouldSelectAnimation = true};
  AnimationInterruptContext interrupt;
  interrupt.shouldSelectAnimation = canInterrupt && !NodeMatchesParams(*layer.currentNode, parameters);
  interrupt.wasForceInterrupted = byContact || parameters.animationInterruptType != ForceAnimationInterruptType::None;
  // A one-off clip left midway may not have reached its outSpeed yet, so the range can state
  // another speed for the next clip to begin with. StartSpeed then prefers that one.
  if (interrupt.shouldSelectAnimation && isFullyInterruptible && !current.loop)
    if (const auto* range = layer.CurrentNodeInterruptibilityRange())
      interrupt.additionalMatchingParams = range->interruptionParams;
  return interrupt;
}

bool AnimationSelector::IsNearEnd(const Layer& layer) {
  const FootballerAnimationMetadata& current = layer.currentNode->Metadata();
  if (current.loop && !current.accelerate) return false;
  const DravelNodeContext& context = layer.CurrentNodeContext();
  // With a transition of 0.2 seconds, a clip of 1 second would give way once more than 0.8 seconds
  // have been played.
  return context.realAnimationDuration - context.realAnimationPlayTime < FootballerAnimationNode::TransitionDuration;
}

bool AnimationSelector::NodeCanFollow(const FootballerAnimationNode& node, const AnimationStateDescriptor& state,
                                      const AdditionalMatchingParams& matchingParams, SpeedMatchMode mode) {
  const SpeedCategory speed = StartSpeed(state, matchingParams);
  const SpeedCategory inSpeed = node.Metadata().inSpeed;
  const bool startsStopped = inSpeed == SpeedCategory::Stop;
  // Directions are compared exactly, so even a small difference rules a clip out; one that starts
  // from standing fits any direction. Mirroring is not tested here and is left to the caller.
  if (!startsStopped && state.direction != node.Metadata().inDirection) return false;
  switch (mode) {
    case SpeedMatchMode::Match: return inSpeed == speed;
    // Relies on the order of SpeedCategory: up to Jog, a clip that starts stopped is accepted as
    // well, while above it only the same speed fits.
    case SpeedMatchMode::AllowInstantStop: return inSpeed == speed || (speed <= SpeedCategory::Jog && startsStopped);
    case SpeedMatchMode::IsStopOrIsMoving: return startsStopped == (speed == SpeedCategory::Stop);
    case SpeedMatchMode::None: return true;
  }
  return false;
}

}  // namespace football
