#pragma once

#include "backend/game/Requests.h"

namespace backend {

// Quests of that kind come so much closer to their targets.
void AdvanceQuests(const Turn& turn, std::string_view descriptionKey, int32_t steps = 1);

// New quests where a day or a week is over, and the featured players whom the user has got since the last time.
void RefreshQuests(const Turn& turn);

}  // namespace backend
