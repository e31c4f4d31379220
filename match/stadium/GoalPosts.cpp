#include "match/stadium/GoalPosts.h"

#include "football/ball/GoalColliders.h"
#include "football/ball/PhysicalColliderView.h"
#include "football/views/GoalNet.h"
#include "football/views/GroundShadow.h"
#include "match/stadium/MeshBuilder.h"
#include "match/stadium/SceneParts.h"
#include "match/stadium/StadiumParts.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Scenes.h"

namespace match {

using base::Vector3;

namespace {

// Behind the line, up to the net.
GoalTriggerCollider& AddTrigger(const football::GoalFrame& frame, bool leftSideOfPitch, platform::SceneNode& parent) {
  constexpr float BallRadius = 0.11f;
  platform::SceneNode& node = platform::Scenes().Create("Goal trigger", &parent);
  node.SetPosition((frame.left + frame.right + frame.up + frame.behind) / 2 + frame.behind.Normalized() * BallRadius);
  auto& trigger = node.AddComponent<GoalTriggerCollider>();
  const Vector3 across = frame.right - frame.left;
  trigger.size = {std::abs(frame.behind.x), frame.up.y, std::abs(across.z)};
  trigger.isHomeGoal = leftSideOfPitch;
  return trigger;
}

}  // namespace

GoalTriggerCollider& AddGoal(const football::PitchDescription& pitch, bool leftSideOfPitch,
                             platform::SceneNode& parent) {
  constexpr base::Color White = {0.97f, 0.97f, 0.97f, 1}, Stay = {0.55f, 0.58f, 0.62f, 1};
  constexpr float StayRadius = 0.025f;
  const auto frame = football::GoalFrame::Of(pitch, leftSideOfPitch);

  MeshBuilder mesh, shadows;
  const auto post = [&](std::string name, Vector3 from, Vector3 to) {
    mesh.Bar(from, to, football::GoalPostRadius, White, 16);
    for (int32_t i = 0; i < football::GroundShadow::Count(); ++i) {
      shadows.solid = {float(i), 0};
      shadows.Bar(from, to, football::GoalPostRadius, White, 5);
    }
    platform::SceneNode& node = platform::Scenes().Create(std::move(name), &parent);
    node.SetPosition((from + to) / 2);
    node.SetRotation(base::Quaternion::FromTo(base::Up, to - from));
    node.SetLocalScale({1, Distance(from, to), 1});
    node.AddComponent<football::PhysicalCapsuleColliderView>().elasticity = football::GoalPostElasticity;
    node.AddComponent<PostTriggerCollider>();
  };
  post("Left post", frame.left, frame.left + frame.up);
  post("Right post", frame.right, frame.right + frame.up);
  post("Crossbar", frame.left + frame.up, frame.right + frame.up);

  // What holds the net behind it.
  for (const Vector3 foot : {frame.left, frame.right}) {
    mesh.Egg(foot + frame.up, Vector3{1, 1, 1} * football::GoalPostRadius, White, 8);
    mesh.Bar(foot + frame.up, foot + frame.up + frame.behind, StayRadius, Stay, 8);
    mesh.Bar(foot + frame.behind, foot + frame.behind + frame.up, StayRadius, Stay, 8);
    mesh.Bar(foot, foot + frame.behind, StayRadius, Stay, 8);
  }
  mesh.Bar(frame.left + frame.behind, frame.right + frame.behind, StayRadius, Stay, 8);
  platform::SceneNode& node = platform::Scenes().Create("Goal frame", &parent);
  node.AddComponent<platform::MeshRenderer>(mesh.Build("Goal frame"), SceneMaterial("Solid"));
  football::GroundShadow::Add(node, shadows.Build("Shadow"));
  football::AddGoalNet(pitch, leftSideOfPitch);
  return AddTrigger(frame, leftSideOfPitch, parent);
}

}  // namespace match
