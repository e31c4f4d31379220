#pragma once

#include <span>
#include <string>
#include <string_view>

namespace model {

// The countries and football nations that the game knows.
struct CountryInfo {
  std::string_view name;   // in English
  std::string_view code2;  // as the world abbreviates it, but for the nations inside of the United Kingdom
  std::string_view code3;
  int32_t id = 0;

  static const CountryInfo International, Undefined;  // neither is in the list
  static std::span<const CountryInfo> AllCountries();

  std::string LocalizedName() const;

  // None where there is no such country. Letter case doesn't count.
  static const CountryInfo* GetByCountryCode2(std::string_view code);  // throws for anything but two characters
  static const CountryInfo* Find(std::string_view name);               // also by some other names
  static const CountryInfo* Find(int32_t id);
};

}  // namespace model
