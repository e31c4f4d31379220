/*
 * Finds where a ray first enters a box, sphere or capsule, and which way the surface faces there.
 * Raycasting calls Enter, then passes the point it found to NormalAt, which takes for granted that
 * the point lies on the surface. Distances count in lengths of the ray's direction, which need not
 * be 1 here.
 */
#include "platform/physics/Collider.h"

#include <limits>

namespace platform {
namespace {

using base::Ray;
using base::Vector3;

// Where a t² + 2 b t + c first falls to zero, for a ray that starts outside.
std::optional<float> FirstRoot(float a, float b, float c) {
  // b is half the usual linear factor. A zero a, from a ray without direction or one along the
  // capsule's axis, must stop here, before the division.
  if (c < 0 || b >= 0 || a <= 0) return std::nullopt;  // inside, or on its way out
  const float root = b * b - a * c;
  if (root < 0) return std::nullopt;
  // The smaller root is the entry. From z -5 with direction 2 towards a sphere of radius 1: a 4, b
  // -10, c 24, so (10 - 2) / 4 = 2.
  return (-b - std::sqrt(root)) / a;
}

std::optional<float> EnterSphere(const Ray& ray, Vector3 center, float radius) {
  const Vector3 from = ray.origin - center;
  return FirstRoot(ray.direction.SquaredLength(), Dot(from, ray.direction), from.SquaredLength() - radius * radius);
}

}  // namespace

std::optional<float> BoxCollider::Enter(const Ray& ray) const {
  const Vector3 from = ray.origin - center;
  float enter = -std::numeric_limits<float>::infinity();
  float leave = std::numeric_limits<float>::infinity();
  const auto cut = [&](float position, float direction, float half) {
    // A ray parallel to these faces never crosses them. Outside them, a leave of -1 makes the last
    // check fail whatever the other axes say.
    if (direction == 0) {
      if (std::abs(position) > half) leave = -1;
      return;
    }
    const float near = (-half - position) / direction;
    const float far = (half - position) / direction;
    enter = std::max(enter, std::min(near, far));
    leave = std::min(leave, std::max(near, far));
  };
  cut(from.x, ray.direction.x, size.x / 2);
  cut(from.y, ray.direction.y, size.y / 2);
  cut(from.z, ray.direction.z, size.z / 2);
  // The ray is inside once it has entered all three pairs of faces. A negative enter means that it
  // starts inside or has the box behind it.
  if (enter < 0 || enter > leave) return std::nullopt;
  return enter;
}

Vector3 BoxCollider::NormalAt(Vector3 point) const {
  const Vector3 from = point - center;
  const float x = size.x / 2 - std::abs(from.x);  // how far it lies below each pair of faces
  const float y = size.y / 2 - std::abs(from.y);
  const float z = size.z / 2 - std::abs(from.z);
  // The face with the least depth wins; on an edge y goes before x, and x before z.
  if (y <= x && y <= z) return {0, from.y < 0 ? -1.0f : 1.0f, 0};
  if (x <= z) return {from.x < 0 ? -1.0f : 1.0f, 0, 0};
  return {0, 0, from.z < 0 ? -1.0f : 1.0f};
}

std::optional<float> SphereCollider::Enter(const Ray& ray) const { return EnterSphere(ray, center, radius); }

Vector3 SphereCollider::NormalAt(Vector3 point) const { return (point - center).Normalized(); }

// Radius 0.5 and height 2 give a half of 0.5. A height below two radii gives 0, and the capsule is
// a plain sphere.
Vector3 CapsuleCollider::NearestOnLine(Vector3 point) const {
  const float half = std::max(0.0f, height / 2 - radius);
  return center + Vector3{0, std::clamp(point.y - center.y, -half, half), 0};
}

std::optional<float> CapsuleCollider::Enter(const Ray& ray) const {
  // Without this, a ray from the middle of a long capsule could hit an end sphere from within.
  if (Distance(ray.origin, NearestOnLine(ray.origin)) < radius) return std::nullopt;

  const Vector3 from = ray.origin - center;
  const Vector3 along = ray.direction;
  const float half = std::max(0.0f, height / 2 - radius);
  // The side is an endless upright cylinder, so y is left out; a hit counts only between the ends
  // of the line.
  const auto side = FirstRoot(along.x * along.x + along.z * along.z, from.x * along.x + from.z * along.z,
                              from.x * from.x + from.z * from.z - radius * radius);
  if (side && std::abs(from.y + along.y * *side) <= half) return side;

  const auto top = EnterSphere(ray, center + Vector3{0, half, 0}, radius);
  const auto bottom = EnterSphere(ray, center - Vector3{0, half, 0}, radius);
  if (top && bottom) return std::min(*top, *bottom);
  return top ? top : bottom;
}

Vector3 CapsuleCollider::NormalAt(Vector3 point) const { return (point - NearestOnLine(point)).Normalized(); }

}  // namespace platform
