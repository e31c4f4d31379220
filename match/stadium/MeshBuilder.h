#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "base/math/Color.h"
#include "platform/render/Mesh.h"

namespace match {

// Collects the triangles of a mesh that code makes. Everything that shares a material goes into one, so that it is
// drawn at once.
class MeshBuilder {
 public:
  struct Vertex {
    base::Vector3 position;
    base::Vector3 normal = base::Up;
    base::Color color = {};
    base::Vector2 uv = {};
    base::Vector2 uv2 = {};
  };

  void Reserve(size_t quads);
  int32_t Add(const Vertex& vertex);  // its number
  void Triangle(int32_t a, int32_t b, int32_t c) { triangles.insert(triangles.end(), {a, b, c}); }

  // Between two edges, from corner to corner.
  void Quad(const Vertex& from, const Vertex& to, const Vertex& aboveFrom, const Vertex& aboveTo);

  base::Vector2 solid;  // the second texture coordinate of the bars and boxes that follow

  // A round bar, thinner at its end if wanted.
  void Bar(base::Vector3 from, base::Vector3 to, float radius, base::Color color, int32_t sides = 12,
           float endRadius = -1);
  void Egg(base::Vector3 middle, base::Vector3 radii, base::Color color, int32_t rings = 10);
  void Box(base::Vector3 middle, base::Vector3 size, base::Color color);

  std::shared_ptr<platform::Mesh> Build(std::string name) const;

 private:
  std::vector<base::Vector3> positions, normals;
  std::vector<base::Color> colors;
  std::vector<base::Vector2> uvs, uvs2;
  std::vector<int32_t> triangles;
};

}  // namespace match
