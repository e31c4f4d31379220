#pragma once

#include "core/QvTimer.h"
#include "ui/controls/PartProperties.h"
#include "ui/input/InputEventProcessor.h"

namespace ui {

// A line of text to type into.
//
//   name->SetMaxLength(15);
//   name->SetPlaceholderText("Your name");
//   name->TextChanged += {this, &Settings::OnName};  // void OnName(const std::string& text)
//
// On a phone the keyboard on the screen edits the text, and the field only shows it. Elsewhere there are a caret and a
// selection, and the text moves sideways with the caret. Lengths and places count 16-bit units, but what a reader takes
// for one character is never cut, neither by the limit nor by a key.
class TextInput : public AlignmentGroup,
                  public ITextInputControl,
                  public CaptionProperties<TextInput>,
                  public BackgroundProperties<TextInput> {
 public:
  static void Describe(base::Description<TextInput>& type);

  const std::string& Text() const override { return textLabel->Text(); }
  void SetText(std::string value) override { ChangeText(std::move(value), true); }
  void ChangeTextSilently(std::string newValue) { ChangeText(std::move(newValue), false); }
  core::QvDelegate<const std::string&> TextChanged{"TextChanged"};

  const std::string& PlaceholderText() const override { return placeholderLabel->Text(); }  // while it is empty
  void SetPlaceholderText(std::string value);
  const std::string& PlaceholderKey() const { return placeholderLabel->Key(); }
  void SetPlaceholderKey(std::string value);
  int MaxLength() const override { return maxLength; }  // 0: no limit
  void SetMaxLength(int value);
  bool ReadOnly() const { return readOnly; }
  void SetReadOnly(bool value);
  int KeyboardType() const override { return keyboardType; }
  void SetKeyboardType(int value) { keyboardType = value; }

  // The selection reaches from its fixed end to the caret.
  int CursorIndex() const { return cursorIndex; }
  void SetCursorIndex(int value);  // the fixed end comes along, unless Shift or the mouse holds it
  int SelectionStart() const { return std::min(cursorIndex, selectionEnd); }
  int SelectionCount() const { return std::abs(cursorIndex - selectionEnd); }
  std::string SelectionText() const;
  void SelectAll();
  void MoveCursorToEnd();

  void CutText();
  void CopyText();
  void PasteText();
  void DeleteSelection();  // or else the character after the caret

  Image& BackgroundImage() const { return *backgroundImage; }
  Label& TextLabel() const { return *textLabel; }
  Image& Cursor() const { return *cursor; }
  Label& PlaceholderLabel() const { return *placeholderLabel; }
  Image& Background() const { return *backgroundImage; }
  Label& Caption() const { return *textLabel; }

 protected:
  void CreateParts();
  void OnConstructed();

  virtual void OnPress(EventArgument& argument);
  virtual void OnRelease();
  virtual void OnDrag(EventArgument& argument);

 private:
  std::u16string Units() const;
  void ChangeText(std::string newValue, bool dispatchEvent);
  void Replace(int start, int count, std::u16string_view inserted);

  bool IsSelecting() const { return isShiftHeld || isMouseHeld; }
  void Select(int anchor, int caret);
  void MoveWordRight();
  int IndexAt(UiVector2 globalPosition) const;

  void OnKeyDown(EventArgument& argument);
  bool HandleKey(const KeyboardEventContext& key);  // whether it was for the text
  bool HandleShortcut(KeyCode key);
  void DeleteBackwards(bool isWord);
  void OnKeyPress(EventArgument& argument);
  void OnFocused();
  void OnUnFocused();

  void TryToShowPlaceholderText();
  void RefreshCursorPosition();
  void ScrollToCursor();
  void RefreshSelection(const UiBounds& caret);
  UiBounds CursorBounds(int index) const;
  void ToggleCursor() { cursor->SetAlpha(1 - cursor->Alpha()); }

  std::shared_ptr<Image> backgroundImage, selectionBackground, cursor;
  std::shared_ptr<AlignmentGroup> textBox, scrollableGroup;
  std::shared_ptr<Label> textLabel, placeholderLabel;
  std::shared_ptr<core::ITimer> cursorBlinkTimer;  // while it has the focus
  int cursorIndex = 0, selectionEnd = 0;
  bool isShiftHeld = false, isMouseHeld = false;
  bool readOnly = false;
  int maxLength = 0;
  int keyboardType = 0;
};

}  // namespace ui
