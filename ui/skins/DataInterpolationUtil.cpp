/*
 * Recognizes texts in braces that stand for a value, and takes them apart. The tests look only at
 * the prefix and the closing brace, not at what is between, so a text that passes may still name
 * nothing.
 */
#include "ui/skins/DataInterpolationUtil.h"

#include "ui/style/UiConstants.h"

namespace ui {
namespace {

constexpr std::string_view DataPrefix = "{data", UiConstantsPrefix = "{UiConstants", DataSuffix = "}";

bool IsBinding(std::string_view value, std::string_view prefix) {
  return value.starts_with(prefix) && value.ends_with(DataSuffix);
}

}  // namespace

bool DataInterpolationUtil::IsDataBindingString(std::string_view value) { return IsBinding(value, DataPrefix); }

bool DataInterpolationUtil::IsConstantBindingString(std::string_view value) {
  return IsBinding(value, UiConstantsPrefix);
}

bool DataInterpolationUtil::IsDataInterpolatedString(std::string_view value) {
  const auto holds = [value](std::string_view part) { return value.find(part) != value.npos; };
  return (holds(DataPrefix) || holds(UiConstantsPrefix)) && holds(DataSuffix);
}

base::Value DataInterpolationUtil::GetConstantBindingValue(std::string_view value) {
  if (!IsConstantBindingString(value)) return {};
  // Both ends are known to be there, so the length can't fall below zero. "{UiConstants.Gap}" has
  // 17 characters; less 12 and 1, that leaves ".Gap".
  value = value.substr(UiConstantsPrefix.size(), value.size() - UiConstantsPrefix.size() - DataSuffix.size());
  return value.starts_with('.') ? UiConstants::Get(value.substr(1)) : base::Value();
}

std::string DataInterpolationUtil::StripCurlyBraces(std::string_view value) {
  std::string inner;
  while (!value.empty()) {
    const size_t end = std::min(value.find_first_of("{}"), value.size());
    // "{data.A} of {data.B}" becomes "data.A", " of " and "data.B" with \r between them; empty
    // stretches add nothing.
    if (end > 0) inner.append(inner.empty() ? "" : "\r").append(value.substr(0, end));
    value.remove_prefix(std::min(end + 1, value.size()));
  }
  return inner;
}

std::string DataInterpolationUtil::ExtractFieldName(std::string_view value) {
  const size_t dot = value.rfind('.');
  // Without a dot the name starts behind the first brace, so "{Name}" gives "Name".
  const size_t before = dot == value.npos ? value.find('{') : dot;
  const size_t end = value.rfind('}');
  if (before == value.npos || end == value.npos || end < before)
    throw base::FormatException("\"" + std::string(value) + "\" names no field");
  return std::string(value.substr(before + 1, end - before - 1));
}

}  // namespace ui
