#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "football/match/Vectors.h"

// A clip: how one movement looks, and how it carries the player over the ground. Clips are read once, never written
// again, and shared by all who play them.
namespace football {

class StateFields;

// Places in the player's own space: he stands at the origin and faces +z.
struct BonePositions {
  Vector3 pelvis;
  Vector3 neck;
  Vector3 ballLocalPosition;  // where the ball is while he has it at his feet or in his hands
  Vector3 leftFoot;
  Vector3 leftLeg;  // the knee
  Vector3 rightFoot;
  Vector3 rightLeg;

  static BonePositions Lerp(const BonePositions& a, const BonePositions& b, float t);
  void FlipX();  // left and right don't change places
  BonePositions TransformToWorldSpace(Vector3 position, float orientation) const;

  void VisitFields(StateFields& fields);
};

// The touch of the ball that a clip makes, as seen from one of its key frames.
struct BallContactInfo {
  bool hasBallContact = false;  // from the first key frame up to the contact
  bool attemptTrap = false;
  float timeToContact = 0;  // exactly 0 in the key frame of the contact
  Vector3 contactPosition;  // where the ball is met, in the player's space of this key frame
  Vector3 contactOffset;
  Vector3 exitBallVelocity;
  Vector3 entryBallVelocity;

  BallContactInfo Mirror() const;

  void VisitFields(StateFields& fields);
};

constexpr float PhaseNotSet = -1;

// What moves a player, for every tick and every solver. The bones lie apart, as only players that someone looks at are
// posed.
struct KeyFrame {
  Vector3 rootMotionPosition;  // since the clip's start, in the space that he started in
  float rootMotionOrientation = 0;
  float rotationRemaining = 0;  // the turn that is still to come
  float phase = PhaseNotSet;    // of the gait, in [0, 1): the left foot lands at 0, the right one at 0.5
  BallContactInfo ballContactInfo;
};

struct AnimationData {
  float frameTime = 0;  // between two key frames, in seconds
  float length = 0;
  int32_t boneCount = 0;
  std::vector<KeyFrame> keyFrames;
  std::vector<BonePositions> bonePositions;    // one a key frame
  std::vector<Quaternion> boneLocalRotations;  // `boneCount` a key frame, relative to the parent bones

  std::span<const Quaternion> BoneLocalRotations(size_t frame) const {
    return std::span(boneLocalRotations).subspan(frame * size_t(boneCount), size_t(boneCount));
  }

  // Times beyond the last key frame count as it. Throws for a clip without any.
  float GetRemainingRotationAtTime(float time) const;
  Vector3 RootMotionDeltaPerSecond() const;
  // Of the key frame whose phase is nearest, or which has it with the other foot. 0 for no phase.
  float TimeOfPhase(float phase, bool withOtherFoot = false) const;
};

struct AnimationDataHolder {
  std::string sourceClipName;
  int32_t id = -1;  // its place in the AnimationLibrary; files don't hold it
  AnimationData data;
  std::optional<std::vector<float>> mask;  // by bone, how much a layer takes part in the pose, from 0 to 1

  // In seconds, and -1 where the clip has none.
  float rotationStartTime = -1;
  float rotationEndTime = -1;
  float warpSegmentStartTime = -1;  // while this segment plays, its turn may be bent towards another facing
  float warpSegmentEndTime = -1;
  float warpSegmentTotalRotation = -1;  // degrees
  float ballContactTime = -1;
};

// Which key frames surround a time, and how far it lies between them.
struct KeyFrameIndexes {
  int32_t lower = 0;
  int32_t upper = 0;  // the last one has no other after it
  float lerpFactor = 0;
};
inline KeyFrameIndexes GetBlendingKeyframesIndexes(float time, float frameTime, int32_t frameCount) {
  const float frame = time / frameTime;
  const int32_t lower = frame < float(frameCount) ? int32_t(frame) : frameCount - 1;
  return {lower, lower + 1 < frameCount ? lower + 1 : frameCount - 1, frame - float(lower)};
}

// In the state of a match, a clip travels as its id.
void VisitField(StateFields& fields, const AnimationDataHolder*& clip);

}  // namespace football
