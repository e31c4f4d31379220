#pragma once

#include <map>
#include <memory>
#include <string>

#include "platform/render/Mesh.h"

namespace football {

// The meshes of all players, moved by the 28 bones of PlayerSkeleton. They are shared by all figures: what makes a
// person of one are his PlayerLook and the hair that he has.
class PlayerFigures {
 public:
  // Those that the game ships with, read when somebody first asks while nobody holds them.
  static std::shared_ptr<const PlayerFigures> Shipped();

  std::shared_ptr<platform::Mesh> Near(const std::string& hairStyle) const;  // throws for an unknown one; "" is bald
  const std::shared_ptr<platform::Mesh>& Far() const { return far; }
  const std::shared_ptr<platform::Mesh>& Shadow(int32_t count) const;  // for GroundShadow, from 1 to 4

 private:
  std::map<std::string, std::shared_ptr<platform::Mesh>, std::less<>> near;
  std::shared_ptr<platform::Mesh> far;
  std::array<std::shared_ptr<platform::Mesh>, 4> shadows;
};

}  // namespace football
