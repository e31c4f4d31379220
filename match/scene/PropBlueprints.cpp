/*
 * Makes a blueprint for each kind of prop that stands on the training pitch. Plain functions
 * describe a shape by putting solids into a MeshBuilder; AddShape turns such a function into a
 * visible mesh and its shadows, and the collider helpers add a simple body beside it.
 * MakePropBlueprints joins these parts in a table by kind and lets the caller's behaviour follow
 * once the parts exist. PropManager later looks up some of the children by name or component, so
 * those must stay in step with it.
 */
#include "match/scene/PropBlueprints.h"

#include <functional>

#include "football/ball/PhysicalColliderView.h"
#include "football/views/GroundShadow.h"
#include "match/stadium/MeshBuilder.h"
#include "match/stadium/SceneParts.h"
#include "platform/physics/Collider.h"
#include "platform/render/LineRenderer.h"
#include "platform/text/TextRenderer.h"

namespace match {
namespace {

using base::Color;
using platform::SceneNode;
using Shape = std::function<void(MeshBuilder&)>;

constexpr Color Orange = {1, 0.4f, 0.05f, 1}, White = {0.96f, 0.96f, 0.96f, 1}, Black = {0.1f, 0.1f, 0.12f, 1};
constexpr Color Blue = {0.08f, 0.3f, 0.8f, 1}, Yellow = {1, 0.82f, 0.1f, 1}, Green = {0.15f, 0.8f, 0.3f, 1};
constexpr Color Red = {0.85f, 0.1f, 0.14f, 1}, Grey = {0.6f, 0.62f, 0.66f, 1};

// What one sees, and its shadow.
SceneNode& AddShape(SceneNode& parent, const Shape& shape, std::string_view name = "Shape") {
  SceneNode& node = platform::Scenes().Create(std::string(name), &parent);
  MeshBuilder mesh, shadows;
  // The shape is run once for the mesh and again for each shadow, so it has to give the same
  // solids each time.
  shape(mesh);
  node.AddComponent<platform::MeshRenderer>(mesh.Build(std::string(name)), SceneMaterial("Solid"));
  for (int32_t i = 0; i < football::GroundShadow::Count(); ++i) {
    // One builder takes all the passes: the shadow mesh holds a copy of the shape for each shadow,
    // told apart by the number i in solid.
    shadows.solid = {float(i), 0};
    shape(shadows);
  }
  football::GroundShadow::Add(node, shadows.Build("Shadow"));
  return node;
}

void AddBoxCollider(SceneNode& parent, Vector3 middle, Vector3 size, float elasticity) {
  SceneNode& node = platform::Scenes().Create("Collider", &parent);
  node.SetLocalPosition(middle);
  // The size is given through the scale of the child node, so stretching the prop stretches its
  // collider too.
  node.SetLocalScale(size);
  node.AddComponent<football::PhysicalBoxColliderView>().elasticity = elasticity;
}

void AddStandingCollider(SceneNode& parent, float height, float radius) {
  SceneNode& node = platform::Scenes().Create("Collider", &parent);
  // Raised by half its height to stand on the ground: one of 1.8 has its middle at 0.9.
  node.SetLocalPosition({0, height / 2, 0});
  node.SetLocalScale({1, height, 1});
  auto& collider = node.AddComponent<football::PhysicalCapsuleColliderView>();
  collider.radius = radius;
  collider.elasticity = 0.45f;
}

void Cone(MeshBuilder& mesh) {
  mesh.Box({0, 0.012f, 0}, {0.34f, 0.024f, 0.34f}, Orange);
  mesh.Bar({0, 0.02f, 0}, {0, 0.44f, 0}, 0.125f, Orange, 18, 0.026f);
  // The stripe follows the slope of the cone just outside it. At a height of 0.17 the cone has a
  // radius of about 0.0896 and the stripe 0.0925; at 0.27 it is 0.0661 against 0.069.
  mesh.Bar({0, 0.17f, 0}, {0, 0.27f, 0}, 0.0925f, White, 18, 0.069f);
}

// A man of plastic on a heavy foot, as walls for free kicks are made of.
void Dummy(MeshBuilder& mesh, float aside = 0) {
  const Vector3 at = {aside, 0, 0};
  mesh.Egg(at + Vector3{0, 0.03f, 0}, {0.26f, 0.05f, 0.26f}, Black);
  mesh.Bar(at + Vector3{0, 0.05f, 0}, at + Vector3{0, 0.3f, 0}, 0.05f, Grey);
  mesh.Egg(at + Vector3{0, 0.62f, 0}, {0.19f, 0.42f, 0.12f}, Blue);
  mesh.Egg(at + Vector3{0, 1.16f, 0}, {0.27f, 0.4f, 0.13f}, Yellow, 14);
  // Slightly wider and deeper than the yellow body, or this band would be hidden inside it.
  mesh.Egg(at + Vector3{0, 1.17f, 0}, {0.275f, 0.07f, 0.14f}, Blue);
  mesh.Egg(at + Vector3{0, 1.68f, 0}, {0.1f, 0.14f, 0.11f}, Yellow);
}

void Bag(MeshBuilder& mesh) {
  mesh.Egg({0, 0.06f, 0}, {0.34f, 0.09f, 0.34f}, Black);
  mesh.Bar({0, 0.1f, 0}, {0, 0.4f, 0}, 0.07f, Grey);
  mesh.Bar({0, 0.42f, 0}, {0, 1.5f, 0}, 0.2f, Red, 20);
  // The two eggs share the bar's radius of 0.2 and round off its ends.
  mesh.Egg({0, 0.42f, 0}, {0.2f, 0.1f, 0.2f}, Red);
  mesh.Egg({0, 1.5f, 0}, {0.2f, 0.12f, 0.2f}, Red);
  mesh.Bar({0, 0.9f, 0}, {0, 1.05f, 0}, 0.204f, White, 20);
}

void Tick(MeshBuilder& mesh) {
  mesh.Bar({-0.18f, 2.0f, 0}, {-0.03f, 1.84f, 0}, 0.045f, Green);
  mesh.Bar({-0.03f, 1.84f, 0}, {0.24f, 2.22f, 0}, 0.045f, Green);
}

void Rail(MeshBuilder& mesh) {
  constexpr int32_t Posts = 4;
  const float half = RailLength / 2;
  for (const float height : {0.28f, 0.62f}) mesh.Bar({0, height, -half}, {0, height, half}, 0.035f, White);
  // Posts counts the gaps, so five posts are set: at z = -3.5, -1.75, 0, 1.75 and 3.5.
  for (int32_t i = 0; i <= Posts; ++i) {
    const float z = RailLength * float(i) / Posts - half;
    mesh.Bar({0, 0, z}, {0, 0.65f, z}, 0.04f, Blue);
    mesh.Box({0, 0.02f, z}, {0.5f, 0.04f, 0.1f}, Black);
  }
}

// Stands across the pitch, as a goal does.
void Ring(MeshBuilder& mesh, float radius, float thickness, Color color) {
  constexpr int32_t Corners = 32;
  const auto at = [radius](int32_t i) {
    const float angle = 2 * base::Pi * float(i) / Corners;
    return Vector3{0, std::sin(angle) * radius, std::cos(angle) * radius};
  };
  // The colour changes after four bars, which gives four coloured and four white stripes on 32
  // bars. The last bar ends at at(32), a full turn, and so closes the ring.
  for (int32_t i = 0; i < Corners; ++i) mesh.Bar(at(i), at(i + 1), thickness, i / 4 % 2 ? White : color, 8);
}

void Arrow(MeshBuilder& mesh) {
  mesh.Bar({0, 1.5f, 0}, {0, 0.95f, 0}, 0.11f, Yellow, 16);
  // Points down: the head narrows from 0.27 at the shaft to almost nothing at a height of 0.5.
  mesh.Bar({0, 0.95f, 0}, {0, 0.5f, 0}, 0.27f, Orange, 16, 0.001f);
}

void Hurdle(MeshBuilder& mesh) {
  mesh.Bar({0, 0.32f, -0.5f}, {0, 0.32f, 0.5f}, 0.03f, Yellow);
  for (const float z : {-0.5f, 0.5f}) {
    mesh.Bar({0, 0, z}, {0, 0.32f, z}, 0.03f, Yellow);
    mesh.Bar({-0.2f, 0.02f, z}, {0.2f, 0.02f, z}, 0.03f, Black);
  }
}

void Wall(MeshBuilder& mesh) {
  mesh.Box({0, 0.55f, 0}, {0.4f, 1.1f, 2}, Blue);
  // Larger than the blue block by 0.01 in x and z, so that the faces do not coincide and flicker.
  mesh.Box({0, 0.55f, 0}, {0.41f, 0.25f, 2.01f}, White);
  mesh.Box({0, 0.03f, 0}, {0.5f, 0.06f, 2.1f}, Black);
}

// A square of ten metres on the grass, turned as a marked area counts its sides.
void AddLayer(SceneNode& parent, std::string_view name, Color color, float height) {
  constexpr float Half = 5;
  MeshBuilder mesh;
  mesh.Quad({{-Half, 0, -Half}}, {{Half, 0, -Half}}, {{-Half, 0, Half}}, {{Half, 0, Half}});
  auto material = std::make_shared<platform::Material>(platform::Shader::Find("Unlit/UnlitTransparentColor"));
  material->SetColor(color);
  SceneNode& node = platform::Scenes().Create(std::string(name), &parent);
  node.SetLocalPosition({0, height, 0});
  // After the quarter turn the layer's own x runs along the prop's z, which matters as soon as it
  // is scaled by width and height.
  node.SetLocalRotation(base::Quaternion::Euler(0, 90, 0));
  node.AddComponent<platform::MeshRenderer>(mesh.Build(std::string(name)), std::move(material));
}

void MakeMarkedArea(SceneNode& node) {
  // The lines get only width and colour here. PropManager's DrawOutline sets their positions when
  // the prop is placed and needs all four.
  for (int32_t i = 1; i <= 4; ++i) {
    auto& line = platform::Scenes().Create("Line" + std::to_string(i), &node).AddComponent<platform::LineRenderer>();
    line.startWidth = line.endWidth = 0.14f;
    line.startColor = line.endColor = {1, 1, 1, 0.9f};
  }
  // The layers lie one centimetre apart, so that they do not flicker when several are shown; the
  // highlight is on top.
  AddLayer(node, FillLayer, {0.2f, 0.95f, 0.45f, 0.45f}, 0.02f);
  AddLayer(node, ErrorLayer, {1, 0.2f, 0.2f, 0.45f}, 0.03f);
  AddLayer(node, HighlightLayer, {1, 0.9f, 0.3f, 0.35f}, 0.04f);
}

void MakeText(SceneNode& node) {
  SceneNode& label = platform::Scenes().Create("Label", &node);
  label.SetLocalPosition({0, 0.03f, 0});
  // Lays the text flat on the grass. It stays empty until TextOnField fills it in.
  label.SetLocalRotation(base::Quaternion::Euler(90, 0, 0));
  label.AddComponent<platform::TextRenderer>("",
                                             platform::TextSettings{.style = platform::FontStyle::Bold, .size = 12});
  // On the prop's own node and not on the label, because PropManager looks for a BaseProp there.
  node.AddComponent<TextOnField>();
}

void MakeTarget(SceneNode& node, float radius, Color color) {
  AddShape(node, [=](MeshBuilder& mesh) {
    Ring(mesh, radius, 0.035f, color);
    Ring(mesh, radius * 0.45f, 0.02f, color);
  });
  // A thin upright box around the outer ring: for a radius of 0.6 it is 0.2 deep and 1.2 high and
  // wide. It is not one of the football collider views that PropManager collects for the ball.
  node.AddComponent<platform::BoxCollider>(Vector3{0.2f, 2 * radius, 2 * radius});
}

}  // namespace

std::map<PropItemType, PropManager::Blueprint> MakePropBlueprints(const PropBehaviours& behaviours) {
  using enum PropItemType;
  const std::map<PropItemType, base::Callback<void(SceneNode&)>> makers = {
      {CONE, [](SceneNode& node) { AddShape(node, Cone); }},
      {DUMMY_PLAYER,
       [](SceneNode& node) {
         AddShape(node, [](MeshBuilder& mesh) { Dummy(mesh); });
         AddStandingCollider(node, 1.8f, 0.24f);
       }},
      {PUNCHING_BAG,
       [](SceneNode& node) {
         AddShape(node, Bag);
         // A node of its own with this name, so that PropManager can show or hide the mark without
         // the bag.
         AddShape(node, Tick, CheckMarkNode);
         AddStandingCollider(node, 1.6f, 0.2f);
       }},
      {MARKED_AREA, MakeMarkedArea},
      {DUMMY_PLAYER_GROUP,
       [](SceneNode& node) {
         AddShape(node, [](MeshBuilder& mesh) {
           for (const float aside : {-0.62f, 0.0f, 0.62f}) Dummy(mesh, aside);
         });
         // One box spans the three figures, so the gaps between them are closed as well.
         AddBoxCollider(node, {0, 0.9f, 0}, {1.75f, 1.8f, 0.3f}, 0.45f);
       }},
      {BASIC_TARGET_CIRCLE, [](SceneNode& node) { MakeTarget(node, 0.6f, Red); }},
      {ADVANCED_TARGET_CIRCLE, [](SceneNode& node) { MakeTarget(node, 0.4f, Orange); }},
      {RAIL,
       [](SceneNode& node) {
         AddShape(node, Rail);
         // Made for the unstretched length; PropManager scales the whole node along z, and the
         // collider with it.
         AddBoxCollider(node, {0, 0.32f, 0}, {0.1f, 0.64f, RailLength}, 0.6f);
       }},
      {TARGET_ARROW, [](SceneNode& node) { AddShape(node, Arrow, "Arrow"); }},
      {SMALL_OBSTACLE,
       [](SceneNode& node) {
         AddShape(node, Hurdle);
         AddBoxCollider(node, {0, 0.17f, 0}, {0.08f, 0.34f, 1}, 0.5f);
       }},
      {BIG_OBSTACLE,
       [](SceneNode& node) {
         AddShape(node, Wall);
         AddBoxCollider(node, {0, 0.55f, 0}, {0.4f, 1.1f, 2}, 0.5f);
       }},
      {TEXT_ON_FIELD, MakeText},
  };

  std::map<PropItemType, PropManager::Blueprint> blueprints;
  for (const auto& [type, make] : makers) {
    const auto behaviour = behaviours.find(type);
    // A kind for which the caller gives no behaviour gets an empty callback, which is skipped
    // below.
    const auto add = behaviour == behaviours.end() ? nullptr : behaviour->second;
    // Both callbacks are captured by value, as the blueprint outlives the local table and perhaps
    // the caller's map.
    const auto build = [make = make, add](SceneNode& node) {
      make(node);
      // Comes after make, so that the behaviour finds the children of the prop already there.
      if (add) add(node);
    };
    blueprints[type] = std::make_shared<platform::Blueprint>(base::ToText(type), build);
  }
  return blueprints;
}

}  // namespace match
