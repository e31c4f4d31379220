/*
 * Passes shapes on to the platform's gizmos, most of them after lifting their position to the
 * lowest visible height. Clamped() does this on a copy, so callers keep their own values; the
 * trajectory, the collider and the box skip it and show true heights. The two Debug functions work
 * differently: through Mark() they create real scene nodes, which are not redrawn but stay.
 */
#include "tools/overlays/GizmosUtil.h"

#include "football/ball/Shapes.h"
#include "platform/debug/Gizmos.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Scenes.h"
#include "tools/overlays/RectCollider.h"

namespace football {
namespace {

using platform::DebugGizmos;
using platform::Gizmos;

Vector3 Clamped(Vector3 position) {
  GizmosUtil::ClampToMinY(position);
  return position;
}

// Each mark gets a material of its own, so colouring one leaves the others as they are.
void Mark(std::string name, std::shared_ptr<platform::Mesh> mesh, Vector3 position, base::Color color, float scale) {
  platform::SceneNode& node = platform::Scenes().Create(std::move(name));
  node.SetPosition(position);
  node.SetLocalScale({scale, scale, scale});
  const auto material = std::make_shared<platform::Material>(platform::Shader::Find("Unlit/Color"));
  material->SetColor(color);
  node.AddComponent<platform::MeshRenderer>(std::move(mesh), material);
}

}  // namespace

// A height that is no number becomes the lowest one as well.
void GizmosUtil::ClampToMinY(Vector3& position) {
  // Written as a negation because every comparison with NaN is false: y < MinY would let NaN
  // through. A height of 0.02 becomes 0.05, one of 0.3 stays.
  if (!(position.y > MinY)) position.y = MinY;
}

void GizmosUtil::DrawLine(Vector3 from, Vector3 to, base::Color color) {
  DebugGizmos().Line(Clamped(from), Clamped(to), color);
}

void GizmosUtil::DrawCircle(Vector3 position, float radius, OptionalColor color, std::optional<Quaternion> rotation) {
  DebugGizmos().Circle(Clamped(position), radius, color, rotation.value_or(Gizmos::FlatOnTheGround));
}

void GizmosUtil::DrawDoubleCircle(Vector3 position, float radius, OptionalColor color,
                                  std::optional<Quaternion> rotation) {
  DrawCircle(position, radius, color, rotation);
  // The outer ring is a tenth wider: a radius of 2 gives rings of 2 and 2.2.
  DrawCircle(position, radius * 1.1f, color, rotation);
}

void GizmosUtil::DrawCube(Vector3 position, Vector3 size, OptionalColor color) {
  DebugGizmos().Cube(Clamped(position), size, color);
}

void GizmosUtil::DrawDoubleCube(Vector3 position, Vector3 size, OptionalColor color) {
  DrawCube(position, size, color);
  // Half a unit less in x and z leaves a quarter on each side: 3 by 3 holds 2.5 by 2.5. The height
  // is the same.
  DrawCube(position, size - Vector3{0.5f, 0, 0.5f}, color);
}

void GizmosUtil::DrawSphere(Vector3 position, float radius, OptionalColor color) {
  DebugGizmos().Sphere(Clamped(position), radius, color);
}

void GizmosUtil::DrawCone(Vector3 position, Quaternion rotation, float length, OptionalColor color) {
  constexpr float Angle = 60;
  DebugGizmos().Cone(Clamped(position), rotation, length, Angle, color);
}

void GizmosUtil::DrawTrajectory(std::span<const Vector3> points, int32_t step, float size, OptionalColor color) {
  constexpr base::Color Red = {1, 0, 0, 1};
  // A step of 0 would never end, so it is at least 1. Step 3 over 8 points draws those at 0, 3 and
  // 6.
  for (size_t i = 0; i < points.size(); i += size_t(std::max(step, 1)))
    DebugGizmos().Cube(points[i], {size, size, size}, color.value_or(Red));
}

void GizmosUtil::DrawRectCollider(const RectCollider& rect, float y) {
  const Vector2 corners[] = {rect.topLeft, rect.topRight, rect.bottomRight, rect.bottomLeft};
  for (size_t i = 0; i < 4; ++i) {
    // The remainder leads from corner 3 back to 0 and closes the outline. The second coordinate of
    // a corner is z on the pitch.
    const Vector2 from = corners[i], to = corners[(i + 1) % 4];
    DebugGizmos().Line({from.x, y, from.y}, {to.x, y, to.y});
  }
}

void GizmosUtil::DrawBox3(const Box3& box) {
  // Four edges around corners 0 to 3, four from each of these to the one numbered 4 higher, and
  // four around 4 to 7. Corners() has to keep to this numbering.
  constexpr std::pair<size_t, size_t> Edges[] = {{0, 1}, {1, 2}, {2, 3}, {3, 0}, {0, 4}, {1, 5},
                                                 {2, 6}, {3, 7}, {4, 5}, {5, 6}, {6, 7}, {7, 4}};
  const auto corners = box.Corners();
  for (const auto& [from, to] : Edges) DebugGizmos().Line(corners[from], corners[to]);
}

void GizmosUtil::DebugSphere(Vector3 position, base::Color color, float scale) {
  Mark("Debug Sphere", platform::MakeSphere(), position, color, scale);
}

void GizmosUtil::DebugCube(Vector3 position, base::Color color, float scale) {
  Mark("Debug Cube", platform::MakeCube(), position, color, scale);
}

}  // namespace football
