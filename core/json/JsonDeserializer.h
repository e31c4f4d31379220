#pragma once

#include <deque>

#include "core/json/MetadataCache.h"

namespace core {

// Reads JSON into described values. One object for each text.
//
// An error in a member's value is a JsonException that names the member and holds the error itself. What was read
// before it stays assigned.
class JsonDeserializer {
 public:
  // Both must outlive it.
  JsonDeserializer(MetadataCache& cache, JsonReader& reader, bool readsTypeHints)
      : cache(cache), reader(reader), readsTypeHints(readsTypeHints) {}

  // Reads the next value of the text. To populate is to fill the objects that a value holds already and to keep what
  // the text doesn't name; else they are made anew.
  void Read(const base::Type& type, void* value, bool populates);

 private:
  void ReadValue(const TypeMetadata& type, void* value, bool populates);
  void ReadNewValue(const TypeMetadata& type, void* value);
  void ReadNull(const TypeMetadata& type, void* value);
  void ReadScalar(const TypeMetadata& type, void* value);
  void ReadTarget(const TypeMetadata& pointer, void* value, bool populates);
  void ReadArray(const TypeMetadata& list, void* value);
  void ReadObject(const TypeMetadata& type, void* object, bool populates);
  void ReadEntries(const TypeMetadata& map, void* value, bool populates);
  void ReadMember(const PropertyMetadata& member, void* object, bool populates);
  void ReadMemberValue(const PropertyMetadata& member, void* value, bool populates);
  void ReadUnknownMember(const TypeMetadata& type);
  void ReadTypeHint();

  MetadataCache& cache;
  JsonReader& reader;
  const bool readsTypeHints;
  std::deque<const base::Type*> typeHints;  // each for the next member that takes one
};

}  // namespace core
