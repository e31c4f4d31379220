/*
 * Holds the upright skeleton and converts between a pose, with rotations relative to the parent,
 * and bones placed in the player's space. To change a limb, place the pose, let it reach for a
 * target, and turn the result back into local rotations. Those don't contain the places of hips
 * and ball, which the caller has to keep.
 */
#include "football/animation/PlayerSkeleton.h"

namespace football::PlayerSkeleton {

const std::array<BoneDescription, BoneCount> Bones = {{
    {"Reference", -1, {}},
    {"Ball", Reference, {0, 0.11f, 0.4f}},
    {"Hips", Reference, {0, 0.98f, 0}},
    {"LeftUpLeg", Hips, {-0.095f, -0.05f, 0}},
    {"LeftLeg", LeftUpLeg, {0, -0.43f, 0}},
    {"LeftFoot", LeftLeg, {0, -0.41f, 0}},
    {"LeftToeBase", LeftFoot, {0, -0.065f, 0.13f}},
    {"LeftToeBaseEnd", LeftToeBase, {0, 0, 0.07f}},
    {"RightUpLeg", Hips, {0.095f, -0.05f, 0}, true},
    {"RightLeg", RightUpLeg, {0, -0.43f, 0}, true},
    {"RightFoot", RightLeg, {0, -0.41f, 0}, true},
    {"RightToeBase", RightFoot, {0, -0.065f, 0.13f}, true},
    {"RightToeBaseEnd", RightToeBase, {0, 0, 0.07f}, true},
    {"Spine", Hips, {0, 0.09f, 0}},
    {"Spine1", Spine, {0, 0.12f, 0}},
    {"Spine2", Spine1, {0, 0.13f, 0}},
    {"LeftShoulder", Spine2, {-0.04f, 0.12f, 0}},
    {"LeftArm", LeftShoulder, {-0.145f, 0, 0}},
    {"LeftForeArm", LeftArm, {0, -0.29f, 0}},
    {"LeftHand", LeftForeArm, {0, -0.26f, 0}},
    {"Neck", Spine2, {0, 0.17f, 0}},
    {"Neck1", Neck, {0, 0.05f, 0.005f}},
    {"Head", Neck1, {0, 0.05f, 0.005f}},
    {"HeadEnd", Head, {0, 0.21f, 0}},
    {"RightShoulder", Spine2, {0.04f, 0.12f, 0}, true},
    {"RightArm", RightShoulder, {0.145f, 0, 0}, true},
    {"RightForeArm", RightArm, {0, -0.29f, 0}, true},
    {"RightHand", RightForeArm, {0, -0.26f, 0}, true},
}};

std::vector<std::string> BoneNames() {
  std::vector<std::string> names;
  for (const auto& bone : Bones) names.emplace_back(bone.name);
  return names;
}

Vector3 LocalOffset(Bone bone) {
  const auto& description = Bones[bone];
  if (description.parent < 0) return description.offset;
  // The table uses the player's axes, but a right-side parent has y and z turned round: the right
  // lower leg's -0.43 becomes +0.43. The right thigh hangs from the hips and keeps its offset.
  return UprightRotation(Bones[size_t(description.parent)]).Inverse() * description.offset;
}

PlacedBones Place(std::span<const Quaternion> localRotations, Vector3 hips, Vector3 ball) {
  PlacedBones placed;
  std::array<Quaternion, BoneCount> world;
  // One pass is enough because parents come first. The span must hold a rotation for every bone.
  for (size_t i = 0; i < BoneCount; ++i) {
    const auto& bone = Bones[i];
    if (bone.parent < 0) {
      world[i] = localRotations[i];
      placed[i] = {{}, world[i]};
      continue;
    }
    const auto& parent = placed[size_t(bone.parent)];
    world[i] = world[size_t(bone.parent)] * localRotations[i];
    // Offsets are in the player's axes, so they need the parent's natural rotation, not its world
    // one.
    const Vector3 position = i == Hips ? hips : i == Ball ? ball : parent.position + parent.rotation * bone.offset;
    placed[i] = {position, world[i] * UprightRotation(bone).Inverse()};
  }
  return placed;
}

std::array<Quaternion, BoneCount> LocalRotations(const PlacedBones& bones) {
  const auto world = [&bones](int32_t bone) {
    return bone < 0 ? Quaternion() : bones[size_t(bone)].rotation * UprightRotation(Bones[size_t(bone)]);
  };
  std::array<Quaternion, BoneCount> rotations;
  for (int32_t i = 0; i < BoneCount; ++i)
    rotations[size_t(i)] = (world(Bones[size_t(i)].parent).Inverse() * world(i)).Normalized();
  return rotations;
}

void Reach(PlacedBones& bones, Bone upper, Vector3 target) {
  // Relies on the enum listing a limb's three bones in a row, so the first must be an upper leg or
  // an upper arm, not a shoulder.
  const auto lower = Bone(upper + 1);
  const auto end = Bone(upper + 2);
  const Vector3 root = bones[upper].position;
  const float upperLength = LocalOffset(lower).Length();
  const float lowerLength = LocalOffset(end).Length();

  const Vector3 way = target - root;
  // A leg of 0.43 and 0.41 spans 0.021 to 0.839 here. The millimetre keeps the limb from
  // stretching or folding completely, and the distance above 0 for the division below.
  const float distance =
      std::clamp(way.Length(), std::abs(upperLength - lowerLength) + 0.001f, upperLength + lowerLength - 0.001f);
  const Vector3 direction = way.Normalized();
  const Vector3 bend = bones[lower].position - root;
  // The joint turns with the limb, or a knee would snap aside where the old bend points along the new way.
  const Vector3 turned = Quaternion::FromTo(bones[end].position - root, way) * bend;
  const Vector3 aside = (turned - direction * Dot(turned, direction)).Normalized();
  // The law of cosines: for a leg and a distance of 0.7, the knee lies 0.362 along the way and
  // 0.232 beside it.
  const float along = (upperLength * upperLength - lowerLength * lowerLength + distance * distance) / (2 * distance);
  const float out = std::sqrt(std::max(upperLength * upperLength - along * along, 0.0f));
  const Vector3 joint = root + direction * along + aside * out;
  const Vector3 reached = root + direction * distance;

  // Both rotations are derived from the old positions, so these may only be overwritten
  // afterwards. Bones beyond the third, such as the toes, aren't moved along; placing the pose
  // anew does that.
  bones[upper].rotation = Quaternion::FromTo(bend, joint - root) * bones[upper].rotation;
  bones[lower].rotation =
      Quaternion::FromTo(bones[end].position - bones[lower].position, reached - joint) * bones[lower].rotation;
  bones[lower].position = joint;
  bones[end].position = reached;
}

}  // namespace football::PlayerSkeleton
