#pragma once

#include <span>

#include "model/squad/PlayerDataWrapper.h"

namespace model {

// Who of these players should play where: one for each position, null where there are too few.
//
// Together they have the highest rating that there is on the pitch. Players who can't play are used only when nobody
// else is left.
PlayerList FindBestTeam(const PlayerList& players, std::span<const Communication::PositionOnPitch> positions);

}  // namespace model
