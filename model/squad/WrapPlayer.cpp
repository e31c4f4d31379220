/*
 * Turns a player from the server into a PlayerDataWrapper and adds the weekly buff as a rating
 * modifier if his nationality or age fits.
 */
#include "model/squad/WrapPlayer.h"

#include "core/helpers/ListExtensions.h"
#include "model/buffs/WeeklyBuffsModel.h"
#include "model/training/TrainingModel.h"

namespace model {
namespace {

bool IsBuffedThisWeek(const PlayerDataWrapper& player) {
  const auto& buffs = WeeklyBuffsModel::Instance();
  switch (buffs.ActiveBuffType()) {
    case Communication::BuffType::BUFF_NATIONALITY:
      return core::IndexOf(buffs.BuffedNationalityIds(), player.nationalityId) >= 0;
    // Both limits count: with 18 to 21, players of 18 and 21 are buffed and one of 22 isn't.
    case Communication::BuffType::BUFF_AGE: return player.age >= buffs.AgeMinimum() && player.age <= buffs.AgeMaximum();
    default: return false;
  }
}

}  // namespace

void AddBuffOfTheWeek(PlayerDataWrapper& player) {
  // Appends without looking for an earlier buff, so a second call for the same wrapper adds a
  // second one.
  if (IsBuffedThisWeek(player))
    player.ovrModifierData.push_back(
        {Communication::PlayerModifierType::Buffed, WeeklyBuffsModel::Instance().BuffValue()});
}

std::shared_ptr<PlayerDataWrapper> WrapPlayer(const std::shared_ptr<Communication::PlayerData>& player) {
  if (!player) return nullptr;
  const TrainingModel& training = TrainingModel::Instance();
  const auto wrapped = std::make_shared<PlayerDataWrapper>(
      *player, training.HasGameSettings() ? &training.GameSettings().training : nullptr);
  AddBuffOfTheWeek(*wrapped);
  return wrapped;
}

}  // namespace model
