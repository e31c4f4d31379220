#include "screens/packing/KnownNames.h"

#include "core/json/JsonMapper.h"
#include "ui/controls/Label.h"
#include "ui/render/ImageData.h"
#include "ui/render/ResourceResolver.h"

namespace screens {

KnownNames::KnownNames(const platform::Path& resources) : shipped(resources, readers) {
  using core::JsonMapper;
  texts = content::ParseLocalizationFile(shipped.LoadBytes("Localizations/DefaultLocalization"));
  for (const auto& style : JsonMapper::ToObject<std::vector<ui::TextStyle>>(shipped.LoadText("UI/TextStyles")))
    styles.insert(style.name);

  using Bundles = std::map<std::string, std::vector<std::string>>;
  for (const auto& [path, names] : JsonMapper::ToObject<Bundles>(shipped.LoadText("BundleFiles")))
    packedPictures.insert(path);
  const auto atlases = JsonMapper::ToObject<ui::AtlasSettings>(shipped.LoadText("DataAssetSingletons/AtlasSettings"));
  for (const ui::AtlasData& atlas : atlases.atlasDatas)
    for (const ui::SpriteData& sprite : atlas.spriteDatas) packedPictures.insert(sprite.path);
}

std::string KnownNames::Check(std::string_view member, const std::string& value) const {
  if (value.empty()) return "";
  if (member.ends_with("Key") && !ui::Label::ShouldIgnoreKey(value)) {
    const auto text = texts.find(value);
    if (text == texts.end()) return "No text for " + value + ": add it to assets/Texts/English.txt";
    if (text->second.find("{0") != text->second.npos)
      return "Only code can fill the places of " + value + ": let it set the text";
  }
  if (member.ends_with("TextStyleName") && value != ui::TextStyle::NoneStyle && !styles.contains(value))
    return "No style " + value + " in assets/UI/TextStyles.json";
  if ((member.ends_with("Source") || member.ends_with("Font")) && !HasFile(value)) return "The game has no " + value;
  return "";
}

bool KnownNames::HasFile(const std::string& path) const {
  return shipped.IsAvailable(ui::ResourceResolver::GetShortPath(path)) || packedPictures.contains(path);
}

}  // namespace screens
