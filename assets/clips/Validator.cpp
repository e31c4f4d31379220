/*
 * Refuses a clip at the first rule that it breaks, by an exception with the clip's name. CheckAll
 * goes from frames and metadata to contact, turn, speeds and poses. The order matters: later
 * checks index key frames and divide by the frame time, and rely on CheckFrames having thrown if
 * there were too few frames or the time was too small. Feet and the touch are judged on bones
 * placed anew from the recorded rotations, so what counts is the finished clip and not the
 * movement that it was made from.
 */
#include "assets/clips/Validator.h"

#include "base/Exception.h"
#include "base/Text.h"
#include "base/math/Scalar.h"
#include "football/animation/DravelPlayerConsts.h"

namespace clips {

using namespace football;
using namespace football::PlayerSkeleton;

namespace {

class ClipCheck {
 public:
  explicit ClipCheck(const Clip& clip) : clip(clip), animation(clip.animation), data(clip.animation.data) {}

  void CheckAll() {
    CheckFrames();
    CheckMetadata();
    CheckContact();
    CheckTurn();
    CheckSpeeds();
    CheckPoses();
    if (HasContact()) CheckTouch();
    if (IsLoop()) CheckLoop();
    if (StandsOnItsFeet()) CheckFeet();
  }

 private:
  void Need(bool holds, const std::string& what) const {
    if (!holds) throw base::Exception("Clip " + animation.sourceClipName + ": " + what);
  }

  // Without metadata for a footballer those for a goalkeeper are read unasked, so a clip must have
  // one of the two.
  bool IsLoop() const { return clip.footballer ? clip.footballer->loop : clip.goalkeeper->loop; }
  bool HasContact() const {
    return clip.footballer ? clip.footballer->GetHasBallContact() : clip.goalkeeper->GetHasBallContact();
  }
  // With no key frames this would wrap round to a huge index, so CheckFrames tests their number
  // before it uses it.
  size_t Last() const { return data.keyFrames.size() - 1; }

  void CheckFrames() const {
    Need(data.keyFrames.size() >= 4, "fewer than 4 key frames");
    Need(data.frameTime >= FrameTime, "key frames so near to each other that a tick may skip a contact");
    Need(std::abs(data.length - data.frameTime * float(Last())) < 1e-5f, "length and key frames differ");
    // At 30 key frames a second this takes 8 steps, about 0.267 s, and so 9 key frames; the
    // minimum of 4 above isn't enough by itself.
    Need(data.length > 0.25f, "too short to fade into another clip");
    Need(data.boneCount == BoneCount, "another skeleton");
    // A phase of 1 is refused because it is the same moment of the cycle as 0.
    for (const KeyFrame& frame : data.keyFrames)
      Need(frame.phase == PhaseNotSet || (frame.phase >= 0 && frame.phase < 1), "a phase outside of 0 to 1");
    Need(!animation.mask || animation.mask->size() == BoneCount, "a mask for other bones");
  }

  void CheckMetadata() const {
    const bool isKeeper = clip.goalkeeper.has_value();
    const std::string& name = animation.sourceClipName;
    Need((name.find("gk") != name.npos) == isKeeper, "goalkeepers' clips, and no others, have \"gk\" in their names");
    Need(name.find('.') == name.npos, "a dot in the name, which ends paths");
    Need((isKeeper ? clip.goalkeeper->animationName : clip.footballer->animationName) == name,
         "metadata of another clip");
    const auto& interruptibility = isKeeper ? clip.goalkeeper->interruptibility : clip.footballer->interruptibility;
    // This has to come before the loop, which reads through the pointer.
    Need(interruptibility != nullptr, "no interruptibility");
    for (const auto& range : interruptibility->interruptibilityRanges)
      Need(range.startFrame >= 0 && range.startFrame <= range.endFrame && range.endFrame <= int32_t(Last()),
           "an interruptibility range outside of the clip");
    // The band must equal one of the known ones exactly; lying within one isn't enough.
    const Range band = isKeeper ? clip.goalkeeper->outSpeedRange : clip.footballer->kickSpeed;
    Need(std::ranges::find(DravelPlayerConsts::AllRanges, band) != DravelPlayerConsts::AllRanges.end(),
         "an unknown band of speeds");
    if (!isKeeper && clip.footballer->specialActionType == PlayerSpecialActionType::Jostle)
      Need(animation.mask.has_value(), "no mask");
  }

  // Seen from every key frame, the ball is met at the same place of the pitch.
  void CheckContact() const {
    // A contact time of 0 or less means that there is no contact, so a ball can't be met in frame
    // 0.
    Need(HasContact() == (animation.ballContactTime > 0), "contact in either clip or metadata only");
    // Rounding is needed since the division may fall just short of a whole number: 0.4 s at 30 key
    // frames a second has to give 12. The maximum keeps a negative time from being cast to an
    // unsigned index.
    const auto contact = size_t(std::nearbyint(std::max(animation.ballContactTime, 0.0f) / data.frameTime));
    // Undoes what Record did: the position seen from a frame's root goes back into the clip's
    // space, where it has to be the same for each frame up to the contact.
    const auto place = [&](size_t i) {
      const KeyFrame& frame = data.keyFrames[i];
      return Root{frame.rootMotionPosition, frame.rootMotionOrientation}.ToClip(frame.ballContactInfo.contactPosition);
    };
    for (size_t i = 0; i <= Last(); ++i) {
      const BallContactInfo& info = data.keyFrames[i].ballContactInfo;
      Need(info.hasBallContact == (HasContact() && i <= contact),
           "contact flags beyond the contact, or gaps before it");
      if (!info.hasBallContact) continue;
      Need((info.timeToContact == 0) == (i == contact), "time to contact isn't 0 exactly at the contact");
      Need(std::abs(info.timeToContact - data.frameTime * float(contact - i)) < 1e-4f, "a wrong time to contact");
      Need(Distance(place(i), place(contact)) < 0.001f, "a contact that wanders");
    }
    if (!HasContact()) return;
    const float index =
        clip.goalkeeper ? float(clip.goalkeeper->ballContactHeight) : float(clip.footballer->ballContactHeightIndex);
    // Height indexes are steps of 0.22 above a ball on the ground. Index 2 stands for 0.11 + 0.44
    // = 0.55 and accepts heights between 0.43 and 0.67, so neighbouring indexes overlap by 0.02.
    Need(std::abs(place(contact).y - (0.11f + 0.22f * index)) < 0.12f,
         "a contact at another height than its metadata says");
  }

  // The ball is met by the part of the body that is there for it.
  void CheckTouch() const {
    const auto contact = size_t(std::nearbyint(animation.ballContactTime / data.frameTime));
    const Vector3 ball = data.keyFrames[contact].ballContactInfo.contactPosition;
    // Bones are placed in the space of the root at the contact, the same in which
    // `contactPosition` is recorded, so the two can be compared directly.
    const auto bones = Place(data.BoneLocalRotations(contact), data.bonePositions[contact].pelvis, {});
    const auto distance = [&](Bone bone, Vector3 offset) {
      return Distance(bones[bone].position + bones[bone].rotation * offset, ball);
    };
    float nearest = 10;
    for (const Bone hand : {LeftHand, RightHand}) nearest = std::min(nearest, distance(hand, {0, -0.09f, 0}));
    if (!clip.goalkeeper) {
      // This replaces the distance of the hands instead of adding to it: a footballer's hands
      // don't count, only head, chest, feet and thighs.
      nearest = std::min(distance(Head, {0, 0.12f, 0}), distance(Spine2, {0, 0.05f, 0.05f}));
      for (const Bone foot : {LeftFoot, RightFoot}) nearest = std::min(nearest, distance(foot, {0, -0.03f, 0.06f}));
      for (const Bone thigh : {LeftUpLeg, RightUpLeg}) nearest = std::min(nearest, distance(thigh, {0, -0.28f, 0.04f}));
    }
    Need(nearest < (clip.goalkeeper ? 0.17f : 0.27f),
         "the ball is missed by " + base::ToFixed(100 * nearest, 0) + " cm");
  }

  void CheckTurn() const {
    const float turn = clip.footballer ? clip.footballer->outOrientation : 0;
    const KeyFrame& first = data.keyFrames.front();
    const KeyFrame& last = data.keyFrames.back();
    // Angles are compared as the shortest way between them, so a recorded -180 meets a turn of
    // 180. A goalkeeper's clip has to end without a turn.
    Need(std::abs(base::DeltaAngle(last.rootMotionOrientation, turn)) < 0.01f, "another turn than its metadata says");
    Need(std::abs(base::DeltaAngle(first.rotationRemaining, turn)) < 0.01f && std::abs(last.rotationRemaining) < 0.01f,
         "a wrong remaining turn");
    if (turn == 0) return;
    Need(0 <= animation.warpSegmentStartTime && animation.warpSegmentStartTime < animation.warpSegmentEndTime &&
             animation.warpSegmentEndTime <= data.length && animation.rotationStartTime < animation.rotationEndTime,
         "no segment in which its turn can be bent");
    // Nearly the whole turn has to happen between the two times: for a total of 90 degrees, 88
    // within the segment pass and 86 don't.
    const float within = data.GetRemainingRotationAtTime(animation.warpSegmentStartTime) -
                         data.GetRemainingRotationAtTime(animation.warpSegmentEndTime);
    Need(std::abs(within - animation.warpSegmentTotalRotation) < 3, "the segment's turn isn't what it says");
  }

  // A clip takes over from others that end at its speed.
  void CheckSpeeds() const {
    const auto speedAt = [this](size_t i) {
      return Distance(data.keyFrames[i].rootMotionPosition, data.keyFrames[i + 1].rootMotionPosition) / data.frameTime;
    };
    const float in = clip.footballer ? clip.footballer->GetInSpeedFloat() : clip.goalkeeper->inSpeed;
    const float out = clip.footballer ? clip.footballer->GetOutSpeedFloat() : clip.goalkeeper->outSpeed;
    // The tolerance grows with the speed: 0.35 m/s for standing, 0.95 m/s for a wanted 3 m/s.
    const auto fits = [](float speed, float wanted) { return std::abs(speed - wanted) < 0.35f + 0.2f * wanted; };
    Need(fits(speedAt(0), in), "begins at " + base::ToFixed(speedAt(0), 2) + " m/s instead of " + base::ToFixed(in, 2));
    Need(fits(speedAt(Last() - 1), out),
         "ends at " + base::ToFixed(speedAt(Last() - 1), 2) + " m/s instead of " + base::ToFixed(out, 2));
  }

  void CheckPoses() const {
    constexpr float FastestJoint = 75;  // degrees a key frame: a knee in a hard kick
    for (size_t i = 0; i <= Last(); ++i) {
      const auto now = data.BoneLocalRotations(i);
      for (size_t bone = 0; bone < BoneCount; ++bone) {
        Need(std::abs(Dot(now[bone], now[bone]) - 1) < 1e-3f, "a broken rotation of " + std::string(Bones[bone].name));
        // The last frame has no successor to compare with, but its rotations have been tested for
        // unit length above.
        if (i == Last()) continue;
        const float step = Angle(now[bone], data.BoneLocalRotations(i + 1)[bone]);
        Need(step < FastestJoint, std::string(Bones[bone].name) + " pops by " + base::ToFixed(step, 0) +
                                      " degrees after frame " + std::to_string(i));
      }
    }
  }

  void CheckLoop() const {
    const auto first = data.BoneLocalRotations(0), last = data.BoneLocalRotations(Last());
    for (size_t bone = 0; bone < BoneCount; ++bone)
      Need(Angle(first[bone], last[bone]) < 2, "a loop that doesn't close at " + std::string(Bones[bone].name));
    // Pelvis positions are relative to the root, so the way that a running loop covers doesn't
    // count as a jump.
    Need(Distance(data.bonePositions.front().pelvis, data.bonePositions.back().pelvis) < 0.005f,
         "a loop whose hips jump");
  }

  // Sliding tackles, falls and saves go over the ground on other parts of the body.
  bool StandsOnItsFeet() const {
    // Goalkeepers' clips are left out altogether, whatever they do.
    return clip.footballer && clip.footballer->ballContactType != BallContactType::SlideTackle &&
           clip.footballer->specialActionType != PlayerSpecialActionType::FallLowBody;
  }

  // A sole that is down in three key frames in a row has stayed where it was.
  void CheckFeet() const {
    constexpr float Touching = 0.03f, MostSliding = 0.02f;
    for (const Bone toes : {LeftToeBase, RightToeBase}) {
      Vector3 places[3];
      for (size_t i = 0; i <= Last(); ++i) {
        const KeyFrame& frame = data.keyFrames[i];
        const auto bones = Place(data.BoneLocalRotations(i), data.bonePositions[i].pelvis, {});
        std::shift_left(std::begin(places), std::end(places), 1);
        // In the root's space a planted foot moves backwards while the body travels on. Only in
        // the clip's space does it stay put, so the toes are taken there.
        places[2] = Root{frame.rootMotionPosition, frame.rootMotionOrientation}.ToClip(bones[toes].position);
        // The first two frames only fill the window of three. One place higher than 3 cm rules the
        // window out, so feet that are just landing or lifting off may still move.
        if (i < 2 || std::ranges::any_of(places, [](Vector3 place) { return place.y > Touching; })) continue;
        const float slid = Distance(places[0], places[2]);
        Need(slid < MostSliding, std::string(Bones[toes].name) + " slides by " + base::ToFixed(100 * slid, 1) +
                                     " cm at frame " + std::to_string(i));
      }
    }
  }

  const Clip& clip;
  const AnimationDataHolder& animation;
  const AnimationData& data;
};

}  // namespace

void CheckClip(const Clip& clip) { ClipCheck(clip).CheckAll(); }

}  // namespace clips
