#pragma once

#include <cstdint>
#include <span>

namespace match {

struct ProbabilityUtil {
  // Draws an index, each as likely as its weight is heavy; -1 where no weight is positive.
  static int32_t RoleDice(std::span<const float> probabilities);
};

}  // namespace match
