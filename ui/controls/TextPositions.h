#pragma once

#include <string_view>

// Places in a text that somebody edits, counted in 16-bit units. What a reader takes for one character is one step,
// however many units it has: a letter with its accents, a flag, a family of emoji.
namespace ui::TextPositions {

bool IsBoundary(std::u16string_view text, int position);
int Previous(std::u16string_view text, int position);  // of the boundaries; 0 at the start
int Next(std::u16string_view text, int position);
int AtOrBefore(std::u16string_view text, int position);

// The start of the word before the position, or of a run of one other sign.
int WordLeft(std::u16string_view text, int position);
// The start of the next word, or, for a selection that grows, the end of this one.
int WordRight(std::u16string_view text, int position, bool isSelecting);

// Between these units and the characters that texts are laid out by.
int ToCharacterIndex(std::u16string_view text, int position);
int FromCharacterIndex(std::u16string_view text, int index);

}  // namespace ui::TextPositions
