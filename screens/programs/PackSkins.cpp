#include <cstdio>

#include "screens/RegisterTypes.h"
#include "screens/packing/KnownNames.h"
#include "screens/packing/KnownParts.h"
#include "ui/RegisterTypes.h"
#include "ui/skins/SkinLibrary.h"

// Compiles all skins, and packs them into the one file that the game reads. Tells of everything that a class, a
// picture, a font or a text lacks, with file, line and column; then the file stays as it was.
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

class Packer {
 public:
  Packer(const Path& sources, const Path& resources)
      : sources(sources), output(resources / ui::SkinLibrary::FileName), names(resources) {}

  // What is wrong.
  const std::vector<std::string>& Run() {
    for (const Path& file : ui::SkinLibrary::FilesIn(sources / SkinsFolder)) Guarded([&] { Add(file); });
    CheckClasses();
    CheckReferences();
    Write();
    return errors;
  }

 private:
  template <class Action>
  void Guarded(const Action& action) {
    try {
      action();
    } catch (const base::Exception& error) {
      errors.push_back(error.Message());
    }
  }

  void Add(const Path& file) {
    const std::string name = file.lexically_relative(sources).generic_string();
    const std::string text = platform::ReadText(file);
    const auto bytes = std::as_bytes(std::span(text));
    packed.push_back({name, {bytes.begin(), bytes.end()}});

    const base::Type& named = ui::SkinLibrary::ClassOf(name);
    wrong.insert(&named);
    const auto skin = ui::XmlParser::ParseUnsafe(text, name);
    const base::Type& type = ui::SkinProgram::Compile(skin, {&names, &KnownNames::Check})->Class();
    if (&named != &type) throw ui::SkinException(name, skin.place, "Its name isn't " + type.name);
    skins[&type] = skin;
    wrong.erase(&type);
  }

  void CheckClasses() {
    for (const base::Type* type : base::AllTypes())
      if (type->HasMark(ui::NeedsSkin) && !skins.contains(type) && !wrong.contains(type))
        errors.push_back(type->name + " has no skin");
  }

  void CheckReferences() {
    const KnownParts parts(skins, framework, wrong);
    for (const auto& [type, skin] : skins) Guarded([&, type = type] { parts.Check(*type); });
  }

  void Write() const {
    if (!errors.empty()) return;
    const auto content = platform::PackZip(packed);
    if (!std::filesystem::exists(output) || platform::ReadFile(output) != content)
      platform::WriteFile(output, content);
  }

  const Path sources, output;
  const KnownNames names;
  const KnownParts::Types framework = RegisterAllTypes();
  std::vector<platform::ZipFile> packed;
  KnownParts::Skins skins;
  KnownParts::Types wrong;
  std::vector<std::string> errors;
};

}  // namespace
}  // namespace screens

int main(int count, char** arguments) {
  if (count != 3) return std::fputs("pack_skins SOURCES RESOURCES\n", stderr), 2;
  try {
    screens::Packer packer(arguments[1], arguments[2]);
    const auto& errors = packer.Run();
    for (const std::string& error : errors) std::fprintf(stderr, "%s\n", error.c_str());
    return errors.empty() ? 0 : 1;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
