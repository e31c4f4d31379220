#pragma once

#include <span>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "platform/render/MaskTexture.h"
#include "platform/text/Accents.h"

struct FT_FaceRec_;
struct hb_font_t;

namespace platform {

class FontFace;

// A glyph's picture. Measures are parts of the font's size, from the pen on the base line.
struct Glyph {
  FontFace* face = nullptr;
  uint32_t index = 0;
  std::shared_ptr<Texture> page;  // none for white space
  float left = 0, bottom = 0, right = 0, top = 0;
  float margin = 0;            // how far the picture goes on around the glyph, for outlines and shadows
  base::Vector2 uvMin, uvMax;  // with the margin
  float range = 0;             // in texels: the distance from the edge at which the picture's values end

  // The picture for a size in pixels: large letters have one of their own, or their corners would be round.
  const Glyph& ForSize(float size) const;
};

// A character as it stands in its word. One that melts into the character before it has no glyph.
struct ShapedCharacter {
  const Glyph* glyph = nullptr;
  float advance = 0;
  float x = 0, y = 0;  // moves the glyph
};

// What a font file says, in parts of the font's size.
class FontFace {
 public:
  // Throws when the bytes are no font.
  FontFace(std::vector<std::byte> file, const std::string& name);
  ~FontFace();
  FontFace(const FontFace&) = delete;
  FontFace& operator=(const FontFace&) = delete;

  float Ascender() const { return ascender; }
  float Descender() const { return descender; }  // below 0
  bool Has(char32_t character) const;

  // Sets a word with its kerning and accents, one entry a character. What this font lacks comes from the first other
  // one that has it, and what nobody has is a replacement character. Words are remembered. Valid until the next call.
  const std::vector<ShapedCharacter>& Shape(std::u32string_view word, std::span<FontFace* const> others);

 private:
  friend struct Glyph;
  FontFace& FaceOf(char32_t& character, std::span<FontFace* const> others);
  void ShapePart(std::u32string_view part, ShapedCharacter* shaped);
  const Glyph& FetchGlyph(uint32_t index, bool isLarge);
  Glyph Draw(uint32_t index, bool isLarge);
  std::vector<Edge> EdgesOfGlyph(uint32_t index, int32_t size);

  struct Library;
  std::shared_ptr<Library> library;  // shared by all; they keep it, as fonts may outlive everything else
  std::vector<std::byte> file;
  FT_FaceRec_* face = nullptr;
  hb_font_t* shaper = nullptr;
  std::unique_ptr<const Accents> accents;
  float unitsPerSize = 1000;
  float ascender = 0, descender = 0;
  std::unordered_map<uint32_t, Glyph> glyphs;
  std::unordered_map<uint32_t, Glyph> largeGlyphs;
  std::unordered_map<std::u32string_view, std::vector<ShapedCharacter>> words;
  std::vector<std::unique_ptr<std::u32string>> keys;  // of the words
};

// The built-in fonts that lend others what they lack.
std::span<FontFace* const> FallbackFaces();

}  // namespace platform
