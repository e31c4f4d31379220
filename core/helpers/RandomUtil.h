#pragma once

#include <cstdint>

namespace core {

// Draws from a generator of its own, which repeats its sequence from the same seed.
class Random {
 public:
  explicit Random(uint64_t seed) : state(seed) {}

  int32_t NextInt(int32_t minimum, int32_t maximum);  // below the maximum, but the minimum where they are equal
  double NextDouble();                                // in [0, 1)
  bool NextBool() { return NextDouble() < 0.5; }
  float NextFloat() { return float(NextDouble()); }  // in [0, 1]
  float NextFloat(float minimum, float maximum) { return minimum + (maximum - minimum) * NextFloat(); }

 private:
  uint64_t Next();

  uint64_t state;
};

// The same draws from a generator of each thread, which nobody seeds but those who want to see the same again.
class RandomUtil {
 public:
  static void Seed(uint64_t seed) { Shared() = Random(seed); }
  static int32_t GetRandomInt(int32_t minimum, int32_t maximum) { return Shared().NextInt(minimum, maximum); }
  static bool GetRandomBool() { return Shared().NextBool(); }
  static float GetRandomFloat() { return Shared().NextFloat(); }
  static float GetRandomFloat(float minimum, float maximum) { return Shared().NextFloat(minimum, maximum); }

 private:
  static Random& Shared();
};

}  // namespace core
