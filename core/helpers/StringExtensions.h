#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace core {

// Lengths and positions count 16-bit units (base/Text.h).

bool IsNullOrWhiteSpace(std::string_view text);
std::string FallbackTo(std::string_view text, std::string_view fallback);  // instead of white space

bool EqualsIgnoreCase(std::string_view a, std::string_view b);
bool ContainsIgnoreCase(std::string_view text, std::string_view part);
bool ContainsAny(std::string_view text, const std::vector<std::string>& parts);
int32_t CountAll(std::string_view text, std::string_view part);  // without overlaps

std::string LowerFirstLetter(std::string_view text);
std::string UpperFirstLetter(std::string_view text);
std::string RemoveAllSpaces(std::string_view text);
std::string RemoveSuffix(std::string_view text, std::string_view suffix, bool ignoreCase = false);
std::string ReplaceRange(std::string_view text, int32_t index, int32_t length, std::string_view replacement);

// Empty texts at the start bring no separator.
std::string JoinNotEmpty(const std::vector<std::string>& texts, std::string_view separator);

// The number that starts at a position: "12.5kg" holds 12.5, and "-3,25" is -3.25.
std::optional<float> TryParseFloat(std::string_view text, int32_t startIndex = 0);

enum class LineEndingStyle : int32_t { Windows, Unix };
std::string_view LineEnding(LineEndingStyle style);

}  // namespace core
