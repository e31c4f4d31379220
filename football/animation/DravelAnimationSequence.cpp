#include "football/animation/DravelAnimationSequence.h"

#include <limits>

#include "football/animation/RuntimeKeyFrame.h"
#include "football/match/FootballMath.h"
#include "football/match/StateFields.h"

namespace football {
namespace {

// From this speed on a tick may jump over the key frame of the contact.
constexpr float FastPlayback = 1.5f;
// A contact counts as in progress for a little while after it.
constexpr float KickAftermath = 0.036667f;

// Calls would pass these vectors through memory, which costs more than the whole tick.
#define INLINED [[gnu::always_inline]] inline

INLINED float WrapAngle(float angle) { return base::DeltaAngle(0, angle); }

// About the vertical axis. Most clips run straight, which costs nothing.
INLINED Vector3 Turned(Vector3 v, float degrees) {
  if (degrees == 0) return v;
  const auto [sine, cosine] = SinCos(degrees * base::DegreesToRadians);
  return {cosine * v.x + sine * v.z, v.y, cosine * v.z - sine * v.x};
}

struct RootMotion {
  Vector3 position;
  float orientation = 0;
};

INLINED RootMotion Sample(const KeyFrame& lower, const KeyFrame& upper, float lerpFactor) {
  return {base::Lerp(lower.rootMotionPosition, upper.rootMotionPosition, lerpFactor),
          lower.rootMotionOrientation == upper.rootMotionOrientation
              ? lower.rootMotionOrientation
              : base::LerpAngle(lower.rootMotionOrientation, upper.rootMotionOrientation, lerpFactor)};
}

bool IsContact(const BallContactInfo& contact) {
  return contact.hasBallContact && base::Approximately(contact.timeToContact, 0);
}

}  // namespace

AnimationEvent DravelAnimationSequence::StartAtTime(const AnimationDataHolder& newClip, float time, float stretch,
                                                    bool isMirrored, bool loops) {
  *this = {};
  clip = &newClip;
  const AnimationData& data = newClip.data;
  if (time >= data.length) time = std::fmod(time, data.length);
  currentTime = loopTime = previousLoopTime = time;
  timeStretchFactor = stretch;
  mirrored = isMirrored;
  loop = loops;
  frames = GetBlendingKeyframesIndexes(time, data.frameTime, int32_t(data.keyFrames.size()));
  const RootMotion root = Sample(LowerKeyFrame(), UpperKeyFrame(), frames.lerpFactor);
  previousRootMotionPosition = root.position;
  previousRootMotionOrientation = root.orientation;
  return {.type = newClip.ballContactTime > 0 ? AnimationEventType::WillKick : AnimationEventType::None};
}

AnimationEvent DravelAnimationSequence::Animate(float deltaTime) {
  const AnimationData& data = clip->data;
  const float step = TotalTimeStretchFactor() * deltaTime;
  wasOutOfRange = false;
  previousLoopTime = loopTime;
  currentTime += step;
  loopTime += step;
  if (!loop && currentTime > data.length) {
    wasOutOfRange = currentTime > data.length + data.frameTime / 5 * TotalTimeStretchFactor();
    currentTime = loopTime = data.length;
  }

  const float unwrappedTime = loopTime;
  if (loopTime > data.length) loopTime = std::fmod(loopTime, data.length);
  frames = GetBlendingKeyframesIndexes(loopTime, data.frameTime, int32_t(data.keyFrames.size()));
  UpdateRootMotion(unwrappedTime);
  return clip->ballContactTime < 0 || kickEventWasReported ? AnimationEvent() : UpdateKickEvents(deltaTime);
}

void DravelAnimationSequence::UpdateRootMotion(float unwrappedTime) {
  const RootMotion root = Sample(LowerKeyFrame(), UpperKeyFrame(), frames.lerpFactor);
  const RootMotion previous = {previousRootMotionPosition, previousRootMotionOrientation};
  previousRootMotionPosition = root.position;
  previousRootMotionOrientation = root.orientation;

  Vector3 step;
  float turn = 0;
  if (unwrappedTime <= clip->data.length) {
    step = Turned(root.position - previous.position, -previous.orientation);
    turn = root.orientation - previous.orientation;
  } else {  // to the clip's end, and on from its beginning
    const KeyFrame& first = clip->data.keyFrames.front();
    const KeyFrame& last = clip->data.keyFrames.back();
    step = Turned(last.rootMotionPosition - previous.position, -previous.orientation) +
           Turned(root.position - first.rootMotionPosition, -first.rootMotionOrientation);
    turn =
        root.orientation + WrapAngle(last.rootMotionOrientation - previous.orientation) - first.rootMotionOrientation;
  }
  turn = WrapAngle(turn);
  rootTranslationDelta = {mirrored ? -step.x : step.x, step.y, step.z};
  rootOrientationDelta = mirrored ? -turn : turn;
}

AnimationEvent DravelAnimationSequence::UpdateKickEvents(float deltaTime) {
  const auto& keyFrames = clip->data.keyFrames;
  if (timeStretchFactor >= FastPlayback) {
    const float frameTime = clip->data.frameTime;
    const int32_t last = std::min(int32_t(std::ceil(loopTime / frameTime)), int32_t(keyFrames.size()) - 1);
    for (int32_t i = int32_t(previousLoopTime / frameTime); i <= last; ++i) {
      const KeyFrame& frame = keyFrames[size_t(i)];
      if (!IsContact(frame.ballContactInfo)) continue;
      kickEventWasReported = true;
      return MakeEvent(AnimationEventType::Kick, frameTime * float(i), frame);
    }
    return {};
  }

  if (IsContact(LowerKeyFrame().ballContactInfo)) {
    kickEventWasReported = true;
    return MakeEvent(AnimationEventType::Kick, currentTime, LowerKeyFrame());
  }
  if (!aboutToKickEventReported && UpperKeyFrame().ballContactInfo.hasBallContact &&
      keyFrames.front().ballContactInfo.timeToContact <= currentTime + TotalTimeStretchFactor() * deltaTime) {
    aboutToKickEventReported = true;
    return MakeEvent(AnimationEventType::AboutToKick, currentTime, UpperKeyFrame());
  }
  return {};
}

AnimationEvent DravelAnimationSequence::MakeEvent(AnimationEventType type, float time, const KeyFrame& frame) const {
  AnimationEvent event = {.animationTime = time,
                          .type = type,
                          .ballContactOffset = frame.ballContactInfo.contactOffset,
                          .ballKickSpeed = frame.ballContactInfo.exitBallVelocity.Length()};
  if (mirrored) event.ballContactOffset.x = -event.ballContactOffset.x;
  return event;
}

BallContactInfo DravelAnimationSequence::CurrentBallContactInfo() const {
  const BallContactInfo& info = LowerKeyFrame().ballContactInfo;
  return mirrored ? info.Mirror() : info;
}

float DravelAnimationSequence::CurrentPhase() const {
  return frames.lerpFactor <= 0.5f ? LowerKeyFrame().phase : UpperKeyFrame().phase;
}

float DravelAnimationSequence::TimeLeft() const {
  return loop ? std::numeric_limits<float>::max() : (clip->data.length - currentTime) / TotalTimeStretchFactor();
}

bool DravelAnimationSequence::IsKickInProgress() const {
  return clip->ballContactTime >= 0 && currentTime <= clip->ballContactTime + TotalTimeStretchFactor() * KickAftermath;
}

Vector3 DravelAnimationSequence::GetRelativeExitVelocity() const {
  const auto& keyFrames = clip->data.keyFrames;
  const Vector3 lastStep = keyFrames.back().rootMotionPosition - keyFrames[keyFrames.size() - 2].rootMotionPosition;
  Vector3 velocity = Turned(lastStep, -LowerKeyFrame().rootMotionOrientation) / clip->data.frameTime;
  if (mirrored) velocity.x = -velocity.x;
  return velocity;
}

BonePositions DravelAnimationSequence::CurrentBonePositions() const {
  const auto& places = clip->data.bonePositions;
  BonePositions current =
      BonePositions::Lerp(places[size_t(frames.lower)], places[size_t(frames.upper)], frames.lerpFactor);
  if (mirrored) current.FlipX();
  return current;
}

void DravelAnimationSequence::GetCurrentKeyFrame(const AnimationMirroringInfo& mirroringInfo,
                                                 RuntimeKeyFrame& out) const {
  RuntimeKeyFrame::GetBlendedKeyframe(clip->data, frames, out);
  if (mirrored) out.MirrorKeyframe(mirroringInfo);
}

void DravelAnimationSequence::VisitFields(StateFields& fields) {
  fields("KickEventWasReported", kickEventWasReported)("AboutToKickEventReported", aboutToKickEventReported);
  fields("CurrentTime", currentTime)("LoopTime", loopTime)("TimeStretchFactor", timeStretchFactor);
  fields("AccelerationTimeStretchFactor", accelerationTimeStretchFactor)("Mirrored", mirrored)("Loop", loop);
  fields("PreviousLoopTime", previousLoopTime)("AnimationDataHolder", clip);
  fields("previousRootMotionPosition", previousRootMotionPosition);
  fields("previousRootMotionOrientation", previousRootMotionOrientation);
  fields("RootTranslationDeltaInObjectSpace", rootTranslationDelta);
  fields("RootOrientationDeltaInObjectSpace", rootOrientationDelta);
  fields("currentLowerKeyFrameIndex", frames.lower)("currentUpperKeyFrameIndex", frames.upper);
  fields("currentKeyFrameLerpFactor", frames.lerpFactor)("WasOutOfRange", wasOutOfRange);
}

}  // namespace football
