#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "base/Handle.h"
#include "base/math/Color.h"
#include "base/math/Matrix.h"
#include "base/math/Vector.h"

namespace platform {

struct GpuResource;

struct Bounds {
  base::Vector3 min;
  base::Vector3 max;
};

// Up to four bones that move a vertex. The weights add up to one.
struct BoneWeights {
  std::array<uint8_t, 4> bones = {};
  std::array<float, 4> weights = {1, 0, 0, 0};
};

// Triangles to draw. Each channel is copied from a pointer and a count, and can be given anew at any time:
//
//   mesh.SetVertices({positions, count});
//   mesh.SetUvs(0, {uvs, count});
//   mesh.SetTriangles({indices, indexCount});
//
// A channel that is absent or shorter than the vertices reads as zero, colours as white. Triangles show on both sides.
class Mesh : public base::Handled {
 public:
  static constexpr int32_t UvChannels = 4;

  Mesh();
  ~Mesh();

  void Clear();  // drops all channels and keeps their memory
  void SetVertices(std::span<const base::Vector3> vertices);
  void SetTriangles(std::span<const int32_t> indices);  // three for each triangle
  void SetUvs(int32_t channel, std::span<const base::Vector2> uvs);
  void SetColors(std::span<const base::Color> colors);
  void SetTangents(std::span<const base::Vector4> tangents);
  void SetNormals(std::span<const base::Vector3> normals);
  void RecalculateNormals();  // smooth where triangles share a vertex

  // For meshes that bones move. A bind pose takes a vertex from the mesh's space into its bone's.
  void SetBones(std::span<const BoneWeights> weights, std::span<const base::Matrix4> bindPoses);

  std::span<const base::Vector3> Vertices() const { return vertices; }
  std::span<const int32_t> Triangles() const { return triangles; }
  std::span<const base::Vector2> Uvs(int32_t channel) const { return uvs.at(size_t(channel)); }
  std::span<const base::Color> Colors() const { return colors; }
  std::span<const base::Vector4> Tangents() const { return tangents; }
  std::span<const base::Vector3> Normals() const { return normals; }
  std::span<const base::Matrix4> BindPoses() const { return bindPoses; }
  Bounds GetBounds() const;

  std::string name;

 private:
  friend class GlMeshes;
  std::vector<base::Vector3> vertices;
  std::vector<int32_t> triangles;
  std::array<std::vector<base::Vector2>, UvChannels> uvs;
  std::vector<base::Color> colors;
  std::vector<base::Vector4> tangents;
  std::vector<base::Vector3> normals;
  std::vector<std::array<uint8_t, 4>> bones;
  std::vector<std::array<float, 4>> weights;
  std::vector<base::Matrix4> bindPoses;
  uint32_t version = 0;  // grows with every change
  mutable std::shared_ptr<GpuResource> resource;
};

// Ready-made shapes, one unit wide, with normals and texture coordinates.
std::shared_ptr<Mesh> MakeQuad();
std::shared_ptr<Mesh> MakeCube();
std::shared_ptr<Mesh> MakeSphere();

}  // namespace platform
