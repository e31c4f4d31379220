#include "football/views/GoalNet.h"

#include "football/ball/GoalColliders.h"
#include "football/match/FootballMath.h"
#include "platform/render/Mesh.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Scenes.h"

namespace football {
namespace {

constexpr float CordsPerMetre = 8;
constexpr float SquaresPerMetre = 4;  // of the mesh
constexpr float SpeedOfFullPush = 20;

float Sign(float value) { return value > 0 ? 1.0f : value < 0 ? -1.0f : 0.0f; }

// One flat part of the net, and the part of the ripple's texture that it shows.
struct Panel {
  NetCollider::Segment segment;
  Vector3 corner, along, up, outwards;
  Vector2 uv, uvAlong, uvUp;
};

class NetMesh {
 public:
  void Add(const Panel& panel) {
    const auto columns = int32_t(std::ceil(panel.along.Length() * SquaresPerMetre));
    const auto rows = int32_t(std::ceil(panel.up.Length() * SquaresPerMetre));
    for (int32_t row = 0; row <= rows; ++row) {
      for (int32_t column = 0; column <= columns; ++column) {
        const float x = float(column) / float(columns);
        const float y = float(row) / float(rows);
        const auto at = int32_t(places.size());
        places.push_back(panel.corner + panel.along * x + panel.up * y - Sag(panel, x, y));
        normals.push_back(panel.outwards);
        ripple.push_back(panel.uv + panel.uvAlong * x + panel.uvUp * y);
        cords.push_back(Vector2{panel.along.Length() * x, panel.up.Length() * y} * CordsPerMetre);
        if (row == rows || column == columns) continue;
        const int32_t above = at + columns + 1;
        for (const int32_t corner : {at, above, above + 1, at, above + 1, at + 1}) triangles.push_back(corner);
      }
    }
  }

  // The net hangs loosely in each panel, and most where top and back meet: nothing holds it there but the corners.
  static Vector3 Sag(const Panel& panel, float x, float y) {
    constexpr float Slack = 0.07f, EdgeSlack = 0.16f;
    const float between = 4 * x * (1 - x);
    const float atEdge = panel.segment == NetCollider::Segment::Back  ? y * y
                         : panel.segment == NetCollider::Segment::Top ? (1 - y) * (1 - y)
                                                                      : 0;
    return panel.outwards * (Slack * between * 4 * y * (1 - y)) + base::Up * (EdgeSlack * between * atEdge);
  }

  std::shared_ptr<platform::Mesh> Build() const {
    auto mesh = std::make_shared<platform::Mesh>();
    mesh->name = "Goal net";
    mesh->SetVertices(places);
    mesh->SetNormals(normals);
    mesh->SetUvs(0, ripple);
    mesh->SetUvs(1, cords);
    mesh->SetTriangles(triangles);
    return mesh;
  }

 private:
  std::vector<Vector3> places, normals;
  std::vector<Vector2> ripple, cords;
  std::vector<int32_t> triangles;
};

// The node of a panel's collider is a box of the panel's size.
void AddCollider(const Panel& panel, NetCollider::PitchSide side, AnimateWave& wave) {
  platform::SceneNode& node = platform::Scenes().Create("Net");
  node.SetPosition(panel.corner + (panel.along + panel.up) / 2);
  node.SetRotation(Quaternion::LookRotation(Cross(panel.along, panel.up), panel.up));
  node.SetLocalScale({panel.along.Length() + GoalNetThickness, panel.up.Length() + GoalNetThickness, GoalNetThickness});
  auto& listener = node.AddComponent<NetCollider>();
  listener.segment = panel.segment;
  listener.pitchSide = side;
  listener.animateWave = &wave;
  node.AddComponent<PhysicalBoxColliderView>().elasticity = GoalNetElasticity;
}

}  // namespace

void NetCollider::OnCollision(Vector3 hitPosition, Vector3 velocity) {
  if (!animateWave) return;
  const Vector3 place = Node().World().Inverse().Point(hitPosition);
  const float along = place.x + 0.5f;
  const float up = (place.y + 0.5f) / 2;
  const float outwards = pitchSide == PitchSide::Right ? 1 : -1;
  const float push = velocity.Length() / SpeedOfFullPush * outwards;
  switch (segment) {
    case Segment::Left: return animateWave->Shoot(hitPosition, {along / 4, up, push * Sign(velocity.z), 0});
    case Segment::Right: return animateWave->Shoot(hitPosition, {1 - along / 4, up, push * -Sign(velocity.z), 0});
    case Segment::Top: return animateWave->Shoot(hitPosition, {along, 0.5f + up, push * Sign(velocity.x), 0});
    case Segment::Back: return animateWave->Shoot(hitPosition, {0.25f + along / 2, up, push * Sign(velocity.x), 0});
  }
}

AnimateWave& AddGoalNet(const PitchDescription& pitch, bool leftSideOfPitch) {
  const GoalFrame frame = GoalFrame::Of(pitch, leftSideOfPitch);
  const Vector3 across = frame.right - frame.left;
  const Vector3 aside = across.Normalized();
  using enum NetCollider::Segment;
  const Panel panels[] = {
      {Left, frame.left, frame.behind, frame.up, -aside, {0, 0}, {0.25f, 0}, {0, 0.5f}},
      {Right, frame.right, frame.behind, frame.up, aside, {1, 0}, {-0.25f, 0}, {0, 0.5f}},
      {Back, frame.left + frame.behind, across, frame.up, frame.behind.Normalized(), {0.25f, 0}, {0.5f, 0}, {0, 0.5f}},
      {Top, frame.left + frame.behind + frame.up, across, -frame.behind, base::Up, {0, 0.5f}, {1, 0}, {0, 0.5f}},
  };
  NetMesh mesh;
  for (const Panel& panel : panels) mesh.Add(panel);
  platform::SceneNode& node = platform::Scenes().Create("Goal net");
  node.AddComponent<platform::MeshRenderer>(mesh.Build(), nullptr);
  auto& wave = node.AddComponent<AnimateWave>();
  wave.UseShippedMaterials();
  for (const Panel& panel : panels)
    AddCollider(panel, leftSideOfPitch ? NetCollider::PitchSide::Left : NetCollider::PitchSide::Right, wave);
  return wave;
}

}  // namespace football
