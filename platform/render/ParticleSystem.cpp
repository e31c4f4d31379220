#include "platform/render/ParticleSystem.h"

#include <random>

#include "base/math/Scalar.h"
#include "platform/frame/Engine.h"

namespace platform {

ParticleSystem::ParticleSystem(std::shared_ptr<Material> material) {
  SetMaterial(material ? std::move(material) : std::make_shared<Material>(Shader::Find("Unlit/UnlitTransparentColor")));
}

void ParticleSystem::OnEnabled() {
  Renderer::OnEnabled();
  Play();
}

void ParticleSystem::Play() {
  static std::minstd_rand random;  // only for the eye, so nobody needs to repeat it
  const auto draw = [](Range range) { return std::uniform_real_distribution<float>(range.min, range.max)(random); };
  start = Time().Now();
  particles.clear();
  for (int32_t i = 0; i < burstCount; ++i) {
    // Even over the part of the sphere that the spread allows.
    const float up = draw({std::cos(spread * base::DegreesToRadians), 1}), turn = draw({0, 2 * base::Pi});
    const float aside = std::sqrt(std::max(0.0f, 1 - up * up));
    const base::Vector3 direction = {aside * std::cos(turn), up, aside * std::sin(turn)};
    particles.push_back({.velocity = direction * draw(speed),
                         .lifetime = draw(lifetime),
                         .size = draw(size),
                         .angle = draw({-tilt, tilt}),
                         .spin = draw({-maxSpin, maxSpin}),
                         .beside = draw({-width / 2, width / 2})});
    if (burnsOn) particles.back().age = draw({0, particles.back().lifetime});
  }
}

float ParticleSystem::AgeOf(const Particle& particle) const {
  const double age = Time().Now() - start + particle.age;
  return float(burnsOn ? std::fmod(age, particle.lifetime) : age);
}

bool ParticleSystem::IsPlaying() const {
  return std::ranges::any_of(particles, [this](const Particle& each) { return AgeOf(each) < each.lifetime; });
}

void ParticleSystem::AddDrawings(const View& view, std::vector<Drawing>& drawings) {
  const base::Matrix4 cameraToWorld = view.worldToCamera.Inverse();
  const base::Vector3 right = cameraToWorld.Direction(base::Right), up = cameraToWorld.Direction(base::Up);
  const base::Matrix4& world = Node().World();
  const float scale = world.Direction(base::Up).Length();

  std::vector<base::Vector3> vertices;
  std::vector<base::Vector2> uvs;
  std::vector<base::Color> colors;
  std::vector<int32_t> triangles;
  for (const Particle& particle : particles) {
    const float age = AgeOf(particle);
    if (age >= particle.lifetime) continue;
    const float share = age / particle.lifetime;
    const float way = age * (1 - 0.5f * share);  // at the end of its life it has come to rest
    const base::Vector3 place = world.Point(particle.velocity * way + base::Right * particle.beside) -
                                base::Up * (gravity * age * age / 2 * scale);
    const float angle = (particle.angle + particle.spin * age) * base::DegreesToRadians,
                half = particle.size * std::lerp(1.0f, endSize, share) * scale / 2;
    const base::Vector3 x = (right * std::cos(angle) + up * std::sin(angle)) * half;
    const base::Vector3 y = (up * std::cos(angle) - right * std::sin(angle)) * half;
    const auto first = int32_t(vertices.size());
    vertices.insert(vertices.end(), {place - x - y, place + x - y, place - x + y, place + x + y});
    uvs.insert(uvs.end(), {{0, 0}, {1, 0}, {0, 1}, {1, 1}});
    colors.insert(colors.end(), 4, Lerp(startColor, endColor, share));
    for (const int32_t corner : {0, 2, 1, 2, 3, 1}) triangles.push_back(first + corner);
  }
  mesh.SetVertices(vertices);
  mesh.SetUvs(0, uvs);
  mesh.SetColors(colors);
  mesh.SetTriangles(triangles);
  drawings.push_back(
      {.mesh = &mesh, .material = GetMaterial().get(), .sortingOrder = sortingOrder, .name = Node().Name()});
}

}  // namespace platform
