#pragma once

#include "football/match/PlayerId.h"
#include "tools/scenarios/Predicate.h"

// How well a player's clips fit to what he does to the ball. Each of these looks at all his dribbles, traps, kicks and
// tackles, and fails for the first that shows its fault. All fail where he never touched the ball.
namespace football {

// He had to reach the ball without being shifted over the grass, with the foot where the ball was.
Predicates BallContactPredicates(PlayerId player);

// All that holds for contacts, and the ball had to leave him as his kick looks: its way, its speed, and no clip of the
// hardest shots.
Predicates PassPredicates(PlayerId passer);

}  // namespace football
