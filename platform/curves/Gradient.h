#pragma once

#include <vector>

#include "base/EnumNames.h"
#include "base/math/Color.h"

namespace base {
template <class Class>
class Description;
}

namespace platform {

// Colours over 0 to 1. Colour and opacity have keys of their own; before the first and after the last key it stays the
// same.
struct Gradient {
  enum class Mode { Blend, Fixed };  // Fixed holds each key's value up to its time

  struct ColorKey {
    base::Color color;  // without its alpha
    float time = 0;
  };
  struct AlphaKey {
    float alpha = 1;
    float time = 0;
  };

  std::vector<ColorKey> colors;  // by time
  std::vector<AlphaKey> alphas;
  Mode mode = Mode::Blend;

  base::Color Evaluate(float time) const;  // white and opaque without keys
};

constexpr auto EnumNames(Gradient::Mode) {
  return std::to_array<base::EnumName<Gradient::Mode>>(
      {{Gradient::Mode::Blend, "Blend"}, {Gradient::Mode::Fixed, "Fixed"}});
}
void Describe(base::Description<Gradient::ColorKey>& type);
void Describe(base::Description<Gradient::AlphaKey>& type);
void Describe(base::Description<Gradient>& type);

}  // namespace platform
