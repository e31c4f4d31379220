#include "model/wallet/WalletModel.h"

#include "communication/handlers/Shop.h"
#include "communication/handlers/Wallet.h"
#include "model/popups/PopupFor.h"
#include "wire/messages/Login.h"
#include "wire/messages/Payments.h"

namespace model {

using Communication::CurrencyType;

CleanResource& WalletModel::GetCurrency(CurrencyType type) {
  switch (type) {
    case CurrencyType::Hard: return hardCurrency;
    case CurrencyType::Soft: return softCurrency;
    case CurrencyType::Goals: return goalsCurrency;
    case CurrencyType::StaminaBooster: return staminaBoosterCurrency;
    default: throw base::ArgumentOutOfRangeException("type");
  }
}

bool WalletModel::CanAfford(CurrencyType currencyType, int64_t amountToSpend, bool showPopup) {
  if (GetCurrency(currencyType).CanAfford(amountToSpend, false)) return true;
  if (showPopup) OpenPopupFor(NotEnoughCurrency{currencyType, amountToSpend});
  return false;
}

void WalletModel::UpdateWallet(const std::shared_ptr<const Communication::Wallet>& wallet) {
  if (!wallet) return;
  hardCurrency.Correct(wallet->hardCurrency, wallet->reservedHardCurrency);
  softCurrency.Correct(wallet->softCurrency, wallet->reservedSoftCurrency);
  goalsCurrency.Correct(wallet->goalsCurrency, 0);
  staminaBoosterCurrency.Correct(wallet->staminaBoosterCurrency, 0);
}

void WalletModel::Give(CurrencyType currencyType, int64_t amountToGive, Done callback) {
  GiveOrSpend(currencyType, amountToGive, std::move(callback));
}

void WalletModel::GiveOrSpend(CurrencyType currencyType, int64_t difference, Done callback) {
  const auto wallet = Communication::New<Communication::Wallet>();
  switch (currencyType) {
    case CurrencyType::Hard: wallet->hardCurrency = difference; break;
    case CurrencyType::Soft: wallet->softCurrency = difference; break;
    case CurrencyType::Goals: wallet->goalsCurrency = difference; break;
    case CurrencyType::StaminaBooster: wallet->staminaBoosterCurrency = difference; break;
    default: break;
  }
  communication::Handlers::UpdateWallet.Send({.wallet = wallet},
                                             [this, callback = std::move(callback)](const auto& response) {
                                               const bool success = response && response->wallet;
                                               if (success) UpdateWallet(response->wallet);
                                               if (callback) callback(success);
                                             });
}

void WalletModel::AddCurrency(CurrencyType type, int32_t amount) {
  communication::Handlers::AddCurrency.Send({.currencyType = type, .amount = amount}, [](const auto& response) {
    if (response) Instance().UpdateWallet(response->wallet);
  });
}

void WalletModel::SetCurrency(CurrencyType type, int32_t amount) {
  communication::Handlers::SetCurrency.Send({.currencyType = type, .amount = amount}, [](const auto& response) {
    if (response) Instance().UpdateWallet(response->wallet);
  });
}

void WalletModel::InitializeWithLoginResponse(const LoginResponse& loginResponse) {
  UpdateWallet(loginResponse.wallet);
}

void WalletModel::Subscribe() {
  Hear(communication::Handlers::PaymenOfferBoughtBroadcast, &WalletModel::PaymentOfferBought);
  Hear(communication::Handlers::WalletBroadcast, &WalletModel::OnWallet);
  using core::UserResourceEvent;
  for (const core::EventType* event : {&UserResourceEvent::ReservationUpdated, &UserResourceEvent::AmountUpdated})
    for (CleanResource* each : {&hardCurrency, &softCurrency, &goalsCurrency, &staminaBoosterCurrency})
      each->Subscribe(*event, {this, &WalletModel::DispatchModelUpdated});
}

void WalletModel::Clear() {
  GameModel::Clear();
  for (CleanResource* each : {&hardCurrency, &softCurrency, &goalsCurrency, &staminaBoosterCurrency}) each->Clear();
}

void WalletModel::OnWallet(const std::shared_ptr<Communication::Wallet>& wallet) { UpdateWallet(wallet); }

void WalletModel::PaymentOfferBought(const std::shared_ptr<Communication::PaymentRewards>& bought) {
  if (bought) UpdateWallet(bought->wallet);
}

}  // namespace model
