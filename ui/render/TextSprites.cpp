/*
 * Makes the sprite sheets for pictures in texts out of the atlas data and registers them with the
 * platform as long as a TextSprites lives. The constructor picks two atlases by name, and
 * MakeSheet puts each sprite at the index that Title reads from its path.
 */
#include "ui/render/TextSprites.h"

#include <charconv>

#include "base/Text.h"
#include "platform/render/Texture.h"
#include "platform/storage/Assets.h"
#include "platform/text/Font.h"
#include "ui/render/ImageData.h"

namespace ui {
namespace {

// Of "Texts/1 token.png" the number is 1 and the name "token"; others are numbered as they come.
struct Title {
  explicit Title(const std::string& path, size_t next) : number(next) {
    // Without a slash rfind gives npos, and adding 1 wraps it to 0, the start of the path.
    const size_t start = path.rfind('/') + 1;
    name = path.substr(start, path.rfind('.') - start);
    const auto [end, error] = std::from_chars(name.data(), name.data() + name.size(), number);
    // Without leading digits the number stays at next. "1 token" loses its first two characters,
    // while "12" keeps its name, as end then points at the terminating null.
    if (error == std::errc() && *end == ' ') name.erase(0, size_t(end - name.data()) + 1);
  }
  size_t number;
  std::string name;
};

std::shared_ptr<const platform::SpriteSheet> MakeSheet(const AtlasData& atlas) {
  auto sheet = std::make_shared<platform::SpriteSheet>();
  sheet->texture = platform::Resources().Find<platform::Texture>(atlas.texturePath);
  if (!sheet->texture) return nullptr;
  for (const SpriteData& sprite : atlas.spriteDatas) {
    const Title title(sprite.path, sheet->sprites.size());
    // Numbers may come in any order: a first sprite with 3 makes four entries, and the gaps stay
    // empty until filled. A repeated number replaces the earlier sprite.
    if (sheet->sprites.size() <= title.number) sheet->sprites.resize(title.number + 1);
    // Offsets count from the top, the sheet from the bottom: in an atlas 100 high, a sprite 20
    // high at 10 has its bottom at 70.
    sheet->sprites[title.number] = {.name = base::Replace(title.name, "-", "_"),
                                    .left = sprite.spriteOffset.x,
                                    .bottom = atlas.size.height - sprite.spriteOffset.y - sprite.originalSize.height,
                                    .width = sprite.originalSize.width,
                                    .height = sprite.originalSize.height};
  }
  return sheet;
}

}  // namespace

TextSprites::TextSprites() {
  for (const AtlasData& atlas : AtlasSettings::I().atlasDatas) {
    if (atlas.name == "Texts") platform::SetSpriteSheet("", MakeSheet(atlas));
    if (atlas.name == "Flags") platform::SetSpriteSheet("flags", MakeSheet(atlas));
  }
}

TextSprites::~TextSprites() {
  platform::SetSpriteSheet("", nullptr);
  platform::SetSpriteSheet("flags", nullptr);
}

}  // namespace ui
