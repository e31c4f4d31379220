#include "screens/packing/CheckedSkins.h"

#include "screens/RegisterTypes.h"
#include "ui/RegisterTypes.h"
#include "ui/skins/SkinLibrary.h"

namespace screens {
namespace {

using platform::Path;

constexpr const char* SkinsFolder = "screens";

// Gives those that are the framework's.
std::set<const base::Type*> RegisterAllTypes() {
  ui::RegisterTypes();
  const auto all = base::AllTypes();
  std::set framework(all.begin(), all.end());
  RegisterTypes();
  return framework;
}

}  // namespace

CheckedSkins::CheckedSkins(const Path& sources, const Path& resources)
    : sources(sources), names(resources), framework(RegisterAllTypes()) {
  for (const Path& file : ui::SkinLibrary::FilesIn(sources / SkinsFolder)) Guarded([&] { Add(file); });
  CheckClasses();
  CheckReferences();
}

template <class Action>
void CheckedSkins::Guarded(const Action& action) {
  try {
    action();
  } catch (const base::Exception& error) {
    errors.push_back(error.Message());
  }
}

void CheckedSkins::Add(const Path& file) {
  const std::string name = file.lexically_relative(sources).generic_string();
  const std::string text = platform::ReadText(file);
  const auto bytes = std::as_bytes(std::span(text));
  files.push_back({name, {bytes.begin(), bytes.end()}});

  const base::Type& named = ui::SkinLibrary::ClassOf(name);
  wrong.insert(&named);
  const auto skin = ui::XmlParser::ParseUnsafe(text, name);
  const base::Type& type = ui::SkinProgram::Compile(skin, {&names, &KnownNames::Check})->Class();
  if (&named != &type) throw ui::SkinException(name, skin.place, "Its name isn't " + type.name);
  skins[&type] = skin;
  wrong.erase(&type);
}

void CheckedSkins::CheckClasses() {
  for (const base::Type* type : base::AllTypes())
    if (type->HasMark(ui::NeedsSkin) && !skins.contains(type) && !wrong.contains(type))
      errors.push_back(type->name + " has no skin");
}

void CheckedSkins::CheckReferences() {
  const KnownParts parts(skins, framework, wrong);
  for (const auto& [type, skin] : skins) Guarded([&, type = type] { parts.Check(*type); });
}

}  // namespace screens
