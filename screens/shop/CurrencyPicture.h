#pragma once

#include <string>

#include "wire/messages/Wallet.h"

namespace screens {

// The picture of as much money as the shop sells, or the usual one for other amounts.
std::string CurrencyPicture(Communication::CurrencyType type, int64_t amount);

}  // namespace screens
