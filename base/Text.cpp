/*
 * Reads, converts and cuts UTF-8 text without depending on the device's language. NextCharacter
 * and AppendCharacter are the base: the 16-bit functions, the change of case and Trim decode
 * through the one, and what builds UTF-8 from characters encodes through the other. Broken input
 * therefore turns into replacement characters instead of an error. Split, Join and Replace work on
 * bytes and leave broken ones as they are.
 */
#include "base/Text.h"

#include <locale.h>
#include <wctype.h>

#include <charconv>
#include <cmath>

namespace base {
namespace {

int Units16(char32_t character) { return character > 0xFFFF ? 2 : 1; }

// Names NaN and the infinities itself, as to_chars would write "nan" and "inf". The buffer is
// ample: a long double-precision case such as -2.2250738585072014e-308 takes 24 characters.
template <class Number>
std::string Shortest(Number value) {
  if (std::isnan(value)) return "NaN";
  if (std::isinf(value)) return value > 0 ? "Infinity" : "-Infinity";
  char text[64];
  const auto end = std::to_chars(text, text + sizeof(text), value).ptr;
  return std::string(text, end);
}

// Letters of all scripts, whatever the device's language.
locale_t AllLetters() {
  static const locale_t locale = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
  return locale;
}

// Goes one character at a time, so a letter can't grow into two, as ß would into SS. The result
// may still differ from the input in bytes.
template <wint_t (*Convert)(wint_t, locale_t)>
std::string ChangeCase(std::string_view text) {
  std::string changed;
  changed.reserve(text.size());
  for (size_t at = 0; at < text.size();)
    AppendCharacter(changed, char32_t(Convert(NextCharacter(text, at), AllLetters())));
  return changed;
}

}  // namespace

// The position must lie before the end of the text. It moves past the first byte at once and past
// the rest only on success, so after a broken sequence reading resumes at the very next byte.
char32_t NextCharacter(std::string_view text, size_t& position) {
  const auto byte = [&](size_t i) { return uint8_t(text[i]); };
  const uint8_t first = byte(position++);
  if (first < 0x80) return first;

  // The bytes 0x80 to 0xC1 and 0xF5 to 0xFF can't begin a character; 0xC0 and 0xC1 would only
  // begin needlessly long forms.
  const int following = first >= 0xF0 && first < 0xF5   ? 3
                        : first >= 0xE0 && first < 0xF0 ? 2
                        : first >= 0xC2 && first < 0xE0 ? 1
                                                        : 0;
  if (following == 0 || position + following > text.size()) return ReplacementCharacter;

  // Keeps the payload bits of the first byte. For E2 82 AC two bytes follow, the mask is 0x0F, and
  // the value grows from 0x2 over 0x82 to 0x20AC, the euro sign.
  char32_t character = first & (0x3F >> following);
  for (int i = 0; i < following; ++i) {
    if ((byte(position + i) & 0xC0) != 0x80) return ReplacementCharacter;
    character = character << 6 | (byte(position + i) & 0x3F);
  }
  // The lowest value that needs so many following bytes. E0 80 80 would decode to 0, which is
  // below 0x800, and is refused.
  constexpr char32_t Lowest[] = {0, 0x80, 0x800, 0x10000};
  const bool isSurrogate = character >= 0xD800 && character <= 0xDFFF;
  if (character < Lowest[following] || character > 0x10FFFF || isSurrogate) return ReplacementCharacter;

  position += following;
  return character;
}

void AppendCharacter(std::string& text, char32_t character) {
  if (character > 0x10FFFF || (character >= 0xD800 && character <= 0xDFFF)) character = ReplacementCharacter;
  if (character < 0x80) {
    text += char(character);
    return;
  }
  // For é, 0xE9, one byte follows: 0xC0 | 3 gives C3 and 0x80 | 0x29 gives A9.
  const int following = character < 0x800 ? 1 : character < 0x10000 ? 2 : 3;
  constexpr uint8_t Mark[] = {0, 0xC0, 0xE0, 0xF0};
  text += char(Mark[following] | character >> (6 * following));
  for (int i = following - 1; i >= 0; --i) text += char(0x80 | (character >> (6 * i) & 0x3F));
}

int32_t Length16(std::string_view text) {
  int32_t length = 0;
  for (size_t at = 0; at < text.size();) length += Units16(NextCharacter(text, at));
  return length;
}

// In "a😀b" the units are 1, 2 and 1. Start 2 and length 1 give the whole 😀, because it reaches
// past unit 2 and ends at 3; start 0 and length 2 give just "a". The result looks into the given
// text and lives no longer than it.
std::string_view Substring16(std::string_view text, int32_t start, int32_t length) {
  // In 64 bits, so that a huge length meaning "to the end" doesn't overflow.
  const int64_t end = int64_t(start) + length;
  size_t first = text.size(), last = text.size(), at = 0;
  for (int64_t unit = 0; at < text.size();) {
    const size_t here = at;
    const int units = Units16(NextCharacter(text, at));
    if (first == text.size() && unit + units > start) first = here;
    if (unit + units > end) {
      last = here;
      break;
    }
    unit += units;
  }
  // A start past the end leaves both at the size of the text, and a negative length puts last no
  // later than first; both give an empty text.
  return first < last ? text.substr(first, last - first) : std::string_view();
}

std::u16string ToUtf16(std::string_view text) {
  std::u16string units;
  // Enough in every case: four bytes become two units, and shorter sequences become one.
  units.reserve(text.size());
  for (size_t at = 0; at < text.size();) {
    const char32_t character = NextCharacter(text, at);
    if (character <= 0xFFFF) {
      units += char16_t(character);
      continue;
    }
    // 0x1F600 less 0x10000 is 0xF600; its upper bits, 0x3D, make D83D and its lower ten, 0x200,
    // make DE00.
    units += char16_t(0xD800 + ((character - 0x10000) >> 10));
    units += char16_t(0xDC00 + ((character - 0x10000) & 0x3FF));
  }
  return units;
}

std::string FromUtf16(std::u16string_view units) {
  std::string text;
  text.reserve(units.size());
  for (size_t i = 0; i < units.size(); ++i) {
    // Half a pair on its own goes to AppendCharacter, which writes the replacement character for
    // it.
    const bool isPair = (units[i] & 0xFC00) == 0xD800 && i + 1 < units.size() && (units[i + 1] & 0xFC00) == 0xDC00;
    if (!isPair) {
      AppendCharacter(text, units[i]);
      continue;
    }
    AppendCharacter(text, 0x10000 + ((units[i] & 0x3FF) << 10) + (units[i + 1] & 0x3FF));
    ++i;
  }
  return text;
}

std::vector<std::string> Split(std::string_view text, std::string_view separator, bool keepEmpty) {
  std::vector<std::string> parts;
  // The <= yields the empty part after a final separator: "a," gives "a" and "". An empty text
  // gives one empty part if those are kept.
  for (size_t start = 0; start <= text.size();) {
    const size_t end = separator.empty() ? text.size() : std::min(text.find(separator, start), text.size());
    if (keepEmpty || end > start) parts.emplace_back(text.substr(start, end - start));
    // Moves at least one past the end, so that an empty separator gives the whole text once and
    // the loop ends.
    start = end + std::max<size_t>(separator.size(), 1);
  }
  return parts;
}

std::string Join(const std::vector<std::string>& parts, std::string_view separator) {
  std::string text;
  for (size_t i = 0; i < parts.size(); ++i) {
    if (i > 0) text += separator;
    text += parts[i];
  }
  return text;
}

std::string_view Trim(std::string_view text) {
  while (!text.empty()) {
    size_t next = 0;
    if (!IsWhiteSpace(NextCharacter(text, next))) break;
    text.remove_prefix(next);
  }
  while (!text.empty()) {
    // Steps back over following bytes to where the last character begins, then decodes it from
    // there.
    size_t last = text.size() - 1;
    while (last > 0 && (uint8_t(text[last]) & 0xC0) == 0x80) --last;
    size_t end = last;
    if (!IsWhiteSpace(NextCharacter(text, end))) break;
    text.remove_suffix(text.size() - last);
  }
  return text;
}

bool IsLetterOrDigit(char32_t character) { return iswalnum_l(wint_t(character), AllLetters()) != 0; }

// The C library leaves out those that don't break a line.
bool IsWhiteSpace(char32_t character) {
  if (character < 0x80) return character == ' ' || (character >= '\t' && character <= '\r');
  return character == 0x85 || character == 0xA0 || character == 0x2007 || character == 0x202F ||
         iswspace_l(wint_t(character), AllLetters()) != 0;
}

std::string ToUpper(std::string_view text) { return ChangeCase<towupper_l>(text); }
std::string ToLower(std::string_view text) { return ChangeCase<towlower_l>(text); }

std::string Replace(std::string_view text, std::string_view what, std::string_view with) {
  // An empty text is found everywhere, and the search would never move on.
  if (what.empty()) return std::string(text);
  std::string result;
  size_t from = 0;
  // Goes on behind the match in the source, so inserted text isn't searched again: "aaa" with "aa"
  // replaced by "a" gives "aa".
  for (size_t found; (found = text.find(what, from)) != std::string_view::npos; from = found + what.size()) {
    result += text.substr(from, found - from);
    result += with;
  }
  return result += text.substr(from);
}

std::string ToText(float value) { return Shortest(value); }
std::string ToText(double value) { return Shortest(value); }

std::string ToFixed(double value, int decimals) {
  if (!std::isfinite(value)) return Shortest(value);
  // With a sign and the point, that leaves room for 89 decimals.
  char text[400];  // the largest number has 309 digits before its point
  const auto end = std::to_chars(text, text + sizeof(text), value, std::chars_format::fixed, decimals).ptr;
  return std::string(text, end);
}

}  // namespace base
