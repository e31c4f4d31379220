#pragma once

#include "model/wallet/Currencies.h"

namespace screens {

// An amount behind the picture of its currency, for labels with rich text. The picture is so many percent as high as
// the digits.
inline std::string PriceText(Communication::CurrencyType currency, int64_t amount, int32_t pictureSize = 80) {
  return model::CurrencyExtensions::GetIconString(currency, pictureSize) + "\u00A0" +
         model::CurrencyTypeExtensions::ToFormattedCurrency(amount);
}

}  // namespace screens
