#include "core/settings/SettingsKeeper.h"

#include <unordered_map>

#include "core/QvLog.h"

namespace core {
namespace {

// A section's object, seen as one of its classes.
struct Instance {
  std::shared_ptr<void> object;
  const base::Type* type = nullptr;  // what it really is
  void* address = nullptr;           // where the class that it is found by lies in it
};

}  // namespace

struct SettingsKeeper::State {
  std::unordered_map<std::type_index, Instance> mapping;
  SchemaType schema;
  std::shared_ptr<void> schemaInstance;
};

SettingsKeeper::State& SettingsKeeper::Current() {
  static State& state = *new State;  // not destroyed with the process: others may still use it then
  return state;
}

void SettingsKeeper::Init(SchemaType schema, std::string_view json) {
  Current().schema = schema;
  Clear();
  if (!json.empty()) Load(json);
}

bool SettingsKeeper::Load(std::string_view json) {
  const State& state = Current();
  if (!state.schemaInstance) throw base::InvalidOperationException("You must call Init before you can call Load");
  try {
    state.schema.fill(state.schemaInstance.get(), json);
    return true;
  } catch (...) {
    // Without the text: it may hold keys of partners, and fatal errors are reported.
    QvLog::FatalError("Failed parsing the given settings json: ", base::Exception::Current());
    return false;
  }
}

void SettingsKeeper::Clear() {
  State& state = Current();
  state.mapping.clear();
  if (state.schema.type) CreateEmptySchema();
}

void SettingsKeeper::Reset() { Current() = {}; }

void SettingsKeeper::CreateEmptySchema() {
  State& state = Current();
  state.schemaInstance = state.schema.type->create();
  for (const base::FoundMember& member : state.schema.type->AllMembers()) {
    const base::Type& pointer = member.member->type();
    const base::Type& section = pointer.element();
    Find(section);
    const Instance& instance = state.mapping.at(section.id);
    pointer.reset(member.Address(state.schemaInstance.get()), instance.object, *instance.type);
  }
}

void* SettingsKeeper::Find(const base::Type& section) {
  auto& mapping = Current().mapping;
  if (const auto found = mapping.find(section.id); found != mapping.end()) return found->second.address;

  const std::shared_ptr<void> object = section.create();
  char* address = static_cast<char*>(object.get());
  for (const base::Type* type = &section; type; type = type->base ? &type->base() : nullptr) {
    if (!mapping.emplace(type->id, Instance{object, &section, address}).second)
      throw base::ArgumentException("Two settings sections are a " + type->name);
    address += type->baseOffset;
  }
  return object.get();
}

}  // namespace core
