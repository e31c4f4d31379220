// Writes tests as a person would: without what is as it would be anyway, and in lines that can be read.

#include <cmath>
#include <functional>

#include "base/BoxedValue.h"
#include "base/Inspection.h"
#include "base/Text.h"
#include "core/json/JsonData.h"
#include "tools/animationtests/DravelTestFiles.h"

namespace football {
namespace {

using base::Type;
using base::TypeKind;
using core::JsonData;

JsonData ToData(double number) {
  if (number == std::trunc(number) && std::abs(number) < 1e9) return int64_t(number);
  return number;
}

JsonData ToData(const DravelTestParametrizedFloat& number) {
  const std::string& text = number.Expression();
  size_t end = 0;
  try {
    const double value = std::stod(text, &end);
    if (end == text.size() && std::isfinite(value)) return ToData(value);
  } catch (const std::logic_error&) {  // a formula
  }
  return text;
}

JsonData ToData(const Type& type, void* value);

void AddMembers(JsonData& data, const Type& type, void* object) {
  const base::BoxedValue untouched(type);
  const auto read = [](const base::FoundMember& found, void* from) {
    JsonData value;
    base::VisitMember(found, from, [&](void* member) {
      value = ToData(found.member->type(), member);
      return false;
    });
    return value;
  };
  for (const base::FoundMember& found : type.AllMembers()) {
    if (found.member->HasMark(base::NonSerialized)) continue;
    const JsonData value = read(found, object);
    if (value.ToJson() != read(found, untouched.Address()).ToJson()) data.Set(found.member->name, value);
  }
}

JsonData ToData(const Type& type, void* value) {
  if (type.id == typeid(DravelTestParametrizedFloat)) return ToData(*static_cast<DravelTestParametrizedFloat*>(value));
  JsonData data;
  switch (type.kind) {
    case TypeKind::Boolean: return type.toInteger(value) != 0;
    case TypeKind::Integer: return type.toInteger(value);
    case TypeKind::Real:
      return ToData(std::stod(base::ToText(float(type.toReal(value)))));  // 0.1, not what a float makes of it
    case TypeKind::Text: return *static_cast<const std::string*>(value);
    case TypeKind::Enumeration:
      for (const Type::Name& name : type.names)
        if (name.value == type.toInteger(value)) return name.name;
      return type.toInteger(value);
    case TypeKind::List:
      data.SetJsonType(core::JsonType::Array);
      for (size_t i = 0; i < type.count(value); ++i) data.Add(ToData(type.element(), type.at(value, i)));
      return data;
    case TypeKind::Object:
      data.SetJsonType(core::JsonType::Object);
      AddMembers(data, type, value);
      return data;
    default: throw base::NotSupportedException("Tests don't store " + type.name);
  }
}

template <class Element>
void AddElements(JsonData& document, std::string_view name, const std::vector<std::shared_ptr<Element>>& list) {
  JsonData elements;
  for (const std::shared_ptr<Element>& element : list) {
    void* object = nullptr;
    const Type& type = *base::TypeOf<std::shared_ptr<Element>>().actual(&element, &object);
    JsonData data;
    data.Set("Class", type.name);
    AddMembers(data, type, object);
    elements.Add(std::move(data));
  }
  if (!list.empty()) document.Set(name, std::move(elements));
}

// Of an object or a list. Whoever formats a value hears how much of its line is taken by its name.
std::string FormatParts(const JsonData& data, const std::string& separator,
                        const std::function<std::string(const JsonData& value, size_t nameSize)>& format) {
  std::vector<std::string> parts;
  if (data.IsArray())
    for (const JsonData& element : data.Elements()) parts.push_back(format(element, 0));
  else
    for (const auto& [name, value] : data.Members()) {
      const std::string start = JsonData(name).ToJson() + ": ";
      parts.push_back(start + format(value, start.size()));
    }
  return base::Join(parts, separator);
}

std::string FormatLine(const JsonData& data) {
  if (!data.IsObject() && !data.IsArray()) return data.ToJson();
  const std::string parts = FormatParts(data, ", ", [](const JsonData& value, size_t) { return FormatLine(value); });
  return data.IsArray() ? "[" + parts + "]" : "{" + parts + "}";
}

// What doesn't fit on the rest of its line gets a line for each part.
std::string Format(const JsonData& data, size_t indentation, size_t column) {
  constexpr size_t Width = 120;
  const std::string line = FormatLine(data);
  if (column + line.size() < Width || !(data.IsObject() || data.IsArray())) return line;
  const size_t inner = indentation + 2;
  const std::string start = "\n" + std::string(inner, ' ');
  const std::string parts = FormatParts(data, "," + start, [&](const JsonData& value, size_t nameSize) {
    return Format(value, inner, inner + nameSize);
  });
  return line.front() + start + parts + "\n" + std::string(indentation, ' ') + line.back();
}

}  // namespace

void WriteTest(const DravelTest& test) {
  RegisterElementClasses();
  JsonData document = ToData(base::TypeOf<DravelTest>(), const_cast<DravelTest*>(&test));
  AddElements(document, "TestParameters", test.testParameters);
  AddElements(document, "Metrics", test.metrics);
  AddElements(document, "Conditions", test.conditions);
  AddElements(document, "AggregatedConditions", test.aggregatedConditions);
  const platform::Path path = test.assetPath;
  platform::MakeFolder(path.parent_path());
  platform::WriteFile(path, Format(document, 0, 0) + "\n");
}

}  // namespace football
