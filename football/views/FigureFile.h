#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "base/math/Color.h"
#include "base/math/Vector.h"

namespace football {

// A part of a player's figure as it is shipped: triangles hung on the bones of PlayerSkeleton while he stands upright.
struct FigurePart {
  struct Vertex {
    base::Vector3 position;
    base::Vector3 normal;
    base::Vector2 uv;      // on the kit
    base::Vector2 face;    // on the picture of faces
    base::Vector4 matter;  // how much of it is kit, skin, hair, and paint
    base::Color color;  // of the paint; darker where less light reaches it. Alpha: how much a stout man has more of it
    std::array<uint8_t, 4> bones = {};
    std::array<float, 4> weights = {};
  };
  std::string name;
  std::vector<Vertex> vertices;
  std::vector<int32_t> triangles;
};

std::vector<std::byte> WriteFigures(std::span<const FigurePart> parts);
std::vector<FigurePart> ReadFigures(std::span<const std::byte> file);  // throws when it is damaged

}  // namespace football
