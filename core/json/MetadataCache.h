#pragma once

#include <memory>
#include <mutex>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "base/Callback.h"
#include "base/Type.h"
#include "core/json/JsonReader.h"
#include "core/reflection/BindingFlags.h"

namespace core {

class JsonWriter;
struct TypeMetadata;

// Which members of a type JSON knows.
struct MemberConfiguration {
  BindingFlags fields = BindingFlags::Public;
  BindingFlags properties = BindingFlags::Public;
  base::Callback<bool(const base::Member&)> excludeFilter = nullptr;  // true leaves the member out
};

using ExporterFunc = base::Callback<void(const void* value, JsonWriter& writer)>;
using ImporterFunc = base::Callback<void(const JsonScalar& scalar, void* value)>;

// One member as JSON sees it.
struct PropertyMetadata {
  std::string_view name;
  base::FoundMember member;
  const TypeMetadata* type = nullptr;
  bool isField = false;
  bool isWritten = false;
  bool hasTypeHint = false;
};

// A type as JSON sees it, with all that it leads to, so that reading and writing look nothing up.
struct TypeMetadata {
  const base::Type* type = nullptr;
  const TypeMetadata* element = nullptr;
  const TypeMetadata* key = nullptr;
  bool isDynamic = false;  // a JsonData

  std::vector<PropertyMetadata> members;  // the properties, then the fields
  std::unordered_map<std::string_view, size_t> positions;

  ExporterFunc exporter;
  std::unordered_map<size_t, ImporterFunc> importers;  // by the position of the scalar's type in JsonScalar
};

// The metadata of all types that one mapper has met. Any thread may ask. A type is configured before it is mapped.
class MetadataCache {
 public:
  explicit MetadataCache(MemberConfiguration defaultConfiguration);

  const TypeMetadata& Get(const base::Type& type);

  void ConfigureType(const base::Type& type, MemberConfiguration configuration);
  void SetExporter(const base::Type& type, ExporterFunc exporter);
  void SetImporter(const base::Type& type, size_t scalar, ImporterFunc importer);

 private:
  TypeMetadata& Find(const base::Type& type);
  void FillMembers(TypeMetadata& metadata, const MemberConfiguration& configuration);

  const MemberConfiguration defaultConfiguration;
  std::mutex mutex;
  std::unordered_map<const base::Type*, std::unique_ptr<TypeMetadata>> types;
};

}  // namespace core
