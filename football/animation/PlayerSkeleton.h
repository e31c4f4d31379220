#pragma once

#include <array>
#include <span>
#include <string>
#include <vector>

#include "football/match/Vectors.h"

// The skeleton that all clips are made for: a man of 1.80 m. A pose is a rotation for each bone, plus the places of the
// hips and the ball; all other bones keep their distance to their parent.
namespace football::PlayerSkeleton {

enum Bone : int32_t {
  Reference,
  Ball,
  Hips,
  LeftUpLeg,
  LeftLeg,
  LeftFoot,
  LeftToeBase,
  LeftToeBaseEnd,
  RightUpLeg,
  RightLeg,
  RightFoot,
  RightToeBase,
  RightToeBaseEnd,
  Spine,
  Spine1,
  Spine2,
  LeftShoulder,
  LeftArm,
  LeftForeArm,
  LeftHand,
  Neck,
  Neck1,
  Head,
  HeadEnd,
  RightShoulder,
  RightArm,
  RightForeArm,
  RightHand,
  BoneCount
};

struct BoneDescription {
  std::string_view name;
  int32_t parent = -1;  // always an earlier bone
  Vector3 offset;       // from the parent while he stands upright, arms hanging, facing +z, in the player's axes
  bool isRight = false;
};
extern const std::array<BoneDescription, BoneCount> Bones;

std::vector<std::string> BoneNames();

// The bones of the right side have their y and z axes turned round, so that a pose is mirrored by exchanging the sides'
// rotations (AnimationMirroringInfo). This is how such a bone is turned while he stands upright.
constexpr Quaternion UprightRotation(const BoneDescription& bone) {
  return bone.isRight ? Quaternion{1, 0, 0, 0} : Quaternion{};
}

// Where a bone lies in the space of its parent.
Vector3 LocalOffset(Bone bone);

// A bone in the player's space.
struct PlacedBone {
  Vector3 position;
  Quaternion rotation;  // natural: none while he stands upright, on the right side too
};
using PlacedBones = std::array<PlacedBone, BoneCount>;

// From a pose to the places of all bones, and from their natural rotations to the pose.
PlacedBones Place(std::span<const Quaternion> localRotations, Vector3 hips, Vector3 ball);
std::array<Quaternion, BoneCount> LocalRotations(const PlacedBones& bones);

// Bends an arm or a leg, from its first bone on, so that its third one comes to the target or as near as it can. Elbow
// and knee stay on the side where they are; hand and foot keep their rotation.
void Reach(PlacedBones& bones, Bone upper, Vector3 target);

}  // namespace football::PlayerSkeleton
