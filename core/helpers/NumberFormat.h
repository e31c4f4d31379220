#pragma once

#include <string>
#include <string_view>

namespace core {

// The number that a plain text holds ("-0.5", "1e+20"), written as a format says: see Substitute.
std::string FormatNumber(std::string_view number, std::string_view format);

}  // namespace core
