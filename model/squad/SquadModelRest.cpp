/*
 * Works out what rest costs and buys it. Prices come from a player's missing stamina and the rules
 * in StaminaInfo, and are 0 while there are no rules. RestNowPlayer and RestNowPlayersOnPitch both
 * end in SendRest, whose answer brings the new wallet and squad.
 */
#include <algorithm>

#include "base/Rounding.h"
#include "communication/handlers/Squad.h"
#include "core/QvLog.h"
#include "model/squad/SquadModel.h"
#include "model/squad/SquadTracking.h"
#include "model/wallet/WalletModel.h"
#include "wire/messages/Login.h"

namespace model {

namespace {

int32_t PriceOf(int32_t missingStamina, const StaminaInfoWrapper& rules) {
  // Boosters are whole, so the price is rounded up: with 45 missing and 20 restored by each, (45 +
  // 19) / 20 gives 3. Stamina above the target makes the difference negative and costs nothing.
  if (missingStamina <= 0) return 0;
  const int32_t ofBooster = rules.BoosterRestingPercent();
  if (ofBooster > 0) return (missingStamina + ofBooster - 1) / ofBooster;
  core::QvLog::Error("A stamina booster restores " + std::to_string(ofBooster), "Squad");
  return 0;
}

}  // namespace

std::optional<StaminaInfoWrapper> SquadModel::StaminaInfo() const {
  if (!data || !data->StaminaInfo()) return std::nullopt;
  return data->StaminaInfo();
}

int32_t SquadModel::GetPlayersOnThePitchAvgStamina() const {
  int32_t sum = 0, count = 0;
  for (const auto& player : PlayersOnPitch()) {
    if (!player) continue;
    sum += player->currentStamina;
    ++count;
  }
  // Empty slots are in neither number, and the division drops the fraction: 250 over 3 players
  // gives 83.
  return count > 0 ? sum / count : 0;
}

int32_t SquadModel::GetFullRestPrice(const PlayerDataWrapper& player) const {
  const auto rules = StaminaInfo();
  return rules ? PriceOf(PlayerDataWrapper::MaxStamina - player.currentStamina, *rules) : 0;
}

int32_t SquadModel::GetRestTiredPlayerPrice(const PlayerDataWrapper& player) const {
  const auto rules = StaminaInfo();
  return rules ? PriceOf(rules->MinimumStaminaToPlay() - player.currentStamina, *rules) : 0;
}

int32_t SquadModel::GetPriceForFullRestingPlayersOnPitch() const {
  int32_t price = 0;
  for (const auto& player : PlayersOnPitch())
    if (player) price += GetFullRestPrice(*player);
  return price;
}

int32_t SquadModel::GetPriceForRestingTiredPlayersOnPitch() const {
  int32_t price = 0;
  for (const auto& player : PlayersOnPitch())
    if (player) price += GetRestTiredPlayerPrice(*player);
  return price;
}

void SquadModel::RestNowPlayer(const PlayerDataWrapper& player, int32_t boostersUsed, int32_t hardCurrencyUsed,
                               Done callback) {
  const auto request = Communication::New<Communication::RestSinglePlayerRequest>(
      {.playerId = player.playerId, .boostersUsed = boostersUsed, .hardCurrencyUsed = hardCurrencyUsed});
  // The stamina is copied now and the player looked up again by id later, because the answer may
  // have replaced the squad before the tracking runs.
  SendRest({request}, std::move(callback), [this, request, before = player.currentStamina] {
    TrackRest(GetPlayer(request->playerId).get(), request->hardCurrencyUsed, request->boostersUsed, before);
  });
}

void SquadModel::RestNowPlayersOnPitch(bool full, Done callback) {
  int32_t available = int32_t(WalletModel::Instance().StaminaBoosterCurrency().Amount());
  int32_t allBoosters = 0, allHardCurrency = 0;
  RestRequests requests;
  for (const auto& player : PlayersOnPitch()) {
    const int32_t price = !player ? 0 : full ? GetFullRestPrice(*player) : GetRestTiredPlayerPrice(*player);
    // Skips empty slots and those who need no rest. A price above 0 also means that StaminaInfo
    // has a value, which the conversion below relies on.
    if (price < 1) continue;
    // Boosters are used up in the order of the lineup, then tokens step in. With 5 boosters and
    // prices of 3 and 4, the first player takes 3 and the second 2; the missing 2 at a rate of 1.3
    // make 2.6, rounded up to 3 tokens.
    const int32_t boosters = std::min(available, price);
    const float missing = float(price - boosters);
    const int32_t hardCurrency = base::RoundUp(StaminaInfo()->BoosterToTokenConversionRate() * missing);
    requests.push_back(Communication::New<Communication::RestSinglePlayerRequest>(
        {.playerId = player->playerId, .boostersUsed = boosters, .hardCurrencyUsed = hardCurrency}));
    available -= boosters;
    allBoosters += boosters;
    allHardCurrency += hardCurrency;
  }
  SendRest(std::move(requests), std::move(callback), [=, before = GetPlayersOnThePitchAvgStamina()] {
    TrackRestAllPlayers(allHardCurrency, allBoosters, before);
  });
}

void SquadModel::SendRest(RestRequests players, Done callback, base::Callback<void()> track) {
  communication::Handlers::RestPlayers.Send({.players = std::move(players)},
                                            [this, callback = std::move(callback), track = std::move(track)](
                                                const std::shared_ptr<Communication::RestPlayersResponse>& response) {
                                              if (response) {
                                                // Wallet and squad are updated before the tracking
                                                // and the callback, so both see the new state.
                                                // Without a response nothing changes and the
                                                // callback gets false.
                                                WalletModel::Instance().UpdateWallet(response->wallet);
                                                if (response->squadData) UpdateData(*response->squadData);
                                                track();
                                              }
                                              if (callback) callback(response != nullptr);
                                            });
}

void SquadModel::RestPlayersOnPitchWithTokens() {
  // Changes only the local players, substitutes included, and sends nothing.
  for (const auto& player : AllPlayers()) player->RestPlayerFully();
}

}  // namespace model
