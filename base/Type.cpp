/*
 * Keeps the registry of described types and answers questions about them. RegisterType enters a
 * type under its id and its name, and the two FindType functions look it up by either. Questions
 * about inheritance follow the base getters upward, adding up where each base lies, so that a
 * member found in a base can be reached from the derived object's address.
 */
#include "base/Type.h"

#include <cxxabi.h>

#include <algorithm>
#include <cstdlib>
#include <unordered_map>

#include "base/Exception.h"
#include "base/Text.h"

namespace base {
namespace {

// Holds bare pointers, and names that look into each type's own string. A registered type must
// therefore stay where it is and keep its name.
struct Registry {
  std::vector<const Type*> ordered;
  std::unordered_map<std::string_view, const Type*> byName;
  std::unordered_map<std::type_index, const Type*> byId;
};

// Made at the first call, so it is ready however early a type is registered.
Registry& Registered() {
  static Registry registry;
  return registry;
}

bool Contains(const std::vector<std::string_view>& marks, std::string_view mark) {
  return std::find(marks.begin(), marks.end(), mark) != marks.end();
}

}  // namespace

std::string Demangle(const char* name) {
  int status = 0;
  // The demangler allocates with malloc, hence free. A name it can't read is returned as given.
  const std::unique_ptr<char, decltype(&std::free)> text(abi::__cxa_demangle(name, nullptr, nullptr, &status),
                                                         &std::free);
  return status == 0 ? text.get() : name;
}

std::string ShortName(std::type_index type) {
  const std::string full = FullName(type);
  // Searches backward from the first '<', so dots in arguments don't count:
  // "base.Property<game.Player>" gives "Property<game.Player>". Without a dot, npos + 1 is 0 and
  // the whole name stays.
  return full.substr(full.rfind('.', full.find('<')) + 1);
}

std::string FullName(std::type_index type) {
  const std::string name = Demangle(type.name());
  return Replace(Replace(name, "(anonymous namespace)::", ""), "::", ".");
}

bool Member::HasMark(std::string_view mark) const { return Contains(marks, mark); }

bool Type::HasMark(std::string_view mark) const { return Contains(marks, mark); }

bool Type::Is(const Type& other) const {
  for (const Type* type = this; type; type = type->base ? &type->base() : nullptr)
    if (type->id == other.id) return true;
  return false;
}

FoundMember Type::Find(std::string_view member) const {
  ptrdiff_t offset = 0;
  for (const Type* type = this; type; type = type->base ? &type->base() : nullptr) {
    // A member hides one of the same name in a base, because the derived type is searched first.
    for (const Member& own : type->members)
      if (own.name == member) return {&own, offset};
    offset += type->baseOffset;
  }
  return {};
}

std::vector<FoundMember> Type::AllMembers() const {
  std::vector<FoundMember> all;
  if (base) all = base().AllMembers();
  // Each level adds its own step: with a base at 16 whose own base lies at 8, the lowest members
  // end up at 24.
  for (FoundMember& inherited : all) inherited.offset += baseOffset;
  for (const Member& own : members) all.push_back({&own, 0});
  return all;
}

void RegisterType(const Type& type) {
  Registry& registry = Registered();
  // Registering the same type again does nothing.
  if (!registry.byId.emplace(type.id, &type).second) return;
  if (!registry.byName.emplace(type.name, &type).second)
    throw InvalidOperationException("Two types are called " + type.name);
  registry.ordered.push_back(&type);
}

const Type* FindType(std::string_view name) {
  const auto found = Registered().byName.find(name);
  return found == Registered().byName.end() ? nullptr : found->second;
}

const Type* FindType(std::type_index id) {
  const auto found = Registered().byId.find(id);
  return found == Registered().byId.end() ? nullptr : found->second;
}

// Looks into the registry's vector, so don't keep the span across a RegisterType, which may move
// the elements.
std::span<const Type* const> AllTypes() { return Registered().ordered; }

}  // namespace base
