#pragma once

#include "platform/render/Renderer.h"

namespace platform {

// A band of colour through some points that always turns its flat side to the camera. Its texture is stretched from the
// first point to the last; a material with a texture scale repeats it.
class LineRenderer : public Renderer {
 public:
  LineRenderer();
  explicit LineRenderer(std::shared_ptr<Material> material);

  std::vector<base::Vector3> positions;
  bool useWorldSpace = true;  // or the node's
  bool isLoop = false;
  float startWidth = 1;
  float endWidth = 1;
  base::Color startColor;
  base::Color endColor;

  void AddDrawings(const View& view, std::vector<Drawing>& drawings) override;

 private:
  Mesh mesh;
};

// Leaves a band behind its moving node, which fades away over its time.
class TrailRenderer : public Renderer {
 public:
  explicit TrailRenderer(std::shared_ptr<Material> material = nullptr);

  float time = 5;  // seconds until a place is left behind
  float minVertexDistance = 0.1f;
  float startWidth = 1;  // at the node
  float endWidth = 1;
  base::Color startColor;
  base::Color endColor;
  bool isEmitting = true;

  void Clear();  // forgets where the node was
  size_t PositionCount() const { return places.size(); }

  void AddDrawings(const View& view, std::vector<Drawing>& drawings) override;

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void Follow();

  struct Place {
    base::Vector3 position;
    double seconds;  // game time at which the node was there
  };
  std::vector<Place> places;  // the oldest first
  std::vector<base::Vector3> positions;
  Mesh mesh;
};

}  // namespace platform
