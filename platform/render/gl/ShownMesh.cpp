#include "platform/render/gl/ShownMesh.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "platform/render/PictureStream.h"

namespace platform {
namespace {

// Twice that of the triangle.
template <class Point>
float Area(const Point& a, const Point& b, const Point& c) {
  return std::abs((b.x - a.x) * (c.y - a.y) - (c.x - a.x) * (b.y - a.y));
}

}  // namespace

int ShownMesh::Halvings(int32_t textureWidth, int32_t textureHeight) const {
  constexpr size_t MostTriangles = 64;
  constexpr float LeastShare = 0.1f;  // of the texture; less is one of many pictures in it
  constexpr float MostDepth = 1.5f;   // of the farthest corner, seen from the nearest
  const auto triangles = mesh.Triangles();
  const auto uvs = mesh.Uvs(0);
  if (triangles.size() > 3 * MostTriangles || uvs.size() < mesh.Vertices().size()) return 0;

  const base::Matrix4 localToClip = worldToClip * localToWorld;
  float texelsPerPixel = std::numeric_limits<float>::max();
  base::Vector2 lowest = {1, 1}, highest = {0, 0};
  for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
    base::Vector3 local[3];
    base::Vector2 seen[3], inTexture[3];
    float nearest = std::numeric_limits<float>::max(), farthest = 0;
    for (size_t corner = 0; corner < 3; ++corner) {
      const auto index = size_t(triangles[i + corner]);
      local[corner] = mesh.Vertices()[index];
      inTexture[corner] = uvs[index];
      const base::Vector4 clip = localToClip.Project(local[corner]);
      nearest = std::min(nearest, clip.w);
      farthest = std::max(farthest, clip.w);
      seen[corner] = {clip.x * viewSize.x / 2, clip.y * viewSize.y / 2};
      lowest = {std::min(lowest.x, uvs[index].x), std::min(lowest.y, uvs[index].y)};
      highest = {std::max(highest.x, uvs[index].x), std::max(highest.y, uvs[index].y)};
    }
    if (farthest > nearest * MostDepth) return 0;
    // What opens by growing will soon be as large as it says itself: a unit of the user interface is a pixel.
    const float pixels =
        std::max(Area(seen[0], seen[1], seen[2]) / nearest / nearest, Area(local[0], local[1], local[2]));
    const float texels = Area(inTexture[0], inTexture[1], inTexture[2]) * float(textureWidth) * float(textureHeight);
    if (pixels > 0) texelsPerPixel = std::min(texelsPerPixel, texels / pixels);
  }
  if (texelsPerPixel == std::numeric_limits<float>::max()) return 0;  // not to be seen yet, and then of any size
  const base::Vector2 share = highest - lowest;
  if (share.x * share.y < LeastShare || texelsPerPixel < 4) return 0;
  const int halvings = int(std::log2(texelsPerPixel) / 2);
  return std::min(halvings, MostHalvings(textureWidth, textureHeight));
}

}  // namespace platform
