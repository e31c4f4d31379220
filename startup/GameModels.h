#pragma once

#include "model/state/UserStateModel.h"

namespace startup {

// The models of the logged-in user, in the order in which they are filled, ticked and cleared. Those that look at
// others while they are filled stand behind them.
std::vector<model::IGameModel*> GameModels();

// Whether the user has seen all that the game shows its beginners.
bool IsTutorialFinished();

}  // namespace startup
