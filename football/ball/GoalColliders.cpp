#include "football/ball/GoalColliders.h"

namespace football {
namespace {

constexpr float NetDepth = 2;

std::shared_ptr<PhysicalCollider> MakeNet(std::string name, Vector3 a, Vector3 b) {
  const Vector3 size = b - a;
  auto net = std::make_shared<PhysicalBoxCollider>(
      Box3{.center = (a + b) / 2,
           .extents = Vector3{std::abs(size.x), std::abs(size.y), std::abs(size.z)} / 2 +
                      Vector3{GoalNetThickness, GoalNetThickness, GoalNetThickness} / 2});
  net->name = std::move(name);
  net->elasticity = GoalNetElasticity;
  return net;
}

std::shared_ptr<PhysicalCollider> MakePost(std::string name, Vector3 from, Vector3 to) {
  auto post = std::make_shared<PhysicalCapsuleCollider>(Capsule3{{from, to}, GoalPostRadius});
  post->name = std::move(name);
  post->elasticity = GoalPostElasticity;
  return post;
}

}  // namespace

GoalFrame GoalFrame::Of(const PitchDescription& pitch, bool leftSideOfPitch) {
  return {.left = pitch.LeftPostPosition(leftSideOfPitch),
          .right = pitch.RightPostPosition(leftSideOfPitch),
          .up = base::Up * (pitch.goalFrameHeight + GoalPostRadius),
          .behind = {leftSideOfPitch ? -NetDepth : NetDepth, 0, 0}};
}

std::vector<std::shared_ptr<PhysicalCollider>> MakeGoalColliders(const PitchDescription& pitch, bool leftSideOfPitch) {
  const auto [left, right, up, behind] = GoalFrame::Of(pitch, leftSideOfPitch);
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
