/*
 * Builds and keeps one description per type of the members that JSON knows. The public calls take
 * the mutex and then go through Find, which makes an entry on first request, follows element, key
 * and member types recursively, and lets FillMembers pick the members. Entries live on the heap,
 * so the pointers between them stay valid while the map grows.
 */
#include "core/json/MetadataCache.h"

#include "core/json/JsonData.h"

namespace core {
namespace {

bool IsSelected(const base::Member& member, const MemberConfiguration& configuration) {
  const BindingFlags flags = member.IsProperty() ? configuration.properties : configuration.fields;
  // The flags are tested first, so the filter isn't asked about a member that they refuse.
  if (!Admits(flags, member)) return false;
  return !configuration.excludeFilter || !configuration.excludeFilter(member);
}

}  // namespace

MetadataCache::MetadataCache(MemberConfiguration defaultConfiguration)
    : defaultConfiguration(std::move(defaultConfiguration)) {}

const TypeMetadata& MetadataCache::Get(const base::Type& type) {
  const std::scoped_lock lock(mutex);
  return Find(type);
}

void MetadataCache::ConfigureType(const base::Type& type, MemberConfiguration configuration) {
  const std::scoped_lock lock(mutex);
  // Find has by now filled the entry with some configuration, so this fills it again from nothing.
  // Entries made for the types of members that are now left out stay in the cache.
  FillMembers(Find(type), configuration);
}

void MetadataCache::SetExporter(const base::Type& type, ExporterFunc exporter) {
  const std::scoped_lock lock(mutex);
  Find(type).exporter = std::move(exporter);
}

void MetadataCache::SetImporter(const base::Type& type, size_t scalar, ImporterFunc importer) {
  const std::scoped_lock lock(mutex);
  Find(type).importers[scalar] = std::move(importer);
}

// The caller must hold the mutex. This recurses, also through FillMembers, and a std::mutex can't
// be locked twice by one thread.
TypeMetadata& MetadataCache::Find(const base::Type& type) {
  auto& metadata = types[&type];
  if (metadata) return *metadata;

  metadata = std::make_unique<TypeMetadata>();
  TypeMetadata& made = *metadata;  // types may contain themselves: it stands before its members are looked at
  made.type = &type;
  made.isDynamic = type.id == typeid(JsonData);
  if (type.element) made.element = &Find(type.element());
  if (type.key) made.key = &Find(type.key());
  FillMembers(made, defaultConfiguration);
  return made;
}

void MetadataCache::FillMembers(TypeMetadata& metadata, const MemberConfiguration& configuration) {
  metadata.members.clear();
  metadata.positions.clear();
  for (const bool fields : {false, true}) {
    for (const base::FoundMember& found : metadata.type->AllMembers()) {
      const base::Member& member = *found.member;
      if (member.IsProperty() == fields || !IsSelected(member, configuration)) continue;

      const PropertyMetadata property{.name = member.name,
                                      .member = found,
                                      .type = &Find(member.type()),
                                      .isField = fields,
                                      .isWritten = !member.HasMark(base::NonSerialized),
                                      .hasTypeHint = member.HasMark(base::TypeHint)};
      // A name met again keeps its first place: with A and B at 0 and 1, a second B overwrites
      // entry 1 and the size stays 2.
      const auto [position, isNew] = metadata.positions.try_emplace(member.name, metadata.members.size());
      if (isNew)
        metadata.members.push_back(property);
      else
        metadata.members[position->second] = property;  // a derived type's own
    }
  }
}

}  // namespace core
