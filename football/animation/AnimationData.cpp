/*
 * Blends, mirrors and moves the places of a posed player, and answers questions about a clip's
 * turn, gait and speed from its key frames. Times are turned into key frames through the clip's
 * fixed frame time. The methods on clips only read, which lets players share them.
 */
#include "football/animation/AnimationData.h"

#include "base/Checked.h"
#include "football/match/FootballMath.h"
#include "football/match/StateFields.h"

namespace football {
namespace {

// Lerp, FlipX and TransformToWorldSpace all loop over this list. A place added to the struct but
// not here would be neither blended, mirrored nor moved.
constexpr auto Places = std::to_array<Vector3 BonePositions::*>(
    {&BonePositions::pelvis, &BonePositions::neck, &BonePositions::ballLocalPosition, &BonePositions::leftFoot,
     &BonePositions::leftLeg, &BonePositions::rightFoot, &BonePositions::rightLeg});

}  // namespace

BonePositions BonePositions::Lerp(const BonePositions& a, const BonePositions& b, float t) {
  BonePositions blended;
  for (const auto place : Places) blended.*place = base::Lerp(a.*place, b.*place, t);
  return blended;
}

void BonePositions::FlipX() {
  for (const auto place : Places) (this->*place).x = -(this->*place).x;
}

BonePositions BonePositions::TransformToWorldSpace(Vector3 position, float orientation) const {
  // The orientation is in degrees. At 90, sine is 1 and cosine 0, so the local forward (0, 0, 1)
  // becomes (1, 0, 0): positive angles turn +z towards +x.
  const auto [sine, cosine] = SinCos(orientation * base::DegreesToRadians);
  BonePositions world;
  for (const auto place : Places) {
    const Vector3 local = this->*place;
    world.*place = position + Vector3{cosine * local.x + sine * local.z, local.y, cosine * local.z - sine * local.x};
  }
  return world;
}

void BonePositions::VisitFields(StateFields& fields) {
  fields("Pelvis", pelvis)("Neck", neck)("BallLocalPosition", ballLocalPosition);
  fields("LeftFoot", leftFoot)("LeftLeg", leftLeg)("RightFoot", rightFoot)("RightLeg", rightLeg);
}

BallContactInfo BallContactInfo::Mirror() const {
  BallContactInfo mirrored = *this;
  for (Vector3* vector :
       {&mirrored.contactOffset, &mirrored.contactPosition, &mirrored.entryBallVelocity, &mirrored.exitBallVelocity})
    vector->x = -vector->x;
  return mirrored;
}

void BallContactInfo::VisitFields(StateFields& fields) {
  fields("HasBallContact", hasBallContact)("AttemptTrap", attemptTrap)("TimeToContact", timeToContact);
  fields("ContactPosition", contactPosition)("ContactOffset", contactOffset);
  fields("ExitBallVelocity", exitBallVelocity)("EntryBallVelocity", entryBallVelocity);
}

float AnimationData::GetRemainingRotationAtTime(float time) const {
  if (time < 0 || keyFrames.empty()) throw base::IndexOutOfRangeException();
  const auto [lower, upper, lerpFactor] = GetBlendingKeyframesIndexes(time, frameTime, int32_t(keyFrames.size()));
  const float before = keyFrames[size_t(lower)].rotationRemaining, after = keyFrames[size_t(upper)].rotationRemaining;
  // Past the end both indexes are the last one, while the factor keeps growing: ten frames 0.5
  // apart at time 10 give 9, 9 and 11. Equal values are returned as they are, whatever the factor.
  return before == after ? before : base::Lerp(before, after, lerpFactor);
}

float AnimationData::TimeOfPhase(float phase, bool withOtherFoot) const {
  // Written as a negation so that NaN is caught along with PhaseNotSet.
  if (!(phase >= 0)) return 0;
  // Half a cycle on, wrapped into [0, 1): 0.7 becomes 0.2.
  const float wanted = withOtherFoot ? std::fmod(phase + 0.5f, 1.0f) : phase;
  const auto nearest = std::ranges::min_element(
      keyFrames, {}, [wanted](const KeyFrame& keyFrame) { return std::abs(keyFrame.phase - wanted); });
  return float(nearest - keyFrames.begin()) * frameTime;
}

Vector3 AnimationData::RootMotionDeltaPerSecond() const {
  // Guards the division; a length of zero, below zero or NaN yields a default vector.
  if (keyFrames.empty() || !(length > 0)) return {};
  return keyFrames.back().rootMotionPosition / length;
}

}  // namespace football
