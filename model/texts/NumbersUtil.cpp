/*
 * Turns numbers into short or grouped text, swaps in the decimal mark of the user's language, and
 * checks digit strings by the Luhn sum.
 */
#include "model/texts/NumbersUtil.h"

#include <algorithm>

#include "content/text/QvLocalization.h"

namespace model {
namespace {

constexpr uint64_t Thousand = 1'000;
constexpr uint64_t Million = 1'000'000;
constexpr uint64_t Billion = 1'000'000'000;

// With a tenth, halves rounded up.
std::string InShortThousands(uint64_t number) {
  // 1,449 gives 14 tenths and "1.4K", 1,450 gives 15 and "1.5K"; a zero tenth is left out, so
  // 9,960 becomes "10K".
  const uint64_t tenths = (number + 50) / 100;
  return NumbersUtil::InLanguage(std::to_string(tenths / 10) + (tenths % 10 ? "." + std::to_string(tenths % 10) : "")) +
         "K";
}

}  // namespace

std::string NumbersUtil::InLanguage(std::string number) {
  const std::string mark = content::QvLocalization::Get("decimal_mark");
  // A mark that isn't exactly one byte long leaves the dot in place.
  if (mark.size() == 1) std::ranges::replace(number, '.', mark.front());
  return number;
}

std::string NumbersUtil::ConvertNumberToKMBString(int64_t number) {
  // Negating as unsigned keeps the smallest int64_t from overflowing.
  const uint64_t size = number < 0 ? 0 - uint64_t(number) : uint64_t(number);
  const std::string sign = number < 0 ? "-" : "";
  if (size < Thousand) return sign + std::to_string(size);
  if (size < 10 * Thousand) return sign + InShortThousands(size);
  // From here on the rest is cut off, not rounded: 12,999 is "12K".
  if (size < 10 * Million) return sign + std::to_string(size / Thousand) + "K";
  if (size < 10 * Billion) return sign + std::to_string(size / Million) + "M";
  return sign + std::to_string(size / Billion) + "B";
}

std::string NumbersUtil::NumberToStringWithSeparators(int64_t number, char separator) {
  std::string text = std::to_string(number);
  if (number < 0) return text;
  // Going from the right keeps the places still to come valid.
  for (int at = int(text.size()) - 3; at > 0; at -= 3) text.insert(size_t(at), 1, separator);
  return text;
}

int32_t NumbersUtil::NumberWithoutTrailingZeros(int32_t number) {
  while (number != 0 && number % 10 == 0) number /= 10;
  return number;
}

bool NumbersUtil::LuhnCheck(std::string_view digits) {
  int sum = 0;
  for (size_t fromRight = 0; fromRight < digits.size(); ++fromRight) {
    const int digit = digits[digits.size() - 1 - fromRight] - '0';
    // Every second digit from the right counts double, less nine when above nine: "18" gives 8 + 2
    // = 10 and passes.
    const int doubled = fromRight % 2 ? 2 * digit : digit;
    sum += doubled > 9 ? doubled - 9 : doubled;
  }
  return !digits.empty() && sum % 10 == 0;
}

}  // namespace model
