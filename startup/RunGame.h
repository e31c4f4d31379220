#pragma once

#include <memory>

#include "base/Callback.h"

namespace startup {

// What a program adds to the game: made at each of its starts, gone before its end.
using Companion = base::Callback<std::shared_ptr<void>()>;

// Plays the game as its command line says, until it ends, and gives the program's exit code.
int RunGame(int count, char** words, const Companion& companion = nullptr);

}  // namespace startup
