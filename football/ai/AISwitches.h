#pragma once

#include <cstdint>

namespace football {

// What the game may switch off or thin out, also while a match runs, for slow phones and for developers.
struct AISwitches {
  int32_t strategyInputRecalculationFrames = 0;  // players plan in every so many ticks only; 0 is each tick
  int32_t tickCountBetweenRequestCommand = 0;    // the same for all that they decide
  bool enableShooting = true;
  bool enablePassing = true;
  bool useOptimizedTick = false;  // players' clips are ticked without checks
};

}  // namespace football
