#include "football/decisions/MoveToPointMovementAction.h"

namespace football {

bool MoveToPointMovementAction::TryContinue(const PlayerCommand&, PlayerActionContext&) { return true; }

bool MoveToPointMovementAction::CanBeInterrupted(const PlayerCommand&, const PlayerAction&, PlayerActionContext&) {
  return true;
}

bool MoveToPointMovementAction::TryEnter(const PlayerCommand&, const PlayerAction&, PlayerActionContext&) {
  return false;
}

void MoveToPointMovementAction::OnLeave(const PlayerCommand&, const PlayerAction&, PlayerActionContext&) {}

}  // namespace football
