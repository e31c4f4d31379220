/*
 * Works out what a full rest of the players on the pitch costs in boosters and tokens, and starts
 * that rest if the wallet can pay for both.
 */
#include "screens/squad/SquadRest.h"

#include <cmath>

#include "model/squad/SquadModel.h"
#include "model/wallet/WalletModel.h"

namespace screens {

using Communication::CurrencyType;
using model::SquadModel;
using model::WalletModel;

SquadRest SquadRest::Now() {
  const auto& squad = SquadModel::Instance();
  const int32_t total = squad.GetPriceForFullRestingPlayersOnPitch();
  const int64_t owned = WalletModel::Instance().StaminaBoosterCurrency().AmountWithReservations();
  // Compared in 64 bits, so that a large balance is cut down to the total before it is narrowed.
  const auto boosters = int32_t(std::min<int64_t>(total, owned));
  const auto rules = squad.StaminaInfo();
  const float tokensForBooster = rules ? rules->BoosterToTokenConversionRate() : 0;
  // Rounded up, so a fraction costs a whole token: 3 missing boosters at a rate of 1.5 make 4.5,
  // thus 5 tokens. Without rules the rate is 0 and the tokens are 0 too.
  return {total, boosters, int32_t(std::ceil(tokensForBooster * float(total - boosters)))};
}

bool SquadRest::Buy(base::Callback<void(bool)> callback) const {
  auto& wallet = WalletModel::Instance();
  // On false the callback is never called, so the caller has to act on the return value.
  if (!wallet.CanAfford(CurrencyType::StaminaBooster, boosters) || !wallet.CanAfford(CurrencyType::Hard, tokens, true))
    return false;
  SquadModel::Instance().RestNowPlayersOnPitch(true, std::move(callback));
  return true;
}

}  // namespace screens
