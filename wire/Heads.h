#pragma once

#include <cstdint>

namespace Communication {

// Players are told apart by their heads, which have numbers from 1. There are pictures of so many.
constexpr int32_t HeadCount = 96;

constexpr int32_t Complexions = 6;
constexpr int32_t ComplexionOf(int32_t head) { return (head * 5 + head / 6) % Complexions; }  // the fairest is 0

}  // namespace Communication
