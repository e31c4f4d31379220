#pragma once

#include <span>

#include "model/squad/PlayerDataWrapper.h"

namespace model {

// Who of these players should play where: one for each position, null where there are too few.
//
// Whoever plays on his own position goes first, the gaps take the most suitable of the others, and at last a place goes
// to whoever is better there without being needed elsewhere. Players who can't play are used only when nobody else is
// left. Of equal ones the first of the list plays.
PlayerList FindBestTeam(const PlayerList& players, std::span<const Communication::PositionOnPitch> positions);

}  // namespace model
