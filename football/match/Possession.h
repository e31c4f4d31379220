#pragma once

#include "football/match/PlayerId.h"

namespace football {

// Whom the teams see on the ball: the player who has it, or who will have it next. The AI decides it in each tick;
// players without AI are never seen so.
struct Possession {
  PlayerId designatedPlayer;
  std::array<PlayerId, 2> designatedPlayerOfTeam;
  std::array<bool, 2> teamHasPossession = {};

  void VisitFields(StateFields& fields);
};

}  // namespace football
