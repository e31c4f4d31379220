#include "platform/render/Mesh.h"

// Triangles run clockwise for whoever sees them from outside.
namespace platform {

std::shared_ptr<Mesh> MakeQuad() {
  const base::Vector3 vertices[] = {{-0.5f, -0.5f, 0}, {0.5f, -0.5f, 0}, {-0.5f, 0.5f, 0}, {0.5f, 0.5f, 0}};
  const base::Vector2 uvs[] = {{0, 0}, {1, 0}, {0, 1}, {1, 1}};
  const int32_t triangles[] = {0, 2, 1, 2, 3, 1};
  auto mesh = std::make_shared<Mesh>();
  mesh->name = "Quad";
  mesh->SetVertices(vertices);
  mesh->SetUvs(0, uvs);
  mesh->SetTriangles(triangles);
  mesh->RecalculateNormals();
  return mesh;
}

std::shared_ptr<Mesh> MakeCube() {
  std::vector<base::Vector3> vertices;
  std::vector<base::Vector2> uvs;
  std::vector<int32_t> triangles;
  for (const base::Vector3 normal :
       {base::Vector3{1, 0, 0}, {-1, 0, 0}, {0, 1, 0}, {0, -1, 0}, {0, 0, 1}, {0, 0, -1}}) {
    const base::Vector3 up = normal.y == 0 ? base::Up : base::Forward;
    const base::Vector3 right = Cross(normal, up);
    const auto first = int32_t(vertices.size());
    for (const base::Vector2 corner : {base::Vector2{0, 0}, {1, 0}, {0, 1}, {1, 1}}) {
      vertices.push_back(0.5f * normal + (corner.x - 0.5f) * right + (corner.y - 0.5f) * up);
      uvs.push_back(corner);
    }
    for (const int32_t index : {0, 2, 1, 2, 3, 1}) triangles.push_back(first + index);
  }
  auto mesh = std::make_shared<Mesh>();
  mesh->name = "Cube";
  mesh->SetVertices(vertices);
  mesh->SetUvs(0, uvs);
  mesh->SetTriangles(triangles);
  mesh->RecalculateNormals();
  return mesh;
}

std::shared_ptr<Mesh> MakeSphere() {
  constexpr int32_t Rings = 12, Segments = 24;
  std::vector<base::Vector3> vertices, normals;
  std::vector<base::Vector2> uvs;
  std::vector<int32_t> triangles;
  for (int32_t ring = 0; ring <= Rings; ++ring)
    for (int32_t segment = 0; segment <= Segments; ++segment) {
      const base::Vector2 uv = {float(segment) / Segments, float(ring) / Rings};
      const float latitude = (uv.y - 0.5f) * base::Pi, longitude = uv.x * 2 * base::Pi;
      normals.push_back(
          {std::cos(latitude) * std::sin(longitude), std::sin(latitude), std::cos(latitude) * std::cos(longitude)});
      vertices.push_back(0.5f * normals.back());
      uvs.push_back(uv);
      if (ring == Rings || segment == Segments) continue;
      const int32_t at = ring * (Segments + 1) + segment, above = at + Segments + 1;
      triangles.insert(triangles.end(), {at, at + 1, above, above, at + 1, above + 1});
    }
  auto mesh = std::make_shared<Mesh>();
  mesh->name = "Sphere";
  mesh->SetVertices(vertices);
  mesh->SetNormals(normals);
  mesh->SetUvs(0, uvs);
  mesh->SetTriangles(triangles);
  return mesh;
}

}  // namespace platform
