#include "ui/controls/TextInput.h"

#include "base/Text.h"
#include "core/QvTime.h"
#include "ui/controls/TextPositions.h"
#include "ui/input/DragNegotiators.h"
#include "ui/skins/ClassParts.h"
#include "ui/tree/Application.h"

namespace ui {
namespace {

constexpr float CursorBlinkSeconds = 0.5f;
constexpr float CursorHideDelaySeconds = 0.25f;  // it doesn't blink while it moves

bool CanBeTyped(char32_t character) {
  return character != 0 && character != 0x3 && character != '\t' && character != '\n' && character != '\r' &&
         character != 0x19;
}

}  // namespace

void TextInput::Describe(base::Description<TextInput>& type) {
  type.Name("TextInput").Base<AlignmentGroup>();
  PartsBy<&TextInput::CreateParts>(type);
  type.Property<&TextInput::Text, &TextInput::SetText>("Text");
  type.Property<&TextInput::MaxLength, &TextInput::SetMaxLength>("MaxLength");
  type.Property<&TextInput::ReadOnly, &TextInput::SetReadOnly>("ReadOnly");
  type.Property<&TextInput::KeyboardType, &TextInput::SetKeyboardType>("KeyboardType");
  DescribeCaption(type);
  DescribeBackground(type);
  type.Property<&TextInput::BackgroundAlignment, &TextInput::SetBackgroundAlignment>("BackgroundImageAlignment");

  type.Property<&TextInput::PlaceholderText, &TextInput::SetPlaceholderText>("PlaceholderText");
  type.Property<&TextInput::PlaceholderKey, &TextInput::SetPlaceholderKey>("PlaceholderKey");
  constexpr auto Placeholder = &TextInput::PlaceholderLabel;
  PartProperty<Placeholder, &Label::RichTextEnabled, &Label::SetRichTextEnabled>(type, "PlaceholderRichTextEnabled");
  PartProperty<Placeholder, &Label::Color, &Label::SetColor>(type, "PlaceholderColor");
  PartProperty<Placeholder, &Label::TextAlignment, &Label::SetTextAlignment>(type, "PlaceholderTextAlignment");
  PartProperty<Placeholder, &Label::Font, &Label::SetFont>(type, "PlaceholderFont");
  PartProperty<Placeholder, &Label::FontSize, &Label::SetFontSize>(type, "PlaceholderFontSize");
  PartProperty<Placeholder, &Label::FontStyle, &Label::SetFontStyle>(type, "PlaceholderFontStyle");
  PartProperty<Placeholder, &Label::TextEffect, &Label::SetTextEffect>(type, "PlaceholderTextEffect");
  PartProperty<Placeholder, &Label::EffectColor, &Label::SetEffectColor>(type, "PlaceholderEffectColor");
  PartProperty<Placeholder, &Label::EffectDistance, &Label::SetEffectDistance>(type, "PlaceholderEffectDistance");
}

void TextInput::CreateParts() {
  SetPaddings({ScaledPixels(2), ScaledPixels(5)});
  AddComponentOnce<DragNegotiator>()->Direction = Direction::AnyHorizontal;  // the others may scroll what is around it

  backgroundImage = AddPart<Image>(*this, "BackgroundImage");
  backgroundImage->SetClickable(false);
  backgroundImage->SetOverrideParentLayout(ParentLayoutOverrideType::FillAll);
  backgroundImage->SetSource("PirrelUi/Images/RoundRect.png");

  textBox = AddPart<AlignmentGroup>(*this, "");
  textBox->SetClickable(false);
  textBox->SetHasClipping(true);
  scrollableGroup = AddPart<AlignmentGroup>(*this, *textBox, "ScrollableGroup");
  scrollableGroup->SetItemSettings(std::make_shared<AlignmentItemSettings>());

  selectionBackground = AddPart<Image>(*this, *scrollableGroup, "SelectionBackground");
  selectionBackground->SetClickable(false);
  selectionBackground->SetOverrideParentLayout(ParentLayoutOverrideType::NoLayout);
  selectionBackground->Resize(0, 0);
  selectionBackground->SetVisible(false);
  selectionBackground->SetColor(UiColor::FromBytes(64, 106, 148));
  selectionBackground->SetSource("PirrelUi/Images/RoundRect.png");

  textLabel = AddPart<Label>(*this, *scrollableGroup, "TextLabel");
  textLabel->SetTextAlignment(Alignment::MiddleLeft);
  textLabel->SetClickable(false);
  textLabel->SetTruncate(false);
  cursor = AddPart<Image>(*this, *textLabel, "Cursor");
  cursor->SetOverrideParentLayout(ParentLayoutOverrideType::NoLayout);
  cursor->Resize(1, Percents(100));
  cursor->SetColor(UiColor::Black);
  cursor->SetVisible(false);
  cursor->SetClickable(false);

  placeholderLabel = AddPart<Label>(*this, *scrollableGroup, "PlaceholderLabel");
  placeholderLabel->SetTextAlignment(Alignment::MiddleLeft);
  placeholderLabel->SetClickable(false);
  placeholderLabel->SetVisible(false);
  placeholderLabel->SetColor(UiColor::FromBytes(128, 128, 128));
}

void TextInput::OnConstructed() {
  AlignmentGroup::OnConstructed();
  SetFocusable(true);
  KeyDown() += {this, &TextInput::OnKeyDown};
  KeyPress() += {this, &TextInput::OnKeyPress};
  Focused() += {this, &TextInput::OnFocused};
  UnFocused() += {this, &TextInput::OnUnFocused};
  MousePress() += {this, &TextInput::OnPress};
  MouseRelease() += {this, &TextInput::OnRelease};
  Subscribe(DragEvents::Drag, {this, &TextInput::OnDrag});
  const auto keepInView = [this] {
    if (HasFocus()) RefreshCursorPosition();
  };
  textBox->SizeChanged += keepInView;
  textLabel->SizeChanged += keepInView;
  TryToShowPlaceholderText();
}

void TextInput::SetPlaceholderText(std::string value) {
  placeholderLabel->SetText(std::move(value));
  TryToShowPlaceholderText();
}

void TextInput::SetPlaceholderKey(std::string value) {
  placeholderLabel->SetKey(std::move(value));
  TryToShowPlaceholderText();
}

void TextInput::TryToShowPlaceholderText() {
  placeholderLabel->SetVisible(Text().empty() && !PlaceholderText().empty() && !HasFocus());
}

void TextInput::SetMaxLength(int value) {
  if (maxLength == value) return;
  maxLength = value;
  ChangeText(Text(), true);
}

void TextInput::SetReadOnly(bool value) {
  if (readOnly == value) return;
  readOnly = value;
  SetState(VState::ReadOnly, value);
}

// --- Text ---------------------------------------------------------------------------------------------------------

std::u16string TextInput::Units() const { return base::ToUtf16(Text()); }

void TextInput::ChangeText(std::string newValue, bool dispatchEvent) {
  if (maxLength > 0 && base::Length16(newValue) > maxLength) {
    const std::u16string units = base::ToUtf16(newValue);
    newValue =
        base::FromUtf16(std::u16string_view(units).substr(0, size_t(TextPositions::AtOrBefore(units, maxLength))));
  }
  if (newValue == Text()) return;
  const bool wasAllSelected = !Text().empty() && SelectionCount() == base::Length16(Text());
  textLabel->SetText(newValue);
  const std::u16string units = Units();
  if (wasAllSelected)
    Select(0, int(units.size()));
  else
    Select(TextPositions::AtOrBefore(units, selectionEnd), TextPositions::AtOrBefore(units, cursorIndex));
  TryToShowPlaceholderText();
  if (dispatchEvent) TextChanged.Dispatch(newValue);
}

// What the user does to the text: one change, after which the caret stands behind what came in.
void TextInput::Replace(int start, int count, std::u16string_view inserted) {
  std::u16string units = Units();
  units.replace(size_t(start), size_t(count), inserted);
  const std::string before = Text();
  ChangeText(base::FromUtf16(units), false);
  const int caret = TextPositions::AtOrBefore(Units(), start + int(inserted.size()));
  Select(caret, caret);
  if (Text() != before) TextChanged.Dispatch(Text());
}

std::string TextInput::SelectionText() const {
  return base::FromUtf16(std::u16string_view(Units()).substr(size_t(SelectionStart()), size_t(SelectionCount())));
}

void TextInput::DeleteSelection() {
  if (readOnly) return;
  const int start = SelectionStart();
  const int count = SelectionCount() > 0 ? SelectionCount() : TextPositions::Next(Units(), start) - start;
  Replace(start, count, {});
}

void TextInput::DeleteBackwards(bool isWord) {
  if (readOnly) return;
  if (SelectionCount() > 0) return DeleteSelection();
  const std::u16string units = Units();
  const int start = isWord ? TextPositions::WordLeft(units, cursorIndex) : TextPositions::Previous(units, cursorIndex);
  Replace(start, cursorIndex - start, {});
}

void TextInput::CopyText() {
  if (SelectionCount() > 0 && App()) App()->Infrastructure()->SetClipboard(SelectionText());
}

void TextInput::CutText() {
  if (SelectionCount() == 0) return;
  CopyText();
  DeleteSelection();
}

void TextInput::PasteText() {
  if (!App()) return;
  std::u16string pasted = base::ToUtf16(App()->Infrastructure()->Clipboard());
  std::erase_if(pasted, [](char16_t unit) { return !CanBeTyped(unit); });
  if (!pasted.empty()) Replace(SelectionStart(), SelectionCount(), pasted);
}

// --- Caret and selection ------------------------------------------------------------------------------------------

void TextInput::Select(int anchor, int caret) {
  selectionEnd = anchor;
  cursorIndex = caret;
  RefreshCursorPosition();
}

void TextInput::SetCursorIndex(int value) {
  const int caret = TextPositions::AtOrBefore(Units(), value);
  const int anchor = IsSelecting() ? selectionEnd : caret;
  if (caret != cursorIndex || anchor != selectionEnd) Select(anchor, caret);
}

void TextInput::SelectAll() { Select(0, base::Length16(Text())); }

void TextInput::MoveCursorToEnd() {
  const int end = base::Length16(Text());
  Select(end, end);
}

void TextInput::MoveWordRight() { SetCursorIndex(TextPositions::WordRight(Units(), cursorIndex, IsSelecting())); }

// --- Input --------------------------------------------------------------------------------------------------------

void TextInput::OnKeyDown(EventArgument& argument) {
  if (!HasFocus()) return;
  const auto& key = KeyboardEvents::Down.GetContext(argument);
  const bool isPlain = (int(key.keyFlags) & ~int(KeyboardFlags::Shift)) == 0;
  const bool types = isPlain && int(key.keyCode) >= 32 && int(key.keyCode) <= 270 && key.keyCode != KeyCode::Delete;
  isShiftHeld = IsSet(key.keyFlags, KeyboardFlags::Shift);
  if (HandleKey(key) || types) argument.Consume();  // what is typed is no shortcut of the controls around it
}

bool TextInput::HandleKey(const KeyboardEventContext& key) {
  const bool isWord = IsCtrlOrCmd(key.keyFlags);
  const std::u16string units = Units();
  switch (key.keyCode) {
    case KeyCode::Backspace: DeleteBackwards(isWord); return true;
    case KeyCode::Delete: DeleteSelection(); return true;
    case KeyCode::RightArrow:
      isWord ? MoveWordRight() : SetCursorIndex(TextPositions::Next(units, cursorIndex));
      return true;
    case KeyCode::LeftArrow:
      SetCursorIndex(isWord ? TextPositions::WordLeft(units, cursorIndex)
                            : TextPositions::Previous(units, cursorIndex));
      return true;
    case KeyCode::Home: SetCursorIndex(0); return true;
    case KeyCode::End: SetCursorIndex(int(units.size())); return true;
    default: return isWord && HandleShortcut(key.keyCode);
  }
}

bool TextInput::HandleShortcut(KeyCode key) {
  switch (key) {
    case KeyCode::A: SelectAll(); return true;
    case KeyCode::C: CopyText(); return true;
    case KeyCode::X: CutText(); return true;
    case KeyCode::V:
      if (!readOnly) PasteText();
      return !readOnly;
    default: return false;
  }
}

void TextInput::OnKeyPress(EventArgument& argument) {
  const char32_t character = KeyboardEvents::Press.GetContext(argument).character;
  if (!HasFocus() || readOnly || !CanBeTyped(character)) return;
  std::string typed;
  base::AppendCharacter(typed, character);
  const int lengthAfter = base::Length16(Text()) - SelectionCount() + base::Length16(typed);
  const bool fits = maxLength <= 0 || lengthAfter <= maxLength;
  if (fits || SelectionCount() > 0)
    Replace(SelectionStart(), SelectionCount(), fits ? base::ToUtf16(typed) : std::u16string());
}

int TextInput::IndexAt(UiVector2 globalPosition) const {
  const UiVector3 local = textLabel->Transform().ToLocalSpace(ToUiVector3(globalPosition));
  return TextPositions::FromCharacterIndex(Units(),
                                           App()->Infrastructure()->GetCursorIndex(*textLabel, ToUiVector2(local)));
}

// Two presses take a word, three all of it.
void TextInput::OnPress(EventArgument& argument) {
  const auto& mouse = MouseEvents::Press.GetContext(argument);
  if (mouse.button != MouseButton::Left) return;
  switch (mouse.pressCount % 3) {
    case 0: return SelectAll();
    case 1: {
      const int index = IndexAt(mouse.position);
      isMouseHeld = true;
      return Select(IsSet(mouse.keyFlags, KeyboardFlags::Shift) ? selectionEnd : index, index);
    }
    default:
      SetCursorIndex(TextPositions::WordLeft(Units(), cursorIndex));
      isMouseHeld = true;
      return MoveWordRight();
  }
}

void TextInput::OnRelease() { isMouseHeld = false; }

void TextInput::OnDrag(EventArgument& argument) {
  if (isMouseHeld) SetCursorIndex(IndexAt(DragEvents::Drag.GetContext(argument).position));
}

void TextInput::OnFocused() {
  SelectAll();
  placeholderLabel->SetVisible(false);
  if (Application::IsOnMobileDevice()) return;
  cursor->SetVisible(true);
  cursorBlinkTimer = StartRepeatingTimer(CursorBlinkSeconds, {this, &TextInput::ToggleCursor});
}

void TextInput::OnUnFocused() {
  if (cursorBlinkTimer) std::exchange(cursorBlinkTimer, nullptr)->Terminate();
  isShiftHeld = isMouseHeld = false;
  Select(0, 0);
  cursor->SetVisible(false);
  cursor->SetAlpha(1);
  static_cast<AlignmentItemSettings*>(scrollableGroup->ItemSettings())->SetLeft(0);
  TryToShowPlaceholderText();
}

// --- What shows of it ---------------------------------------------------------------------------------------------

UiBounds TextInput::CursorBounds(int index) const {
  return App()->Infrastructure()->GetCursorBounds(*textLabel, TextPositions::ToCharacterIndex(Units(), index));
}

void TextInput::RefreshCursorPosition() {
  if (!App() || !textLabel->IsLayoutingDone() || Application::IsOnMobileDevice()) return;
  cursor->SetAlpha(1);
  if (cursorBlinkTimer)
    cursorBlinkTimer->SetTimeToExecuteAt(core::QvTime::UtcNow() + base::TimeSpan::FromSeconds(CursorHideDelaySeconds));
  const UiBounds caret = CursorBounds(cursorIndex);
  cursor->MoveTo(caret.x, caret.y);  // its width is a matter of style
  cursor->SetHeight(caret.height);
  ScrollToCursor();
  RefreshSelection(caret);
}

// A text that fits lies where its alignment puts it. Of a longer one, as much shows as has room.
void TextInput::ScrollToCursor() {
  const float width = textBox->Size().width, caretWidth = cursor->Size().width;
  const auto left = [&](int index) { return textLabel->X() + CursorBounds(index).x; };
  const float start = left(0), caret = left(cursorIndex), end = left(base::Length16(Text())) + caretWidth;
  auto& place = *static_cast<AlignmentItemSettings*>(scrollableGroup->ItemSettings());
  if (end - start <= width) return place.SetLeft(0);
  const float inView = std::clamp(place.Left().OriginalValue(), -caret, width - caret - caretWidth);
  place.SetLeft(std::clamp(inView, width - end, -start));
}

void TextInput::RefreshSelection(const UiBounds& caret) {
  selectionBackground->SetVisible(SelectionCount() > 0);
  if (SelectionCount() == 0) return;
  const UiBounds anchor = CursorBounds(selectionEnd);
  selectionBackground->SetBounds(UiBounds::At(std::min(anchor.x, caret.x) + textLabel->X(), anchor.y + textLabel->Y(),
                                              std::abs(anchor.x - caret.x), anchor.height));
}

}  // namespace ui
