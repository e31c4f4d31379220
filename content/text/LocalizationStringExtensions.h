#pragma once

#include <string>
#include <string_view>

namespace content {

// By the rules of a language: capitals of Turkish have dots where their small letters do, and Greek ones no accents.
std::string ToUpper(std::string_view value, std::string_view languageCode);
std::string ToUpper(std::string_view value);  // by those of the language that the game speaks

// For pages that speak the language of the game.
std::string WithLanguageCode(const std::string& address);

}  // namespace content
