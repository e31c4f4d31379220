#pragma once

#include <optional>
#include <vector>

#include "base/math/Color.h"
#include "base/math/Matrix.h"
#include "platform/render/Graphics.h"
#include "platform/render/Mesh.h"

namespace platform {

// Lines that developers draw over the scene: in front of everything, in the picture of every camera that sees layer 0,
// and for this frame only.
//
//   DebugGizmos().SetOn(true);
//   DebugGizmos().Line(player, ball, Yellow);
//
// While they are off, as at the start, drawing does nothing.
class Gizmos {
 public:
  static constexpr base::Quaternion FlatOnTheGround = {-0.70710677f, 0, 0, 0.70710677f};

  bool IsOn() const { return isOn; }
  void SetOn(bool value) { isOn = value; }

  // Without a colour they take the current one.
  void Line(base::Vector3 from, base::Vector3 to, std::optional<base::Color> color = {});
  void Circle(base::Vector3 center, float radius, std::optional<base::Color> color = {},
              base::Quaternion rotation = FlatOnTheGround, int points = 16);
  void Cube(base::Vector3 center, base::Vector3 size, std::optional<base::Color> color = {},
            base::Quaternion rotation = {});
  void Sphere(base::Vector3 center, float radius, std::optional<base::Color> color = {}, int points = 16);
  // Opens by an angle in degrees from its tip at the position, along the rotation's forward axis.
  void Cone(base::Vector3 position, base::Quaternion rotation, float length, float angle,
            std::optional<base::Color> color = {}, int points = 16);

  // Count for what is drawn later in this frame, by whomever. Each frame begins with white, and no matrix.
  void SetColor(base::Color value);
  void SetMatrix(std::optional<base::Matrix4> localToWorld);  // none: that of the world

  size_t LineCount() const;  // of this frame

  void AddDrawings(const View& view, std::vector<Drawing>& drawings);  // for cameras

 private:
  void EnterFrame();
  void Ring(base::Vector3 center, base::Vector3 x, base::Vector3 y, base::Color color, int points);

  bool isOn = false;
  int frame = 0;
  base::Color color;
  std::optional<base::Matrix4> matrix;

  // Four corners a line; each also knows the line's other end, so that the shader can give it an even width.
  std::vector<base::Vector3> ends;
  std::vector<base::Vector3> otherEnds;
  std::vector<base::Vector2> sides;
  std::vector<base::Color> colors;
  std::vector<int32_t> triangles;
  bool isMeshStale = true;
  Mesh mesh;
  std::shared_ptr<Material> material;
};

Gizmos& DebugGizmos();  // of the running game

// The same hue, light enough for a thin line on grass or small type on a dark panel: pure blue is neither.
base::Color Lightened(base::Color color);

}  // namespace platform
