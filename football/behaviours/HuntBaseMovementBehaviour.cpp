#include "football/behaviours/HuntBaseMovementBehaviour.h"

namespace football {

bool HuntBaseMovementBehaviour::TryMovement(const InputVelocity&, PlayerCommand& command, bool) {
  command = PlayerCommand::New(MatchContext());
  return false;
}

}  // namespace football
