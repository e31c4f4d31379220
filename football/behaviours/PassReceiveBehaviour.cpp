#include "football/behaviours/PassReceiveBehaviour.h"

namespace football {

void PassReceiveBehaviour::HandleTrap(PlayerCommandQueue&) {}

}  // namespace football
