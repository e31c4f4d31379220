#include "screens/players/StaminaBoost.h"

#include "model/squad/SquadModel.h"
#include "model/wallet/WalletModel.h"

namespace screens {

using Communication::CurrencyType;
using model::WalletModel;

StaminaBoost StaminaBoost::For(const model::PlayerDataWrapper& player) {
  const int64_t boosters = WalletModel::Instance().StaminaBoosterCurrency().AmountWithReservations();
  const auto rules = model::SquadModel::Instance().StaminaInfo();
  if (!rules) return {player.currentStamina, 0, boosters, 0};
  return {player.currentStamina, rules->BoosterRestingPercent(), boosters, rules->BoosterToTokenConversionRate()};
}

void StaminaBoost::Follow(const model::PlayerDataWrapper& player) {
  const int32_t wanted = steps;
  *this = For(player);
  while (steps < wanted && CanAdd()) Add();
}

bool StaminaBoost::Buy(const model::PlayerDataWrapper& player, base::Callback<void(bool)> callback) const {
  auto& wallet = WalletModel::Instance();
  if (!wallet.CanAfford(CurrencyType::StaminaBooster, Boosters()) ||
      !wallet.CanAfford(CurrencyType::Hard, Tokens(), true))
    return false;
  model::SquadModel::Instance().RestNowPlayer(player, Boosters(), Tokens(), std::move(callback));
  return true;
}

}  // namespace screens
