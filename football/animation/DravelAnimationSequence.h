#pragma once

#include "football/animation/AnimationData.h"
#include "football/animation/AnimationEvent.h"

namespace football {

struct AnimationMirroringInfo;
struct RuntimeKeyFrame;

// Plays one clip: how the player moves in each tick, and when he touches the ball.
//
//   sequence.StartAtTime(clip, 0, 1, mirrored, loop);
//   AnimationEvent event = sequence.Animate(TickDuration);
//   transform.ApplyDeltaMotion(sequence.rootTranslationDelta, sequence.rootOrientationDelta);
//
// It is plain memory: solvers copy and tick it tens of thousands of times a second. Bones are posed only on demand.
class DravelAnimationSequence {
 public:
  // Begins anew. A time beyond the clip's end counts from its beginning again.
  AnimationEvent StartAtTime(const AnimationDataHolder& clip, float time, float timeStretchFactor, bool mirrored,
                             bool loop);
  // A clip that doesn't loop stays at its end.
  AnimationEvent Animate(float deltaTime);

  // The touch as seen from the key frame that the time has reached.
  BallContactInfo CurrentBallContactInfo() const;
  float CurrentPhase() const;
  float TotalTimeStretchFactor() const { return timeStretchFactor * accelerationTimeStretchFactor; }
  float TimeLeft() const;  // seconds until it ends as it plays now; a loop never does
  bool IsKickInProgress() const;
  // The velocity with which the clip ends, seen from the current key frame. Needs two key frames.
  Vector3 GetRelativeExitVelocity() const;

  BonePositions CurrentBonePositions() const;
  void GetCurrentKeyFrame(const AnimationMirroringInfo& mirroringInfo, RuntimeKeyFrame& out) const;

  const KeyFrame& LowerKeyFrame() const { return clip->data.keyFrames[size_t(frames.lower)]; }
  const KeyFrame& UpperKeyFrame() const { return clip->data.keyFrames[size_t(frames.upper)]; }

  void VisitFields(StateFields& fields);

  const AnimationDataHolder* clip = nullptr;  // of the match's AnimationLibrary
  float currentTime = 0;                      // since the clip's beginning; it goes on growing in a loop
  float loopTime = 0;                         // within the clip
  float timeStretchFactor = 0;                // how fast it plays, set at the start
  float accelerationTimeStretchFactor = 1;    // the same again, set in every tick

  // In the last tick, in the player's own space before it.
  Vector3 rootTranslationDelta;
  float rootOrientationDelta = 0;

  bool mirrored = false;
  bool loop = false;
  bool wasOutOfRange = false;  // the last tick went beyond the end of a clip that doesn't loop

 private:
  void UpdateRootMotion(float unwrappedTime);
  AnimationEvent UpdateKickEvents(float deltaTime);
  AnimationEvent MakeEvent(AnimationEventType type, float time, const KeyFrame& frame) const;

  KeyFrameIndexes frames;
  float previousLoopTime = 0;
  Vector3 previousRootMotionPosition;
  float previousRootMotionOrientation = 0;
  bool kickEventWasReported = false;
  bool aboutToKickEventReported = false;
};

}  // namespace football
