#pragma once

#include <array>
#include <memory>

#include "base/math/Color.h"
#include "football/animation/PlayerSkeleton.h"

namespace platform {
class Mesh;
class SceneNode;
class Texture;
}  // namespace platform

namespace football {

// What a player wears.
struct PlayerLook {
  base::Color shirt = {0.82f, 0.1f, 0.14f, 1};
  base::Color sleeves = shirt;
  base::Color shorts = {0.96f, 0.96f, 0.96f, 1};
  base::Color socks = shirt;
  base::Color boots = {0.1f, 0.1f, 0.12f, 1};
  base::Color numberColor = {1, 1, 1, 1};
  int32_t number = 0;  // on his back, up to 99; 0 shows none
  base::Color skin = {0.85f, 0.64f, 0.5f, 1};
  base::Color hair = {0.16f, 0.11f, 0.08f, 1};
  bool hasGloves = false;
};

// The figure of a player: one mesh that the 28 bones of PlayerSkeleton move, and a picture of what he wears.
//
//   auto mesh = MakePlayerMesh();  // for all players
//   PlayerModel player(mesh, look, &stadium);
//   player.Pose(frame.pose.boneLocalRotations, frame.pose.bonePositions.pelvis);
std::shared_ptr<platform::Mesh> MakePlayerMesh();
std::shared_ptr<platform::Texture> MakePlayerPicture(const PlayerLook& look);

class PlayerModel {
 public:
  PlayerModel(std::shared_ptr<platform::Mesh> mesh, const PlayerLook& look, platform::SceneNode* parent = nullptr);

  platform::SceneNode& Node() const { return *node; }  // at his feet, facing +z
  platform::SceneNode& Bone(PlayerSkeleton::Bone bone) const { return *bones[bone]; }

  void Pose(std::span<const Quaternion> localRotations, Vector3 pelvis);

 private:
  platform::SceneNode* node;
  std::array<platform::SceneNode*, PlayerSkeleton::BoneCount> bones;
};

}  // namespace football
