#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <span>
#include <string>
#include <string_view>

#include "base/DateTime.h"
#include "base/EnumNames.h"
#include "base/Text.h"

// Texts with values put in, the same in every locale:
//
//   Substitute("{0} scored {1:F1} goals", name, average)
//
// An item may say how wide it is ("{0,8}", "{0,-8}" to the left) and how its value reads:
// - numbers: F2 (fixed), N0 (with thousands apart), D3 (leading zeros), X4 (hexadecimal), or a picture of digits such
//   as "0.00", "#.##", "#,##0" and "+#;-#;0" for positive, negative and zero
// - dates and times: a picture such as "yyyy_MM_dd_HH_mm_ss" or "mm':'ss"
// Doubled braces stand for themselves. Halves round away from zero.
namespace core {

std::string FormatDate(base::DateTime time, std::string_view pattern);
std::string FormatDuration(base::TimeSpan duration, std::string_view pattern);

// A value on its way into a text.
class FormatArgument {
 public:
  FormatArgument(std::nullptr_t) {}
  FormatArgument(bool value) : text(value ? "True" : "False") {}
  FormatArgument(char value) : text(1, value) {}
  FormatArgument(std::integral auto value) : kind(Kind::Number), text(std::to_string(value)) {}
  FormatArgument(std::floating_point auto value) : kind(Kind::Number), text(base::ToText(value)) {}
  FormatArgument(base::DateTime time) : kind(Kind::Date), time(time) {}
  FormatArgument(base::TimeSpan duration) : kind(Kind::Duration), time{duration.ticks} {}
  FormatArgument(base::NamedEnum auto value) : text(base::ToText(value)) {}

  template <class T>
  requires std::convertible_to<const T&, std::string_view> FormatArgument(const T& value)
      : text(std::string_view(value)) {}

  template <class T>
  requires requires(const T& value) { std::string(value.ToString()); }
  FormatArgument(const T& value) : text(value.ToString()) {}

  std::string Text(std::string_view format = {}) const;

 private:
  enum class Kind { Text, Number, Date, Duration };

  Kind kind = Kind::Text;
  std::string text;
  base::DateTime time;
};

// Throws a FormatException for a broken item or one without a value.
std::string Format(std::string_view format, std::span<const FormatArgument> arguments);
inline std::string Format(std::string_view format, std::initializer_list<FormatArgument> arguments) {
  return Format(format, std::span(arguments.begin(), arguments.size()));
}

template <class... Values>
std::string Substitute(std::string_view format, const Values&... values) {
  return Format(format, {FormatArgument(values)...});
}

}  // namespace core
