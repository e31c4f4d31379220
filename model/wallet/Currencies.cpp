#include "model/wallet/Currencies.h"

#include "content/text/QvLocalization.h"
#include "core/helpers/StringFormat.h"
#include "model/texts/NumbersUtil.h"

namespace model {
namespace {

using Communication::CurrencyType;
using content::QvLocalization;

constexpr int64_t Thousand = 1'000;
constexpr int64_t Million = 1'000'000;
constexpr int64_t Billion = 1'000'000'000;
constexpr const char* TwoDecimals = "{0:#.##}";
constexpr const char* OneDecimal = "{0:#.#}";
constexpr const char* UnknownCurrency = "This type of currency doesn't exist!";

std::string Shorten(int64_t amount, int64_t unit, const char* format) {
  return NumbersUtil::InLanguage(core::Substitute(format, float(amount) / float(unit)));
}

std::string NameKey(CurrencyType currency, const char* end) {
  switch (currency) {
    case CurrencyType::Hard: return std::string("currency_tokens") + end;
    case CurrencyType::Soft: return std::string("currency_money") + end;
    case CurrencyType::UndefinedCurrency:
    case CurrencyType::RealMoney:
    case CurrencyType::Goals:
    case CurrencyType::StaminaBooster: return "";
  }
  throw base::ArgumentException(UnknownCurrency);
}

std::string TextOf(const std::string& key) { return key.empty() ? "" : QvLocalization::Get(key); }

int32_t SpriteOf(CurrencyType currency) {
  switch (currency) {
    case CurrencyType::UndefinedCurrency:
    case CurrencyType::Soft: return 0;
    case CurrencyType::Hard: return 1;
    case CurrencyType::RealMoney:
    case CurrencyType::Goals: return 6;
    case CurrencyType::StaminaBooster: return 9;
  }
  throw base::ArgumentException(UnknownCurrency);
}

}  // namespace

std::string CurrencyExtensions::GetNameKey(CurrencyType currency) { return NameKey(currency, ""); }
std::string CurrencyExtensions::GetNameCapsKey(CurrencyType currency) { return NameKey(currency, "_caps"); }
std::string CurrencyExtensions::GetName(CurrencyType currency) { return TextOf(GetNameKey(currency)); }
std::string CurrencyExtensions::GetNameCaps(CurrencyType currency) { return TextOf(GetNameCapsKey(currency)); }

std::string CurrencyExtensions::GetIconString(CurrencyType currency, int32_t size) {
  return core::Substitute("<size={0}%><sprite={1}></size>", size, SpriteOf(currency));
}

std::string CurrencyTypeUtil::Localize(CurrencyType type) {
  switch (type) {
    case CurrencyType::UndefinedCurrency: return "";
    case CurrencyType::StaminaBooster: return QvLocalization::Get("Currency_StaminaBoosters");
    case CurrencyType::Hard:
    case CurrencyType::RealMoney:
    case CurrencyType::Soft:
    case CurrencyType::Goals: return QvLocalization::Get("Currency_" + base::ToText(type));
  }
  throw base::ArgumentException(UnknownCurrency);
}

std::string CurrencyTypeExtensions::ToFormattedCurrency(int64_t amount, int32_t letterSizePercent) {
  if (amount < 10 * Thousand) return std::to_string(amount);
  const auto with = [&](int64_t unit, const char* letter) {
    const std::string digits = Shorten(amount, unit, TwoDecimals);
    if (letterSizePercent == 100) return digits + letter;
    return digits + core::Substitute("<size={0}%>{1}</size>", letterSizePercent, letter);
  };
  if (amount < Million) return with(Thousand, "K");
  return amount <= Billion ? with(Million, "M") : with(Billion, "B");
}

std::string CurrencyTypeExtensions::ToFormattedCurrency(int32_t amount) {
  if (amount < 10 * Thousand) return std::to_string(amount);
  return amount < Million ? Shorten(amount, Thousand, TwoDecimals) + "K" : Shorten(amount, Million, TwoDecimals) + "M";
}

std::string CurrencyTypeExtensions::ToShortFormattedCurrency(int32_t amount) {
  if (amount < Thousand) return std::to_string(amount);
  return amount < Million ? Shorten(amount, Thousand, OneDecimal) + "K" : Shorten(amount, Million, OneDecimal) + "M";
}

std::string CurrencyTypeExtensions::GetHumanReadableName(CurrencyType currency) {
  switch (currency) {
    case CurrencyType::Hard: return "Tokens";
    case CurrencyType::RealMoney: return "Real Money";
    case CurrencyType::Soft: return "Money";
    default: return "";
  }
}

CurrencyWrapper::CurrencyWrapper(const Communication::Wallet& reward) {
  if (reward.hardCurrency > 0)
    *this = {CurrencyType::Hard, reward.hardCurrency};
  else if (reward.softCurrency > 0)
    *this = {CurrencyType::Soft, reward.softCurrency};
  else if (reward.staminaBoosterCurrency > 0)
    *this = {CurrencyType::StaminaBooster, reward.staminaBoosterCurrency};
}

}  // namespace model
