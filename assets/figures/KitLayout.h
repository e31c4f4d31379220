#pragma once

#include "base/math/Vector.h"

// Where each part of a kit lies on its picture of 512 pixels, from the lower left corner. Names, numbers and emblems
// are printed there by PlayerJerseyConfig, so the two fit together: the front of the shirt stands on its head.
namespace figures::kit {

struct Area {
  float x, y, width, height;

  constexpr base::Vector2 At(float across, float up) const {
    return {(x + across * width) / 512, (y + up * height) / 512};
  }
};

constexpr Area Front = {21, 14, 236, 244};
constexpr Area Back = {251, 260, 236, 246};
constexpr Area LeftShorts = {6, 264, 228, 112};
constexpr Area RightShorts = {280, 4, 228, 112};
constexpr Area LeftSleeve = {6, 392, 112, 112};
constexpr Area RightSleeve = {124, 392, 112, 112};
constexpr Area Socks = {264, 126, 108, 124};
constexpr Area Boots = {378, 126, 66, 58};
constexpr Area Gloves = {378, 190, 66, 60};
constexpr Area Collar = {450, 126, 54, 124};

}  // namespace figures::kit
