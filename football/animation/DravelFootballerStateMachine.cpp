#include "football/animation/DravelFootballerStateMachine.h"

#include "base/Text.h"
#include "core/QvLog.h"
#include "football/animation/ActionAnimationSelectors.h"
#include "football/animation/AnimationLibrary.h"
#include "football/animation/FootballerAnimationCommand.h"
#include "football/animation/FootballerNodeStart.h"
#include "football/animation/LocomotionAnimationSelector.h"
#include "football/animation/RuntimeKeyFrame.h"

namespace football {
namespace {

using Layer = DravelFootballerStateMachineContext::Layer;
using Parameters = DravelFootballerStateMachineParameters;

bool ValidateParameters(const Parameters& parameters) {
  if (!(-180 < parameters.orientation && parameters.orientation <= 180)) {
    core::QvLog::Error("Invalid value of Orientation in Parameters passed to StateMachine! Value passed: " +
                       base::ToText(parameters.orientation));
    return false;
  }
  const float direction = parameters.direction;
  if (direction != 0 && direction != 90 && direction != -90 && direction != 180) {
    core::QvLog::Error("Invalied value of Direction in Parameters passed to StateMachine! Value passed: " +
                       base::ToText(direction));
    return false;
  }
  return true;
}

void TickNodes(Layer& layer, float deltaTime, const AccelerationContext* acceleration, const Parameters& parameters) {
  if (layer.previousNode) layer.previousNode->Tick(deltaTime, acceleration, layer.PreviousNodeContext(), parameters);
  if (layer.currentNode) layer.currentNode->Tick(deltaTime, acceleration, layer.CurrentNodeContext(), parameters);
}

// A clip that ends gives way a little too late, as ticks fall. The next one makes up for that.
float OverrunOf(const Layer& layer) {
  const FootballerAnimationNode& node = *layer.currentNode;
  if (node.Metadata().loop) return 0;
  const DravelNodeContext& context = layer.CurrentNodeContext();
  const float overrun = context.realAnimationPlayTime - context.realAnimationDuration +
                        DravelFootballerStateMachine::DefaultTransitionDuration;
  return (overrun > 0 ? overrun : 0) + node.Animation().data.frameTime / 2;
}

Parameters RelativeTo(const DravelTransform& transform, const Parameters& parametersWorld) {
  Parameters parameters = parametersWorld;
  parameters.RotateByAngle(-transform.orientation);
  return parameters;
}

}  // namespace

struct DravelFootballerStateMachine::Selectors {
  explicit Selectors(const AnimationLibrary& library) : nodes(library), locomotion(library), library(library) {}

  const AnimationNodesDictionary nodes;
  const LocomotionAnimationSelector locomotion;
  const AnimationLibrary& library;
  const KickAnimationSelector kick{library};
  const DribbleAnimationSelector dribble{nodes};
  const TrapAnimationSelector trap{library};
  const BlockAnimationSelector block{library};
  const TackleAnimationSelector tackle{nodes};
  const CelebrationAnimationSelector celebration{nodes};
  const SpecialActionAnimationSelector specialAction{nodes};
  const StaggerActionAnimationSelector stagger{nodes};
  const DefenseWallAnimationSelector defenseWall{library};
  const SetPieceAnimationSelector cornerKick{library, BallContactType::CornerKick};
  const SetPieceAnimationSelector freeKick{library, BallContactType::FreeKick};
  const JostleAnimationSelector jostle{library};
};

DravelFootballerStateMachine::DravelFootballerStateMachine(const AnimationLibrary& library)
    : library(library), selectors(std::make_unique<Selectors>(library)) {}
DravelFootballerStateMachine::~DravelFootballerStateMachine() = default;

DravelFootballerStateMachine::Context DravelFootballerStateMachine::CreateContext(const PlayerStatsModel& stats,
                                                                                  std::string_view startNodeName,
                                                                                  bool mirrored) const {
  Context context;
  context.ApplyStats(stats);
  const auto* node = library.FindFootballerNode(
      startNodeName.empty() ? AnimationLibrary::FootballerStartNodeName : startNodeName, mirrored);
  if (node) TransitionToNode(context, {.destinationNode = node}, {});
  return context;
}

void DravelFootballerStateMachine::TickWithWorldParams(Context& context, const Parameters& parametersWorld,
                                                       DravelTransform& transform, float deltaTime) const {
  Tick(context, RelativeTo(transform, parametersWorld), transform, deltaTime);
}

void DravelFootballerStateMachine::Tick(Context& context, const Parameters& parameters, DravelTransform& transform,
                                        float deltaTime) const {
  if (context.useOptimizedTick)
    TickClips(context, parameters, -1, deltaTime);
  else
    Tick(context, parameters, deltaTime);
  const DravelTransform delta = context.baseLayer.Clips().RootMotionDelta();
  transform.ApplyDeltaMotion(delta.position, delta.orientation);
}

void DravelFootballerStateMachine::Tick(Context& context, const Parameters& parameters, float deltaTime) const {
  if (!ValidateParameters(parameters)) return;
  Layer& layer = context.baseLayer;
  context.time += deltaTime;
  layer.accelerationDuration = std::max(0.0f, layer.accelerationDuration - deltaTime);
  TickClips(context, parameters, parameters.animationNode ? parameters.animationNodeTargetTime : -1, deltaTime);
}

void DravelFootballerStateMachine::TickClips(Context& context, const Parameters& parameters, float targetTime,
                                             float deltaTime) const {
  Layer& layer = context.baseLayer;
  context.switchedAnimationThisFrame = false;
  layer.AdvanceTransition(deltaTime);
  if (parameters.IsExternalInterrupt() || (!parameters.parametersShouldBeIgnored && !layer.TransitionInProgress()))
    SelectAnimation(context, parameters, targetTime);

  // What the start of a clip reports holds for a whole tick.
  const AnimationEvent startEvent = layer.CurrentNodeContext().animationEvent;
  TickNodes(layer, deltaTime, &context.accelerationContext, parameters);
  DravelNodeContext& playing = layer.CurrentNodeContext();
  if (std::exchange(playing.hasInitialAnimationEvent, false)) playing.animationEvent = startEvent;
  context.accelerationContext.realElapsedTime += deltaTime;
}

void DravelFootballerStateMachine::SelectAnimation(Context& context, const Parameters& parameters,
                                                   float targetTime) const {
  AnimationSelectionResult result;
  GetAnimationSelector(parameters).UpdateCurrentAnimation(context.baseLayer, parameters, result);
  if (!result.GetNode()) return;
  context.switchedAnimationThisFrame = true;
  ApplyTransitionToBaseLayer(context, OverrunOf(context.baseLayer),
                             {.destinationNode = result.GetNode(),
                              .additionalMatchingParams = result.matchingParams,
                              .targetTime = targetTime},
                             parameters);
}

void DravelFootballerStateMachine::ApplyTransitionToBaseLayer(Context& context, float realTimeTransitionProgress,
                                                              const DravelFootballerTransitionDescriptor& descriptor,
                                                              const Parameters& parameters) const {
  constexpr float AccelerationDuration = 2;
  Layer& layer = context.baseLayer;
  layer.BeginTransition(descriptor.transitionDuration, realTimeTransitionProgress);
  layer.accelerationDuration = descriptor.destinationNode->Metadata().accelerate ? AccelerationDuration : 0;
  context.disableRotationWarping = descriptor.disableRotationWarping;
  context.isCurrentNodeBallContactAborted = false;
  TransitionToNode(context, descriptor, parameters);
}

void DravelFootballerStateMachine::TickJostleLayer(Layer& jostleLayer, const Context& context,
                                                   const DravelFootballerJostleCommand* command,
                                                   const Parameters& parameters, float deltaTime) const {
  jostleLayer.AdvanceTransition(deltaTime);
  const FootballerAnimationNode* node = selectors->jostle.Find(command, *context.CurrentNode());
  if (node != jostleLayer.currentNode) {
    jostleLayer.BeginTransition(DefaultTransitionDuration);
    TransitionToNode(jostleLayer, {.destinationNode = node, .targetTime = 0});
  }
  TickNodes(jostleLayer, deltaTime, nullptr, parameters);
}

AnimationSelectionResult DravelFootballerStateMachine::GetPossibleAnimationsWorld(Context& context,
                                                                                  const Parameters& parametersWorld,
                                                                                  const DravelTransform& transform,
                                                                                  float deltaTime) const {
  Layer& layer = context.baseLayer;
  AnimationSelectionResult result;
  const bool willStillFade = layer.TransitionInProgress() &&
                             layer.currentTransitionProgress + deltaTime / layer.currentTransitionDuration <= 1;
  if (willStillFade && !parametersWorld.IsExternalInterrupt()) return result;
  GetAnimationSelector(parametersWorld).UpdateCurrentAnimation(layer, RelativeTo(transform, parametersWorld), result);
  if (result.GetNode()) result.timeStretchFactor = GetStretchFactorForNode(*result.GetNode(), context.currentStats);
  return result;
}

const AnimationSelector& DravelFootballerStateMachine::GetAnimationSelector(const Parameters& parameters) const {
  switch (parameters.ballContactType) {
    case BallContactType::Dribble:
    case BallContactType::DribbleNoContact: return selectors->dribble;
    case BallContactType::Trap: return selectors->trap;
    case BallContactType::Kick: return selectors->kick;
    case BallContactType::StandingTackle:
    case BallContactType::SlideTackle: return selectors->tackle;
    case BallContactType::CornerKick: return selectors->cornerKick;
    case BallContactType::FreeKick: return selectors->freeKick;
    case BallContactType::Block: return selectors->block;
    default: break;
  }
  if (parameters.celebrationAttitude != PlayerCelebrationAttitude::None) return selectors->celebration;
  const PlayerSpecialActionType action = parameters.specialActionType;
  if (IsDefenseWall(action)) return selectors->defenseWall;
  if (IsStagger(action)) return selectors->stagger;
  if (action != PlayerSpecialActionType::None) return selectors->specialAction;
  return selectors->locomotion;
}

const FootballerAnimationNode* DravelFootballerStateMachine::GetCornerKickAnimationNode() const {
  return selectors->cornerKick.Node();
}
const FootballerAnimationNode* DravelFootballerStateMachine::GetFreeKickAnimationNode() const {
  return selectors->freeKick.Node();
}

void DravelFootballerStateMachine::GetCurrentFrame(const Context& context, const Layer* jostleLayer,
                                                   PoseBuffers& buffers, RuntimeKeyFrame& out) const {
  const AnimationMirroringInfo& mirroring = library.MirroringInfo();
  context.baseLayer.Clips().GetCurrentFrame(mirroring, buffers, out);
  if (!jostleLayer) return;
  const FootballerAnimationNode* previous = jostleLayer->previousNode;
  const FootballerAnimationNode* current = jostleLayer->currentNode;
  const float progress = jostleLayer->currentTransitionProgress;
  if (previous) jostleLayer->PreviousNodeContext().animationSequence.GetCurrentKeyFrame(mirroring, buffers.previous);
  if (current) jostleLayer->CurrentNodeContext().animationSequence.GetCurrentKeyFrame(mirroring, buffers.current);
  if (previous && current) {
    RuntimePose::CopyPoseMaskedBlended({buffers.previous.pose, *previous->Animation().mask, previous->Mirrored()},
                                       {buffers.current.pose, *current->Animation().mask, current->Mirrored()},
                                       progress, mirroring, out.pose);
  } else if (current) {
    buffers.current.pose.CopyToMasked(out.pose, *current->Animation().mask, progress, current->Mirrored(), mirroring);
  } else if (previous) {
    buffers.previous.pose.CopyToMasked(out.pose, *previous->Animation().mask, 1 - progress, previous->Mirrored(),
                                       mirroring);
  }
}

}  // namespace football
