/*
 * Converts scalar tokens to the types of their targets by way of a few wide forms: integers pass
 * through 128 bits and are checked for range just before they are stored, reals pass through
 * double. A failure travels back as an empty optional and leaves Convert or ParseKey as false, so
 * it is the caller who throws. KeyText and ParseKey are counterparts: what the one writes for a
 * map's key, the other looks up or parses.
 */
#include "core/json/JsonConversion.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <optional>

#include "base/Rounding.h"
#include "base/Text.h"

namespace core {
namespace {

using base::Type;
using base::TypeKind;
using Wide = __int128;  // holds all 64-bit integers, signed and unsigned

template <class Number>
std::optional<Number> Parse(std::string_view text) {
  text = base::Trim(text);
  // from_chars itself takes no plus sign.
  if (text.starts_with('+')) text.remove_prefix(1);
  Number number{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  // Leftover characters fail too, so "12px" doesn't pass as 12. An empty text fails in from_chars.
  if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
  return number;
}

std::optional<bool> ParseBoolean(std::string_view text) {
  std::string lower(base::Trim(text));
  for (char& c : lower) c = c >= 'A' && c <= 'Z' ? char(c - 'A' + 'a') : c;
  if (lower == "true") return true;
  if (lower == "false") return false;
  return std::nullopt;
}

std::optional<Wide> ToInteger(const JsonScalar& scalar) {
  if (const auto* number = std::get_if<int32_t>(&scalar)) return *number;
  if (const auto* number = std::get_if<int64_t>(&scalar)) return *number;
  if (const auto* number = std::get_if<uint64_t>(&scalar)) return *number;
  if (const auto* boolean = std::get_if<bool>(&scalar)) return *boolean;
  if (const auto* number = std::get_if<double>(&scalar)) {
    // The negated comparison also catches NaN, which compares false with every number. From 2^64
    // on no 64-bit target could hold the value, and far larger ones would overflow the cast.
    if (!(std::abs(*number) < 0x1p64)) return std::nullopt;
    return Wide(base::HalfToEven(*number));
  }
  if (const auto* text = std::get_if<std::string_view>(&scalar)) {
    // The signed parse covers negative numbers, the unsigned one adds those from 2^63 to 2^64 - 1.
    // A text with a fraction, such as "2.0", fails in both.
    if (const auto number = Parse<int64_t>(*text)) return *number;
    if (const auto number = Parse<uint64_t>(*text)) return *number;
  }
  return std::nullopt;
}

bool SetInteger(const Type& type, void* value, Wide number) {
  // A signed type gives one bit to the sign: 8 bits leave 7 and so -128 to 127, while unsigned
  // they reach 255. For 64 unsigned bits the limit is 2^64, which needs the 128-bit type.
  const int bits = int(type.size) * 8 - (type.isUnsigned ? 0 : 1);
  const Wide limit = Wide(1) << bits;
  if (number >= limit || number < (type.isUnsigned ? 0 : -limit)) return false;
  // Unsigned numbers from 2^63 on turn negative here but keep their 64 bits: 2^64 - 1 goes on as
  // -1. KeyText undoes this with its cast to uint64_t.
  type.fromInteger(value, int64_t(number));
  return true;
}

std::optional<double> ToReal(const JsonScalar& scalar) {
  if (const auto* number = std::get_if<double>(&scalar)) return *number;
  // Texts are parsed as reals before ToInteger sees them, since it would refuse "1.5".
  if (const auto* text = std::get_if<std::string_view>(&scalar)) return Parse<double>(*text);
  if (const auto number = ToInteger(scalar)) return double(*number);
  return std::nullopt;
}

std::optional<bool> ToBoolean(const JsonScalar& scalar) {
  if (const auto* text = std::get_if<std::string_view>(&scalar)) return ParseBoolean(*text);
  // As a real, 0.5 counts as true; rounded to an integer it would be 0 and false. Texts have
  // returned above, so "1" is no boolean.
  if (const auto number = ToReal(scalar)) return *number != 0;
  return std::nullopt;
}

}  // namespace

bool Convert(const JsonScalar& scalar, const Type& target, void* value) {
  switch (target.kind) {
    case TypeKind::Text:
      if (const auto* text = std::get_if<std::string_view>(&scalar))
        static_cast<std::string*>(value)->assign(*text);
      else
        *static_cast<std::string*>(value) = ScalarText(scalar);
      return true;
    case TypeKind::Integer: {
      const auto number = ToInteger(scalar);
      return number && SetInteger(target, value, *number);
    }
    case TypeKind::Real: {
      const auto number = ToReal(scalar);
      if (number) target.fromReal(value, *number);
      return number.has_value();
    }
    case TypeKind::Boolean: {
      const auto boolean = ToBoolean(scalar);
      if (boolean) target.fromInteger(value, *boolean);
      return boolean.has_value();
    }
    case TypeKind::Enumeration: {
      // The test is needed because ToInteger would also take texts, reals and booleans. Both of
      // these integers convert without fail, so the result can be dereferenced at once.
      const bool isInteger = std::holds_alternative<int32_t>(scalar) || std::holds_alternative<int64_t>(scalar);
      return isInteger && SetInteger(target, value, *ToInteger(scalar));
    }
    default: return false;
  }
}

std::string KeyText(const Type& type, const void* key) {
  if (type.kind == TypeKind::Text) return *static_cast<const std::string*>(key);
  if (type.kind == TypeKind::Real) return base::ToText(type.toReal(key));

  const int64_t number = type.toInteger(key);
  if (type.kind == TypeKind::Boolean) return number ? "True" : "False";
  // Where two names share a value, the first is written. A value without a name falls through to
  // its number.
  const auto named =
      std::find_if(type.names.begin(), type.names.end(), [&](const auto& n) { return n.value == number; });
  if (named != type.names.end()) return std::string(named->name);
  return type.isUnsigned ? std::to_string(uint64_t(number)) : std::to_string(number);
}

bool ParseKey(std::string_view text, const Type& type, void* key) {
  if (type.kind != TypeKind::Enumeration) return Convert(text, type, key);
  // Names must match exactly, case included. What is no name may still be a number, as KeyText
  // writes one for unnamed values.
  const auto named = std::find_if(type.names.begin(), type.names.end(), [&](const auto& n) { return n.name == text; });
  if (named != type.names.end()) return SetInteger(type, key, named->value);
  const auto number = Parse<int64_t>(text);
  return number && SetInteger(type, key, *number);
}

std::string TypeName(const Type& type) {
  if (!type.name.empty()) return type.name;
  const std::string bits = std::to_string(type.size * 8);
  switch (type.kind) {
    case TypeKind::Boolean: return "Boolean";
    case TypeKind::Integer: return (type.isUnsigned ? "UInt" : "Int") + bits;
    case TypeKind::Real: return "Float" + bits;
    case TypeKind::Text: return "String";
    case TypeKind::List: return "List of " + TypeName(type.element());
    case TypeKind::Set: return "Set of " + TypeName(type.element());
    case TypeKind::Map: return "Map of " + TypeName(type.element());
    // The wrapper isn't mentioned: a pointer to a 4-byte integer is called Int32 like the integer
    // itself.
    case TypeKind::Optional:
    case TypeKind::Pointer: return TypeName(type.element());
    default: break;
  }
  return base::ShortName(type.id);
}

std::string ScalarText(const JsonScalar& scalar) {
  if (const auto* text = std::get_if<std::string_view>(&scalar)) return std::string(*text);
  if (const auto* boolean = std::get_if<bool>(&scalar)) return *boolean ? "True" : "False";
  if (const auto* number = std::get_if<double>(&scalar)) return base::ToText(*number);
  if (const auto* number = std::get_if<uint64_t>(&scalar)) return std::to_string(*number);
  if (const auto* number = std::get_if<int64_t>(&scalar)) return std::to_string(*number);
  if (const auto* number = std::get_if<int32_t>(&scalar)) return std::to_string(*number);
  return "null";
}

}  // namespace core
