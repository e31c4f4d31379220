#pragma once

#include "football/ai/PitchZone.h"

namespace football {

class Player;
class Team;

// Rates the zones of a grid as places for a rigged move. The answer is the best zone's middle, in metres.
namespace RiggingPositioningEvaluation {

Vector3 FindAssistantPosition(const Team& team, const Player& assistant, PitchZoneGrid& grid);
// The shooter wants to be across from the assistant, but not too far.
Vector3 FindShooterPosition(const Team& team, Vector3 assistantPosition, PitchZoneGrid& grid);

// 1 at the preferred distance, and 0 from 10 m beside it on.
float EvaluateCloseness(Vector3 a, Vector3 b, float preferredDistance);

}  // namespace RiggingPositioningEvaluation

}  // namespace football
