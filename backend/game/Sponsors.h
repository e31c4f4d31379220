#pragma once

#include "backend/game/Requests.h"

namespace backend {

// Ends the days of the user's deal that have passed, at midnight UTC.
void AdvanceSponsor(const Turn& turn);

}  // namespace backend
