#pragma once

#include "wire/messages/Wallet.h"

namespace screens {

// What others ask of the shop. Its tab, ShopSubScreen, and its popup, ShopPopup, derive from it.
class IShop {
 public:
  virtual ~IShop() = default;
  virtual void ShowSponsorHighlightIfNeeded() = 0;
  virtual void ScrollToCurrencyOffers(Communication::CurrencyType currency) = 0;
};

// Leads the user to what sells that currency: over all that is open, or in the main screen's tab, which closes it.
void OpenShop(Communication::CurrencyType currency, bool inPopup);

}  // namespace screens
