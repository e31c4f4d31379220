#pragma once

#include <cstdint>

#include "base/math/Vector.h"

namespace football {

// Where each part of a player's figure finds its colours in his picture: the shirt goes round the trunk in its upper
// rows, all others have one colour each in a strip below.
struct PictureArea {
  enum class Name : int32_t { Shirt, Sleeves, Shorts, Socks, Boots, Hands, Skin, Hair, Count };

  static constexpr int32_t Width = 512;
  static constexpr int32_t ShirtHeight = 240;
  static constexpr int32_t Height = 256;
  static constexpr float StripShare = float(Height - ShirtHeight) / float(Height);

  constexpr PictureArea(Name name) : name(name) {}

  // `around` goes from the front over his left side to the front again, `up` from the lower end to the upper.
  constexpr base::Vector2 At(float around, float up) const {
    if (name == Name::Shirt) return {around, StripShare * 1.1f + (1 - 1.15f * StripShare) * up};
    return {(float(name) + 0.5f) / float(Name::Count), StripShare / 2};
  }

  Name name;
};

}  // namespace football
