#pragma once

#include "football/animation/FootballerQueries.h"

namespace football {

// Makes the command one that only moves him, whatever it was before. Those who run need one in every tick, and so they
// use old ones again.
void BecomeMovement(DravelFootballerAnimationCommand& command, const MovementDescription& description);

}  // namespace football
