#pragma once

#include <cstdint>

namespace football {

class FootballerAnimationNode;

// What changes in one layer of a footballer's animation: the clip that plays, and the one that it takes over from.
// Solvers copy it with the rest of his context.
struct AnimationLayerState {
  const FootballerAnimationNode* currentNode = nullptr;
  const FootballerAnimationNode* previousNode = nullptr;
  float currentTransitionDuration = 0;  // seconds; 0 when no transition runs
  float currentTransitionProgress = 0;  // from 0 to 1
  float accelerationDuration = 0;
  int32_t currentContextId = 0;  // which of the layer's two node contexts plays

  bool TransitionInProgress() const { return currentTransitionDuration > 0; }

  template <class Fields>  // so that clips need not be known here
  void VisitFields(Fields& fields) {
    fields("CurrentNode", currentNode)("PreviousNode", previousNode);
    fields("CurrentTransitionDuration", currentTransitionDuration);
    fields("CurrentTransitionProgress", currentTransitionProgress);
    fields("AccelerationDuration", accelerationDuration)("CurrentContextId", currentContextId);
  }
};

}  // namespace football
