#include "ui/skins/SkinLibrary.h"

#include <algorithm>
#include <filesystem>

#include "ui/skins/SkinProgram.h"

namespace ui {
namespace {

class SkinFile : public IControlSkin {
 public:
  SkinFile(const platform::Assets& assets, std::string path) : assets(assets), path(std::move(path)) {}

  void ApplyTo(Control& control) const override { Program().ApplyTo(control); }
  const CssFile& Css() const override { return Program().Css(); }

 private:
  const SkinProgram& Program() const {
    if (!program) program = SkinProgram::Compile(XmlParser::ParseUnsafe(assets.LoadText(path), path));
    return *program;
  }

  const platform::Assets& assets;
  const std::string path;
  mutable std::shared_ptr<const SkinProgram> program;
};

}  // namespace

void SkinLibrary::Install(const platform::Assets& assets, std::string_view folder) {
  for (const std::string& path : assets.Paths(folder)) {
    const std::string name = path.substr(path.rfind('/') + 1);
    const base::Type* type = base::FindType(name);
    if (!type) throw SkinException(path, 1, "There is no class " + name);
    ClassSkins().Add(*type, std::make_shared<SkinFile>(assets, path));
  }
}

std::vector<std::string> SkinLibrary::Check(const platform::Path& folder) {
  std::vector<platform::Path> files;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
    if (entry.path().extension() == ".xml") files.push_back(entry.path());
  std::sort(files.begin(), files.end());

  std::vector<std::string> errors;
  for (const platform::Path& file : files) {
    const std::string name = std::filesystem::relative(file, folder).string();
    try {
      SkinProgram::Compile(XmlParser::ParseUnsafe(platform::ReadText(file), name));
    } catch (const SkinException& error) {
      errors.push_back(error.Message());
    } catch (const base::Exception& error) {
      errors.push_back(name + ": " + error.Message());
    }
  }
  return errors;
}

}  // namespace ui
