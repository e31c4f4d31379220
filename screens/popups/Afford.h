#pragma once

#include <cstdint>

#include "wire/messages/Wallet.h"

namespace screens {

// Whether the user can pay so much. Otherwise he is led to the shop, and what is open stays.
bool CanPay(Communication::CurrencyType currency, int64_t amount);

}  // namespace screens
