/*
 * Fills each line as far as it goes, remembers the last place where it could end, and returns
 * there when a visible character does not fit. White space moves the pen but never causes a break.
 * Heights come in a second pass, when it is settled which characters a line has.
 */
#include "platform/text/LineBreaker.h"

namespace platform {
namespace {

constexpr float Tolerance = 0.01f;  // widths that were measured before must fit again

bool CanBreakAfter(char32_t character) {
  return IsWhiteSpace(character) || character == U'-' || character == U'\u200B';
}

}  // namespace

bool IsWhiteSpace(char32_t character) { return character == U' ' || character == U'\n' || character == U'\t'; }

bool BreakLines(std::span<const MeasuredCharacter> characters, std::span<const TextStyle> styles, float size,
                float width, std::vector<TextLine>& lines) {
  lines.clear();
  const auto count = int32_t(characters.size());
  bool areWordsWhole = true;
  int32_t start = 0;
  int32_t breakAt = 0;     // where the next line could start
  float widthAtBreak = 0;  // of the line that would end there
  float pen = 0, visible = 0;

  const auto endLine = [&](int32_t end, float lineWidth) {
    lines.push_back({.first = start, .count = end - start, .width = lineWidth});
    start = breakAt = end;
    pen = visible = widthAtBreak = 0;
  };

  for (int32_t i = 0; i < count; ++i) {
    const MeasuredCharacter& character = characters[size_t(i)];
    if (character.character == U'\n') {
      // The line feed belongs to the line it ends. After one at the very end of the text no
      // further line follows.
      endLine(i + 1, visible);
      continue;
    }
    const float advance = character.advance * styles[size_t(character.style)].SizeIn(size);
    if (!IsWhiteSpace(character.character)) {
      // The first character of a line stays however wide it is, or the loop would not get on.
      if (pen + advance > width + Tolerance && i > start) {
        const bool hasBreak = breakAt > start;
        areWordsWhole &= hasBreak;
        const int32_t next = hasBreak ? breakAt : i;
        endLine(next, hasBreak ? widthAtBreak : visible);
        // The loop's own step leads to the next line's first character, and what moves down is
        // measured again. With characters of width 1 and a limit of 10, "aaa bbbbb ccc" breaks at
        // index 10 with a width of 9.
        i = next - 1;
        continue;
      }
      visible = pen + advance;
    }
    pen += advance;
    if (CanBreakAfter(character.character)) {
      breakAt = i + 1;
      widthAtBreak = visible;
    }
  }
  if (start < count) endLine(count, visible);

  for (TextLine& line : lines)
    for (const MeasuredCharacter& character : characters.subspan(size_t(line.first), size_t(line.count))) {
      const float own = styles[size_t(character.style)].SizeIn(size);
      // Both start at 0, so a line's box always contains its base line.
      line.ascender = std::max(line.ascender, character.ascender * own);
      line.descender = std::min(line.descender, character.descender * own);
    }
  return areWordsWhole;
}

}  // namespace platform
