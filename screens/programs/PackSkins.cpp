#include <cstdio>

#include "content/resources/AssetBundlesConfiguration.h"
#include "content/text/LocalizationFileParser.h"
#include "core/json/JsonMapper.h"
#include "platform/storage/Assets.h"
#include "screens/RegisterTypes.h"
#include "ui/RegisterTypes.h"
#include "ui/controls/Label.h"
#include "ui/render/ResourceResolver.h"
#include "ui/skins/SkinLibrary.h"

// Compiles all skins, and packs them into the one file that the game reads. Tells of everything that a class, a
// picture, a font or a text lacks, with file, line and column; then there is no such file.
namespace {

using platform::Path;

constexpr const char* SkinsFolder = "screens";

// What texts in skins may name: by the end of the member's name, because screens have such members of their own.
class KnownNames {
 public:
  explicit KnownNames(const Path& resources) : shipped(resources, readers) {
    texts = content::ParseLocalizationFile(shipped.LoadBytes("Localizations/DefaultLocalization"));
    for (const auto& style : core::JsonMapper::ToObject<std::vector<ui::TextStyle>>(shipped.LoadText("UI/TextStyles")))
      styles.push_back(style.name);
    using Bundles = std::map<std::string, std::vector<std::string>>;
    for (const auto& [path, names] : core::JsonMapper::ToObject<Bundles>(shipped.LoadText("BundleFiles")))
      others.push_back(path);
    const auto atlases =
        core::JsonMapper::ToObject<ui::AtlasSettings>(shipped.LoadText("DataAssetSingletons/AtlasSettings"));
    for (const ui::AtlasData& atlas : atlases.atlasDatas)
      for (const ui::SpriteData& sprite : atlas.spriteDatas) others.push_back(sprite.path);
  }

  // What is wrong with a value, or nothing.
  std::string Check(std::string_view member, const std::string& value) const {
    if (value.empty()) return "";
    if (member.ends_with("Key"))
      return ui::Label::ShouldIgnoreKey(value) || texts.contains(value)
                 ? ""
                 : "No text for " + value + ": add it to assets/Texts/English.txt";
    if (member.ends_with("TextStyleName"))
      return value == ui::TextStyle::NoneStyle || Has(styles, value)
                 ? ""
                 : "No text style " + value + " in assets/UI/TextStyles.json";
    if (member.ends_with("Source") || member.ends_with("Font")) {
      const std::string path = ui::ResourceResolver::GetShortPath(value);
      return shipped.IsAvailable(path) || Has(others, path) ? "" : "The game has no " + value;
    }
    return "";
  }

 private:
  static bool Has(const std::vector<std::string>& list, const std::string& name) {
    return std::find(list.begin(), list.end(), name) != list.end();
  }

  platform::AssetReaders readers;
  platform::ResourceFolder shipped;
  content::TextTable texts;
  std::vector<std::string> styles, others;
};

// Classes whose fields wait for a skin that isn't there.
void CheckClasses(const std::set<const base::Type*>& classesWithSkin, std::vector<std::string>& errors) {
  for (const base::Type* type : base::AllTypes())
    for (const base::Member& member : type->members)
      if (member.HasMark(ui::FilledBySkin) && !classesWithSkin.contains(type))
        errors.push_back(type->name + " has no skin, which should fill its " + std::string(member.name));
}

std::vector<std::string> Run(const Path& sources, const Path& resources) {
  ui::RegisterTypes();
  screens::RegisterTypes();
  const KnownNames known(resources);

  std::vector<std::string> errors;
  std::vector<platform::ZipFile> packed;
  std::set<const base::Type*> classes;
  for (const Path& file : ui::SkinLibrary::FilesIn(sources / SkinsFolder)) {
    const std::string name = file.lexically_relative(sources).generic_string();
    try {
      packed.push_back({name, platform::ReadFile(file)});
      const auto program = ui::SkinProgram::Compile(ui::XmlParser::ParseUnsafe(platform::ReadText(file), name),
                                                    {&known, &KnownNames::Check});
      if (&ui::SkinLibrary::ClassOf(name) != &program->Class())
        throw ui::SkinException(name, {1, 1}, "A skin for " + program->Class().name + " has its name");
      classes.insert(&program->Class());
    } catch (const base::Exception& error) {
      errors.push_back(error.Message());
    }
  }
  if (errors.empty()) CheckClasses(classes, errors);
  const Path output = resources / ui::SkinLibrary::FileName;
  const auto content = platform::PackZip(packed);
  if (!errors.empty())
    std::filesystem::remove(output);
  else if (!std::filesystem::exists(output) || platform::ReadFile(output) != content)
    platform::WriteFile(output, content);
  return errors;
}

}  // namespace

int main(int count, char** arguments) {
  if (count != 3) return std::fputs("pack_skins SOURCES RESOURCES\n", stderr), 2;
  try {
    const auto errors = Run(arguments[1], arguments[2]);
    for (const std::string& error : errors) std::fprintf(stderr, "%s\n", error.c_str());
    return errors.empty() ? 0 : 1;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
