#pragma once

#include <cstddef>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace core {

// Texts, packed by gzip.
struct ZipUtility {
  static std::vector<std::byte> Zip(std::string_view text);
  static std::string Unzip(std::span<const std::byte> bytes);  // throws for anything else
};

}  // namespace core
