/*
 * Writes each byte as two letters, the high half first, and joins such pairs into bytes again.
 */
#include "wire/Letters.h"

namespace Communication {

std::string ToLetters(std::span<const std::byte> bytes) {
  std::string letters;
  letters.reserve(2 * bytes.size());
  for (const std::byte each : bytes) {
    // 0x2F becomes C and P.
    letters += char('A' + std::to_integer<int>(each >> 4));
    letters += char('A' + std::to_integer<int>(each & std::byte(15)));
  }
  return letters;
}

Bytes FromLetters(std::string_view letters) {
  Bytes bytes;
  bytes.reserve(letters.size() / 2);
  // A last letter without a partner is dropped.
  for (size_t i = 0; i + 1 < letters.size(); i += 2)
    bytes.push_back(std::byte((letters[i] - 'A') << 4 | (letters[i + 1] - 'A')));
  return bytes;
}

}  // namespace Communication
