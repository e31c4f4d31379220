#pragma once

#include <cstdint>

namespace model {

// The login id that the device has had last, for those who need the number.
struct LastLoginIdCache {
  static int64_t LastLoginId();       // 0 before the first login
  static void TryCacheLastLoginId();  // keeps the old one where the device has none
};

}  // namespace model
