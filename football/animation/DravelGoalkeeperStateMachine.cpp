#include "football/animation/DravelGoalkeeperStateMachine.h"

#include "base/Text.h"
#include "core/helpers/StringFormat.h"
#include "football/animation/AnimationLibrary.h"
#include "football/match/StateFields.h"

namespace football {

static_assert(std::is_trivially_copyable_v<DravelGoalkeeperStateMachineContext>);

std::string DravelGoalkeeperStateMachineContext::ToString() const {
  const auto name = [](const GoalkeeperAnimationNode* node) { return node ? node->ToString() : std::string(); };
  if (TransitionInProgress()) {
    return core::Substitute("[{0:F3}] {1} (<- {2} : {3:F3})", time, name(currentNode), name(previousNode),
                            currentTransitionProgress);
  }
  if (!currentNode) return core::Substitute("[{0:F3}]", time);
  const DravelNodeContext& playing = CurrentNodeContext();
  const std::string length = currentNode->Metadata().loop ? "LOOP" : base::ToText(playing.AnimationDuration());
  return core::Substitute("[{0:F3}] {1} : {2:F3} / {3}", time, name(currentNode), playing.CurrentTime(), length);
}

void DravelGoalkeeperStateMachineContext::VisitFields(StateFields& fields) {
  AnimationLayer::VisitFields(fields);
  fields("IsCurrentAnimationBallContactAborted", isCurrentAnimationBallContactAborted);
  fields("ShouldRecoverFromCatch", shouldRecoverFromCatch)("Time", time);
}

DravelGoalkeeperStateMachine::DravelGoalkeeperStateMachine(const AnimationLibrary& library)
    : library(library), startNode(library.FindGoalkeeperNode(AnimationLibrary::GoalkeeperStartNodeName)) {
  for (const GoalkeeperAnimationNode& node : library.GoalkeeperNodes())
    nodes[size_t(node.GetNodeKey())].push_back(&node);
}

DravelGoalkeeperStateMachine::Context DravelGoalkeeperStateMachine::CreateContext(std::string_view startNodeName,
                                                                                  bool mirrored) const {
  Context context;
  const auto* node = startNodeName.empty() ? startNode : library.FindGoalkeeperNode(startNodeName, mirrored);
  if (node) TransitionToNode(context, *node, 0, {});
  return context;
}

void DravelGoalkeeperStateMachine::TickWithWorldParams(Context& context, const Parameters& parametersWorld,
                                                       DravelTransform& transform, float deltaTime) const {
  Parameters parameters = parametersWorld;
  parameters.RotateByAngle(-transform.orientation);
  Tick(context, parameters, transform, deltaTime);
}

void DravelGoalkeeperStateMachine::Tick(Context& context, const Parameters& parameters, DravelTransform& transform,
                                        float deltaTime) const {
  Tick(context, parameters, deltaTime);
  const DravelTransform delta = context.Clips().RootMotionDelta();
  transform.ApplyDeltaMotion(delta.position, delta.orientation);
}

void DravelGoalkeeperStateMachine::Tick(Context& context, const Parameters& parameters, float deltaTime) const {
  context.time += deltaTime;
  context.AdvanceTransition(deltaTime);

  const GoalkeeperAnimationNode& current = *context.currentNode;
  const DravelNodeContext& playing = context.CurrentNodeContext();
  const bool loops = current.Metadata().loop;
  const bool isEnding = !loops && playing.realAnimationDuration - playing.realAnimationPlayTime < TransitionDuration;
  // Out of a dive that became needless he goes into another one, but doesn't stand up in the air.
  const bool isNeedless =
      context.isCurrentAnimationBallContactAborted && parameters.ballContactType != GoalkeeperBallContactType::None;
  const ForceAnimationInterruptType force = parameters.animationInterruptType;
  const bool isForced = force == ForceAnimationInterruptType::InterruptExceptBallContact
                            ? current.Metadata().ballContactType == GoalkeeperBallContactType::None
                            : force != ForceAnimationInterruptType::None;
  const bool mayLeave = loops || isNeedless || isForced;
  if (isEnding || (mayLeave && !current.MatchesParams(parameters))) {
    const GoalkeeperAnimationNode* next = GetTargetAnimationNode(context, parameters);
    if (next && (isEnding || next != &current))
      TransitionToNode(context, *next, TransitionDuration, parameters);
    else if (isEnding)
      TransitionToNode(context, *startNode, 0, parameters);
  }

  if (context.previousNode) context.previousNode->Tick(deltaTime, context.PreviousNodeContext(), parameters);
  context.currentNode->Tick(deltaTime, context.CurrentNodeContext(), parameters);
}

const GoalkeeperAnimationNode* DravelGoalkeeperStateMachine::GetTargetAnimationNode(
    const Context& context, const Parameters& parameters) const {
  using enum SpeedMatchMode;
  for (const SpeedMatchMode mode : {Match, AllowInstantStop})
    if (const auto* node = FindMatchingNode(context, parameters, mode)) return node;
  if (parameters.ballContactType != GoalkeeperBallContactType::None) return nullptr;

  const GoalkeeperAnimationMetadata& current = context.currentNode->Metadata();
  if (current.outSpeed == 0 && parameters.speed == 1)
    if (const auto* node = FindMatchingNode(context, parameters, None)) return node;
  if (!(current.outSpeed >= 0) || parameters.direction == current.outDirection) return nullptr;

  // To move another way he stops first.
  Parameters stop = parameters;
  stop.speed = stop.direction = 0;
  return FindMatchingNode(context, stop, Match);
}

const GoalkeeperAnimationNode* DravelGoalkeeperStateMachine::FindMatchingNode(const Context& context,
                                                                              const Parameters& parameters,
                                                                              SpeedMatchMode matchInSpeed) const {
  for (const auto* node : nodes[size_t(GoalkeeperAnimationNode::CalculateNodeKey(parameters.ballContactType))])
    if (node->CanFollow(*context.currentNode, context.shouldRecoverFromCatch, matchInSpeed) &&
        node->MatchesParams(parameters))
      return node;
  return nullptr;
}

void DravelGoalkeeperStateMachine::TransitionToNode(Context& context, const GoalkeeperAnimationNode& node,
                                                    float duration, const Parameters& parameters) {
  context.BeginTransition(duration);
  context.currentNode = &node;
  context.isCurrentAnimationBallContactAborted = false;
  context.shouldRecoverFromCatch = false;

  const float startTime = context.FindTargetTime(node);
  const float stretch = parameters.timeStretchFactor > 0 ? parameters.timeStretchFactor : 1;
  DravelNodeContext& playing = context.CurrentNodeContext();
  playing = {};
  playing.animationEvent = playing.animationSequence.StartAtTime(node.Animation(), startTime, stretch, node.Mirrored(),
                                                                 node.Metadata().loop);
  playing.realBallContactTime = node.Animation().ballContactTime / stretch;
  playing.realAnimationDuration = playing.AnimationDuration() / stretch;
  playing.ApplyRootMotionDeltas();
}

}  // namespace football
