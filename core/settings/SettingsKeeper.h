#pragma once

#include <memory>
#include <string_view>

#include "base/Describe.h"
#include "core/json/JsonMapper.h"

namespace core {

// Owns the sections of the settings: one object for each class and the classes that it derives from. They begin with
// their built-in defaults; texts in JSON change them in place.
//
//   SettingsKeeper::Init<SettingsSchema>();              // a class whose fields are pointers to its sections
//   SettingsKeeper::Load(R"({"Locations": {"WorldPort": 4000}})");
//   QvSettings<LocationSettings>::I().worldPort          // 4000, and all other keys as before
//
// A section is found by its own class and by those it derives from, as its description names them. Init and Clear make
// new sections: keep no reference across them. For the main thread.
class SettingsKeeper {
 public:
  template <class Schema>
  static void Init(std::string_view json = "") {
    Init({&base::TypeOf<Schema>(),
          [](void* schema, std::string_view text) { JsonMapper::ToObject(*static_cast<Schema*>(schema), text); }},
         json);
  }

  // Whether all of it was applied. Keys that nobody knows are skipped; a value that doesn't fit ends it, and what came
  // before stays. Throws when there is no schema yet.
  static bool Load(std::string_view json);

  // One section, whose keys are those of the text.
  template <class Section>
  static void InitOne(std::string_view json) {
    JsonMapper::ToObject(Get<Section>(), json);
  }

  // Back to the defaults.
  static void Clear();

  // Lets go of everything, when a game ends and another may begin in this process.
  static void Reset();

  // Made when it is first asked for.
  template <class Section>
  static Section& Get() {
    return *static_cast<Section*>(Find(base::TypeOf<Section>()));
  }

 private:
  struct SchemaType {
    const base::Type* type = nullptr;
    void (*fill)(void* schema, std::string_view json) = nullptr;
  };
  struct State;

  static State& Current();
  static void Init(SchemaType schema, std::string_view json);
  static void CreateEmptySchema();
  static void* Find(const base::Type& section);
};

// The base of every section: QvSettings<LocationSettings>::I().
template <class Section>
struct QvSettings {
  static Section& I() { return SettingsKeeper::Get<Section>(); }
};

}  // namespace core
