/*
 * Offers UserStateModel's ClearData as two commands that do the same, since the second takes its
 * flag without reading it.
 */
#include "core/commands/Commands.h"
#include "model/state/UserStateModel.h"

namespace model {
namespace {

std::string ClearData() { return UserStateModel::Instance().ClearData(); }
std::string ClearDataAndSetSkipTutorial(bool) { return ClearData(); }

}  // namespace

void RegisterStateTypes() {
  core::RegisterCommands("UserStateModel", {{"ClearData", &ClearData},
                                            {"ClearDataAndSetSkipTutorial", &ClearDataAndSetSkipTutorial, {"skip"}}});
}

}  // namespace model
