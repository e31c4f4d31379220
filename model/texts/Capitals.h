#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace model {

// A footballer's name in capitals, by the rules of his own language wherever he is shown: Çiçek of Turkey is ÇİÇEK.
// Names of clubs and users follow the language that the game speaks: content::ToUpper.
std::string InCapitals(std::string_view name, int32_t nationality);

}  // namespace model
