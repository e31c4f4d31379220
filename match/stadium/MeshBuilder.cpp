#include "match/stadium/MeshBuilder.h"

namespace match {

using base::Vector3;

int32_t MeshBuilder::Add(const Vertex& vertex) {
  positions.push_back(vertex.position);
  normals.push_back(vertex.normal);
  colors.push_back(vertex.color);
  uvs.push_back(vertex.uv);
  uvs2.push_back(vertex.uv2);
  return int32_t(positions.size()) - 1;
}

void MeshBuilder::Quad(const Vertex& from, const Vertex& to, const Vertex& aboveFrom, const Vertex& aboveTo) {
  const int32_t first = Add(from);
  Add(to);
  Add(aboveFrom);
  Add(aboveTo);
  Triangle(first, first + 2, first + 1);
  Triangle(first + 1, first + 2, first + 3);
}

void MeshBuilder::Bar(Vector3 from, Vector3 to, float radius, base::Color color, int32_t sides, float endRadius) {
  const Vector3 along = (to - from).Normalized();
  const Vector3 aside = Cross(along, std::abs(along.y) < 0.9f ? base::Up : base::Right).Normalized();
  const Vector3 above = Cross(along, aside);
  const auto first = int32_t(positions.size());
  for (int32_t i = 0; i <= sides; ++i) {
    const float angle = 2 * base::Pi * float(i) / float(sides);
    const Vector3 out = aside * std::cos(angle) + above * std::sin(angle);
    const float around = float(i) / float(sides);
    Add({from + out * radius, out, color, {around, 0}, solid});
    Add({to + out * (endRadius < 0 ? radius : endRadius), out, color, {around, 1}, solid});
  }
  for (int32_t at = first; at < first + 2 * sides; at += 2) {
    Triangle(at, at + 1, at + 2);
    Triangle(at + 1, at + 3, at + 2);
  }
}

void MeshBuilder::Egg(Vector3 middle, Vector3 radii, base::Color color, int32_t rings) {
  const int32_t segments = 2 * rings;
  for (int32_t ring = 0; ring <= rings; ++ring)
    for (int32_t i = 0; i <= segments; ++i) {
      const float up = base::Pi * float(ring) / float(rings), around = 2 * base::Pi * float(i) / float(segments);
      const Vector3 out = {std::sin(up) * std::cos(around), std::cos(up), std::sin(up) * std::sin(around)};
      const Vector3 place = {out.x * radii.x, out.y * radii.y, out.z * radii.z};
      const Vector3 normal = Vector3{out.x / radii.x, out.y / radii.y, out.z / radii.z}.Normalized();
      const int32_t at = Add({middle + place, normal, color, {}, solid});
      if (ring == rings || i == segments) continue;
      Triangle(at, at + 1, at + segments + 1);
      Triangle(at + 1, at + segments + 2, at + segments + 1);
    }
}

void MeshBuilder::Box(Vector3 middle, Vector3 size, base::Color color) {
  const Vector3 x = {size.x / 2, 0, 0}, y = {0, size.y / 2, 0}, z = {0, 0, size.z / 2};
  const auto side = [&](Vector3 out, Vector3 along, Vector3 up) {
    const Vector3 at = middle + out, normal = out.Normalized();
    const auto corner = [&](Vector3 from) { return Vertex{at + from, normal, color, {}, solid}; };
    Quad(corner(-along - up), corner(along - up), corner(up - along), corner(along + up));
  };
  for (const float sign : {-1.0f, 1.0f}) {
    side(x * sign, z, y);
    side(y * sign, x, z);
    side(z * sign, x, y);
  }
}

void MeshBuilder::Reserve(size_t quads) {
  for (auto* places : {&positions, &normals}) places->reserve(4 * quads);
  for (auto* places : {&uvs, &uvs2}) places->reserve(4 * quads);
  colors.reserve(4 * quads);
  triangles.reserve(6 * quads);
}

std::shared_ptr<platform::Mesh> MeshBuilder::Build(std::string name) const {
  auto mesh = std::make_shared<platform::Mesh>();
  mesh->name = std::move(name);
  mesh->SetVertices(positions);
  mesh->SetNormals(normals);
  mesh->SetColors(colors);
  mesh->SetUvs(0, uvs);
  mesh->SetUvs(1, uvs2);
  mesh->SetTriangles(triangles);
  return mesh;
}

}  // namespace match
