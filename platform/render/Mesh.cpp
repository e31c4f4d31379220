#include "platform/render/Mesh.h"

#include "base/Checked.h"
#include "platform/render/GpuResource.h"

namespace platform {
namespace {

template <class Value>
void Assign(std::vector<Value>& channel, std::span<const Value> values) {
  channel.assign(values.begin(), values.end());
}

}  // namespace

Mesh::Mesh() = default;
Mesh::~Mesh() = default;

void Mesh::Clear() {
  vertices.clear();
  triangles.clear();
  for (auto& channel : uvs) channel.clear();
  colors.clear();
  tangents.clear();
  normals.clear();
  bones.clear();
  weights.clear();
  bindPoses.clear();
  ++version;
}

void Mesh::SetVertices(std::span<const base::Vector3> values) {
  Assign(vertices, values);
  ++version;
}

void Mesh::SetTriangles(std::span<const int32_t> indices) {
  Assign(triangles, indices);
  ++version;
}

void Mesh::SetUvs(int32_t channel, std::span<const base::Vector2> values) {
  Assign(base::At(uvs, channel), values);
  ++version;
}

void Mesh::SetColors(std::span<const base::Color> values) {
  Assign(colors, values);
  ++version;
}

void Mesh::SetTangents(std::span<const base::Vector4> values) {
  Assign(tangents, values);
  ++version;
}

void Mesh::SetNormals(std::span<const base::Vector3> values) {
  Assign(normals, values);
  ++version;
}

void Mesh::SetBones(std::span<const BoneWeights> ofVertices, std::span<const base::Matrix4> poses) {
  bones.clear();
  weights.clear();
  for (const BoneWeights& vertex : ofVertices) {
    bones.push_back(vertex.bones);
    weights.push_back(vertex.weights);
  }
  Assign(bindPoses, poses);
  ++version;
}

void Mesh::RecalculateNormals() {
  normals.assign(vertices.size(), {});
  for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
    const int32_t a = triangles[i], b = triangles[i + 1], c = triangles[i + 2];
    const base::Vector3 origin = base::At(vertices, a);
    // Its length is twice the triangle's area, so that large triangles count for more.
    const base::Vector3 normal = Cross(base::At(vertices, b) - origin, base::At(vertices, c) - origin);
    for (const int32_t corner : {a, b, c}) normals[size_t(corner)] += normal;
  }
  for (base::Vector3& normal : normals) normal = normal.Normalized();
  ++version;
}

Bounds Mesh::GetBounds() const {
  if (vertices.empty()) return {};
  Bounds bounds{vertices[0], vertices[0]};
  for (const base::Vector3& vertex : vertices) {
    bounds.min = {std::min(bounds.min.x, vertex.x), std::min(bounds.min.y, vertex.y), std::min(bounds.min.z, vertex.z)};
    bounds.max = {std::max(bounds.max.x, vertex.x), std::max(bounds.max.y, vertex.y), std::max(bounds.max.z, vertex.z)};
  }
  return bounds;
}

}  // namespace platform
