/*
 * Decides where a caret may stand in UTF-16 text and how far each kind of step goes. IsBoundary
 * judges a single position from the characters on both sides; Previous, Next and AtOrBefore move
 * one unit at a time until it agrees, and the word steps and index conversions build on them.
 * Nothing is stored between calls. Both ends of the text count as boundaries, which is what ends
 * the searches.
 */
#include "ui/controls/TextPositions.h"

#include <algorithm>

#include "base/Text.h"

namespace ui {
namespace {

constexpr char32_t Joiner = 0x200D;

constexpr bool IsLowSurrogate(char16_t unit) { return unit >= 0xDC00 && unit < 0xE000; }
constexpr bool IsHighSurrogate(char16_t unit) { return unit >= 0xD800 && unit < 0xDC00; }
constexpr bool IsRegional(char32_t character) { return character >= 0x1F1E6 && character <= 0x1F1FF; }

// Accents, signs that choose how an emoji looks, skin tones and tags.
bool ExtendsCharacter(char32_t character) {
  // Both ends of a range belong to it. The joiner is listed too, so it stays with the character
  // before it.
  static constexpr std::pair<char32_t, char32_t> Ranges[] = {
      {0x0300, 0x036F}, {0x0483, 0x0489}, {0x0591, 0x05BD}, {0x0610, 0x061A},   {0x064B, 0x065F},  {0x0E31, 0x0E31},
      {0x0E34, 0x0E3A}, {0x0E47, 0x0E4E}, {0x1AB0, 0x1AFF}, {0x1DC0, 0x1DFF},   {Joiner, Joiner},  {0x20D0, 0x20FF},
      {0x3099, 0x309A}, {0xFE00, 0xFE0F}, {0xFE20, 0xFE2F}, {0x1F3FB, 0x1F3FF}, {0xE0020, 0xE01EF}};
  return std::any_of(std::begin(Ranges), std::end(Ranges),
                     [&](const auto& range) { return character >= range.first && character <= range.second; });
}

// The character that begins at the position; 0 at the end.
char32_t CharacterAt(std::u16string_view text, int position) {
  if (position >= int(text.size())) return 0;
  const char16_t first = text[size_t(position)];
  // A high surrogate in the last unit has no partner to read, so it is returned as it is.
  if (!IsHighSurrogate(first) || position + 1 == int(text.size())) return first;
  // Each half carries ten bits: D83D DE00 gives 0x10000 + (0x3D << 10) + 0x200 = 0x1F600.
  return 0x10000 + ((char32_t(first) - 0xD800) << 10) + (char32_t(text[size_t(position) + 1]) - 0xDC00);
}

// Knows surrogate pairs only, not accents or flags. IsBoundary depends on it, so using Previous
// here would recurse without end.
int StartOfCharacterBefore(std::u16string_view text, int position) {
  const bool isPair =
      position >= 2 && IsLowSurrogate(text[size_t(position) - 1]) && IsHighSurrogate(text[size_t(position) - 2]);
  return std::max(position - (isPair ? 2 : 1), 0);
}

// Gives the first code point of the whole visible character: after an e with a combining accent it
// is the e, so accents don't break words. At position 0 it would give the character after it, so
// callers check for the start first.
char32_t CharacterBefore(std::u16string_view text, int position) {
  return CharacterAt(text, TextPositions::Previous(text, position));
}

// Flags are pairs of regional letters, counted from the first of them.
bool IsInsideFlag(std::u16string_view text, int position) {
  int letters = 0;
  for (int at = position; at > 0; ++letters) {
    at = StartOfCharacterBefore(text, at);
    if (!IsRegional(CharacterAt(text, at))) break;
  }
  // With four regional letters in units 0 to 8, position 2 has one before it and position 6 has
  // three, both inside a flag; position 4 has two and lies between flags.
  return letters % 2 == 1;
}

}  // namespace

bool TextPositions::IsBoundary(std::u16string_view text, int position) {
  if (position <= 0 || position >= int(text.size())) return true;
  // Must come first, because CharacterAt would read a lone low half from here.
  if (IsLowSurrogate(text[size_t(position)]) && IsHighSurrogate(text[size_t(position) - 1])) return false;
  const char32_t next = CharacterAt(text, position);
  if (ExtendsCharacter(next)) return false;
  const char32_t before = CharacterAt(text, StartOfCharacterBefore(text, position));
  // After a joiner an emoji continues the character, while a Latin letter, being below the limit,
  // starts its own.
  if (before == Joiner && next > 0x2000) return false;
  return !(IsRegional(next) && IsRegional(before) && IsInsideFlag(text, position));
}

int TextPositions::Previous(std::u16string_view text, int position) {
  return position <= 0 ? 0 : AtOrBefore(text, position - 1);
}

int TextPositions::AtOrBefore(std::u16string_view text, int position) {
  // After the clamp the loop can't run below 0, which is a boundary.
  position = std::clamp(position, 0, int(text.size()));
  while (!IsBoundary(text, position)) --position;
  return position;
}

int TextPositions::Next(std::u16string_view text, int position) {
  if (position >= int(text.size())) return int(text.size());
  do ++position;
  while (!IsBoundary(text, position));
  return position;
}

// In "one, two" the steps from the end are 8, 5, 3, 0: the space is skipped, but the comma is a
// run of its own.
int TextPositions::WordLeft(std::u16string_view text, int position) {
  while (position > 0 && base::IsWhiteSpace(CharacterBefore(text, position))) position = Previous(text, position);
  if (position == 0) return 0;
  const char32_t last = CharacterBefore(text, position);
  const bool isWord = base::IsLetterOrDigit(last);
  const auto belongs = [&](char32_t c) { return isWord ? base::IsLetterOrDigit(c) : c == last; };
  while (position > 0 && belongs(CharacterBefore(text, position))) position = Previous(text, position);
  return position;
}

// In "one two" from 0 this gives 4, or 3 when selecting; a further selecting step skips the space
// first and gives 7.
int TextPositions::WordRight(std::u16string_view text, int position, bool isSelecting) {
  const int end = int(text.size());
  const auto skipSpace = [&] {
    while (position < end && base::IsWhiteSpace(CharacterAt(text, position))) position = Next(text, position);
  };
  if (isSelecting) skipSpace();
  // Only spaces were left, so there is no first character to compare with.
  if (position >= end) return end;
  const char32_t first = CharacterAt(text, position);
  const bool isWord = base::IsLetterOrDigit(first);
  const auto belongs = [&](char32_t c) { return isWord ? base::IsLetterOrDigit(c) : c == first; };
  while (position < end && belongs(CharacterAt(text, position))) position = Next(text, position);
  if (!isSelecting) skipSpace();
  return position;
}

int TextPositions::ToCharacterIndex(std::u16string_view text, int position) {
  int index = 0;
  // Counts code points, not visible characters: an emoji of two units and a letter end at position
  // 3 and give index 2.
  for (int at = 0; at < position; ++index) at += CharacterAt(text, at) > 0xFFFF ? 2 : 1;
  return index;
}

int TextPositions::FromCharacterIndex(std::u16string_view text, int index) {
  int at = 0;
  for (; index > 0 && at < int(text.size()); --index) at += CharacterAt(text, at) > 0xFFFF ? 2 : 1;
  // An index may fall between a letter and its accent, where no caret may stand, so the result
  // moves back to the letter's start.
  return AtOrBefore(text, at);
}

}  // namespace ui
