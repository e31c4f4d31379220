#include "football/decisions/TackleAction.h"

namespace football {

bool TackleAction::TryContinue(const PlayerCommand&, PlayerActionContext&) { return true; }

bool TackleAction::CanBeInterrupted(const PlayerCommand&, const PlayerAction&, PlayerActionContext&) { return true; }

bool TackleAction::TryEnter(const PlayerCommand&, const PlayerAction&, PlayerActionContext&) { return false; }

void TackleAction::OnLeave(const PlayerCommand&, const PlayerAction&, PlayerActionContext&) {}

}  // namespace football
