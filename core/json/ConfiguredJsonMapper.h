#pragma once

#include <string>
#include <string_view>

#include "base/Describe.h"
#include "core/json/JsonWriter.h"
#include "core/json/MetadataCache.h"

namespace core {

// Maps described types to JSON and back by rules of its own. Any thread may use it.
class ConfiguredJsonMapper {
 public:
  // Type hints name the real type of the members marked with base::TypeHint, so that they are read back as that type.
  ConfiguredJsonMapper(MemberConfiguration members, bool usesTypeHints);

  // Polymorphic objects are written as what they really are, where that type is registered.
  template <class T>
  void ToJson(const T& value, JsonWriter& writer) {
    if constexpr (std::is_polymorphic_v<T>) {
      const std::shared_ptr<T> object(std::shared_ptr<void>(), const_cast<T*>(&value));
      Write(base::TypeOf<std::shared_ptr<T>>(), &object, writer);
    } else {
      Write(base::TypeOf<T>(), &value, writer);
    }
  }
  template <class T>
  std::string ToJson(const T& value) {
    JsonWriter writer;
    ToJson(value, writer);
    return writer.ToString();
  }

  template <class T>
  T ToObject(std::string_view text) {
    T object{};
    Read(base::TypeOf<T>(), &object, text, false);
    return object;
  }
  template <class T>
  T& ToObject(T& existing, std::string_view text) {
    if constexpr (std::is_polymorphic_v<T>) {
      std::shared_ptr<T> object(std::shared_ptr<void>(), &existing);
      Read(base::TypeOf<std::shared_ptr<T>>(), &object, text, true);
    } else {
      Read(base::TypeOf<T>(), &existing, text, true);
    }
    return existing;
  }

  template <class T>
  void ConfigureType(MemberConfiguration members) {
    cache.ConfigureType(base::TypeOf<T>(), std::move(members));
  }
  template <class T>
  void RegisterExporter(base::Callback<void(const T&, JsonWriter&)> exporter) {
    cache.SetExporter(base::TypeOf<T>(), [exporter = std::move(exporter)](const void* value, JsonWriter& writer) {
      exporter(*static_cast<const T*>(value), writer);
    });
  }
  template <class Scalar, class T>
  void RegisterImporter(base::Callback<T(Scalar)> importer) {
    cache.SetImporter(base::TypeOf<T>(), JsonScalar(Scalar()).index(),
                      [importer = std::move(importer)](const JsonScalar& scalar, void* value) {
                        *static_cast<T*>(value) = importer(std::get<Scalar>(scalar));
                      });
  }

 private:
  void Write(const base::Type& type, const void* value, JsonWriter& writer);
  void Read(const base::Type& type, void* value, std::string_view text, bool populates);

  MetadataCache cache;
  const bool usesTypeHints;
};

}  // namespace core
