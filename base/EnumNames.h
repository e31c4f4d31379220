#pragma once

#include <algorithm>
#include <array>
#include <charconv>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>

// Names of enumerations. The table stands beside the enumeration, in its namespace:
//
//   enum class Foot : int32_t { Left, Right };
//   constexpr auto EnumNames(Foot) { return std::to_array<base::EnumName<Foot>>({{Foot::Left, "Left"}, ...}); }
//
// Values without a name can be held, as files and peers may know more members than this build.
namespace base {

template <class Enum>
struct EnumName {
  Enum value;
  std::string_view name;
};

template <class Enum>
concept NamedEnum = std::is_enum_v<Enum> && requires {
  EnumNames(Enum{});
};

template <NamedEnum Enum>
constexpr std::optional<std::string_view> NameOf(Enum value) {
  for (const auto& entry : EnumNames(Enum{}))
    if (entry.value == value) return entry.name;
  return std::nullopt;
}

template <NamedEnum Enum>
constexpr bool IsDefined(Enum value) {
  return NameOf(value).has_value();
}

// The member's name, or the number of a value that has none.
template <NamedEnum Enum>
std::string ToText(Enum value) {
  if (const auto name = NameOf(value)) return std::string(*name);
  return std::to_string(int64_t(std::underlying_type_t<Enum>(value)));
}

// Reads what ToText writes.
template <NamedEnum Enum>
std::optional<Enum> ParseEnum(std::string_view text) {
  for (const auto& entry : EnumNames(Enum{}))
    if (entry.name == text) return entry.value;

  std::underlying_type_t<Enum> number{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
  return Enum(number);
}

}  // namespace base
