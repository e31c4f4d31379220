#pragma once

#include "football/match/PlayerId.h"
#include "football/match/Vectors.h"

namespace football {

// How the 22 stand and move. They do so only in the collision and animation steps, so the match fills these arrays once
// a tick, and the AI and the decisions read them instead of asking each player again and again.
struct PlayerMotions {
  PerPlayer<Vector3> position = {};
  PerPlayer<Vector3> velocity = {};
  PerPlayer<Vector3> direction = {};  // the facing, of length 1
  PerPlayer<float> orientation = {};  // the same in degrees
  PerPlayer<bool> isActive = {};      // nobody plays under the other numbers, and they stand outside the pitch
};

}  // namespace football
