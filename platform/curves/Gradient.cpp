/*
 * Gives the colour of a gradient at a time. Colour and opacity have separate lists of keys with
 * times of their own, so Evaluate looks up each by itself through Around and joins the results.
 * Around goes through the keys from the front and expects them in order of time.
 */
#include "platform/curves/Gradient.h"

#include "base/Describe.h"
#include "base/math/Scalar.h"

namespace platform {
namespace {

// The keys on both sides of a time, and how far it is between them.
template <class Key>
struct Span {
  // Refers to keys in the gradient's own list, so it mustn't outlive that.
  const Key& from;
  const Key& to;
  float t;
};

// Needs at least one key, which Evaluate checks before.
template <class Key>
Span<Key> Around(const std::vector<Key>& keys, float time, Gradient::Mode mode) {
  size_t next = 0;
  while (next + 1 < keys.size() && keys[next].time < time) ++next;
  const Key& to = keys[next];
  // Outside the keys the nearest one counts alone. Fixed takes the later key: with keys at 0 and
  // 1, a time of 0.3 gives the one at 1.
  if (next == 0 || time >= to.time || mode == Gradient::Mode::Fixed) return {to, to, 0};
  // Between keys at 0.2 and 0.6, a time of 0.3 gives t = 0.25.
  return {keys[next - 1], to, base::InverseLerp(keys[next - 1].time, to.time, time)};
}

}  // namespace

base::Color Gradient::Evaluate(float time) const {
  base::Color result = {1, 1, 1, 1};
  if (!colors.empty()) {
    const auto [from, to, t] = Around(colors, time, mode);
    result = base::Lerp(from.color, to.color, t);
  }
  // Opacity comes from the alpha keys alone: whatever alpha the colour keys hold is dropped, and
  // without alpha keys the result is opaque.
  result.a = 1;
  if (!alphas.empty()) {
    const auto [from, to, t] = Around(alphas, time, mode);
    result.a = base::Lerp(from.alpha, to.alpha, t);
  }
  return result;
}

void Describe(base::Description<Gradient::ColorKey>& type) {
  type.Name("GradientColor").Field<&Gradient::ColorKey::color>("color").Field<&Gradient::ColorKey::time>("time");
}
void Describe(base::Description<Gradient::AlphaKey>& type) {
  type.Name("GradientAlpha").Field<&Gradient::AlphaKey::alpha>("alpha").Field<&Gradient::AlphaKey::time>("time");
}
void Describe(base::Description<Gradient>& type) {
  type.Name("Gradient").Field<&Gradient::colors>("colors").Field<&Gradient::alphas>("alphas");
  type.Field<&Gradient::mode>("mode");
}

}  // namespace platform
