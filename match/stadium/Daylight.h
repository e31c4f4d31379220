#pragma once

#include "base/math/Color.h"
#include "base/math/Vector.h"

namespace match {

enum class Daytime { Afternoon, Evening };

// What lights a match: a warm sun and a cool sky, or the four floodlights of an evening.
struct Daylight {
  struct Lamp {
    base::Vector3 towards;  // from the pitch
    base::Color color;
    float intensity = 1;
  };
  Lamp lamps[4];
  base::Color sky;     // what comes from above, without direction
  base::Color ground;  // and from below
  base::Color horizon;
  base::Color zenith;
  float shadow;  // how dark it is in the shadow of a lamp
  int32_t shadowCount;
  float boards;  // how much boards shine by themselves
  float stands;  // how much of the light reaches the stands

  static const Daylight& At(Daytime time);
};

}  // namespace match
