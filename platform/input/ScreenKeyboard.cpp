/*
 * Edits a text by key events: characters are appended, Backspace takes the last one away, and
 * Return closes. Typed and given text both pass through SetText, so the length limit holds for
 * both.
 */
#include "platform/input/ScreenKeyboard.h"

#include "base/Text.h"
#include "platform/input/Input.h"

namespace platform {

ScreenKeyboard::ScreenKeyboard(Settings given) : settings(std::move(given)) { SetText(settings.text); }

void ScreenKeyboard::SetText(std::string text) {
  if (settings.maxLength > 0) text = std::string(base::Substring16(text, 0, settings.maxLength));
  settings.text = std::move(text);
}

void ScreenKeyboard::Process(const KeyEvent& event) {
  if (!isActive || !event.isDown) return;
  if (event.character) {
    std::string longer = settings.text;
    base::AppendCharacter(longer, event.character);
    return SetText(std::move(longer));
  }
  if (event.key == KeyCode::Return || event.key == KeyCode::KeypadEnter) return Close();
  if (event.key != KeyCode::Backspace || settings.text.empty()) return;

  // Steps back over UTF-8 continuation bytes: for "é", C3 A9, it passes A9 and stops at C3, so
  // both go.
  size_t last = settings.text.size() - 1;
  while (last > 0 && (settings.text[last] & 0xC0) == 0x80) --last;  // the first byte of the last character
  settings.text.resize(last);
}

}  // namespace platform
