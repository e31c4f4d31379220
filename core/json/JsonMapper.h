#pragma once

#include "core/json/ConfiguredJsonMapper.h"
#include "core/json/JsonData.h"

namespace core {

// Maps the game's objects to JSON and back by their descriptions (base/Describe.h).
//
//   settings = JsonMapper::ToObject<Settings>(text);  // a new object
//   JsonMapper::ToObject(settings, text);             // fills this one: what the text doesn't name keeps its value
//   text = JsonMapper::ToJson(settings);
//
// Public properties come first, then public fields, by their exact names; members that the class doesn't have are
// skipped. Enumerations travel as numbers, but as names in the keys of maps. An empty text is an empty value, or
// changes nothing. A read-only property that holds a pointer has its target filled. Errors are JsonExceptions.
class JsonMapper {
 public:
  template <class T>
  static std::string ToJson(const T& value) {
    return Shared().ToJson(value);
  }
  template <class T>
  static void ToJson(const T& value, JsonWriter& writer) {
    Shared().ToJson(value, writer);
  }

  template <class T>
  static T ToObject(std::string_view text) {
    return Shared().ToObject<T>(text);
  }
  template <class T>
  static T& ToObject(T& existing, std::string_view text) {
    return Shared().ToObject(existing, text);
  }
  static JsonData ToObject(std::string_view text) { return ToObject<JsonData>(text); }

  // Set these up before the types concerned are mapped; the last one for a type counts.
  //
  //   JsonMapper::RegisterImporter<std::string_view, Colour>(&ParseColour);  // of what JsonScalar can hold
  template <class T>
  static void RegisterExporter(std::type_identity_t<base::Callback<void(const T&, JsonWriter&)>> exporter) {
    Shared().RegisterExporter<T>(std::move(exporter));
  }
  template <class Scalar, class T>
  static void RegisterImporter(std::type_identity_t<base::Callback<T(Scalar)>> importer) {
    Shared().RegisterImporter<Scalar, T>(std::move(importer));
  }
  template <class T>
  static void ConfigureType(MemberConfiguration members) {
    Shared().ConfigureType<T>(std::move(members));
  }

 private:
  static ConfiguredJsonMapper& Shared();
};

// Maps the complete state of objects: all fields, the ones marked base::NonPublic too, and no properties.
class QvJsonMapper {
 public:
  static ConfiguredJsonMapper& Instance();

  template <class T>
  static std::string ToJson(const T& value) {
    return Instance().ToJson(value);
  }
  template <class T>
  static T ToObject(std::string_view text) {
    return Instance().ToObject<T>(text);
  }
};

}  // namespace core
