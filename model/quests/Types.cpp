/*
 * Offers two static developer methods of QuestsModel as commands; only the second of them takes a
 * number.
 */
#include "core/commands/Commands.h"
#include "model/quests/QuestsModel.h"

namespace model {

void RegisterQuestsTypes() {
  core::RegisterCommands("QuestsModel",
                         {{"NextQuestSequence", &QuestsModel::NextQuestSequence},
                          {"FillProgressForAllQuests", &QuestsModel::FillProgressForAllQuests, {"missing"}}});
}

}  // namespace model
