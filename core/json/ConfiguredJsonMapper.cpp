#include "core/json/ConfiguredJsonMapper.h"

#include "base/DateTime.h"
#include "base/Text.h"
#include "core/json/JsonDeserializer.h"
#include "core/json/JsonException.h"
#include "core/json/JsonSerializer.h"

namespace core {

ConfiguredJsonMapper::ConfiguredJsonMapper(MemberConfiguration members, bool usesTypeHints)
    : cache(std::move(members)), usesTypeHints(usesTypeHints) {
  RegisterExporter<base::DateTime>([](const base::DateTime& time, JsonWriter& writer) { writer.Write(time.ToText()); });
  RegisterImporter<std::string_view, base::DateTime>([](std::string_view text) {
    if (const auto time = base::DateTime::Parse(text)) return *time;
    throw JsonException("'" + std::string(text) + "' is no date and time");
  });

  using TypePointer = const base::Type*;
  RegisterExporter<TypePointer>(
      [](const TypePointer& type, JsonWriter& writer) { type ? writer.Write(type->name) : writer.Write(nullptr); });
  RegisterImporter<std::string_view, TypePointer>([](std::string_view name) { return base::FindType(name); });
}

void ConfiguredJsonMapper::Write(const base::Type& type, const void* value, JsonWriter& writer) {
  JsonSerializer(cache, writer, usesTypeHints).Write(type, value);
}

void ConfiguredJsonMapper::Read(const base::Type& type, void* value, std::string_view text, bool populates) {
  if (base::Trim(text).empty()) return;
  JsonReader reader(text);
  JsonDeserializer(cache, reader, usesTypeHints).Read(type, value, populates);
}

}  // namespace core
