#include "football/decisions/DribbleAction.h"

namespace football {

bool DribbleAction::TryContinue(const PlayerCommand&, PlayerActionContext&) { return true; }

bool DribbleAction::CanBeInterrupted(const PlayerCommand&, const PlayerAction&, PlayerActionContext&) { return true; }

bool DribbleAction::TryEnter(const PlayerCommand&, const PlayerAction&, PlayerActionContext&) { return false; }

void DribbleAction::OnLeave(const PlayerCommand&, const PlayerAction&, PlayerActionContext&) {}

}  // namespace football
