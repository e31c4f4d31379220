#pragma once

#include "core/json/MetadataCache.h"

namespace core {

class JsonWriter;

// The member that stands before one whose value is of a derived type, and names that type.
constexpr std::string_view TypeHintPrefix = "__TypeOf__";

// Marks members that an object leaves out while they hold nothing, instead of naming them with a null.
constexpr std::string_view OmittedWhenEmpty = "OmittedWhenEmpty";

// Writes described values as JSON.
class JsonSerializer {
 public:
  static constexpr int MaxDepth = 100;

  // Both must outlive it.
  JsonSerializer(MetadataCache& cache, JsonWriter& writer, bool writesTypeHints)
      : cache(cache), writer(writer), writesTypeHints(writesTypeHints) {}

  void Write(const base::Type& type, const void* value) { WriteValue(cache.Get(type), value, 0); }

 private:
  void WriteValue(const TypeMetadata& type, const void* value, int depth);
  void WriteTarget(const TypeMetadata& pointer, const void* value, int depth);
  void WriteList(const TypeMetadata& list, const void* value, int depth);
  void WriteVisited(const TypeMetadata& container, const void* value, int depth);
  void WriteObject(const TypeMetadata& type, const void* object, int depth);
  void WriteMember(const PropertyMetadata& member, const void* value, int depth);

  MetadataCache& cache;
  JsonWriter& writer;
  const bool writesTypeHints;
};

}  // namespace core
