#pragma once

#include <cstdint>

namespace football {

class StateFields;

// All chance of a match. Equal seeds and equal calls give equal numbers, so the order of the draws is part of every
// rule that draws: write one statement for each, as C++ may evaluate the arguments of a call in any order.
class RandomGenerator {
 public:
  explicit RandomGenerator(int32_t seed = 0) : initialSeed(uint32_t(seed)), seed(uint32_t(seed)) {}

  // Each of these draws exactly once.
  uint32_t Integer() { return seed = seed * 429493445u + 907633385u; }
  double NextDouble() { return Integer() * 0x1p-32; }  // below 1
  float Range(float min, float max) {                  // now and then max itself; min may exceed max
    const auto fraction = float(NextDouble());
    return min + (max - min) * fraction;
  }
  bool Proc(float chance) { return Range(0, 1) <= chance; }

  void VisitFields(StateFields& fields);

 private:
  uint32_t initialSeed;
  uint32_t seed;
};

}  // namespace football
