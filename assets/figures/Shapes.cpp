/*
 * Computes on fields: the distance to a trunk of ovals, the slope at a place, and how far a ray
 * runs before it leaves. Normal and Reach know a field only by calling it, so they work for any
 * joined or carved shape.
 */
#include "assets/figures/Shapes.h"

namespace figures {
namespace {

float Curve(float before, float from, float to, float after, float t) {
  // Each end's slope is half the step between its neighbours, so sections that share an oval meet
  // there without a kink.
  const float first = (to - before) / 2, last = (after - from) / 2;
  const float t2 = t * t, t3 = t2 * t;
  return (2 * t3 - 3 * t2 + 1) * from + (t3 - 2 * t2 + t) * first + (3 * t2 - 2 * t3) * to + (t3 - t2) * last;
}

}  // namespace

float Trunk(Vector3 point, const std::vector<Oval>& ovals) {
  // Needs at least two ovals in rising order. A point below or above them all uses the end pair,
  // and `beyond` closes the trunk there.
  size_t above = 1;
  while (above + 1 < ovals.size() && ovals[above].height < point.y) ++above;
  const Oval &from = ovals[above - 1], &to = ovals[above];
  const Oval& before = ovals[above < 2 ? 0 : above - 2];
  const Oval& after = ovals[std::min(above + 1, ovals.size() - 1)];
  const float t = base::InverseLerp(from.height, to.height, point.y);
  const auto at = [&](float Oval::*part) { return Curve(before.*part, from.*part, to.*part, after.*part, t); };
  const float width = at(&Oval::halfWidth), depth = at(&Oval::halfDepth);
  const float x = std::abs(point.x) / width, z = std::abs(point.z - at(&Oval::forwards)) / depth;
  const float power = 2 + 2 * at(&Oval::box);
  const float around = (std::pow(std::pow(x, power) + std::pow(z, power), 1 / power) - 1) * std::min(width, depth);
  const float beyond = std::max(ovals.front().height - point.y, point.y - ovals.back().height);
  return std::max(around, beyond);
}

Vector3 Normal(const Field& field, Vector3 at) {
  constexpr float Step = 0.003f;
  const auto slope = [&](Vector3 way) { return field(at + way * Step) - field(at - way * Step); };
  const Vector3 normal = {slope(base::Right), slope(base::Up), slope(base::Forward)};
  return normal.SquaredLength() > 0 ? normal.Normalized() : base::Up;
}

float Reach(const Field& field, Vector3 from, Vector3 direction, float limit) {
  // Gaps thinner than a step can be passed over. The 12 halvings then narrow 4 mm to about 0.001
  // mm.
  constexpr float Step = 0.004f;
  if (field(from) > 0) return 0;
  float inside = 0;
  while (inside < limit && field(from + direction * (inside + Step)) <= 0) inside += Step;
  if (inside >= limit) return limit;
  float outside = inside + Step;
  for (int i = 0; i < 12; ++i) {
    const float middle = (inside + outside) / 2;
    (field(from + direction * middle) <= 0 ? inside : outside) = middle;
  }
  return inside;
}

}  // namespace figures
