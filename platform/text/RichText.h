#pragma once

#include <string_view>
#include <vector>

#include "platform/text/Font.h"
#include "platform/text/TextLayout.h"

namespace platform {

// How a stretch of a text looks.
struct TextStyle {
  float relativeSize = 1;  // of the text's size
  float absoluteSize = 0;  // in pixels, in its place
  float raised = 0;        // above the base line, as a part of the size
  bool isBold = false;
  bool isItalic = false;
  Color32 color;

  float SizeIn(float textSize) const { return absoluteSize > 0 ? absoluteSize : textSize * relativeSize; }
};

struct StyledCharacter {
  char32_t character = 0;
  int32_t textIndex = 0;  // of its first byte
  int32_t style = 0;
  std::shared_ptr<const SpriteSheet> sheet = nullptr;  // of a picture in the text
  int32_t sprite = -1;
};

struct StyledText {
  std::vector<StyledCharacter> characters;
  std::vector<TextStyle> styles;
};

// Takes a text apart into its characters. With markup, these tags change their look up to the closing tag:
//
//   <b> <i> <sup> <sub> <size=70%> <size=48> <color=#F80> <color=#FF8800> <color=#FF880080> <color=red>
//
// and <sprite=2>, <sprite name=cash> and <sprite="flags" name=flags_12> are pictures. Values may stand in quotes.
// What is no such tag is text.
void ParseText(std::string_view text, bool hasMarkup, const TextStyle& start, StyledText& styled);

}  // namespace platform
