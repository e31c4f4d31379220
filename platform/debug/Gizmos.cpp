#include "platform/debug/Gizmos.h"

#include <limits>

#include "platform/frame/FrameTime.h"
#include "platform/render/Material.h"

namespace platform {
namespace {

constexpr size_t Corners = 4;

const PropertyId Pixels = "_Pixels";

}  // namespace

base::Color Lightened(base::Color color) {
  constexpr float Most = 0.4f;
  const float lightness = 0.21f * color.r + 0.72f * color.g + 0.07f * color.b;
  const float saturation = std::max({color.r, color.g, color.b}) - std::min({color.r, color.g, color.b});
  const float share = Most * saturation * (1 - lightness);
  return {base::Lerp(color.r, 1, share), base::Lerp(color.g, 1, share), base::Lerp(color.b, 1, share), color.a};
}

void Gizmos::EnterFrame() {
  if (frame == Time().FrameCount()) return;
  frame = Time().FrameCount();
  color = {};
  matrix.reset();
  ends.clear();
  otherEnds.clear();
  sides.clear();
  colors.clear();
  isMeshStale = true;
}

size_t Gizmos::LineCount() const { return frame == Time().FrameCount() ? ends.size() / Corners : 0; }

void Gizmos::SetColor(base::Color value) {
  EnterFrame();
  color = value;
}

void Gizmos::SetMatrix(std::optional<base::Matrix4> localToWorld) {
  EnterFrame();
  matrix = localToWorld;
}

void Gizmos::Line(base::Vector3 from, base::Vector3 to, std::optional<base::Color> own) {
  if (!isOn) return;
  EnterFrame();
  if (matrix) from = matrix->Point(from), to = matrix->Point(to);
  ends.insert(ends.end(), {from, from, to, to});
  otherEnds.insert(otherEnds.end(), {to, to, from, from});
  sides.insert(sides.end(), {{-1, 0}, {1, 0}, {-1, 1}, {1, 1}});  // seen from the other end, left is right
  colors.insert(colors.end(), Corners, Lightened(own.value_or(color)));
  isMeshStale = true;
}

void Gizmos::Ring(base::Vector3 center, base::Vector3 x, base::Vector3 y, base::Color own, int points) {
  base::Vector3 last = center + x;
  for (int i = 1; i <= points; ++i) {
    const float angle = 360 * base::DegreesToRadians * float(i) / float(points);
    const base::Vector3 next = center + x * std::cos(angle) + y * std::sin(angle);
    Line(last, next, own);
    last = next;
  }
}

void Gizmos::Circle(base::Vector3 center, float radius, std::optional<base::Color> own, base::Quaternion rotation,
                    int points) {
  if (!isOn) return;
  EnterFrame();
  Ring(center, rotation * base::Vector3{radius, 0, 0}, rotation * base::Vector3{0, radius, 0}, own.value_or(color),
       points);
}

void Gizmos::Cube(base::Vector3 center, base::Vector3 size, std::optional<base::Color> own, base::Quaternion rotation) {
  if (!isOn) return;
  const auto corner = [&](int i) {
    const base::Vector3 sign = {i & 1 ? 0.5f : -0.5f, i & 2 ? 0.5f : -0.5f, i & 4 ? 0.5f : -0.5f};
    return center + rotation * base::Vector3{sign.x * size.x, sign.y * size.y, sign.z * size.z};
  };
  for (int i = 0; i < 8; ++i)
    for (const int axis : {1, 2, 4})
      if (!(i & axis)) Line(corner(i), corner(i | axis), own);
}

void Gizmos::Sphere(base::Vector3 center, float radius, std::optional<base::Color> own, int points) {
  if (!isOn) return;
  EnterFrame();
  const base::Vector3 x = {radius, 0, 0}, y = {0, radius, 0}, z = {0, 0, radius};
  Ring(center, x, y, own.value_or(color), points);
  Ring(center, x, z, own.value_or(color), points);
  Ring(center, y, z, own.value_or(color), points);
}

void Gizmos::Cone(base::Vector3 position, base::Quaternion rotation, float length, float angle,
                  std::optional<base::Color> own, int points) {
  if (!isOn) return;
  EnterFrame();
  const float radius = length * std::tan(angle * base::DegreesToRadians / 2);
  const base::Vector3 end = position + rotation * base::Vector3{0, 0, length};
  const base::Vector3 x = rotation * base::Vector3{radius, 0, 0}, y = rotation * base::Vector3{0, radius, 0};
  Ring(end, x, y, own.value_or(color), points);
  for (const base::Vector3& side : {x, y, x * -1, y * -1}) Line(position, end + side, own);
}

void Gizmos::AddDrawings(const View& view, std::vector<Drawing>& drawings) {
  if (LineCount() == 0) return;
  if (!material) {
    material = std::make_shared<Material>(Shader::Find("Debug/Gizmos"));
    mesh.name = material->name = "Gizmos";
  }
  if (std::exchange(isMeshStale, false)) {
    for (auto first = int32_t(triangles.size() / 6 * Corners); size_t(first) < ends.size(); first += Corners)
      triangles.insert(triangles.end(), {first, first + 1, first + 2, first + 2, first + 3, first});
    mesh.SetVertices(ends);
    mesh.SetNormals(otherEnds);
    mesh.SetUvs(0, sides);
    mesh.SetColors(colors);
    mesh.SetTriangles({triangles.data(), ends.size() / Corners * 6});
  }
  material->SetVector(Pixels, {view.pixels.width, view.pixels.height, 0, 0});
  drawings.push_back({.mesh = &mesh,
                      .material = material.get(),
                      .sortingOrder = std::numeric_limits<int32_t>::max(),
                      .name = "Gizmos"});
}

}  // namespace platform
