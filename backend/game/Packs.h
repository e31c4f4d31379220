#pragma once

#include "backend/game/AccountStore.h"

namespace backend {

// Which of the user's packs wait for their time, for goals or for him.
void AdvancePacks(Account& account, int64_t now);

}  // namespace backend
