#pragma once

#include "backend/game/Requests.h"

namespace backend {

// Quests of that kind come one step closer to their targets, and the user hears of it.
void AdvanceQuests(const Turn& turn, std::string_view descriptionKey);

}  // namespace backend
