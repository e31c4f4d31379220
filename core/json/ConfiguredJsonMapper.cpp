/*
 * Sets up the conversions for dates, colours and type pointers, then hands each call to a
 * serializer or deserializer made for it alone. What the calls share is the metadata cache, which
 * also takes the registered converters. The importers here take texts only: a token of another
 * sort goes on to the general conversion.
 */
#include "core/json/ConfiguredJsonMapper.h"

#include <charconv>

#include "base/DateTime.h"
#include "base/Text.h"
#include "base/math/Color.h"
#include "core/json/JsonDeserializer.h"
#include "core/json/JsonException.h"
#include "core/json/JsonSerializer.h"

namespace core {
namespace {

// "#FF8000", or "#FF800080" with an alpha.
base::Color ParseColor(std::string_view text) {
  uint32_t value = 0;
  const bool hasAlpha = text.size() == 9;
  const char* start = text.data() + 1;
  // Eight digits just fill the 32 bits. The check of end refuses a text such as #12345G, where
  // parsing stops early.
  if ((text.size() == 7 || hasAlpha) && text[0] == '#')
    if (const auto [end, error] = std::from_chars(start, text.data() + text.size(), value, 16);
        error == std::errc() && end == text.data() + text.size()) {
      // Six digits get an opaque alpha as their last byte: FF8000 becomes FF8000FF, thus red 1,
      // green 128 / 255, blue 0 and alpha 1.
      if (!hasAlpha) value = value << 8 | 255;
      const auto part = [&](int shift) { return float(value >> shift & 255) / 255; };
      return {part(24), part(16), part(8), part(0)};
    }
  throw JsonException("'" + std::string(text) + "' is no colour like #FF8000");
}

}  // namespace

ConfiguredJsonMapper::ConfiguredJsonMapper(MemberConfiguration members, bool usesTypeHints)
    : cache(std::move(members)), usesTypeHints(usesTypeHints) {
  RegisterExporter<base::DateTime>([](const base::DateTime& time, JsonWriter& writer) { writer.Write(time.ToText()); });
  RegisterImporter<std::string_view, base::DateTime>([](std::string_view text) {
    if (const auto time = base::DateTime::Parse(text)) return *time;
    throw JsonException("'" + std::string(text) + "' is no date and time");
  });

  RegisterImporter<std::string_view, base::Color>(&ParseColor);

  using TypePointer = const base::Type*;
  RegisterExporter<TypePointer>(
      [](const TypePointer& type, JsonWriter& writer) { type ? writer.Write(type->name) : writer.Write(nullptr); });
  // An unknown name isn't reported here: what FindType returns is assigned, null included.
  RegisterImporter<std::string_view, TypePointer>([](std::string_view name) { return base::FindType(name); });
}

void ConfiguredJsonMapper::Write(const base::Type& type, const void* value, JsonWriter& writer) {
  JsonSerializer(cache, writer, usesTypeHints).Write(type, value);
}

void ConfiguredJsonMapper::Read(const base::Type& type, void* value, std::string_view text, bool populates) {
  // A blank text leaves the value as it was, so ToObject returns a default object or the untouched
  // existing one.
  if (base::Trim(text).empty()) return;
  JsonReader reader(text);
  JsonDeserializer(cache, reader, usesTypeHints).Read(type, value, populates);
}

}  // namespace core
