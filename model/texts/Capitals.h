#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace model {

// A footballer's name in capitals, by the rules of his own language wherever he is shown: Çiçek of Turkey is ÇİÇEK.
std::string InCapitals(std::string_view name, int32_t nationality);

// The name of a user or his club. One's own follows the language that one has chosen; others come from all countries.
std::string InCapitals(std::string_view name);

}  // namespace model
