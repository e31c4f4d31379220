/*
 * Opens an archive of skin texts and registers one lazy skin per entry in ClassSkins(), under the
 * class that the entry's file name gives. The first ApplyTo or Css parses and compiles that entry,
 * and later calls share the result; CompileNext does the same ahead of need, one skin per call.
 * The destructor takes the registrations back.
 */
#include "ui/skins/SkinLibrary.h"

#include <filesystem>

namespace ui {
namespace {

class SkinFile : public IControlSkin {
 public:
  SkinFile(const platform::ZipArchive& archive, const platform::ZipArchive::Entry& entry)
      : archive(archive), entry(entry) {}

  void ApplyTo(Control& control) const override { Program().ApplyTo(control); }
  const CssFile& Css() const override { return Program().Css(); }

 private:
  // When reading, parsing or compiling throws, program stays empty and the next call tries again.
  const SkinProgram& Program() const {
    if (program) return *program;
    const auto text = archive.Read(entry);
    const std::string_view xml(reinterpret_cast<const char*>(text.data()), text.size());
    program = SkinProgram::Compile(XmlParser::ParseUnsafe(xml, entry.name));
    return *program;
  }

  const platform::ZipArchive& archive;
  const platform::ZipArchive::Entry entry;
  mutable std::shared_ptr<const SkinProgram> program;
};

}  // namespace

SkinLibrary::SkinLibrary(std::vector<std::byte> packed) : archive(std::move(packed)) {
  for (const auto& entry : archive.Entries()) {
    const base::Type& type = ClassOf(entry.name);
    ClassSkins().Add(type, skins.emplace_back(std::make_shared<SkinFile>(archive, entry)));
    classes.push_back(&type);
  }
}

SkinLibrary::~SkinLibrary() {
  // Replace with nullptr erases the entry. These skins refer to the archive, so the map has to let
  // go of them before the members are destroyed.
  for (const base::Type* type : classes) ClassSkins().Replace(*type, nullptr);
}

bool SkinLibrary::CompileNext() {
  if (compiled == skins.size()) return false;
  skins[compiled++]->Css();
  return true;
}

std::vector<platform::Path> SkinLibrary::FilesIn(const platform::Path& folder) {
  std::vector<platform::Path> files;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
    if (entry.path().extension() == ".xml") files.push_back(entry.path());
  // The directory iterator gives no fixed order.
  std::sort(files.begin(), files.end());
  return files;
}

const base::Type& SkinLibrary::ClassOf(const std::string& file) {
  const std::string name = platform::Path(file).stem().string();
  if (const base::Type* type = base::FindType(name)) return *type;
  throw SkinException(file, {1, 1}, "There is no class " + name);
}

}  // namespace ui
