#include "football/decisions/PassAction.h"

namespace football {

void PassAction::StartPassing(const std::shared_ptr<PassData>&) {}

bool PassAction::TryContinue(const PlayerCommand&, PlayerActionContext&) { return true; }

bool PassAction::CanBeInterrupted(const PlayerCommand&, const PlayerAction&, PlayerActionContext&) { return true; }

bool PassAction::TryEnter(const PlayerCommand&, const PlayerAction&, PlayerActionContext&) { return false; }

void PassAction::OnLeave(const PlayerCommand&, const PlayerAction&, PlayerActionContext&) {}

}  // namespace football
