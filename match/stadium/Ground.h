#pragma once

#include "football/match/PitchDescription.h"
#include "platform/render/Renderer.h"

namespace match {

// How the turf is mown.
enum class PitchPattern { Stripes, Circles, Squares };

// The turf with what lies around it, and its lines. Nothing is below them: they are drawn first, and everything else
// over them.
struct Ground {
  static constexpr int32_t SortingOrder = -32;  // the lines follow, then the shadows

  static platform::MeshRenderer& AddTurf(const football::PitchDescription& pitch, PitchPattern pattern,
                                         platform::SceneNode& parent);
  static std::shared_ptr<platform::Mesh> MakeBlades();  // of grass, for cameras near the ground
  static void AddBlades(std::shared_ptr<platform::Mesh> blades, platform::SceneNode& parent);
  static void AddLines(const football::PitchDescription& pitch, platform::SceneNode& parent);
};

}  // namespace match
