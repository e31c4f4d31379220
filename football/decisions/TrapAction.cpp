#include "football/decisions/TrapAction.h"

namespace football {

bool TrapAction::TryContinue(const PlayerCommand&, PlayerActionContext&) { return true; }

bool TrapAction::CanBeInterrupted(const PlayerCommand&, const PlayerAction&, PlayerActionContext&) { return true; }

bool TrapAction::TryEnter(const PlayerCommand&, const PlayerAction&, PlayerActionContext&) { return false; }

void TrapAction::OnLeave(const PlayerCommand&, const PlayerAction&, PlayerActionContext&) {}

}  // namespace football
