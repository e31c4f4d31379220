#pragma once

#include "platform/render/Renderer.h"

namespace platform {

// A burst of small pictures that fly out of the node, turn, fall and fade. It goes off when the node becomes active.
// One that burns on has each picture begin anew as soon as it has faded.
class ParticleSystem : public Renderer {
 public:
  struct Range {
    float min = 0, max = 0;
  };

  explicit ParticleSystem(std::shared_ptr<Material> material = nullptr);

  int32_t burstCount = 30;
  bool burnsOn = false;
  float width = 0;                // in which they begin, along the node's x axis
  Range lifetime = {0.8f, 1.6f};  // seconds
  Range speed = {2, 5};           // units a second, slowing down
  Range size = {0.1f, 0.25f};
  float endSize = 1;    // as a share of the first
  float spread = 180;   // degrees around the node's up axis; 180 is every direction
  float gravity = 3;    // units a second, each second
  float tilt = 180;     // degrees to either side, by which each picture is turned at first
  float maxSpin = 360;  // degrees a second, to either side
  base::Color startColor;
  base::Color endColor = {1, 1, 1, 0};

  void Play();  // another burst in place of the last
  bool IsPlaying() const;

  void AddDrawings(const View& view, std::vector<Drawing>& drawings) override;

 protected:
  void OnEnabled() override;

 private:
  struct Particle {
    base::Vector3 velocity;
    float lifetime, size, angle, spin, beside;
    float age = 0;  // with which it begins
  };
  float AgeOf(const Particle& particle) const;

  std::vector<Particle> particles;
  double start = 0;  // game time
  Mesh mesh;
};

}  // namespace platform
