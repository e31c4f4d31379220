#pragma once

#include "base/FixedList.h"
#include "football/match/PlayerId.h"

namespace football {

class Player;

// Some of the 22 as the AI knows them. It costs no memory of the heap, so make one wherever you need it.
using PlayerList = base::FixedList<Player*, PlayersInMatch>;

}  // namespace football
