#include "match/stadium/Ground.h"

#include <random>

#include "match/stadium/MeshBuilder.h"
#include "match/stadium/SceneParts.h"
#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"

namespace match {
namespace {

using base::Vector3;
using football::PitchDescription;

constexpr base::Color Margin = {0.72f, 0.86f, 0.8f, 1};  // artificial turf between the pitch and the stands
constexpr float TurfMargin = 3.2f;
constexpr float Reach = 14;

// Bands along lines, for the shader that draws them smoothly.
class Chalk {
 public:
  void Line(Vector3 from, Vector3 to, float halfWidth = 0.06f) {
    const Vector3 way = to - from;
    const Vector3 end = way.Normalized() * halfWidth;
    Band(from - end, to + end, Vector3{-way.z, 0, way.x}.Normalized(), Vector3{-way.z, 0, way.x}.Normalized(),
         halfWidth);
  }

  // From one angle to another, in degrees from +x to +z.
  void Arc(Vector3 centre, float radius, float from, float to) {
    const auto steps = int32_t(std::ceil((to - from) / 6));
    const auto out = [&](int32_t i) {
      const float angle = (from + (to - from) * float(i) / float(steps)) * base::DegreesToRadians;
      return Vector3{std::cos(angle), 0, std::sin(angle)};
    };
    for (int32_t i = 0; i < steps; ++i)
      Band(centre + out(i) * radius, centre + out(i + 1) * radius, out(i), out(i + 1), 0.06f);
  }

  void Rectangle(float x1, float x2, float halfWidth) {
    Line({x1, 0, -halfWidth}, {x1, 0, halfWidth});
    Line({x2, 0, -halfWidth}, {x2, 0, halfWidth});
    Line({x1, 0, -halfWidth}, {x2, 0, -halfWidth});
    Line({x1, 0, halfWidth}, {x2, 0, halfWidth});
  }

  void Spot(Vector3 at) { Arc(at, 0.06f, 0, 360); }

  MeshBuilder mesh;

 private:
  void Band(Vector3 from, Vector3 to, Vector3 fromSide, Vector3 toSide, float halfWidth) {
    mesh.Quad({from, fromSide, {}, {-halfWidth, 0}}, {to, toSide, {}, {-halfWidth, 0}},
              {from, fromSide, {}, {halfWidth, 0}}, {to, toSide, {}, {halfWidth, 0}});
  }
};

// Shows blades only to cameras that are low enough to see them.
class NearGrass final : public platform::Component {
 public:
  explicit NearGrass(platform::MeshRenderer& renderer) : renderer(renderer), blades(renderer.mesh) {}

 private:
  void OnCreated() override { renderer.WillBeDrawn += {this, &NearGrass::Choose}; }
  void Choose(const platform::Camera& camera) {
    constexpr float Highest = 2.2f;
    renderer.mesh = camera.Node().Position().y < Highest ? blades : none;
  }

  platform::MeshRenderer& renderer;  // on the same node
  const std::shared_ptr<platform::Mesh> blades;
  const std::shared_ptr<platform::Mesh> none = std::make_shared<platform::Mesh>();
};

}  // namespace

std::shared_ptr<platform::Mesh> Ground::MakeBlades() {
  constexpr int32_t Count = 11000;
  constexpr float Side = 5, HalfWidth = 0.0024f;
  std::minstd_rand random(3);
  const auto chance = [&] { return float(random() % 10007) / 10007; };
  MeshBuilder mesh;
  mesh.Reserve(Count);
  for (int32_t i = 0; i < Count; ++i) {
    const Vector3 root = {chance() * Side, 0, chance() * Side};
    const float turn = chance() * 2 * base::Pi;
    const Vector3 aside = {std::cos(turn), 0, std::sin(turn)};
    const base::Color blade = {chance(), 0.5f + 0.8f * chance(), 0, 1};
    const int32_t at = mesh.Add({root, aside, blade, {-HalfWidth, 0}});
    mesh.Add({root, aside, blade, {HalfWidth, 0}});
    mesh.Add({root, aside, blade, {0, 1}});
    mesh.Triangle(at, at + 1, at + 2);
  }
  return mesh.Build("Blades");
}

void Ground::AddBlades(std::shared_ptr<platform::Mesh> blades, platform::SceneNode& parent) {
  platform::SceneNode& node = platform::Scenes().Create("Blades", &parent);
  auto& renderer = node.AddComponent<platform::MeshRenderer>(std::move(blades), SceneMaterial("Blades"));
  renderer.sortingOrder = SortingOrder + 1;
  node.AddComponent<NearGrass>(renderer);
}

platform::MeshRenderer& Ground::AddTurf(const PitchDescription& pitch, PitchPattern pattern,
                                        platform::SceneNode& parent) {
  const float x = pitch.HalfSizeX() + TurfMargin, z = pitch.HalfSizeZ() + TurfMargin;
  MeshBuilder mesh;
  const auto quad = [&](float x1, float x2, float z1, float z2, base::Color color) {
    mesh.Quad({{x1, 0, z1}, base::Up, color}, {{x2, 0, z1}, base::Up, color}, {{x1, 0, z2}, base::Up, color},
              {{x2, 0, z2}, base::Up, color});
  };
  quad(-x, x, -z, z, {1, 1, 1, 1});
  quad(-x - Reach, x + Reach, -z - Reach, -z, Margin);
  quad(-x - Reach, x + Reach, z, z + Reach, Margin);
  quad(-x - Reach, -x, -z, z, Margin);
  quad(x, x + Reach, -z, z, Margin);

  auto material = SceneMaterial("Pitch", "Grass");
  if (pattern == PitchPattern::Circles) material->EnableKeyword("CIRCULAR_PATTERN");
  if (pattern == PitchPattern::Squares) material->EnableKeyword("COMPLEX_PATTERN");
  auto& turf = platform::Scenes()
                   .Create("Turf", &parent)
                   .AddComponent<platform::MeshRenderer>(mesh.Build("Turf"), std::move(material));
  turf.sortingOrder = SortingOrder;
  return turf;
}

void Ground::AddLines(const PitchDescription& pitch, platform::SceneNode& parent) {
  constexpr float BoxDepth = 16.5f, GoalAreaDepth = 5.5f, Spot = 11, Circle = 9.15f, CornerArc = 1;
  const float x = pitch.HalfSizeX(), z = pitch.HalfSizeZ();
  const float boxWidth = pitch.GoalFrameHalfWidth() + BoxDepth;
  const float arcOutsideBox = std::acos((BoxDepth - Spot) / Circle) * base::RadiansToDegrees;

  Chalk chalk;
  chalk.Rectangle(-x, x, z);
  chalk.Line({0, 0, -z}, {0, 0, z});
  chalk.Arc({}, Circle, 0, 360);
  chalk.Spot({});
  for (const float side : {-1.0f, 1.0f}) {
    chalk.Rectangle(side * x, side * (x - BoxDepth), boxWidth);
    chalk.Rectangle(side * x, side * (x - GoalAreaDepth), pitch.GoalFrameHalfWidth() + GoalAreaDepth);
    const Vector3 spot = {side * (x - Spot), 0, 0};
    const float facing = side > 0 ? 180 : 0;
    chalk.Spot(spot);
    chalk.Arc(spot, Circle, facing - arcOutsideBox, facing + arcOutsideBox);
    chalk.Arc({side * x, 0, -z}, CornerArc, side > 0 ? 90 : 0, side > 0 ? 180 : 90);
    chalk.Arc({side * x, 0, z}, CornerArc, side > 0 ? 180 : 270, side > 0 ? 270 : 360);
  }
  auto& lines = platform::Scenes()
                    .Create("Lines", &parent)
                    .AddComponent<platform::MeshRenderer>(chalk.mesh.Build("Lines"), SceneMaterial("Lines", "Grass"));
  lines.sortingOrder = SortingOrder + 2;
}

}  // namespace match
