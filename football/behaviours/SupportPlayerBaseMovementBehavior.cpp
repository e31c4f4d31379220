#include "football/behaviours/SupportPlayerBaseMovementBehavior.h"

namespace football {

void SupportPlayerBaseMovementBehavior::OnPostInitialization(FEStateCollector&) {}

bool SupportPlayerBaseMovementBehavior::TryMovement(const InputVelocity&, PlayerCommand& command, bool) {
  command = PlayerCommand::New(MatchContext());
  return false;
}

bool SupportPlayerBaseMovementBehavior::CanStart() { return false; }

bool SupportPlayerBaseMovementBehavior::ShouldStop() { return true; }

}  // namespace football
