#include "platform/render/LineRenderer.h"

#include "base/math/Scalar.h"
#include "platform/frame/Engine.h"

namespace platform {
namespace {

struct Look {
  float startWidth, endWidth;
  base::Color startColor, endColor;
};

std::shared_ptr<Material> LineMaterial() {
  return std::make_shared<Material>(Shader::Find("Unlit/UnlitTransparentColor"));
}

base::Vector3 At(std::span<const base::Vector3> points, ptrdiff_t index, bool isLoop) {
  const auto count = ptrdiff_t(points.size());
  return points[size_t(isLoop ? (index + count) % count : std::clamp<ptrdiff_t>(index, 0, count - 1))];
}

// Vertices to both sides of the line as the camera sees it.
void MakeBand(Mesh& mesh, std::span<const base::Vector3> points, bool isLoop, const View& view, const Look& look) {
  mesh.Clear();
  if (points.size() < 2) return;

  const base::Matrix4 cameraToWorld = view.worldToCamera.Inverse();
  const base::Vector3 camera = cameraToWorld.Point({}), forward = cameraToWorld.Direction(base::Forward);
  const bool isOrthographic = view.projection.At(3, 3) != 0;
  const size_t count = points.size() + (isLoop ? 1 : 0);

  float length = 0;
  std::vector<float> passed;
  for (size_t i = 0; i < count; ++i) {
    if (i > 0) length += Distance(At(points, ptrdiff_t(i), isLoop), At(points, ptrdiff_t(i) - 1, isLoop));
    passed.push_back(length);
  }

  std::vector<base::Vector3> vertices;
  std::vector<base::Vector2> uvs;
  std::vector<base::Color> colors;
  std::vector<int32_t> triangles;
  base::Vector3 side;
  for (size_t i = 0; i < count; ++i) {
    const auto index = ptrdiff_t(i);
    const base::Vector3 point = At(points, index, isLoop);
    const base::Vector3 sight = (isOrthographic ? forward : point - camera).Normalized();
    const auto seen = [&](base::Vector3 along) { return (along - sight * Dot(along, sight)).Normalized(); };
    const base::Vector3 in = seen(point - At(points, index - 1, isLoop)),
                        out = seen(At(points, index + 1, isLoop) - point);
    const float t = length > 0 ? passed[i] / length : 0;
    const auto add = [&](base::Vector3 along, float bend) {
      const base::Vector3 across = Cross(sight, along).Normalized();
      if (across.SquaredLength() > 0) side = across;  // else the line runs straight towards the camera
      const base::Vector3 half = side * (base::Lerp(look.startWidth, look.endWidth, t) / 2 / bend);
      const auto next = int32_t(vertices.size());
      vertices.insert(vertices.end(), {point - half, point + half});
      uvs.insert(uvs.end(), {{t, 0}, {t, 1}});
      colors.insert(colors.end(), 2, Lerp(look.startColor, look.endColor, t));
      if (next > 0) triangles.insert(triangles.end(), {next - 2, next - 1, next, next, next - 1, next + 1});
    };
    // At a bend the band keeps its width; where it turns back it ends and begins anew, or a spike would stand out.
    constexpr float SharpestBend = 0.7f;
    const float parts = in.Length() + out.Length();
    const float bend = parts > 0 ? (in + out).Length() / parts : 1;
    if (bend >= SharpestBend) {
      add(in + out, bend);
    } else {
      add(in, 1);
      add(out, 1);
    }
  }
  mesh.SetVertices(vertices);
  mesh.SetUvs(0, uvs);
  mesh.SetColors(colors);
  mesh.SetTriangles(triangles);
}

}  // namespace

LineRenderer::LineRenderer() : LineRenderer(LineMaterial()) {}
LineRenderer::LineRenderer(std::shared_ptr<Material> material) { SetMaterial(std::move(material)); }

void LineRenderer::AddDrawings(const View& view, std::vector<Drawing>& drawings) {
  std::vector<base::Vector3> points = positions;
  if (!useWorldSpace)
    for (base::Vector3& point : points) point = Node().World().Point(point);
  MakeBand(mesh, points, isLoop, view, {startWidth, endWidth, startColor, endColor});
  drawings.push_back(
      {.mesh = &mesh, .material = GetMaterial().get(), .sortingOrder = sortingOrder, .name = Node().Name()});
}

TrailRenderer::TrailRenderer(std::shared_ptr<Material> material) {
  SetMaterial(material ? std::move(material) : LineMaterial());
}

void TrailRenderer::OnEnabled() {
  Renderer::OnEnabled();
  Frames().Draw += base::Callback<void()>(this, &TrailRenderer::Follow);
}

void TrailRenderer::OnDisabled() {
  Renderer::OnDisabled();
  Frames().Draw -= base::Callback<void()>(this, &TrailRenderer::Follow);
  Clear();
}

void TrailRenderer::Clear() { places.clear(); }

void TrailRenderer::Follow() {
  const double now = Time().Now();
  std::erase_if(places, [&](const Place& place) { return now - place.seconds > time; });
  const base::Vector3 position = Node().Position();
  if (isEmitting && (places.empty() || Distance(places.back().position, position) >= minVertexDistance))
    places.push_back({position, now});
}

void TrailRenderer::AddDrawings(const View& view, std::vector<Drawing>& drawings) {
  positions.clear();
  for (const Place& place : places) positions.push_back(place.position);
  if (isEmitting && !places.empty()) positions.push_back(Node().Position());
  std::ranges::reverse(positions);  // a trail starts at its node
  MakeBand(mesh, positions, false, view, {startWidth, endWidth, startColor, endColor});
  drawings.push_back(
      {.mesh = &mesh, .material = GetMaterial().get(), .sortingOrder = sortingOrder, .name = Node().Name()});
}

}  // namespace platform
