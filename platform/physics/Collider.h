#pragma once

#include <optional>

#include "base/math/Ray.h"
#include "platform/scene/Component.h"

namespace platform {

// A shape that rays hit. It lies in its node's space: it moves, turns and grows with the node.
class Collider : public Component {
 public:
  // In the node's space: how far along the ray it enters the shape. Nothing when it misses, or starts inside.
  virtual std::optional<float> Enter(const base::Ray& ray) const = 0;
  // The outward normal at a point of the surface.
  virtual base::Vector3 NormalAt(base::Vector3 point) const = 0;
};

class BoxCollider : public Collider {
 public:
  explicit BoxCollider(base::Vector3 size = {1, 1, 1}, base::Vector3 center = {}) : size(size), center(center) {}

  std::optional<float> Enter(const base::Ray& ray) const override;
  base::Vector3 NormalAt(base::Vector3 point) const override;

  base::Vector3 size;
  base::Vector3 center;
};

class SphereCollider : public Collider {
 public:
  explicit SphereCollider(float radius = 0.5f, base::Vector3 center = {}) : radius(radius), center(center) {}

  std::optional<float> Enter(const base::Ray& ray) const override;
  base::Vector3 NormalAt(base::Vector3 point) const override;

  float radius;
  base::Vector3 center;
};

// Upright: a line with a sphere moved along it. The height is that of the whole shape.
class CapsuleCollider : public Collider {
 public:
  explicit CapsuleCollider(float radius = 0.5f, float height = 2, base::Vector3 center = {})
      : radius(radius), height(height), center(center) {}

  std::optional<float> Enter(const base::Ray& ray) const override;
  base::Vector3 NormalAt(base::Vector3 point) const override;

  float radius;
  float height;
  base::Vector3 center;

 private:
  base::Vector3 NearestOnLine(base::Vector3 point) const;
};

}  // namespace platform
