#include "assets/clips/Figure.h"

#include "assets/clips/Keyed.h"
#include "base/math/Scalar.h"

namespace clips {

using namespace football::PlayerSkeleton;

namespace {

constexpr float AnkleHeight = 0.09f;
constexpr float Heel = 0.06f;      // behind the ankle
constexpr float ToeJoint = 0.13f;  // before it
constexpr float ToeHeight = 0.025f;
constexpr float HandLength = 0.09f;  // from the wrist to the palm's middle

struct Limb {
  Bone root, middle, end;
};
constexpr Limb Legs[] = {{LeftUpLeg, LeftLeg, LeftFoot}, {RightUpLeg, RightLeg, RightFoot}};
constexpr Limb Arms[] = {{LeftArm, LeftForeArm, LeftHand}, {RightArm, RightForeArm, RightHand}};

Quaternion Turn(Vector3 degrees) { return Quaternion::Euler(degrees); }

// A bone that hangs from `from` to `to` and bends about the hinge.
Quaternion Hang(Vector3 from, Vector3 to, Vector3 hinge) {
  const Vector3 up = (from - to).Normalized();
  return Quaternion::LookRotation(Cross(hinge, up).Normalized(), up);
}

// The joint between two bones of those lengths, on the side towards which `bend` points.
Vector3 Joint(Vector3 from, Vector3& to, float upper, float lower, Vector3 bend) {
  const float distance = std::clamp((to - from).Length(), std::abs(upper - lower) + 0.01f, (upper + lower) * 0.9995f);
  const Vector3 direction = (to - from).Normalized();
  to = from + direction * distance;
  const float along = (upper * upper - lower * lower + distance * distance) / (2 * distance);
  const float aside = std::sqrt(std::max(upper * upper - along * along, 0.0f));
  return from + direction * along + (bend - direction * Dot(bend, direction)).Normalized() * aside;
}

// The axis about which a limb's middle joint bends. It goes with the limb from where it rests by the shortest way, so
// it never flips over but for limbs that point right away from there.
Vector3 Hinge(Quaternion body, Vector3 resting, Vector3 hinge, Vector3 direction) {
  return body * (Quaternion::FromTo(resting, body.Inverse() * direction) * hinge);
}

class Solver {
 public:
  explicit Solver(const FigurePose& pose) : pose(pose) {}

  PlacedBones Solve() {
    Put(Reference, {}, {});
    bones[Ball] = {Bones[Ball].offset, {}};
    const Quaternion hips = Turn(pose.hipsTurn), chest = Turn(pose.chestTurn), head = Turn(pose.headTurn);
    bones[Hips] = {pose.hips, hips};
    Put(Spine, Slerp(hips, chest, 0.3f));
    Put(Spine1, Slerp(hips, chest, 0.65f));
    Put(Spine2, chest);
    Put(Neck, Slerp(chest, head, 0.35f));
    Put(Neck1, Slerp(chest, head, 0.7f));
    Put(Head, head);
    Put(HeadEnd, head);
    for (const int side : {Left, Right}) {
      SolveLeg(side);
      SolveArm(side);
    }
    return bones;
  }

 private:
  void Put(Bone bone, Quaternion rotation) {
    const PlacedBone& parent = bones[size_t(Bones[bone].parent)];
    Put(bone, parent.position + parent.rotation * Bones[bone].offset, rotation);
  }
  void Put(Bone bone, Vector3 position, Quaternion rotation) { bones[bone] = {position, rotation}; }

  void SolveLeg(int side) {
    const auto& foot = pose.feet[size_t(side)];
    const auto& [thigh, shin, ankleBone] = Legs[side];
    Put(thigh, {});
    const Vector3 hip = bones[thigh].position;
    const Quaternion standing = Quaternion::Euler(foot.pitch, foot.yaw, 0);
    // Knees follow the feet halfway.
    const float follows = 0.5f * (1 - foot.relaxed) * (foot.yaw - pose.hipsTurn.y);
    const float opened = std::clamp(follows + Outwards(side) * foot.kneeOut, -70.0f, 70.0f);
    Vector3 ankle = foot.ankle;
    const Vector3 direction = (ankle - hip).Normalized();
    const Vector3 axis =
        Quaternion::AngleAxis(-opened, direction) * Hinge(bones[Hips].rotation, -base::Up, base::Right, direction);
    const Vector3 knee = Joint(hip, ankle, 0.43f, 0.41f, Cross(direction, axis));
    Put(thigh, hip, Hang(hip, knee, axis));
    Put(shin, knee, Hang(knee, ankle, axis));
    const Quaternion hanging = bones[shin].rotation * Quaternion::Euler(foot.pointed, 0, 0);
    Put(ankleBone, ankle, Slerp(standing, hanging, foot.relaxed));
    const Bone toes = Bone(ankleBone + 1);
    Put(toes, bones[ankleBone].rotation * Quaternion::Euler(-foot.toes, 0, 0));
    Put(Bone(toes + 1), bones[toes].rotation);
  }

  void SolveArm(int side) {
    const auto& arm = pose.arms[size_t(side)];
    const auto& [upper, fore, hand] = Arms[side];
    const Bone collar = Bone(upper - 1);
    const float out = Outwards(side);
    const Quaternion chest = bones[Spine2].rotation;

    // The collar bone helps an arm that is raised.
    Put(collar, chest);
    Put(upper, {});
    const Vector3 target = (arm.hand - bones[upper].position).Normalized();
    const float byAngles = std::max(std::abs(arm.forward), arm.out) / 180;
    const float byTarget = 0.5f + 0.5f * Dot(target, chest * base::Up);
    const float raised = base::Lerp(byAngles, byTarget, arm.reach);
    Put(collar, chest * Quaternion::Euler(0, 0, out * 28 * std::max(raised - 0.35f, 0.0f)));
    Put(upper, {});

    const Vector3 shoulder = bones[upper].position;
    const Quaternion hanging = chest * Quaternion::Euler(-arm.forward, 0, 0) * Quaternion::Euler(0, 0, out * arm.out) *
                               Quaternion::Euler(0, -out * arm.twist, 0);
    const Quaternion bent = hanging * Quaternion::Euler(-arm.elbow, 0, 0);
    Put(upper, shoulder, hanging);
    Put(fore, bent);
    Put(hand, bent);
    if (arm.reach <= 0) return;

    // Elbows point down and a little outwards before an outstretched arm.
    const Vector3 axis =
        Hinge(chest, base::Forward, Quaternion::AngleAxis(out * 30, base::Forward) * base::Right, target);
    Vector3 wrist = arm.hand - target * HandLength;
    const Vector3 elbow = Joint(shoulder, wrist, 0.29f, 0.26f, Cross(axis, target));
    const Quaternion reaching = Hang(shoulder, elbow, axis);
    const Quaternion reachingFore = Hang(elbow, wrist, axis);
    Put(upper, shoulder, Slerp(hanging, reaching, arm.reach));
    Put(fore, Slerp(bent, reachingFore, arm.reach));
    Put(hand, bones[fore].rotation);
  }

  const FigurePose& pose;
  PlacedBones bones;
};

}  // namespace

FigurePose WithHandsOf(FigurePose pose, const FigurePose& other) {
  for (const int side : {Left, Right})
    if (pose.arms[size_t(side)].reach == 0) pose.arms[size_t(side)].hand = other.arms[size_t(side)].hand;
  return pose;
}

FigurePose Blend(const FigurePose& a, const FigurePose& b, float t) {
  auto channels = ToChannels(WithHandsOf(a, b));
  const auto others = ToChannels(WithHandsOf(b, a));
  for (size_t i = 0; i < channels.size(); ++i) channels[i] += (others[i] - channels[i]) * t;
  return FromChannels(channels);
}

Vector3 Turned(Vector3 v, float degrees) { return Quaternion::Euler(0, degrees, 0) * v; }

FigurePose Placed(FigurePose pose, Vector3 position, float orientation) {
  const auto move = [&](Vector3& point) { point = position + Turned(point, orientation); };
  move(pose.hips);
  for (Vector3* turn : {&pose.hipsTurn, &pose.chestTurn, &pose.headTurn}) turn->y += orientation;
  for (const int side : {Left, Right}) {
    move(pose.feet[size_t(side)].ankle);
    pose.feet[size_t(side)].yaw += orientation;
    move(pose.arms[size_t(side)].hand);
  }
  return pose;
}

Vector3 AnkleOf(Vector3 place, float yaw, float pitch) {
  const Vector3 pivot = pitch > 0 ? Vector3{0, ToeHeight, ToeJoint} : Vector3{0, 0, -Heel};
  const Vector3 ankle = {0, AnkleHeight, 0};
  return place + Turned(pivot + Quaternion::Euler(pitch, 0, 0) * (ankle - pivot), yaw);
}

float MissingReach(const FigurePose& pose, int side) {
  constexpr float Reach = LegLength * 0.992f;
  const Vector3 hip = pose.hips + Turn(pose.hipsTurn) * Bones[Legs[side].root].offset;
  const Vector3 ankle = pose.feet[size_t(side)].ankle;
  const float dx = hip.x - ankle.x, dz = hip.z - ankle.z;
  const float height = std::sqrt(std::max(Reach * Reach - dx * dx - dz * dz, 0.01f));
  return std::max(hip.y - ankle.y - height, 0.0f) * (1 - pose.feet[size_t(side)].free);
}

PlacedBones Solve(const FigurePose& pose) { return Solver(pose).Solve(); }

}  // namespace clips
