#pragma once

#include "football/animation/DravelAnimationSequence.h"

namespace football {

// The clip of one node while it plays, with what its player makes of it: real times, and how its turn is bent towards
// the facing that he wants. Copying it copies the state whole.
struct DravelNodeContext {
  // A part of the clip, by its loop time.
  struct Window {
    float start = -1;
    float end = -1;  // doesn't belong to it

    bool Contains(float time) const { return start <= time && time < end; }
    void VisitFields(StateFields& fields);
  };

  DravelAnimationSequence animationSequence;

  AnimationEvent animationEvent;          // of the last tick
  bool hasInitialAnimationEvent = false;  // the start's, to be reported for a whole tick
  float rootMotionOrientationDelta = 0;   // of the last tick, with the warp
  Window straightSegmentRotationWarp;     // where a straight clip is turned towards the facing
  Window rotationSegmentRotationWarp;     // where the clip's own turn is scaled
  float warpRotationFactor = 1;
  float realAnimationPlayTime = 0;  // in seconds of the match, however fast the clip plays
  float realAnimationDuration = 0;
  float realBallContactTime = 0;
  float maxSpeedTimeStretchFactor = 1;  // what the player's statistics make of the clip

  void Animate(float deltaTime);
  void ApplyRootMotionDeltas() { rootMotionOrientationDelta = animationSequence.rootOrientationDelta; }
  const Vector3& RootMotionPositionDelta() const { return animationSequence.rootTranslationDelta; }
  // For the next clip. The sequence stays, and so do the real times of playing.
  void Clear();

  float CurrentTime() const { return animationSequence.currentTime; }
  float LoopTime() const { return animationSequence.loopTime; }
  float AnimationDuration() const { return animationSequence.clip->data.length; }
  float RemainingTime() const { return AnimationDuration() - CurrentTime(); }
  bool IsKickInProgress() const { return animationSequence.IsKickInProgress(); }
  float TimeToKick() const { return IsKickInProgress() ? realBallContactTime - realAnimationPlayTime : -1; }

  bool RotationSegmentExists() const { return rotationSegmentRotationWarp.start < rotationSegmentRotationWarp.end; }
  void ApplyWarpRotationFactor() { rootMotionOrientationDelta *= warpRotationFactor; }
  void ApplyWarpRotationDelta(float angle) { rootMotionOrientationDelta += angle; }
  // How much the clip's turn has to be scaled for the wanted one. Throws where that can't be.
  void UpdateWarpRotationFactor(float animationRotation, float targetRotation);

  void VisitFields(StateFields& fields);
};

}  // namespace football
