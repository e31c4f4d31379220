#pragma once

#include "backend/game/Requests.h"
#include "wire/messages/Scenarios.h"

namespace backend {

// The eight highlights of a match, as its minutes go on. Each side attacks in half of them, unless one is much
// stronger: `lead` is by how much the user's rating is higher.
std::shared_ptr<Communication::MatchScenarios> ScenariosForMatch(const Turn& turn, bool isUserHome, int32_t lead);

}  // namespace backend
