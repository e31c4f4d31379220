#include "model/squad/WrapPlayer.h"

#include "model/training/TrainingModel.h"

namespace model {

std::shared_ptr<PlayerDataWrapper> WrapPlayer(const std::shared_ptr<Communication::PlayerData>& player) {
  if (!player) return nullptr;
  const TrainingModel& training = TrainingModel::Instance();
  return std::make_shared<PlayerDataWrapper>(*player,
                                             training.HasGameSettings() ? &training.GameSettings().training : nullptr);
}

}  // namespace model
