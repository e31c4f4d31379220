#pragma once

#include "core/SafeSubscriber.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "wire/messages/Wallet.h"

namespace screens {

// Shows how much the user has of a currency. A tap leads to the shop's offers of it.
class ResourceControl : public ui::Control {
 public:
  static void Describe(base::Description<ResourceControl>& type);

  bool ShowShorterLength = false;  // of the number

  // With `openFastShop` the shop opens over what is open; otherwise its tab does, and popups close.
  void Initialize(Communication::CurrencyType type, bool openFastShop);
  Communication::CurrencyType CurrencyType() const { return currencyType; }

 protected:
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;

 private:
  void RefreshView();
  void OnBuyButtonClick();

  std::shared_ptr<ui::Image> currencyIcon;
  std::shared_ptr<ui::Label> currencyLabel;
  Communication::CurrencyType currencyType = Communication::CurrencyType::UndefinedCurrency;
  bool openFastShop = false;
  std::unique_ptr<core::SafeSubscriber> subscriptions;
};

}  // namespace screens
