#include "football/behaviours/SetPieceControllers.h"

namespace football {

void CornerKickController::RequestCommand(PlayerCommandQueue& queue) { queue.Add(CreateIdleStateCommand()); }

void FreeKickController::RequestCommand(PlayerCommandQueue& queue) { queue.Add(CreateIdleStateCommand()); }

}  // namespace football
