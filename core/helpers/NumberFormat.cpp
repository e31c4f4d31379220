#include "core/helpers/NumberFormat.h"

#include <algorithm>
#include <charconv>
#include <cstdint>
#include <vector>

#include "base/Exception.h"
#include "base/Text.h"

namespace core {
namespace {

// 0.DIGITS times ten to the power of `point`.
struct Decimal {
  bool isNegative = false;
  std::string digits;
  int point = 0;

  explicit Decimal(std::string_view text) {
    isNegative = text.starts_with('-');
    if (isNegative) text.remove_prefix(1);
    const size_t exponent = std::min(text.find('e'), text.size());
    for (const char c : text.substr(0, exponent))
      if (c != '.') digits += c;
    point = int(std::min(text.find('.'), exponent));
    if (exponent < text.size()) {
      std::string_view power = text.substr(exponent + 1);
      if (power.starts_with('+')) power.remove_prefix(1);
      int shift = 0;
      std::from_chars(power.data(), power.data() + power.size(), shift);
      point += shift;
    }
    DropLeadingZeros();
  }

  bool IsZero() const { return digits.find_first_not_of('0') == digits.npos; }

  // Halves go away from zero.
  void Round(int decimals) {
    const int kept = point + decimals;
    if (kept >= int(digits.size())) return;
    const bool roundsUp = kept >= 0 && digits[size_t(kept)] >= '5';
    digits.resize(size_t(std::max(kept, 0)));
    if (!roundsUp) return;

    size_t at = digits.size();
    while (at > 0 && digits[at - 1] == '9') digits[--at] = '0';
    if (at > 0) {
      ++digits[at - 1];
    } else {
      digits.insert(0, 1, '1');
      ++point;
    }
  }

  std::string Integer() const {
    std::string integer = digits.substr(0, size_t(std::max(point, 0)));
    integer.resize(size_t(std::max(point, 0)), '0');
    return integer;
  }

  std::string Fraction(int decimals) const {
    std::string fraction(size_t(std::clamp(-point, 0, decimals)), '0');
    if (point < int(digits.size())) fraction += digits.substr(size_t(std::max(point, 0)));
    fraction.resize(size_t(decimals), '0');
    return fraction;
  }

 private:
  void DropLeadingZeros() {
    const size_t zeros = std::min(digits.find_first_not_of('0'), digits.size());
    digits.erase(0, zeros);
    point = digits.empty() ? 0 : point - int(zeros);
  }
};

std::string Grouped(std::string integer) {
  for (int at = int(integer.size()) - 3; at > 0; at -= 3) integer.insert(size_t(at), 1, ',');
  return integer;
}

std::string Fixed(Decimal number, int decimals, bool isGrouped) {
  number.Round(decimals);
  std::string text = number.Integer();
  if (text.empty()) text = "0";
  if (isGrouped) text = Grouped(text);
  if (decimals > 0) text += "." + number.Fraction(decimals);
  return number.isNegative && !number.IsZero() ? "-" + text : text;
}

std::string Hexadecimal(std::string_view number, int width, char letter) {
  int64_t value = 0;
  std::from_chars(number.data(), number.data() + number.size(), value);
  const uint64_t bits = value < 0 && value >= INT32_MIN ? uint32_t(value) : uint64_t(value);
  char buffer[16];
  std::string text(buffer, std::to_chars(buffer, buffer + 16, bits, 16).ptr);
  if (letter == 'X')
    for (char& c : text) c = c >= 'a' ? char(c - 'a' + 'A') : c;
  return std::string(size_t(std::max(width - int(text.size()), 0)), '0') + text;
}

// "F2" and its like. False for pictures.
bool FormatStandard(std::string_view number, std::string_view format, std::string& text) {
  const char letter = format[0];
  if (std::string_view("FfNnDdXxGg").find(letter) == std::string_view::npos) return false;
  if (format.size() > 3 || format.substr(1).find_first_not_of("0123456789") != format.npos) return false;

  int precision = -1;
  std::from_chars(format.data() + 1, format.data() + format.size(), precision);
  const bool isInteger = number.find_first_not_of("-0123456789") == number.npos;
  switch (letter & ~0x20) {
    case 'F': text = Fixed(Decimal(number), precision < 0 ? 2 : precision, false); break;
    case 'N': text = Fixed(Decimal(number), precision < 0 ? 2 : precision, true); break;
    case 'G': text = number; break;
    default:
      if (!isInteger) throw base::FormatException("Format specifier was invalid.");
      if ((letter & ~0x20) == 'X') {
        text = Hexadecimal(number, precision, letter);
      } else {
        const bool isNegative = number.starts_with('-');
        text = number.substr(isNegative);
        text.insert(0, size_t(std::max(precision - int(text.size()), 0)), '0');
        if (isNegative) text.insert(0, 1, '-');
      }
  }
  return true;
}

// One part of a picture: places for digits and what stands between them.
class Picture {
 public:
  explicit Picture(std::string_view pattern) {
    for (size_t i = 0; i < pattern.size(); ++i) {
      if (pattern[i] == '\\' && i + 1 < pattern.size()) {
        symbols.push_back({pattern[++i], true});
      } else if (pattern[i] == '\'' || pattern[i] == '"') {
        const char quote = pattern[i];
        while (++i < pattern.size() && pattern[i] != quote) symbols.push_back({pattern[i], true});
      } else {
        symbols.push_back({pattern[i], std::string_view("0#.,").find(pattern[i]) == std::string_view::npos});
      }
    }
    CountPlaces();
  }

  int Decimals() const { return decimals; }

  // The number's sign is left to the caller.
  std::string Write(Decimal number) const {
    number.Round(decimals);
    std::string integer = number.Integer();
    integer.insert(0, size_t(std::max(leastPlaces - int(integer.size()), 0)), '0');
    std::string fraction = number.Fraction(decimals);
    while (int(fraction.size()) > leastDecimals && fraction.ends_with('0')) fraction.pop_back();

    std::string text;
    size_t written = 0, decimal = 0;
    int placesLeft = places;
    bool isFraction = false;
    for (const auto& [c, isLiteral] : symbols) {
      if (isLiteral) {
        text += c;
      } else if (c == '.') {
        if (!isFraction && !fraction.empty()) text += '.';
        isFraction = true;
      } else if (c != ',' && isFraction) {
        if (decimal < fraction.size()) text += fraction[decimal++];
      } else if (c != ',') {
        // Each place takes one digit; the first one takes all that have no place of their own.
        for (--placesLeft; int(integer.size() - written) > placesLeft; ++written) {
          if (isGrouped && written > 0 && (integer.size() - written) % 3 == 0) text += ',';
          text += integer[written];
        }
      }
    }
    return text;
  }

 private:
  struct Symbol {
    char character;
    bool isLiteral;
  };

  void CountPlaces() {
    bool isFraction = false;
    for (const auto& [c, isLiteral] : symbols) {
      if (isLiteral) continue;
      if (c == '.') isFraction = true;
      if (c == ',' && places > 0 && !isFraction) isGrouped = true;
      if (c != '0' && c != '#') continue;
      ++(isFraction ? decimals : places);
      if (isFraction && c == '0') leastDecimals = decimals;
      if (!isFraction && (c == '0' || leastPlaces > 0)) ++leastPlaces;
    }
  }

  std::vector<Symbol> symbols;
  int places = 0, leastPlaces = 0;
  int decimals = 0, leastDecimals = 0;
  bool isGrouped = false;
};

// Up to three pictures: for positive numbers, negative ones and zero.
std::vector<Picture> SplitPictures(std::string_view format) {
  std::vector<Picture> pictures;
  size_t start = 0;
  char quote = 0;
  for (size_t i = 0; i <= format.size(); ++i) {
    const char c = i < format.size() ? format[i] : ';';
    if (quote != 0) {
      if (c == quote) quote = 0;
    } else if (c == '\'' || c == '"') {
      quote = c;
    } else if (c == ';') {
      pictures.emplace_back(format.substr(start, i - start));
      start = i + 1;
    }
  }
  if (pictures.empty()) throw base::FormatException("Format specifier was invalid.");
  return pictures;
}

std::string FormatPicture(const Decimal& number, std::string_view format) {
  const std::vector<Picture> pictures = SplitPictures(format);
  Decimal rounded = number;
  rounded.Round(pictures[0].Decimals());
  if (rounded.IsZero()) return pictures[pictures.size() > 2 ? 2 : 0].Write(number);
  if (!number.isNegative) return pictures[0].Write(number);
  return pictures.size() > 1 ? pictures[1].Write(number) : "-" + pictures[0].Write(number);
}

}  // namespace

std::string FormatNumber(std::string_view number, std::string_view format) {
  const bool isFinite = !number.ends_with("NaN") && !number.ends_with("Infinity");
  if (format.empty() || !isFinite) return std::string(number);

  std::string text;
  if (FormatStandard(number, format, text)) return text;
  return FormatPicture(Decimal(number), format);
}

}  // namespace core
