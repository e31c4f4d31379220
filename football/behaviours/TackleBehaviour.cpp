#include "football/behaviours/TackleBehaviour.h"

namespace football {

void TackleBehaviour::HandleTackle(PlayerCommandQueue&) {}

void TackleBehaviour::HandleTackle(PlayerCommandQueue&, bool, float, TackleOutcome) {}

}  // namespace football
