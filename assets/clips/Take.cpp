/*
 * Turns a movement that is given as functions of time into a clip of key frames. Record samples
 * all poses, lowers the hips where a leg is too short, solves the bones, moves them from the
 * clip's space into that of the travelling root, and smooths the arms at the end. It calls `root`
 * and `pose` for each frame from 0 to `frames`, so both must be set, while `phase`, `ball` and
 * `contact` may be missing.
 */
#include "assets/clips/Take.h"

#include "base/math/Scalar.h"

namespace clips {

using namespace football;
using namespace football::PlayerSkeleton;

namespace {

// How far the hips have to come down in each frame. They do so before a foot is out of reach, and come up after it.
std::vector<float> Sink(const std::vector<FigurePose>& poses, bool loops) {
  constexpr int Reach = 4;
  const int count = int(poses.size());
  std::vector<float> missing;
  for (const FigurePose& pose : poses) missing.push_back(std::max(MissingReach(pose, Left), MissingReach(pose, Right)));
  std::vector<float> sink(poses.size());
  for (int i = 0; i < count; ++i)
    for (int away = -Reach; away <= Reach; ++away) {
      int other = i + away;
      // The last pose of a loop repeats the first, so the ring has count - 1 places: with 31
      // poses, -1 becomes 29 and 30 becomes 0. A loop therefore needs at least two poses.
      if (loops) other = (other + count - 1) % (count - 1);
      if (other < 0 || other >= count) continue;
      // The share is 1 for the frame itself and falls to about 0.31 four frames away. Since the
      // largest need counts and not the sum, a frame sinks at least as far as its own pose
      // requires.
      const float share = std::cos(float(away) / (Reach + 1) * base::Pi / 2);
      sink[size_t(i)] = std::max(sink[size_t(i)], missing[size_t(other)] * share);
    }
  return sink;
}

// Arms follow their hands' ways a little lazily, but are where they have to be at the contact.
void SmoothArms(AnimationData& data, const Take& take) {
  // Neighbours are read from this copy, so that frames already smoothed don't feed into the next.
  // Each rotation keeps half of its own weight, and the frames before and after share the rest.
  const std::vector<Quaternion> before = data.boneLocalRotations;
  const int last = take.frames;
  const auto at = [&](int frame, int32_t bone) {
    // In a loop frame `last` reads as frame 0, so both ends see the same neighbours and the loop
    // stays closed. Otherwise the first and last frames stand in for the neighbour they lack.
    frame = take.loops ? (frame + last) % last : std::clamp(frame, 0, last);
    return before[size_t(frame * BoneCount + bone)];
  };
  for (int frame = 0; frame <= last; ++frame) {
    if (take.contact && take.contact->frame == frame) continue;
    for (const int32_t first : {LeftShoulder, RightShoulder})
      for (int32_t bone = first; bone < first + 4; ++bone)
        data.boneLocalRotations[size_t(frame * BoneCount + bone)] =
            Slerp(at(frame, bone), Slerp(at(frame - 1, bone), at(frame + 1, bone), 0.5f), 0.5f);
  }
}

BonePositions Positions(const PlacedBones& bones, Vector3 ball) {
  return {.pelvis = bones[Hips].position,
          .neck = bones[Neck].position,
          .ballLocalPosition = ball,
          .leftFoot = bones[LeftFoot].position,
          .leftLeg = bones[LeftLeg].position,
          .rightFoot = bones[RightFoot].position,
          .rightLeg = bones[RightLeg].position};
}

BallContactInfo ContactFrom(const Contact& contact, int frame, const Root& root, const Root& atContact) {
  // Velocities have no place, so they are only turned into the root's view and not moved.
  const auto seen = [&root](Vector3 velocity) { return Turned(velocity, -root.orientation); };
  // With the contact at frame 12, frame 9 has 3 / 30 = 0.1 s to go; from frame 13 on the flag is
  // off and the time is 0. `contactPosition` is seen from the current root, `contactOffset` from
  // the root at the contact, which makes it the same in each frame.
  return {.hasBallContact = frame <= contact.frame,
          .attemptTrap = contact.attemptTrap,
          .timeToContact = frame <= contact.frame ? AtFrame(contact.frame - frame) : 0,
          .contactPosition = root.ToLocal(contact.ball),
          .contactOffset = atContact.ToLocal(contact.ball),
          .exitBallVelocity = seen(contact.exitVelocity),
          .entryBallVelocity = seen(contact.entryVelocity)};
}

}  // namespace

AnimationDataHolder Record(const Take& take) {
  AnimationDataHolder clip;
  clip.sourceClipName = take.name;
  clip.mask = take.mask;
  const float turn = take.root(AtFrame(take.frames)).orientation;
  if (turn != 0 && take.turnEnd > take.turnStart) {
    clip.rotationStartTime = clip.warpSegmentStartTime = take.turnStart;
    clip.rotationEndTime = clip.warpSegmentEndTime = take.turnEnd;
    clip.warpSegmentTotalRotation = turn;
  }
  if (take.contact) clip.ballContactTime = AtFrame(take.contact->frame);

  std::vector<FigurePose> poses;
  for (int i = 0; i <= take.frames; ++i) poses.push_back(take.pose(AtFrame(i)));
  // Sink looks four frames ahead, which is why all poses are sampled before the first is solved.
  const std::vector<float> sink = Sink(poses, take.loops);

  AnimationData& data = clip.data;
  data.frameTime = FrameTime;
  data.length = AtFrame(take.frames);
  data.boneCount = BoneCount;
  for (int i = 0; i <= take.frames; ++i) {
    const float time = AtFrame(i);
    const Root root = take.root(time);
    KeyFrame& frame = data.keyFrames.emplace_back();
    frame.rootMotionPosition = root.position;
    // The orientation is wrapped to at most half a turn, while the remaining turn below is the
    // plain difference and runs down to 0 at the last frame.
    frame.rootMotionOrientation = base::DeltaAngle(0, root.orientation);
    frame.rotationRemaining = turn - root.orientation;
    if (take.phase) frame.phase = take.phase(time);
    if (take.contact)
      frame.ballContactInfo = ContactFrom(*take.contact, i, root, take.root(AtFrame(take.contact->frame)));

    FigurePose& pose = poses[size_t(i)];
    pose.hips.y -= sink[size_t(i)];
    PlacedBones bones = Solve(pose);
    for (int32_t bone = Hips; bone < BoneCount; ++bone) {
      PlacedBone& placed = bones[size_t(bone)];
      placed.position = root.ToLocal(placed.position);
      placed.rotation = Quaternion::Euler(0, -root.orientation, 0) * placed.rotation;
    }
    const Vector3 ball = take.ball      ? root.ToLocal(take.ball(time))
                         : take.contact ? root.ToLocal(take.contact->ball)
                                        : Bones[Ball].offset;
    data.bonePositions.push_back(Positions(bones, ball));
    for (const Quaternion& rotation : LocalRotations(bones)) data.boneLocalRotations.push_back(rotation);
  }
  // This can wait until now because the bone positions recorded above include none of the arms.
  SmoothArms(data, take);
  return clip;
}

}  // namespace clips
