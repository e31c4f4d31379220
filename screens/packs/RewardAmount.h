#pragma once

#include <string>

namespace screens {

// How rewards write what they bring: "+1500", "-5", "0".
inline std::string RewardAmount(int64_t amount) { return (amount > 0 ? "+" : "") + std::to_string(amount); }

}  // namespace screens
