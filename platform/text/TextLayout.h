#pragma once

#include <cstdint>
#include <limits>
#include <memory>
#include <string_view>
#include <vector>

#include "base/EnumNames.h"
#include "base/math/Color.h"
#include "base/math/Vector.h"
#include "platform/text/Font.h"

namespace platform {

class Material;

enum class FontStyle : int32_t { Normal = 0, Bold = 1, Italic = 2, BoldAndItalic = 3 };
constexpr auto EnumNames(FontStyle) {
  return std::to_array<base::EnumName<FontStyle>>({{FontStyle::Normal, "Normal"},
                                                   {FontStyle::Bold, "Bold"},
                                                   {FontStyle::Italic, "Italic"},
                                                   {FontStyle::BoldAndItalic, "BoldAndItalic"}});
}

enum class GlyphTextAlignment : int32_t {
  TopLeft = 257,
  TopCenter = 258,
  TopRight = 260,
  MiddleLeft = 513,
  MiddleCenter = 514,
  MiddleRight = 516,
  BottomLeft = 1025,
  BottomCenter = 1026,
  BottomRight = 1028
};

enum class TextOverflow : int32_t { Overflow = 0, Truncate = 3 };

// The outline and the shadow of a text. Distances are parts of an eighth of the font's size.
struct TextEffects {
  float faceDilation = 0;  // from -1 to 1: thinner or bolder letters

  bool hasOutline = false;  // "OUTLINE_ON"
  float outlineWidth = 0;   // from 0 to 1, half of it inside the letter
  base::Color outlineColor = {0, 0, 0, 1};

  bool hasUnderlay = false;      // "UNDERLAY_ON"
  base::Vector2 underlayOffset;  // each from -1 to 1, y up
  base::Color underlayColor = {0, 0, 0, 1};

  friend bool operator==(const TextEffects&, const TextEffects&) = default;
};

struct TextSettings {
  std::shared_ptr<Font> font;  // none: the built-in font
  FontStyle style = FontStyle::Normal;
  float size = 36;  // in pixels

  // Takes the largest size between the two with which the text fits the box.
  bool autoSize = false;
  float minSize = 0;
  float maxSize = 0;

  GlyphTextAlignment alignment = GlyphTextAlignment::TopLeft;
  bool wordWrapping = false;
  bool richText = false;
  float lineSpacing = 0;  // added between lines, in hundredths of the size
  int32_t maxVisibleLines = 99999;
  TextOverflow overflow = TextOverflow::Overflow;
  base::Color color = {1, 1, 1, 1};
  TextEffects effects;

  // The box that the text is set in. Its top left corner is the origin, and y points up, so that a text lies below 0.
  float width = std::numeric_limits<float>::infinity();
  float height = std::numeric_limits<float>::infinity();
};

struct Color32 {
  uint8_t r = 255, g = 255, b = 255, a = 255;
};

// One character of the text, tags not counted. All measures are in the space of the box.
struct CharacterInfo {
  char32_t character = 0;
  int32_t textIndex = 0;  // of its first byte in the text that was given
  int32_t lineNumber = 0;
  bool isVisible = false;  // has a glyph that is drawn
  base::Vector2 bottomLeft, topLeft, topRight, bottomRight;
  float origin = 0;    // the pen before it
  float xAdvance = 0;  // the pen behind it, where the next character starts
  float baseLine = 0;
  float ascender = 0;
  float descender = 0;
  float size = 0;
  Color32 color;
};

struct LineInfo {
  int32_t firstCharacter = 0;
  int32_t characterCount = 0;
  float baseLine = 0;
  float ascender = 0;
  float descender = 0;
  base::Vector2 min;  // what its characters cover: from the first one's origin to the last visible one's end,
  base::Vector2 max;  // and from the descender to the ascender
};

// The glyphs that share a material. Each has 4 vertices (bottom left, top left, top right, bottom right) and 6 indices.
struct TextMesh {
  std::shared_ptr<Material> material;
  int32_t vertexCount = 0;
  std::vector<base::Vector3> vertices;
  std::vector<int32_t> triangles;
  std::vector<base::Vector2> uvs;
  std::vector<base::Vector2> uv2s;
  std::vector<Color32> colors;
};

struct TextInfo {
  std::vector<CharacterInfo> characters;
  std::vector<LineInfo> lines;
  std::vector<TextMesh> meshes;
  float size = 0;  // what auto sizing chose, otherwise the given one
};

// Sets and measures texts. One object serves any number of them and keeps its memory from one to the next:
//
//   const TextInfo& info = layout.Lay("Fenerbahçe", {.size = 48, .width = 300});
//   Vector2 size = layout.PreferredSize("Fenerbahçe", settings, 300);
//
// Broken UTF-8 shows replacement characters. For the main thread.
class TextLayout {
 public:
  TextLayout();
  ~TextLayout();

  // Valid until the next call of any operation.
  const TextInfo& Lay(std::string_view text, const TextSettings& settings);
  const TextInfo& Info() const;
  base::Vector2 Extent() const;  // the room that this text takes

  // How much room the text takes when it is wrapped at this width. The settings' box and auto sizing do not count.
  base::Vector2 PreferredSize(std::string_view text, const TextSettings& settings, float width);

  // In the text that was laid last: the character that a caret stands before when somebody clicks at the point.
  int32_t CaretIndexAt(base::Vector2 point) const;

 private:
  struct State;
  std::unique_ptr<State> state;
};

}  // namespace platform
