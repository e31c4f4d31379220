#pragma once

#include <array>
#include <memory>

#include "base/math/Color.h"
#include "football/animation/PlayerSkeleton.h"
#include "football/views/PlayerFigures.h"

namespace platform {
class Material;
class SceneNode;
}  // namespace platform

namespace football {

// Who a player is to look at, and what he wears.
struct PlayerLook {
  std::string pattern = "Plain";  // a picture of MatchScene/Figures/; it is drawn in the second colour
  base::Color shirt = {0.82f, 0.1f, 0.14f, 1};
  base::Color second = {0.96f, 0.96f, 0.96f, 1};
  base::Color trim = {0.96f, 0.96f, 0.96f, 1};
  base::Color shorts = {0.96f, 0.96f, 0.96f, 1};
  base::Color socks = shirt;
  base::Color boots = {0.1f, 0.1f, 0.12f, 1};
  base::Color gloves = {0, 0, 0, 0};  // none

  base::Color skin = {0.85f, 0.64f, 0.5f, 1};
  base::Color hair = {0.16f, 0.11f, 0.08f, 1};
  base::Color eyes = {0.24f, 0.15f, 0.09f, 1};
  std::string hairStyle = "Short";  // of PlayerFigures
  struct Beard {
    float reach = 0;    // from a moustache, 0.1, over one around the mouth, 0.45, to a full one, 1
    float density = 0;  // stubble has little
  } beard = {};
  float breadth = 0;  // from -1, slender, to 1
};

// The figure of a player in a scene. Far from the camera it has few triangles.
//
//   PlayerModel player(look, &stadium);
//   player.Pose(frame.pose.boneLocalRotations, frame.pose.bonePositions.pelvis);
class PlayerModel {
 public:
  explicit PlayerModel(const PlayerLook& look, platform::SceneNode* parent = nullptr);

  platform::SceneNode& Node() const { return *node; }  // at his feet, facing +z
  platform::SceneNode& Bone(PlayerSkeleton::Bone bone) const { return *bones[bone]; }
  platform::SceneNode& Body() const { return *body; }  // what he wears: its renderer's "_Overlay" is printed on it

  // Nearer to a camera than that, in metres, he is seen through: at half of it, nothing is left of him.
  void SetClearsWithin(float distance) const;
  float ClearsWithin() const;

  void Pose(std::span<const Quaternion> localRotations, Vector3 pelvis);

 private:
  class Nearness;

  std::shared_ptr<const PlayerFigures> figures = PlayerFigures::Shipped();
  platform::SceneNode* node;
  platform::SceneNode* body;
  Nearness* nearness;
  std::array<platform::SceneNode*, PlayerSkeleton::BoneCount> bones;
};

}  // namespace football
