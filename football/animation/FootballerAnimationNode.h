#pragma once

#include "football/animation/AccelerationContext.h"
#include "football/animation/AnimationData.h"
#include "football/animation/AnimationMetadata.h"
#include "football/animation/DravelNodeContext.h"
#include "football/animation/FootballerParameters.h"

namespace football {

// A clip with its purpose, as the footballers' state machine chooses and plays it. Each exists twice: as it was made,
// and mirrored. Nodes belong to the match's AnimationLibrary and never change.
class FootballerAnimationNode {
 public:
  static constexpr float TransitionDuration = 0.1f;  // so long before its end, a clip gives way to the next one

  // The clip must outlive the node. Throws for a clip without key frames.
  FootballerAnimationNode(const AnimationDataHolder& animation, FootballerAnimationMetadata metadata, bool mirrored);
  FootballerAnimationNode MirroredClone() const { return {*animation, metadata.MirroredClone(), !mirrored}; }

  const AnimationDataHolder& Animation() const { return *animation; }
  const FootballerAnimationMetadata& Metadata() const { return metadata; }
  bool Mirrored() const { return mirrored; }
  int32_t Id() const { return id; }                                       // its place in the AnimationLibrary
  const BallContactInfo& ContactInfo() const { return ballContactInfo; }  // as seen from the clip's beginning
  const std::string& Name() const { return animation->sourceClipName; }
  std::string ToString() const { return mirrored ? Name() + "M" : Name(); }

  InterruptibilityType GetInterruptibilityTypeAtTime(float time) const;
  const InterruptibilityRangeRuntime* GetInterruptibilityRangeAtTime(float time) const;  // the first, or none
  // Whether the clip can later be left for one that begins at that speed.
  bool ExistsRangeAtOutSpeed(float afterTime, SpeedCategory speed) const;

  // One tick of the clip. Only the base layer has an acceleration.
  void Tick(float deltaTime, const AccelerationContext* acceleration, DravelNodeContext& context,
            const DravelFootballerStateMachineParameters& parameters) const;

  // How fast a clip plays in the course of an acceleration.
  static float GetDribbleTimeStretchFactor(float realElapsedTime, float realDuration, float factorStart,
                                           float factorEnd);
  // The facing that a turning clip is bent to, relative to the player's.
  static float GetTargetOrientationForWarping(const DravelFootballerStateMachineParameters& parameters,
                                              const FootballerAnimationMetadata& metadata);

  // Nodes are looked up by what they are for and by their turn in steps of 45 degrees.
  static int32_t CalculateNodeKey(BallContactType ballContactType, float orientation,
                                  PlayerCelebrationAttitude celebrationAttitude,
                                  PlayerSpecialActionType specialActionType);
  int32_t GetNodeKey() const;

 private:
  friend class AnimationLibrary;

  const AnimationDataHolder* animation;
  FootballerAnimationMetadata metadata;
  bool mirrored;
  int32_t id = -1;
  BallContactInfo ballContactInfo;
};

// In the state of a match, a node travels as its id.
void VisitField(StateFields& fields, const FootballerAnimationNode*& node);

}  // namespace football
