#include "football/behaviours/DribbleBehaviour.h"

namespace football {

void DribbleBehaviour::HandleDribble(PlayerCommandQueue&) {}

void DribbleBehaviour::AddDribbleCommand(PlayerCommandQueue&, const InputVelocity&) {}

std::shared_ptr<DribbleOption> DribbleBehaviour::CreateDribbleOptionFromMovement(Player&, const PlayerCommand&, bool) {
  return nullptr;
}

}  // namespace football
