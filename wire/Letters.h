#pragma once

#include <string>
#include <string_view>

#include "wire/Record.h"

namespace Communication {

// Messages where only texts can be kept: each half of a byte is a letter from A to P.
std::string ToLetters(std::span<const std::byte> bytes);
Bytes FromLetters(std::string_view letters);  // nonsense for any other text

}  // namespace Communication
