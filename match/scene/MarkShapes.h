#pragma once

#include <string>

#include "match/FootballTypes.h"
#include "match/stadium/MeshBuilder.h"
#include "platform/render/Renderer.h"
#include "platform/scene/SceneNode.h"

// What the marks over a match are made of: flat shapes that let it shine through, and lie over pitch and players.
namespace match {

constexpr int32_t MarkOrder = 5;

// Where a flat shape lies: on the grass, across the pitch as a goal does, or upright before whoever it looks at.
enum class Plane { Ground, Goal, Upright };

Vector3 On(Plane plane, float radius, float angle);  // about the middle; an angle of 0 is at the first axis

// A ring, or a disc without an inner radius.
void AddRing(MeshBuilder& mesh, Plane plane, float inner, float outer, base::Color color);

// With a material of its own if it has another shader than most.
platform::MeshRenderer& AddMark(platform::SceneNode& node, const MeshBuilder& mesh,
                                std::shared_ptr<platform::Material> material = nullptr);

// A ring of diameter 1 on a node of its own.
platform::SceneNode& AddRingNode(std::string name, platform::SceneNode& parent, Plane plane, float inner,
                                 base::Color color, std::shared_ptr<platform::Material> material = nullptr);

}  // namespace match
