#include "startup/GameModels.h"

namespace startup {

std::vector<model::IGameModel*> GameModels() { return {}; }

bool IsTutorialFinished() {
  const auto& login = model::UserStateModel::Instance().LastLoginResponse();
  return login && (!login->tutorialsProgress || login->tutorialsProgress->nonCompletedSteps.empty());
}

}  // namespace startup
