#pragma once

#include "match/highlight/VeskPlayerController.h"

// What several intent commands let their player do when he has nothing better to do.
namespace match::CommandHelpers {

// Runs with the ball if he has it, or else as his team plays.
void AddDefaultMovement(VeskPlayerController& controller, football::PlayerCommandQueue& commandQueue);
void AddDefaultGoalkeeperMovement(VeskPlayerController& controller, football::PlayerCommandQueue& commandQueue);

// Where the goalkeeper stands between his goal and the ball: the farther out, the more from the side it comes.
Vector3 CalculateDesiredPosition(const VeskPlayerController& controller);

// Whom a pass was for, or who was to cut it off, waits in vain: it is over, and the ball rolls free.
bool HasMissedTheBall(const VeskPlayerController& controller);

}  // namespace match::CommandHelpers
