#pragma once

#include <cstdint>

#include "base/Type.h"

namespace core {

// Which members count: those marked base::NonPublic, the others, or all.
enum class BindingFlags : int32_t { None = 0, Public = 16, NonPublic = 32, All = 48 };

inline bool Admits(BindingFlags flags, const base::Member& member) {
  const BindingFlags wanted = member.HasMark(base::NonPublic) ? BindingFlags::NonPublic : BindingFlags::Public;
  return (int32_t(flags) & int32_t(wanted)) != 0;
}

}  // namespace core
