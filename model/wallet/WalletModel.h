#pragma once

#include "model/state/GameModel.h"
#include "model/wallet/CleanResource.h"

namespace Communication {
struct PaymentRewards;
}

namespace model {

// The user's money. Only the server changes it: whatever costs or gives something brings the new wallet with its
// answer, and the model that asked hands it on.
//
//   if (!WalletModel::Instance().CanAfford(CurrencyType::Hard, price, true)) return;
//   Handlers::OpenPack.Send(request, [](const auto& answer) { if (answer) wallet.UpdateWallet(answer->walllet); });
//
// ModelUpdated tells of every change, several times while a new wallet is taken over: only the last one shows all of
// it.
class WalletModel : public GameModel<WalletModel> {
 public:
  // Says whether the server has done it.
  using Done = base::Callback<void(bool success)>;

  CleanResource& HardCurrency() { return hardCurrency; }  // tokens
  CleanResource& SoftCurrency() { return softCurrency; }  // money
  CleanResource& GoalsCurrency() { return goalsCurrency; }
  CleanResource& StaminaBoosterCurrency() { return staminaBoosterCurrency; }
  CleanResource& GetCurrency(Communication::CurrencyType type);  // throws for what lies in no wallet

  // What is reserved can't be spent. With the popup, the user is told when it doesn't suffice.
  bool CanAfford(Communication::CurrencyType currencyType, int64_t amountToSpend, bool showPopup = false);

  void UpdateWallet(const std::shared_ptr<const Communication::Wallet>& wallet);  // null changes nothing

  void Give(Communication::CurrencyType currencyType, int64_t amountToGive, Done callback = {});
  void GiveOrSpend(Communication::CurrencyType currencyType, int64_t difference, Done callback = {});

  // For developers.
  static void AddCurrency(Communication::CurrencyType type, int32_t amount);
  static void SetCurrency(Communication::CurrencyType type, int32_t amount);

  void InitializeWithLoginResponse(const LoginResponse& loginResponse) override;
  void Subscribe() override;
  void Clear() override;

 private:
  void OnWallet(const std::shared_ptr<Communication::Wallet>& wallet);
  void PaymentOfferBought(const std::shared_ptr<Communication::PaymentRewards>& bought);

  CleanResource hardCurrency{Communication::CurrencyType::Hard};
  CleanResource softCurrency{Communication::CurrencyType::Soft};
  CleanResource goalsCurrency{Communication::CurrencyType::Goals};
  CleanResource staminaBoosterCurrency{Communication::CurrencyType::StaminaBooster};
};

}  // namespace model
