#include "platform/text/DistanceField.h"

#include <algorithm>
#include <cmath>
#include <cstring>

namespace platform {
namespace {

// How often the edges go around a point.
int Winding(const std::vector<Edge>& edges, base::Vector2 point) {
  int winding = 0;
  for (const Edge& edge : edges) {
    if ((edge.from.y <= point.y) == (edge.to.y <= point.y)) continue;
    const float x = edge.from.x + (edge.to.x - edge.from.x) * (point.y - edge.from.y) / (edge.to.y - edge.from.y);
    if (x <= point.x) winding += edge.to.y > edge.from.y ? 1 : -1;
  }
  return winding;
}

// Letters may be drawn of parts that lie over each other. What is inside on both sides is no edge of the letter.
std::vector<Edge> OuterEdges(const std::vector<Edge>& edges) {
  std::vector<Edge> outer;
  for (const Edge& edge : edges) {
    constexpr float Beside = 0.05f;
    const base::Vector2 along = edge.to - edge.from, middle = (edge.from + edge.to) / 2;
    const base::Vector2 aside = base::Vector2{-along.y, along.x}.Normalized() * Beside;
    if (Winding(edges, middle + aside) == 0 || Winding(edges, middle - aside) == 0) outer.push_back(edge);
  }
  return outer;
}

// The processor works on four pixels of a row at once: texts of a new screen are waited for.
using Four = float __attribute__((vector_size(16)));

Four Smaller(Four a, Four b) { return b < a ? b : a; }

class SquaredDistance {
 public:
  explicit SquaredDistance(const Edge& edge)
      : from(edge.from), along(edge.to - edge.from), length(along.SquaredLength()) {}

  // Of the pixel and the three on its right.
  Four From(int32_t x, int32_t y) const {
    const Four awayX = Four{0, 1, 2, 3} + float(x) - from.x;
    const Four awayY = Four{} + (float(y) - from.y);
    Four t = {};
    if (length > 0) t = (awayX * along.x + awayY * along.y) / length;
    t = Smaller(t < 0 ? Four{} : t, Four{1, 1, 1, 1});
    const Four restX = awayX - along.x * t, restY = awayY - along.y * t;
    return restX * restX + restY * restY;
  }

 private:
  base::Vector2 from, along;
  float length;  // squared
};

}  // namespace

DistanceField::DistanceField(std::vector<Edge> edges, int32_t range) {
  if (edges.empty()) return;
  base::Vector2 min = edges[0].from, max = min;
  for (const Edge& edge : edges) {
    min = {std::min(min.x, edge.from.x), std::min(min.y, edge.from.y)};
    max = {std::max(max.x, edge.from.x), std::max(max.y, edge.from.y)};
  }
  left = int32_t(std::floor(min.x)) - range;
  bottom = int32_t(std::floor(min.y)) - range;
  width = int32_t(std::ceil(max.x)) + range - left;
  height = int32_t(std::ceil(max.y)) + range - bottom;
  for (Edge& edge : edges) {  // the first pixel's middle becomes the origin
    const base::Vector2 origin = {float(left) + 0.5f, float(bottom) + 0.5f};
    edge = {edge.from - origin, edge.to - origin};
  }

  const auto reach = float(range);
  const float farthest = reach * reach;
  const auto row = size_t(width) + 3;  // the last pixel has three on its right, too
  std::vector<float> distances(row * size_t(height), farthest);
  for (const Edge& edge : OuterEdges(edges)) {
    const SquaredDistance distance(edge);
    const auto first = [&](float a, float b) { return std::max(0, int32_t(std::ceil(std::min(a, b) - reach))); };
    const auto last = [&](float a, float b, int32_t end) { return std::min(end - 1, int32_t(std::max(a, b) + reach)); };
    for (int32_t y = first(edge.from.y, edge.to.y); y <= last(edge.from.y, edge.to.y, height); ++y)
      for (int32_t x = first(edge.from.x, edge.to.x); x <= last(edge.from.x, edge.to.x, width); x += 4) {
        float* const place = &distances[size_t(y) * row + size_t(x)];
        Four nearest;
        std::memcpy(&nearest, place, sizeof nearest);
        nearest = Smaller(nearest, distance.From(x, y));
        std::memcpy(place, &nearest, sizeof nearest);
      }
  }

  // An edge that crosses a row changes the winding of all pixels to its right.
  std::vector<int8_t> changes(size_t(width) * size_t(height));
  for (const Edge& edge : edges) {
    const int32_t from = int32_t(std::ceil(std::min(edge.from.y, edge.to.y)));
    for (int32_t y = from; float(y) < std::max(edge.from.y, edge.to.y); ++y) {
      const float x = edge.from.x + (edge.to.x - edge.from.x) * (float(y) - edge.from.y) / (edge.to.y - edge.from.y);
      changes[size_t(y * width + int32_t(std::ceil(x)))] += edge.to.y > edge.from.y ? 1 : -1;
    }
  }

  values.resize(changes.size());
  for (int32_t y = 0; y < height; ++y)
    for (int32_t x = 0, winding = 0; x < width; ++x) {
      const auto at = size_t(y * width + x);
      winding += changes[at];
      const float distance = distances[size_t(y) * row + size_t(x)];
      const float share = distance == farthest ? 1 : std::sqrt(distance) / reach;
      values[at] = share == 1 ? (winding != 0 ? 255 : 0)
                              : uint8_t(std::lround(127.5f + 127.5f * (winding != 0 ? share : -share)));
    }
}

}  // namespace platform
