#pragma once

#include <cstddef>
#include <functional>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>

namespace content {

// Finds texts without making a string of the key.
struct KeyHash {
  using is_transparent = void;
  size_t operator()(std::string_view key) const { return std::hash<std::string_view>()(key); }
};
using TextTable = std::unordered_map<std::string, std::string, KeyHash, std::equal_to<>>;

// Reads the texts of one language:
//
//   # a comment
//   Shop_title=Shop
//   Shop_hint=Two\nlines
//
// Spaces count. A key may begin with "=", and of two equal keys the later counts.
TextTable ParseLocalizationFile(std::span<const std::byte> inputFile);

}  // namespace content
