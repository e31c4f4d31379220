#pragma once

#include "wire/messages/Wallet.h"

namespace screens {

// Leads the user to what sells that currency: over all that is open, or in the main screen's tab, which closes it.
void OpenShop(Communication::CurrencyType currency, bool inPopup);

}  // namespace screens
