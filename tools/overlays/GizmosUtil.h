#pragma once

#include <optional>
#include <span>

#include "base/math/Color.h"
#include "football/match/Vectors.h"

namespace football {

struct Box3;
struct RectCollider;

// Draws over the pitch: shapes that would lie in the grass are lifted to where they can be seen. Without a colour they
// are white.
class GizmosUtil {
 public:
  using OptionalColor = std::optional<base::Color>;

  static constexpr float MinY = 0.05f;
  static void ClampToMinY(Vector3& position);

  static void DrawLine(Vector3 from, Vector3 to, base::Color color);
  // Flat on the pitch, if not turned otherwise.
  static void DrawCircle(Vector3 position, float radius, OptionalColor color = {},
                         std::optional<Quaternion> rotation = {});
  static void DrawDoubleCircle(Vector3 position, float radius, OptionalColor color = {},
                               std::optional<Quaternion> rotation = {});
  static void DrawCube(Vector3 position, Vector3 size, OptionalColor color = {});
  static void DrawDoubleCube(Vector3 position, Vector3 size, OptionalColor color = {});
  static void DrawSphere(Vector3 position, float radius, OptionalColor color = {});
  static void DrawCone(Vector3 position, Quaternion rotation, float length, OptionalColor color = {});
  // A cube at every so manyth point, red if not told otherwise, wherever it lies.
  static void DrawTrajectory(std::span<const Vector3> points, int32_t step, float size, OptionalColor color = {});

  // In the current colour, wherever they lie.
  static void DrawRectCollider(const RectCollider& rect, float y);
  static void DrawBox3(const Box3& box);

  // Marks that stay in the scene.
  static void DebugSphere(Vector3 position, base::Color color, float scale);
  static void DebugCube(Vector3 position, base::Color color, float scale);
};

}  // namespace football
