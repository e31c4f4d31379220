/*
 * Builds the ball's node with its mesh, shadow and trail, and returns the view that is added last.
 * SpeedTrail then measures the ball's speed from frame to frame and switches the trail on and off.
 */
#include "match/stadium/BallLook.h"

#include "football/ball/BallControllerView.h"
#include "football/views/GroundShadow.h"
#include "match/stadium/MeshBuilder.h"
#include "match/stadium/SceneParts.h"
#include "platform/frame/FrameTime.h"
#include "platform/render/LineRenderer.h"
#include "platform/scene/Scenes.h"

namespace match {
namespace {

using base::Vector3;

constexpr float Radius = 0.11f;

// As often as there are shadows of it.
std::shared_ptr<platform::Mesh> MakeBall(int32_t rings, int32_t copies = 1) {
  // All copies lie in the same place and differ only in the number in solid, which runs 2, 1, 0
  // for three.
  MeshBuilder mesh;
  for (; copies > 0; --copies) {
    mesh.solid = {float(copies - 1), 0};
    mesh.Egg({}, {Radius, Radius, Radius}, {}, rings);
  }
  return mesh.Build("Ball");
}

// Leaves a trail only behind a ball that was hit hard.
class SpeedTrail final : public platform::Behaviour {
 public:
  explicit SpeedTrail(platform::TrailRenderer& trail) : trail(&trail) {}

 private:
  static constexpr float FastFrom = 15;  // metres a second
  static constexpr float Jump = 60;      // it was put elsewhere

  void OnLateUpdate() override {
    const float delta = platform::Time().Delta();
    const Vector3 now = Node().Position();
    // No time passed counts as standing still, which avoids a division by 0. At 60 frames a
    // second, more than 0.25 m a frame leaves a trail and more than 1 m is a jump.
    const float speed = delta > 0 ? Distance(now, last) / delta : 0;
    last = now;
    if (!trail) return;
    trail->isEmitting = speed > FastFrom;
    // Wipes the streak that would otherwise join the old place to the new one.
    if (speed > Jump) trail->Clear();
  }

  base::Handle<platform::TrailRenderer> trail;
  Vector3 last;
};

}  // namespace

football::BallControllerView& AddBall(platform::SceneNode* parent) {
  platform::SceneNode& ball = platform::Scenes().Create("Ball", parent);
  ball.SetTag("Ball");
  ball.AddComponent<platform::MeshRenderer>(MakeBall(16), SceneMaterial("Ball"));
  // The shadow makes do with 6 rings instead of 16, as its mesh is repeated for each copy.
  football::GroundShadow::Add(ball, MakeBall(6, football::GroundShadow::Count()));

  auto& trail = platform::Scenes().Create("Trail", &ball).AddComponent<platform::TrailRenderer>(SceneMaterial("Trail"));
  trail.time = 0.28f;
  trail.minVertexDistance = 0.2f;
  trail.startWidth = 1.7f * Radius;
  trail.endWidth = 0.02f;
  trail.startColor = {1, 1, 1, 0.55f};
  trail.endColor = {1, 1, 1, 0};
  // Off until SpeedTrail has measured a speed.
  trail.isEmitting = false;
  ball.AddComponent<SpeedTrail>(trail);
  return ball.AddComponent<football::BallControllerView>();
}

}  // namespace match
