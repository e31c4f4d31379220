#pragma once

#include <string>

#include "wire/messages/Wallet.h"

namespace model {

// How texts name a currency. All throw for a number that is no currency.
struct CurrencyExtensions {
  static std::string GetNameKey(Communication::CurrencyType currency);  // empty for what is neither tokens nor money
  static std::string GetNameCapsKey(Communication::CurrencyType currency);
  static std::string GetName(Communication::CurrencyType currency);
  static std::string GetNameCaps(Communication::CurrencyType currency);

  // A picture for texts, so many percent as high as they are.
  static std::string GetIconString(Communication::CurrencyType currency, int32_t size);
};

struct CurrencyTypeUtil {
  static std::string Localize(Communication::CurrencyType type);
};

struct CurrencyTypeExtensions {
  // "9999", "12.35K", "2.5M", "1.2B". The letter can be smaller than the digits.
  static std::string ToFormattedCurrency(int64_t amount, int32_t letterSizePercent = 100);
  static std::string ToFormattedCurrency(int32_t amount);       // knows no billions: "1500M"
  static std::string ToShortFormattedCurrency(int32_t amount);  // "999", "1.5K"
  static std::string GetHumanReadableName(Communication::CurrencyType currency);
};

// An amount of one currency.
struct CurrencyWrapper {
  Communication::CurrencyType currencyType = Communication::CurrencyType::UndefinedCurrency;
  int64_t amount = 0;

  CurrencyWrapper() = default;
  CurrencyWrapper(Communication::CurrencyType currencyType, int64_t amount)
      : currencyType(currencyType), amount(amount) {}

  // The first that a reward holds of tokens, money and stamina boosters.
  explicit CurrencyWrapper(const Communication::Wallet& reward);

  bool operator==(const CurrencyWrapper&) const = default;
};

}  // namespace model
