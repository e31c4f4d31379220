#include "football/behaviours/DribbleMovementBehaviour.h"

namespace football {

InputVelocity DribbleMovementBehaviour::GetBestDribbleMovement(std::optional<float>, std::optional<Vector3>) {
  return {};
}

}  // namespace football
