#include "football/ball/GoalColliders.h"

namespace football {
namespace {

constexpr float PostRadius = 0.06f;
constexpr float PostElasticity = 0.7f;
constexpr float NetDepth = 2;  // how far the net reaches behind the line
constexpr float NetThickness = 0.05f;
constexpr float NetElasticity = 0.15f;

std::shared_ptr<PhysicalCollider> MakeNet(std::string name, Vector3 a, Vector3 b) {
  const Vector3 size = b - a;
  auto net = std::make_shared<PhysicalBoxCollider>(
      Box3{.center = (a + b) / 2,
           .extents = Vector3{std::abs(size.x), std::abs(size.y), std::abs(size.z)} / 2 +
                      Vector3{NetThickness, NetThickness, NetThickness} / 2});
  net->name = std::move(name);
  net->elasticity = NetElasticity;
  return net;
}

std::shared_ptr<PhysicalCollider> MakePost(std::string name, Vector3 from, Vector3 to) {
  auto post = std::make_shared<PhysicalCapsuleCollider>(Capsule3{{from, to}, PostRadius});
  post->name = std::move(name);
  post->elasticity = PostElasticity;
  return post;
}

}  // namespace

std::vector<std::shared_ptr<PhysicalCollider>> MakeGoalColliders(const PitchDescription& pitch, bool leftSideOfPitch) {
  // Posts and bar stand around the opening.
  const Vector3 up = base::Up * (pitch.goalFrameHeight + PostRadius);
  const Vector3 leftPost = pitch.LeftPostPosition(leftSideOfPitch);
  const Vector3 rightPost = pitch.RightPostPosition(leftSideOfPitch);
  const Vector3 outwards = (leftPost - rightPost).Normalized() * PostRadius;
  const Vector3 left = leftPost + outwards;
  const Vector3 right = rightPost - outwards;
  const Vector3 behind = {leftSideOfPitch ? -NetDepth : NetDepth, 0, 0};
  return {
      MakeNet("Left net", left, left + behind + up),
      MakeNet("Right net", right, right + behind + up),
      MakeNet("Back net", left + behind, right + behind + up),
      MakeNet("Top net", left + up, right + behind + up),
      MakePost("Crossbar", left + up, right + up),
      MakePost("Left post", left, left + up),
      MakePost("Right post", right, right + up),
  };
}

}  // namespace football
