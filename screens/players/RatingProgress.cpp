#include "screens/players/RatingProgress.h"

#include "model/training/TrainingModel.h"

namespace screens {

using model::TrainingModel;

RatingProgress RatingProgress::Of(const model::PlayerDataWrapper& player, int32_t xpGain) {
  const auto& training = TrainingModel::Instance();
  const int32_t ovr = player.OvrWithoutModifiers(), maxOvr = player.stats.maxOvr;
  const int32_t xp = player.currentTrainedXp + xpGain;

  TrainingModel::LevelUps paid = training.CanBeLeveledUp(xp, ovr, false);
  RatingProgress progress;
  progress.reachesMaximum = ovr + paid.numberOfLevelUps >= maxOvr;
  if (progress.reachesMaximum)
    paid = training.CanBeLeveledUp(training.GetRequiredPointsToReachOvr(ovr, maxOvr), ovr, false);

  progress.levelUps = progress.level = paid.numberOfLevelUps;
  progress.price = paid.softCurrencyNeeded;
  progress.ovr = ovr + paid.numberOfLevelUps;
  progress.xp = xp - paid.trainingXp;
  // Whoever stands at his maximum already gathers experience for the time when it rises.
  const bool hasNextLevel =
      !progress.reachesMaximum || (progress.levelUps == 0 && !player.IsAboutToReachMaximumMaxOvr());
  if (hasNextLevel) progress.needed = training.GetRequirementForOvr(progress.ovr + 1);

  const bool isLastLevelFull = progress.levelUps > 0 && (progress.xp == 0 || progress.needed == 0);
  if (!isLastLevelFull) return progress;
  if (progress.needed > 0) --progress.ovr;  // there is more to come
  --progress.level;
  progress.needed = training.GetRequirementForOvr(ovr + progress.levelUps);
  progress.xp += progress.needed;
  return progress;
}

}  // namespace screens
