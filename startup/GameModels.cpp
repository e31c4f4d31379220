#include "startup/GameModels.h"

#include "model/languages/LanguageModel.h"
#include "model/support/HelpshiftModel.h"

namespace startup {

std::vector<model::IGameModel*> GameModels() {
  return {&model::HelpshiftModel::Instance(), &model::LanguageModel::Instance()};
}

bool IsTutorialFinished() {
  const auto& login = model::UserStateModel::Instance().LastLoginResponse();
  return login && (!login->tutorialsProgress || login->tutorialsProgress->nonCompletedSteps.empty());
}

}  // namespace startup
