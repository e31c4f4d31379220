#include "football/behaviours/InterceptBehaviour.h"

namespace football {

void InterceptBehaviour::HandleIntercept(PlayerCommandQueue&) {}

std::pair<bool, std::shared_ptr<IKickData>> InterceptBehaviour::TryGetInterceptionTarget() { return {false, nullptr}; }

}  // namespace football
