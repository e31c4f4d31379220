#include "core/commands/Commands.h"
#include "model/tutorials/TutorialModel.h"

namespace model {

void RegisterTutorialsTypes() {
  core::RegisterCommands("TutorialModel", {{"FinishTutorial", &TutorialModel::FinishTutorial, {"type"}},
                                           {"ResetFinishedTutorial", &TutorialModel::ResetFinishedTutorial, {"type"}}});
}

}  // namespace model
