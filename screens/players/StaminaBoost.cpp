#include "screens/players/StaminaBoost.h"

#include "model/squad/SquadModel.h"
#include "model/wallet/WalletModel.h"

namespace screens {

using Communication::CurrencyType;
using model::WalletModel;

StaminaBoost StaminaBoost::For(const model::PlayerDataWrapper& player) {
  const auto rules = model::SquadModel::Instance().StaminaInfo();
  return {player.currentStamina, rules ? rules->BoosterRestingPercent() : 0,
          WalletModel::Instance().StaminaBoosterCurrency().AmountWithReservations()};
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
