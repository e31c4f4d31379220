#pragma once

#include <optional>
#include <vector>

#include "football/animation/IDravelAnimationControllerView.h"
#include "football/views/BodyInertia.h"
#include "football/views/FootPlanting.h"
#include "football/views/IdleMotion.h"
#include "football/views/PlayerModel.h"
#include "football/views/PoseInertia.h"

namespace football {

// Draws a hand to a place, with the elbow following.
struct HandIK {
  bool enabled = false;
  float ikWeight = 1;
  Vector3 targetPosition;  // in the player's own space
  float palmOrientation = 0;

  void Update(PlayerSkeleton::Bone upperArm, Vector3 pelvis, std::span<Quaternion> localRotations) const;
};

// A player of a match in a scene: his figure moves as his body does, between its last two ticks, and turns his head to
// what he looks at.
//
//   auto& view = node.AddComponent<DravelAnimationControllerView>(look);
class DravelAnimationControllerView final : public IDravelAnimationControllerView {
 public:
  struct HeadLookBone {
    PlayerSkeleton::Bone bone;
    float influence;  // its share of the turn
  };

  float targetAngleRotationPerSecond = 150;
  float maxYLookAngle = 50;
  float maxXLookAngle = 20;
  float headLookResetTime = 0.3f;  // in which he looks straight on again, where his clip wants it
  std::vector<HeadLookBone> headLookBones = {
      {PlayerSkeleton::Neck, 0.25f}, {PlayerSkeleton::Neck1, 0.3f}, {PlayerSkeleton::Head, 0.45f}};
  HandIK leftHandIk;
  HandIK rightHandIk;

  explicit DravelAnimationControllerView(PlayerLook look) : look(std::move(look)) {}

  void AssignDravelAnimationController(std::shared_ptr<DravelAnimationController> controller) override;
  void ApplyStateToSceneNodes(const AnimationTime& time, float t) override;
  const std::shared_ptr<DravelAnimationController>& AnimationController() const { return animationController; }

  const PlayerModel& Model() const { return *model; }
  // Shows the room that he takes up, in place of his figure.
  void EnableCapsules(bool enable, bool isLarge = false);

 private:
  void OnCreated() override;
  void OnDestroyed() override;
  void FollowTicks();
  void UpdateHeadLook(const AnimationTime& time);
  float HeadLookWeight() const;

  PlayerLook look;
  std::optional<PlayerModel> model;
  platform::SceneNode* capsule = nullptr;  // once it has been wanted
  std::shared_ptr<DravelAnimationController> animationController;
  PoseInertia inertia;
  BodyInertia bodyInertia;
  RuntimePose previousPose, currentPose;  // of the last two ticks, as they are shown
  DravelTransform previousOffset, currentOffset;
  static constexpr int32_t NeverShown = -100;
  int32_t shownTicks = NeverShown;
  std::array<Quaternion, PlayerSkeleton::BoneCount> rotations;  // of the pose that is shown
  std::optional<IdleMotion> idleMotion;                         // a footballer's
  FootPlanting feet;
  float headYaw = 0;
  float headPitch = 0;
  float timeOfLookAtDisable = 0;  // negative while he looks
};

}  // namespace football
