#pragma once

#include "football/animation/DravelFootballerStateMachineContext.h"
#include "football/animation/FootballerParameters.h"

namespace football {

struct DravelFootballerTransitionDescriptor;

// How fast a clip plays for a player of these statistics, against how it was made.
float GetStretchFactorForNode(const FootballerAnimationNode& node, const PlayerStatsModel& stats);

// Begins the descriptor's clip in a layer whose transition has begun. In the base layer it starts where the player's
// stride goes on, at his own speed, accelerates from the speed that he has, and turns to the facing that he wants.
void TransitionToNode(DravelFootballerStateMachineContext& context,
                      const DravelFootballerTransitionDescriptor& descriptor,
                      const DravelFootballerStateMachineParameters& parameters);
// The same on another layer, which plays the clip as it is.
void TransitionToNode(DravelFootballerStateMachineContext::Layer& layer,
                      const DravelFootballerTransitionDescriptor& descriptor);

}  // namespace football
