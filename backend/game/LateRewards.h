#pragma once

#include <cstdint>
#include <optional>

#include "backend/game/Requests.h"
#include "core/json/JsonData.h"

namespace backend {

// While one lives, the user is given what he has won and didn't claim in time. He is told of it later.
class LateRewards {
 public:
  explicit LateRewards(const Turn& turn);  // which must outlive it
  ~LateRewards();
  LateRewards(const LateRewards&) = delete;

 private:
  const Turn& turn;
  const int64_t money, tokens;  // before
};

// Tells him once what came so, and never twice a day.
std::optional<core::JsonData> TakeMailOfLateRewards(const Turn& turn);

}  // namespace backend
