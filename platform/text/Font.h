#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "base/Handle.h"

namespace platform {

class FontFace;
class Texture;

// A typeface in one cut, whose glyphs are drawn into shared textures when they are first needed.
// Characters that it lacks come from the built-in font.
class Font : public base::Handled {
 public:
  ~Font();

  // The font at a path of the assets; the empty path is the built-in font. One that is missing or broken is reported
  // with its path, and the built-in font stands in. Equal paths give the same object.
  static std::shared_ptr<Font> Find(std::string_view path);

  // From the bytes of a font file. Throws when they are none.
  static std::shared_ptr<Font> Load(std::vector<std::byte> file, std::string name);

  const std::string& Name() const { return name; }
  FontFace& Face() const { return *face; }  // for the layout

 private:
  Font(std::string name, std::vector<std::byte> file);

  std::string name;
  std::unique_ptr<FontFace> face;
};

// Pictures that stand in texts: <sprite=2>, <sprite name=cash>, <sprite="flags" name=flags_12>.
struct SpriteSheet {
  struct Sprite {
    std::string name;
    float left = 0, bottom = 0, width = 0, height = 0;  // in pixels of the texture, from its bottom left
  };
  std::shared_ptr<Texture> texture;
  std::vector<Sprite> sprites;
};

// The sheet named "" serves tags that name none.
void SetSpriteSheet(std::string name, std::shared_ptr<const SpriteSheet> sheet);
std::shared_ptr<const SpriteSheet> FindSpriteSheet(std::string_view name);

}  // namespace platform
