#pragma once

#include <map>
#include <memory>
#include <string>

#include "football/views/FigureFile.h"
#include "platform/render/Mesh.h"

namespace football {

// The meshes of all players, moved by the 28 bones of PlayerSkeleton. They are shared by all figures: what makes a
// person of one are his PlayerLook and the hair that he has.
class PlayerFigures {
 public:
  // Those that the game ships with, read when somebody first asks while nobody holds them.
  static std::shared_ptr<const PlayerFigures> Shipped();

  // With that hair; "" is bald. They throw for an unknown one. A mesh is put together when somebody first has it.
  std::shared_ptr<platform::Mesh> Near(const std::string& hairStyle) const { return Join("Body", "Hair ", hairStyle); }
  std::shared_ptr<platform::Mesh> Far(const std::string& hairStyle) const {
    return Join("Far", "Far hair ", hairStyle);
  }
  const std::shared_ptr<platform::Mesh>& Shadow(int32_t count) const;  // for GroundShadow, from 1 to 4

 private:
  std::shared_ptr<platform::Mesh> Join(const char* body, const char* hair, const std::string& hairStyle) const;

  std::vector<FigurePart> parts;
  mutable std::map<std::string, std::shared_ptr<platform::Mesh>> joined;
  std::array<std::shared_ptr<platform::Mesh>, 4> shadows;
};

}  // namespace football
