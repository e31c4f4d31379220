#pragma once

#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <variant>

#include "tools/scripting/lsp/Json.h"

// Values that are one thing or another. Messages have them as they are, without a wrapper: RawValue.
namespace lsp {

// A flag or a value, or neither.
template <class T>
class BooleanOr {
 public:
  BooleanOr() = default;
  BooleanOr(T value) : held(std::move(value)) {}
  BooleanOr(std::same_as<bool> auto flag) : held(flag) {}  // nothing that merely converts to a flag, such as "text"

  bool IsValue() const { return std::holds_alternative<T>(held); }
  bool IsBool() const { return std::holds_alternative<bool>(held); }
  const T* Value() const { return std::get_if<T>(&held); }
  bool Bool() const { return IsBool() && std::get<bool>(held); }

  core::JsonData RawValue() const {
    if (IsBool()) return Bool();
    return IsValue() ? ToData(*Value()) : core::JsonData();
  }
  static BooleanOr FromRawValue(const core::JsonData& value) {
    if (value.IsBoolean()) return value.GetBoolean();
    return FromData<T>(value);
  }

 private:
  std::variant<std::monostate, T, bool> held;
};

using BooleanString = BooleanOr<std::string>;

// A number, unless there is a text.
struct DiagnosticCode {
  DiagnosticCode() = default;
  DiagnosticCode(int64_t number) : Long(number) {}
  DiagnosticCode(std::string text) : String(std::move(text)) {}

  int64_t Long = 0;
  std::optional<std::string> String = {};

  bool IsString() const { return String.has_value(); }
  bool IsLong() const { return !IsString(); }

  core::JsonData RawValue() const { return IsString() ? core::JsonData(*String) : core::JsonData(Long); }
  static DiagnosticCode FromRawValue(const core::JsonData& value) {
    if (value.IsString()) return value.GetString();
    return value.IsInt() ? value.GetInt() : value.GetLong();
  }
};

struct MarkupContent {
  static constexpr std::string_view PlainTextKind = "plaintext";
  static constexpr std::string_view MarkdownKind = "markdown";

  std::string kind = {};
  std::string value = {};

  static void Describe(base::Description<MarkupContent>& type) {
    type.Field<&MarkupContent::kind>("kind");
    type.Field<&MarkupContent::value>("value");
  }
};

// While it holds neither, it may still become either: both questions are answered by yes.
class StringOrMarkupContent {
 public:
  StringOrMarkupContent() = default;
  StringOrMarkupContent(std::string text) : held(std::move(text)) {}
  StringOrMarkupContent(MarkupContent content) : held(std::move(content)) {}

  bool HasString() const { return !Markup(); }
  bool HasMarkupContent() const { return !String(); }
  const std::string* String() const { return std::get_if<std::string>(&held); }
  const MarkupContent* Markup() const { return std::get_if<MarkupContent>(&held); }

 private:
  std::variant<std::monostate, std::string, MarkupContent> held;
};

namespace detail {

template <class Union>
core::JsonData RawValueOf(const Union& value) {
  return value.RawValue();
}
template <class Union>
core::JsonData RawValueOf(const std::optional<Union>& value) {
  return value ? value->RawValue() : core::JsonData();
}

template <class Union>
void Assign(Union& target, const core::JsonData& value) {
  target = value.Type() == core::JsonType::None ? Union() : Union::FromRawValue(value);
}
template <class Union>
void Assign(std::optional<Union>& target, const core::JsonData& value) {
  target.reset();
  if (value.Type() != core::JsonType::None) target = Union::FromRawValue(value);
}

}  // namespace detail

// Describes a record's member that is a union, or may be absent as well.
template <auto Member, class Record>
void DescribeUnion(base::Description<Record>& type, std::string_view name) {
  type.template Property<[](const Record& record) { return detail::RawValueOf(record.*Member); },
                         [](Record& record, const core::JsonData& value) { detail::Assign(record.*Member, value); }>(
      name, {Optional});
}

}  // namespace lsp
