#pragma once

#include "backend/game/AccountStore.h"

namespace backend {

// Which of the user's packs wait for their time, for goals or for him.
void AdvancePacks(Account& account, int64_t now);

// Of the packs for goals, the next dearer one is better by a level each; all others have the lowest one.
void SetPackLevels(Communication::PackModelData& packs, int32_t lowest);

}  // namespace backend
