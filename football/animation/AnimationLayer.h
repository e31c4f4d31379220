#pragma once

#include <array>

#include "football/animation/DravelNodeContext.h"
#include "football/animation/DravelTransform.h"
#include "football/match/Time.h"

namespace football {

struct AnimationMirroringInfo;
struct PoseBuffers;
struct RuntimeKeyFrame;

// A clip that plays, and perhaps the one that still fades out under it.
struct FadingClips {
  const DravelNodeContext& current;
  const DravelNodeContext* previous = nullptr;
  float progress = 1;

  // How far the player moved in the last tick, in his own space before it. Only the new clip turns him.
  DravelTransform RootMotionDelta() const;
  BonePositions CurrentBonePositions() const;
  void GetCurrentFrame(const AnimationMirroringInfo& mirroringInfo, PoseBuffers& buffers, RuntimeKeyFrame& out) const;
};

// One track of clips: the one that plays, and the one that it takes over from. Solvers copy it with the rest of a
// player's context.
template <class Node>
struct AnimationLayer {
  const Node* currentNode = nullptr;
  const Node* previousNode = nullptr;
  float currentTransitionDuration = 0;  // seconds; 0 when no transition runs
  float currentTransitionProgress = 0;  // from 0 to 1
  int32_t currentContextId = 0;         // which of the two contexts plays
  std::array<DravelNodeContext, 2> contexts;

  DravelNodeContext& CurrentNodeContext() { return contexts[size_t(currentContextId)]; }
  const DravelNodeContext& CurrentNodeContext() const { return contexts[size_t(currentContextId)]; }
  DravelNodeContext& PreviousNodeContext() { return contexts[size_t(1 - currentContextId)]; }
  const DravelNodeContext& PreviousNodeContext() const { return contexts[size_t(1 - currentContextId)]; }

  bool TransitionInProgress() const { return currentTransitionDuration > 0; }
  FadingClips Clips() const {
    const bool fades = TransitionInProgress() && previousNode;
    return {CurrentNodeContext(), fades ? &PreviousNodeContext() : nullptr, currentTransitionProgress};
  }

  // The current clip becomes the previous one, and the other context is free for the next.
  void BeginTransition(float duration, float elapsed = 0) {
    currentContextId = 1 - currentContextId;
    previousNode = currentNode;
    currentTransitionDuration = duration;
    currentTransitionProgress = duration > 0 ? elapsed / duration : 0;
  }
  void AdvanceTransition(float deltaTime) {
    if (!TransitionInProgress()) return;
    currentTransitionProgress += deltaTime / currentTransitionDuration;
    if (currentTransitionProgress <= 1) return;
    currentTransitionDuration = 0;
    previousNode = nullptr;
  }

  // Where a clip has the phase of the stride that the previous one is in: 0 unless one repeated movement follows
  // another.
  float FindTargetTime(const Node& node, bool keepsFeet = false) const {
    if (!previousNode || !node.Metadata().loop) return 0;
    const bool changesFeet = !keepsFeet && previousNode->Mirrored() != node.Mirrored();
    return node.Animation().data.TimeOfPhase(PreviousNodeContext().animationSequence.CurrentPhase(), changesFeet);
  }

  template <class Fields>  // so that nodes need not be known here
  void VisitFields(Fields& fields) {
    fields("CurrentNode", currentNode)("PreviousNode", previousNode);
    fields("CurrentTransitionDuration", currentTransitionDuration);
    fields("CurrentTransitionProgress", currentTransitionProgress)("CurrentContextId", currentContextId);
    fields("Context 0", contexts[0])("Context 1", contexts[1]);
  }
};

}  // namespace football
