/*
 * Lays out a text in two stages. Prepare parses it, shapes it word by word and measures each
 * character at size 1; line breaking and placing then apply a size, so that trying many sizes
 * needs no new shaping. Every BreakLines call refills the same lines, which Extent and Place read,
 * so the last call before placing must be for the size and width that are wanted. The y axis
 * points up: the box begins at 0 and lines go down into negative values.
 */
#include "platform/text/TextLayout.h"

#include "base/Rounding.h"
#include "platform/render/Material.h"
#include "platform/text/FontFace.h"
#include "platform/text/LineBreaker.h"
#include "platform/text/TextMeshes.h"

namespace platform {
namespace {

constexpr float BoldAdvance = 0.035f;  // bold letters are this much wider, in parts of their size

// Clamped first, as a part outside 0 to 1 would not fit into the byte.
uint8_t ToByte(float part) { return uint8_t(base::HalfToEven(std::clamp(part, 0.0f, 1.0f) * 255)); }

// The lowest byte holds the horizontal part and the next one the vertical: 0x202 is centred both
// ways. Values not named below count as left and top.
int HorizontalOf(GlyphTextAlignment alignment) { return int32_t(alignment) & 0xFF; }
int VerticalOf(GlyphTextAlignment alignment) { return int32_t(alignment) & 0xFF00; }
constexpr int Center = 2, Right = 4, Middle = 0x200, Bottom = 0x400;

}  // namespace

// The characters of the text, their shapes and their measures have the same indexes. The buffers
// are used again by the next layout.
struct TextLayout::State {
  StyledText text;
  std::vector<MeasuredCharacter> characters;
  std::vector<TextLine> lines;
  std::u32string word;
  std::vector<ShapedCharacter> shapes;  // of all characters
  TextMeshes meshes;
  TextInfo info;

  void Prepare(std::string_view source, const TextSettings& settings);
  void Shape(FontFace& face);
  void Measure(const FontFace& face);
  void Balance(const TextSettings& settings, float size);
  float Fit(const TextSettings& settings);
  bool Fits(const TextSettings& settings, float size);
  base::Vector2 Extent(const TextSettings& settings, float size) const;
  void Place(const TextSettings& settings, float size);
  void PlaceLine(const TextSettings& settings, float size, const TextLine& line, float left, float baseLine);
};

TextLayout::TextLayout() : state(std::make_unique<State>()) {}
TextLayout::~TextLayout() = default;

const TextInfo& TextLayout::Info() const { return state->info; }

base::Vector2 TextLayout::Extent() const {
  const std::vector<LineInfo>& lines = state->info.lines;
  if (lines.empty()) return {};
  float width = 0;
  for (const LineInfo& line : lines) width = std::max(width, line.max.x - line.min.x);
  // From the top of the first placed line to the bottom of the last, so the spacing between them
  // is included.
  return {width, lines.front().ascender - lines.back().descender};
}

const TextInfo& TextLayout::Lay(std::string_view text, const TextSettings& settings) {
  state->Prepare(text, settings);
  const float size = settings.autoSize ? state->Fit(settings) : settings.size;
  // Needed after Fit too, since the lines it leaves are those of its last try, which may have been
  // too large.
  BreakLines(state->characters, state->text.styles, size, settings.wordWrapping ? settings.width : INFINITY,
             state->lines);
  state->Balance(settings, size);
  state->Place(settings, size);
  return state->info;
}

// Uses the set size even with automatic sizing. It overwrites the prepared text and the lines, but
// the info of the last Lay stays.
base::Vector2 TextLayout::PreferredSize(std::string_view text, const TextSettings& settings, float width) {
  state->Prepare(text, settings);
  BreakLines(state->characters, state->text.styles, settings.size, settings.wordWrapping ? width : INFINITY,
             state->lines);
  return state->Extent(settings, settings.size);
}

void TextLayout::State::Prepare(std::string_view source, const TextSettings& settings) {
  const auto style = int32_t(settings.style);
  const TextStyle start = {
      .isBold = (style & int32_t(FontStyle::Bold)) != 0,
      .isItalic = (style & int32_t(FontStyle::Italic)) != 0,
      .color = {ToByte(settings.color.r), ToByte(settings.color.g), ToByte(settings.color.b), ToByte(settings.color.a)},
  };
  ParseText(source, settings.richText, start, text);
  FontFace& face = (settings.font ? settings.font : Font::Find(""))->Face();
  Shape(face);
  Measure(face);
}

void TextLayout::State::Shape(FontFace& face) {
  const auto others = FallbackFaces();
  const auto& source = text.characters;
  shapes.clear();
  for (size_t start = 0; start < source.size();) {
    // White space ends a word and belongs to it, so that most words of a language are known soon.
    size_t end = start;
    // Stays empty if a picture comes first, and then adds no shapes below.
    word.clear();
    while (end < source.size() && !source[end].sheet) {
      const char32_t character = source[end++].character;
      // Line feeds and tabs are shaped as spaces, so a word is remembered once whichever of them
      // follows it.
      word += IsWhiteSpace(character) ? U' ' : character;
      if (IsWhiteSpace(character)) break;
    }
    // Copied at once, because the next call of Shape may drop the remembered word.
    const auto& shaped = face.Shape(word, others);
    shapes.insert(shapes.end(), shaped.begin(), shaped.end());
    // Only a picture leaves the end where it was. Its empty shape keeps the indexes in step.
    if (end == start) {
      shapes.emplace_back();  // a picture
      ++end;
    }
    start = end;
  }
}

void TextLayout::State::Measure(const FontFace& face) {
  characters.clear();
  for (size_t i = 0; i < text.characters.size(); ++i) {
    const StyledCharacter& from = text.characters[i];
    const TextStyle& style = text.styles[size_t(from.style)];
    // Points into the shapes, which must not change until the text is placed.
    MeasuredCharacter to = {.character = from.character,
                            .shape = &shapes[i],
                            .advance = shapes[i].advance,
                            .ascender = face.Ascender(),
                            .descender = face.Descender(),
                            .style = from.style};
    // A picture has the height of the font and a width of its own. Bold widens only what has an
    // advance, so a mark without one does not push the letters apart.
    if (from.sheet)
      to.advance = SpriteAdvance(from.sheet->sprites[size_t(from.sprite)]);
    else if (style.isBold && to.advance > 0)
      to.advance += BoldAdvance;
    // Both only allow or force a break and take no room, whatever advance the font gives.
    if (from.character == U'\n' || from.character == U'\u200B') to.advance = 0;
    characters.push_back(to);
  }
}

// Centred lines become about equally long, as many as before: no short word stands alone in the last one.
void TextLayout::State::Balance(const TextSettings& settings, float size) {
  const size_t count = lines.size();
  // Taken before the search, which overwrites the lines.
  const base::Vector2 extent = Extent(settings, size);
  if (!settings.wordWrapping || HorizontalOf(settings.alignment) != Center || count < 2) return;
  constexpr float Tolerance = 0.01f;
  if (int32_t(count) > settings.maxVisibleLines || extent.y > settings.height + Tolerance) return;  // some are cut

  const float precision = size / 4;
  // Halves the span between a width that keeps the number of lines and one that does not, starting
  // from the widest line. At size 40 it stops when they are no more than 10 apart.
  float fitting = extent.x, tooNarrow = 0;
  while (fitting - tooNarrow > precision) {
    const float width = (fitting + tooNarrow) / 2;
    // The search also refuses a width that cuts a word, even if the number of lines stays.
    const bool fits = BreakLines(characters, text.styles, size, width, lines) && lines.size() == count;
    (fits ? fitting : tooNarrow) = width;
  }
  // The last width tried may have been too narrow, so the lines are made again with the one that
  // fits.
  BreakLines(characters, text.styles, size, fitting, lines);
}

// The largest size at which everything is seen and no word is cut; the smallest if there is none.
float TextLayout::State::Fit(const TextSettings& settings) {
  constexpr float Precision = 0.25f;
  if (Fits(settings, settings.maxSize)) return settings.maxSize;
  // With a smallest size above the largest both limits are equal and the loop does not run.
  // Between 10 and 50 it tries 30 first and ends after 8 halvings, with a size that fits or the
  // smallest, which is not tested itself.
  float fitting = std::min(settings.minSize, settings.maxSize), tooLarge = settings.maxSize;
  while (tooLarge - fitting > Precision) {
    const float size = (fitting + tooLarge) / 2;
    (Fits(settings, size) ? fitting : tooLarge) = size;
  }
  return fitting;
}

bool TextLayout::State::Fits(const TextSettings& settings, float size) {
  constexpr float Tolerance = 0.01f;
  const float width = settings.wordWrapping ? settings.width : INFINITY;
  // Breaks the lines anew for this size, and Extent below measures these.
  if (!BreakLines(characters, text.styles, size, width, lines)) return false;
  if (int32_t(lines.size()) > settings.maxVisibleLines) return false;
  const base::Vector2 extent = Extent(settings, size);
  return extent.x <= settings.width + Tolerance && extent.y <= settings.height + Tolerance;
}

// Of the lines that are seen.
base::Vector2 TextLayout::State::Extent(const TextSettings& settings, float size) const {
  base::Vector2 extent;
  // A negative limit counts as 0, which would otherwise become a huge unsigned number.
  const size_t count = std::min(lines.size(), size_t(std::max(settings.maxVisibleLines, 0)));
  for (size_t i = 0; i < count; ++i) {
    extent.x = std::max(extent.x, lines[i].width);
    // Spacing is in hundredths of the size and stands only between lines: 25 at size 40 adds 10.
    extent.y += lines[i].ascender - lines[i].descender + (i > 0 ? settings.lineSpacing / 100 * size : 0);
  }
  return extent;
}

void TextLayout::State::Place(const TextSettings& settings, float size) {
  info.characters.clear();
  info.lines.clear();
  info.size = size;
  meshes.Begin(info, settings.effects);

  const base::Vector2 extent = Extent(settings, size);
  // Without a limit the widest line takes the place of the box, so that the others can still be
  // centred or set right against it.
  const float width = std::isinf(settings.width) ? extent.x : settings.width;
  const int vertical = VerticalOf(settings.alignment), horizontal = HorizontalOf(settings.alignment);
  const float spare = std::isinf(settings.height) ? 0 : settings.height - extent.y;
  // In a height of 100 a text of 60 begins at -20 in the middle and at -40 at the bottom. A taller
  // text has a negative spare and then begins above the box.
  const float start = vertical == Middle ? -spare / 2 : vertical == Bottom ? -spare : 0;

  float top = start;
  for (size_t i = 0; i < lines.size() && int32_t(i) < settings.maxVisibleLines; ++i) {
    const TextLine& line = lines[i];
    if (i > 0) top -= settings.lineSpacing / 100 * size;
    const float bottom = top - (line.ascender - line.descender);
    constexpr float Tolerance = 0.01f;
    // A line that would reach below the box is left out with all after it, but the first is always
    // placed.
    if (settings.overflow == TextOverflow::Truncate && i > 0 && -bottom > settings.height + Tolerance) break;

    const float room = width - line.width;
    const float left = horizontal == Center ? room / 2 : horizontal == Right ? room : 0;
    PlaceLine(settings, size, line, left, top - line.ascender);
    top = bottom;
  }
  meshes.End();
}

void TextLayout::State::PlaceLine(const TextSettings& settings, float size, const TextLine& line, float left,
                                  float baseLine) {
  const auto lineNumber = int32_t(info.lines.size());
  const auto first = int32_t(info.characters.size());
  float pen = left, seen = left;
  for (int32_t i = line.first; i < line.first + line.count; ++i) {
    const MeasuredCharacter& measured = characters[size_t(i)];
    const StyledCharacter& source = text.characters[size_t(i)];
    const TextStyle& style = text.styles[size_t(source.style)];
    const float own = style.SizeIn(size);
    constexpr float Tolerance = 0.1f;
    // White space may run over the edge. The first visible character that does so ends the line,
    // even if a narrower one after it would fit.
    const bool isCut = settings.overflow == TextOverflow::Truncate && !IsWhiteSpace(source.character) &&
                       pen + measured.advance * own > settings.width + Tolerance;
    if (isCut) break;

    CharacterInfo character = {
        .character = source.character,
        .textIndex = source.textIndex,
        .lineNumber = lineNumber,
        .origin = pen,
        .xAdvance = pen + measured.advance * own,
        .baseLine = baseLine,
        .ascender = baseLine + measured.ascender * own,
        .descender = baseLine + measured.descender * own,
        .size = own,
        .color = style.color,
    };
    if (source.sheet)
      meshes.AddSprite(character, *source.sheet, source.sprite, style.isItalic);
    else
      meshes.AddGlyph(character, *measured.shape, style, size);
    pen = character.xAdvance;
    // The pen goes on over white space, but the line's box ends with its last visible character.
    if (!IsWhiteSpace(source.character)) seen = pen;
    info.characters.push_back(character);
  }
  // The count comes from what was placed, which is less than the line had if it was cut.
  info.lines.push_back({.firstCharacter = first,
                        .characterCount = int32_t(info.characters.size()) - first,
                        .baseLine = baseLine,
                        .ascender = baseLine + line.ascender,
                        .descender = baseLine + line.descender,
                        .min = {left, baseLine + line.descender},
                        .max = {seen, baseLine + line.ascender}});
}

int32_t TextLayout::CaretIndexAt(base::Vector2 point) const {
  const TextInfo& info = state->info;
  if (info.lines.empty()) return 0;
  // Goes down while the point lies below the line, so a point above the text takes the first line
  // and one below it the last.
  size_t number = 0;
  while (number + 1 < info.lines.size() && point.y < info.lines[number].descender) ++number;

  const LineInfo& line = info.lines[number];
  const int32_t end = line.firstCharacter + line.characterCount;
  for (int32_t i = line.firstCharacter; i < end; ++i) {
    const CharacterInfo& character = info.characters[size_t(i)];
    // The left half of a character puts the caret before it and the right half behind it: between
    // 10 and 20, a point at 14 gives this index and one at 16 goes on. A line feed always stops
    // here, as behind it the caret would be on the next line.
    if (point.x < (character.origin + character.xAdvance) / 2 || character.character == U'\n') return i;
  }
  return end;
}

}  // namespace platform
