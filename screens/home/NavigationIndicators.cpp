/*
 * Works out the badge of a tab from the models each time it is asked. An empty IndicatorData has
 * the value -1, which hides the badge. The squad's strategy also remembers its last counts, to
 * notice news.
 */
#include "screens/home/NavigationIndicators.h"

#include "model/market/AuctionsModel.h"
#include "model/shop/SponsorsModel.h"
#include "model/squad/SquadModel.h"
#include "model/training/TrainingModel.h"
#include "model/user/UserModel.h"

namespace screens {

IndicatorData ShopNavigationIndicatorStrategy::GetIndicatorData() {
  const auto deal = model::SponsorsModel::Instance().ActiveDeal();
  // Having no deal at all counts as unclaimed too, and gives 1.
  return deal && deal->hasClaimedRewardToday ? IndicatorData{} : IndicatorData{1, IndicatorType::Good};
}

IndicatorData TransfersNavigationIndicatorStrategy::GetIndicatorData() {
  const auto& user = model::UserModel::Instance();
  const auto auctions = model::AuctionsModel::Instance().AuctionsData();
  if (!auctions || !user.Data() || !user.IsFeatureUnlocked(Communication::NewFeatureType::TransferCenterFeature))
    return {};
  // Sales win over failures: 2 sold and 3 unsold give a green 2.
  if (auctions->successfulSalesCount > 0) return {auctions->successfulSalesCount, IndicatorType::Good};
  if (auctions->failedSalesCount > 0) return {auctions->failedSalesCount, IndicatorType::Error};
  return {};
}

IndicatorData SquadNavigationIndicatorStrategy::GetIndicatorData() {
  using enum PlayerIndicatorType;
  auto& squad = model::SquadModel::Instance();
  if (!squad.Data()) return {};
  const int32_t withoutContract = squad.NumberOfPlayerWithoutContract();
  const int32_t tired = squad.NumberOfTiredPlayers();
  const int32_t misplaced = squad.NumberOfPlayersOnWrongPosition();
  const int32_t better = squad.NumberOfBetterPlayersOnBench();
  const int32_t trainable = squad.NumberOfLevelUpPlayers();
  const int32_t fresh = squad.NumberOfNewPlayers();
  const auto& training = model::TrainingModel::Instance();
  // Training is asked only once its data is there; until then it counts as not full.
  const bool isTrainingFull = training.Data() && training.IdleTrainingInformation().IsFull();

  indicatorCountData = {{NoContract, withoutContract}, {Tired, tired},
                        {WrongPosition, misplaced},    {BetterPlayer, better},
                        {CanBeTrained, trainable},     {NewPlayer, fresh}};
  // Without the zeros, an empty list means that there is nothing to tell.
  std::erase_if(indicatorCountData, [](const PlayerIndicatorCount& each) { return each.count <= 0; });
  // Going from 2 tired players to 1 is news as well, but going to none is not. The flag is only
  // raised here, never lowered.
  if (indicatorCountData != previousIndicatorCountData && !indicatorCountData.empty()) shouldShowIndicators = true;
  previousIndicatorCountData = indicatorCountData;

  // The kinds are added up, so a player who is both tired and misplaced can count twice. Problems
  // hide chances: 1 tired and 4 new players give a red 1.
  if (const int32_t problems = withoutContract + tired + misplaced) return {problems, IndicatorType::Error};
  // A full training adds 1 here, though the list above has no entry for it.
  if (const int32_t chances = better + trainable + fresh + isTrainingFull) return {chances, IndicatorType::Good};
  return {};
}

}  // namespace screens
