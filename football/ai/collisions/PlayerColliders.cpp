/*
 * Builds boxes round a player's torso and lower legs from his joints, and tests the legs of two
 * players against each other. Joints are in the player's space, and AlongLimb carries the finished
 * box into the world with his transform. The sizes come from the config, so the joints give only
 * place and direction.
 */
#include "football/ai/collisions/PlayerColliders.h"

#include "football/match/BaseFootballPlayer.h"

namespace football::PlayerColliders {
namespace {

// Its last axis lies along the limb, and its first one as far as it can across the body. All in the player's space.
OrientedBox AlongLimb(const DravelTransform& transform, Vector3 centre, Vector3 limb, Vector3 extents) {
  const Vector3 along = limb.Normalized();
  // For a limb that points straight up, this lies along x, and the remaining axis along z. Only
  // the centre is moved by the transform; the axes are just turned.
  const Vector3 across = Cross({0, 0, 1}, along).Normalized();
  return {transform.TransformPoint(centre),
          {transform.Rotate(across), transform.Rotate(Cross(along, across)), transform.Rotate(along)},
          extents};
}

}  // namespace

OrientedBox GetTorsoCollider(const DravelTransform& transform, const BonePositions& bones,
                             const PlayerCollisionSystemConfig& config) {
  // The box is centred on the pelvis, not halfway to the neck, so it reaches as far below the
  // pelvis as above it.
  return AlongLimb(transform, bones.pelvis, bones.neck - bones.pelvis, config.torseColliderSize);
}

Legs GetLegColliders(const DravelTransform& transform, const BonePositions& bones,
                     const PlayerCollisionSystemConfig& config) {
  const auto leg = [&](Vector3 foot, Vector3 knee) {
    return AlongLimb(transform, (foot + knee) * 0.5f, knee - foot, config.legColliderSize);
  };
  return {leg(bones.leftFoot, bones.leftLeg), leg(bones.rightFoot, bones.rightLeg)};
}

std::optional<Vector3> TestCollisionLegs(const BaseFootballPlayer& baller, const BaseFootballPlayer& tackler,
                                         const PlayerCollisionSystemConfig& config) {
  const DravelTransform& tacklerTransform = tackler.BaseAnimationController().CurrentTransform();
  const BonePositions tacklerBones = tackler.BaseAnimationController().CurrentBonePositions();
  const Legs tackling = GetLegColliders(tacklerTransform, tacklerBones, config);
  const Legs hit = GetLegColliders(baller.BaseAnimationController().CurrentTransform(),
                                   baller.BaseAnimationController().CurrentBonePositions(), config);
  // The first pair that touches decides, with the tackler's left leg tried before his right one.
  // The result is the place of his foot in the world, not the point where the boxes meet.
  for (const OrientedBox* leg : {&hit.left, &hit.right}) {
    if (BoxCollision::TestCollision(*leg, tackling.left).Touches())
      return tacklerTransform.TransformPoint(tacklerBones.leftFoot);
    if (BoxCollision::TestCollision(*leg, tackling.right).Touches())
      return tacklerTransform.TransformPoint(tacklerBones.rightFoot);
  }
  return std::nullopt;
}

}  // namespace football::PlayerColliders
