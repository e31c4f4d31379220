/*
 * Compares, counts, cuts and parses text without keeping any state. Case is ignored by comparing
 * upper-case copies, and white space is whatever base::Trim takes away. Code that changes or drops
 * single characters steps with base::NextCharacter, so that one of several bytes stays whole.
 * Positions from callers go through Length16 and Substring16 and are not byte offsets.
 */
#include "core/helpers/StringExtensions.h"

#include <algorithm>
#include <charconv>

#include "base/Exception.h"
#include "base/Text.h"

namespace core {
namespace {

bool IsDigit(char c) { return c >= '0' && c <= '9'; }

// Passes just the first character to `change` and appends the rest untouched. The result may have
// another byte length than the input.
std::string ChangeFirstLetter(std::string_view text, std::string (*change)(std::string_view)) {
  if (text.empty()) return {};
  size_t first = 0;
  base::NextCharacter(text, first);
  return change(text.substr(0, first)).append(text.substr(first));
}

}  // namespace

bool IsNullOrWhiteSpace(std::string_view text) { return base::Trim(text).empty(); }

std::string FallbackTo(std::string_view text, std::string_view fallback) {
  return std::string(IsNullOrWhiteSpace(text) ? fallback : text);
}

bool EqualsIgnoreCase(std::string_view a, std::string_view b) { return base::ToUpper(a) == base::ToUpper(b); }

bool ContainsIgnoreCase(std::string_view text, std::string_view part) {
  return base::ToUpper(text).find(base::ToUpper(part)) != std::string::npos;
}

// An empty list gives false, while an empty part is found in every text.
bool ContainsAny(std::string_view text, const std::vector<std::string>& parts) {
  return std::any_of(parts.begin(), parts.end(), [&](const auto& part) { return text.find(part) != text.npos; });
}

int32_t CountAll(std::string_view text, std::string_view part) {
  // An empty part would be found at the same place forever, as the search moves on by its size.
  // "aa" is counted twice in "aaaa".
  if (part.empty()) return 0;
  int32_t count = 0;
  for (size_t at = 0; (at = text.find(part, at)) != text.npos; at += part.size()) ++count;
  return count;
}

std::string LowerFirstLetter(std::string_view text) { return ChangeFirstLetter(text, &base::ToLower); }
std::string UpperFirstLetter(std::string_view text) { return ChangeFirstLetter(text, &base::ToUpper); }

std::string RemoveAllSpaces(std::string_view text) {
  std::string rest;
  for (size_t at = 0; at < text.size();) {
    const size_t start = at;
    base::NextCharacter(text, at);
    const std::string_view character = text.substr(start, at - start);
    if (!IsNullOrWhiteSpace(character)) rest += character;
  }
  return rest;
}

// Splits the text where the suffix would have to start, then compares the end: "Report.TXT" and
// ".txt" give 10 - 4 = 6, so "Report" is kept if case is ignored. A suffix longer than the text
// leaves it unchanged.
std::string RemoveSuffix(std::string_view text, std::string_view suffix, bool ignoreCase) {
  const int32_t rest = base::Length16(text) - base::Length16(suffix);
  if (rest < 0) return std::string(text);
  const std::string_view kept = base::Substring16(text, 0, rest), end = text.substr(kept.size());
  const bool isSuffix = ignoreCase ? EqualsIgnoreCase(end, suffix) : end == suffix;
  return std::string(isSuffix ? kept : text);
}

std::string ReplaceRange(std::string_view text, int32_t index, int32_t length, std::string_view replacement) {
  // The sum is taken in 64 bits, since index and length together may exceed an int32_t.
  const int64_t end = int64_t(index) + length;
  if (index < 0 || length < 0 || end > base::Length16(text)) throw base::ArgumentOutOfRangeException("index");
  std::string result(base::Substring16(text, 0, index));
  return result.append(replacement).append(base::Substring16(text, int32_t(end), base::Length16(text)));
}

std::string JoinNotEmpty(const std::vector<std::string>& texts, std::string_view separator) {
  std::string joined;
  for (const std::string& text : texts) {
    // The test looks at what is joined so far, not at the next text: "", "a", "", "b" with a comma
    // give "a,,b".
    if (!joined.empty()) joined += separator;
    joined += text;
  }
  return joined;
}

std::optional<float> TryParseFloat(std::string_view text, int32_t startIndex) {
  if (startIndex < 0 || startIndex >= base::Length16(text)) return std::nullopt;
  text = base::Substring16(text, startIndex, base::Length16(text));

  // Collects the longest usable start in a form that from_chars reads, with a point for a comma. A
  // second point or comma ends the number, so "1.234,5" gives 1.234, and so does a letter: "1e5"
  // gives 1.
  std::string number;
  if (text.starts_with('-')) number += '-';
  bool hasPoint = false;
  for (const char c : text.substr(number.size())) {
    const bool isPoint = !hasPoint && (c == '.' || c == ',');
    if (!isPoint && !IsDigit(c)) break;
    hasPoint |= isPoint;
    number += isPoint ? '.' : c;
  }

  float value = 0;
  // Fails where no digit was collected, as for "-" or "+5", and where the value doesn't fit a
  // float.
  if (std::from_chars(number.data(), number.data() + number.size(), value).ec != std::errc()) return std::nullopt;
  return value;
}

std::string_view LineEnding(LineEndingStyle style) {
  switch (style) {
    case LineEndingStyle::Windows: return "\r\n";
    case LineEndingStyle::Unix: return "\n";
  }
  throw base::ArgumentOutOfRangeException("style");
}

}  // namespace core
