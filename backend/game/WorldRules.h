#pragma once

#include "backend/game/AccountStore.h"

namespace backend {

// An account that an older game has written gets today's prices, milestones, requirements and offers. All that the user
// has reached, claimed and bought stays his. A season keeps the rules with which it began.
void TakeTodaysRules(Account& account);

}  // namespace backend
