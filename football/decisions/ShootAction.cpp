#include "football/decisions/ShootAction.h"

namespace football {

bool ShootAction::TryContinue(const PlayerCommand&, PlayerActionContext&) { return true; }

bool ShootAction::CanBeInterrupted(const PlayerCommand&, const PlayerAction&, PlayerActionContext&) { return true; }

bool ShootAction::TryEnter(const PlayerCommand&, const PlayerAction&, PlayerActionContext&) { return false; }

void ShootAction::OnLeave(const PlayerCommand&, const PlayerAction&, PlayerActionContext&) {}

}  // namespace football
