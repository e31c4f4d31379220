#pragma once

#include <bit>
#include <cstdint>
#include <optional>
#include <string>

#include "base/math/Scalar.h"

// Comparisons by representable steps, as base::Approximately makes them.
namespace core {

using base::Approximately;
using base::LessOrApprox;

constexpr bool GreaterOrApprox(float a, float b) { return a > b || Approximately(a, b); }

// Two absent numbers are equal.
constexpr bool Approximately(std::optional<float> a, std::optional<float> b) {
  return a && b ? Approximately(*a, *b) : a.has_value() == b.has_value();
}

// Zero and the two smallest numbers above it.
constexpr bool IsZero(float value) { return std::bit_cast<uint32_t>(value == 0 ? 0.0f : value) < 3; }

// At most 2 to the power of `maxDeltaBits` steps apart.
constexpr bool AlmostEqualTwosComplement(float a, float b, int maxDeltaBits) {
  const auto pattern = [](float value) { return int64_t(std::bit_cast<uint32_t>(value == 0 ? 0.0f : value)); };
  const int64_t steps = pattern(a) - pattern(b);
  return (steps < 0 ? -steps : steps) <= int32_t(1u << (maxDeltaBits & 31));
}

// For texts that are made every frame: they are short enough to need no memory of their own.
inline std::string ToStringLookup(int32_t value) { return std::to_string(value); }

constexpr float InchsToMillimeters(float inches) { return inches * 25.4f; }
constexpr float MillimetersToInch(float millimeters) { return millimeters * 0.03937008f; }

}  // namespace core
