#pragma once

#include "base/Callback.h"

#include <cstdint>

namespace screens {

// What it costs to rest all players on the pitch. Tokens pay for the boosters that the user hasn't got.
struct SquadRest {
  int32_t total = 0;  // in boosters
  int32_t boosters = 0, tokens = 0;

  static SquadRest Now();

  bool IsEnough() const { return boosters == total; }
  // Unless something is missing; then the user is told, and false comes at once. The callback hears how it ended.
  bool Buy(base::Callback<void(bool)> callback) const;
};

}  // namespace screens
