#pragma once

#include <string>

#include "football/animation/AccelerationContext.h"
#include "football/animation/AnimationLayer.h"
#include "football/animation/AnimationMetadata.h"
#include "football/match/PlayerStatsModel.h"

namespace football {

class FootballerAnimationNode;

// What a footballer's animation is doing: the clip that plays, the one that it takes over from, and what his speed
// makes of them. It is plain memory, without bones: solvers copy and tick it tens of thousands of times a second.
//
//   DravelFootballerStateMachineContext simulated = player.AnimationController().StateMachineContext();
//   DravelTransform transform = player.AnimationController().CurrentTransform();
//   for (int tick = 0; tick < 60; ++tick) stateMachine.TickWithWorldParams(simulated, parameters, transform);
struct DravelFootballerStateMachineContext {
  // One track of clips. The base layer moves the player; another one may lie over it and change the pose only.
  struct Layer : AnimationLayer<FootballerAnimationNode> {
    float accelerationDuration = 0;  // for which a clip that gains speed counts as doing so

    // Of the clip's part that plays. Without a clip everything may interrupt.
    InterruptibilityType CurrentNodeInterruptibilityType() const;
    const InterruptibilityRangeRuntime* CurrentNodeInterruptibilityRange() const;

    void VisitFields(StateFields& fields);
  };

  Layer baseLayer;
  AccelerationContext accelerationContext;
  PlayerStatsModel currentStats;
  bool disableRotationWarping = false;
  bool isCurrentNodeBallContactAborted = false;
  bool switchedAnimationThisFrame = false;
  bool useOptimizedTick = false;  // somebody's wish, and so no state
  float time = 0;                 // seconds that it has been ticked

  // Throws for statistics that are not valid.
  void ApplyStats(const PlayerStatsModel& stats);

  const FootballerAnimationNode* CurrentNode() const { return baseLayer.currentNode; }
  const FootballerAnimationNode* PreviousNode() const { return baseLayer.previousNode; }
  const DravelNodeContext& CurrentNodeContext() const { return baseLayer.CurrentNodeContext(); }
  const DravelNodeContext& PreviousNodeContext() const { return baseLayer.PreviousNodeContext(); }
  const AnimationEvent& CurrentAnimationEvent() const { return CurrentNodeContext().animationEvent; }
  bool TransitionInProgress() const { return baseLayer.TransitionInProgress(); }

  // Whether he moves steadily at that speed: no transition, no acceleration, a clip that repeats.
  bool IsInLoopState(SpeedCategory speed) const;
  bool IsInStopState() const { return IsInLoopState(SpeedCategory::Stop); }

  std::string ToString() const;
  void VisitFields(StateFields& fields);
};

}  // namespace football
