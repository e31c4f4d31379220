/*
 * Makes two methods of the training model callable as commands under "TrainingModel"; the second
 * takes three named parameters.
 */
#include "core/commands/Commands.h"
#include "model/training/TrainingModel.h"

namespace model {

void RegisterTrainingTypes() {
  core::RegisterCommands("TrainingModel",
                         {{"FillIdleTrainingBar", &TrainingModel::FillIdleTrainingBar},
                          {"AddSpecificTxpCard", &TrainingModel::AddSpecificTxpCard, {"type", "amount", "cards"}}});
}

}  // namespace model
