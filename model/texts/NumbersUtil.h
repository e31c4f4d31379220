#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace model {

struct NumbersUtil {
  static std::string ConvertNumberToKMBString(int64_t number);  // "1.5K", "12K", "25M"
  static std::string InLanguage(std::string number);            // "12,35" where the user's language writes it so
  static std::string NumberToStringWithSeparators(int64_t number,
                                                  char separator = ',');  // "1,234,567"; negative ones as they are
  static int32_t NumberWithoutTrailingZeros(int32_t number);              // 12 for 1200

  // Whether the last of these digits fits the others, as it does in numbers that people have to type.
  static bool LuhnCheck(std::string_view digits);
};

}  // namespace model
