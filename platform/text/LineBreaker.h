#pragma once

#include <span>
#include <vector>

#include "platform/text/RichText.h"

namespace platform {

struct ShapedCharacter;

// A character with what its style makes of it, in parts of the text's size unless the style has a size of its own.
struct MeasuredCharacter {
  char32_t character = 0;
  const ShapedCharacter* shape = nullptr;  // none for pictures
  float advance = 0;                       // at the size 1
  float ascender = 0;
  float descender = 0;
  int32_t style = 0;
};

// A line of a text at one size. The advances of white space at its end are not in its width.
struct TextLine {
  int32_t first = 0;
  int32_t count = 0;
  float width = 0;
  float ascender = 0;
  float descender = 0;
};

bool IsWhiteSpace(char32_t character);

// Cuts a text into lines: at line feeds, and with a limited width between words, or inside a word that is wider.
// Returns whether no word had to be cut.
bool BreakLines(std::span<const MeasuredCharacter> characters, std::span<const TextStyle> styles, float size,
                float width, std::vector<TextLine>& lines);

}  // namespace platform
