#pragma once

#include "screens/popups/DrawerPopup.h"
#include "wire/messages/Wallet.h"

namespace screens {

// The user can't pay something. Leads him to the shop's offers of what is missing.
//
//   app->Popups().Open<NotEnoughGemsPopup>(CurrencyType::Hard);
//
// With `openShopPopup` everything else that is open stays, and he comes back to it from the shop. Where the price is
// given, it tells how much is missing.
class NotEnoughGemsPopup : public DrawerPopup {
 public:
  static void Describe(base::Description<NotEnoughGemsPopup>& type);

 protected:
  void OnConstructed(Communication::CurrencyType missing = Communication::CurrencyType::Hard,
                     bool openShopPopup = false, int64_t price = 0);

 private:
  void OnOpenShopClick();

  std::shared_ptr<ui::Label> titleLabel, mainText;
  std::shared_ptr<ui::Button> openShopButton;
  Communication::CurrencyType missingCurrencyType = Communication::CurrencyType::UndefinedCurrency;
  bool openShopPopup = false;
};

}  // namespace screens
