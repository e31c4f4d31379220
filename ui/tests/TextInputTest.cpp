#include "ui/controls/TextInput.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "base/Text.h"
#include "ui/controls/SearchField.h"
#include "ui/controls/TextPositions.h"
#include "ui/tests/DrawnWorld.h"

namespace ui {
namespace {

using testing::DrawnWorld;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

constexpr auto Plain = KeyboardFlags::None, Shift = KeyboardFlags::Shift, Ctrl = KeyboardFlags::Control;
constexpr auto CtrlShift = Shift | Ctrl;

struct TextInputTest : ::testing::Test {
  DrawnWorld world;
  std::shared_ptr<TextInput> input = Add<TextInput>();
  std::vector<std::string> changes;

  TextInputTest() {
    Application::SetIsOnMobileDevice(false);
    input->TextChanged += [this](const std::string& text) { changes.push_back(text); };
    world.Frame();
  }
  ~TextInputTest() override { Application::SetIsOnMobileDevice(true); }

  template <class T>
  std::shared_ptr<T> Add() {
    const auto control = world.app->AddChild<T>();
    control->Resize(ScaledPixels(100), ScaledPixels(30));
    return control;
  }
  void Type(std::string_view text) {
    for (size_t at = 0; at < text.size();) {
      KeyboardEventContext context;
      context.character = base::NextCharacter(text, at);
      input->Dispatch(KeyboardEvents::Press, context);
    }
  }
  void Press(KeyCode key, KeyboardFlags flags = Plain) {
    KeyboardEventContext context;
    context.keyCode = key;
    context.keyFlags = flags;
    input->Dispatch(KeyboardEvents::Down, context);
  }
  // The caret as | and the selection in brackets.
  std::string Look() const {
    std::u16string text = base::ToUtf16(input->Text());
    const int start = input->SelectionStart(), end = start + input->SelectionCount();
    if (start == end) return base::FromUtf16(text.insert(size_t(start), u"|"));
    return base::FromUtf16(text.insert(size_t(end), u"]").insert(size_t(start), u"["));
  }
  void Begin(const std::string& text) {
    input->SetText(text);
    input->Focus();
    Press(KeyCode::End);
    changes.clear();
  }
};

TEST_F(TextInputTest, EditsByKeys) {
  using enum KeyCode;
  struct Case {
    std::string text;
    std::vector<std::pair<KeyCode, KeyboardFlags>> keys;
    std::string look;
  };
  const Case cases[] = {
      {"foo bar", {{Backspace, Plain}}, "foo ba|"},
      {"foo bar", {{Backspace, Ctrl}}, "foo |"},
      {"a--", {{Backspace, Ctrl}}, "a|"},
      {"foo", {{Home, Plain}, {Backspace, Plain}}, "|foo"},
      {"foo", {{Home, Plain}, {Delete, Plain}}, "|oo"},
      {"foo  bar", {{Home, Plain}, {RightArrow, Ctrl}}, "foo  |bar"},
      {"foo  bar", {{Home, Plain}, {RightArrow, CtrlShift}}, "[foo]  bar"},
      {"foo bar", {{LeftArrow, Shift}, {LeftArrow, Shift}, {Delete, Plain}}, "foo b|"},
      {"foo bar", {{A, Ctrl}, {X, Ctrl}, {V, Ctrl}, {V, Ctrl}}, "foo barfoo bar|"},
      {"foo bar", {{LeftArrow, CtrlShift}, {C, Ctrl}, {Home, Plain}, {V, Ctrl}}, "bar|foo bar"},
      // A letter with its accent, an emoji, a family and a flag are one step each.
      {"e\u0301x", {{LeftArrow, Plain}, {Backspace, Plain}}, "|x"},
      {"a😀", {{Backspace, Plain}}, "a|"},
      {"a👨‍👩‍👧b", {{LeftArrow, Plain}, {LeftArrow, Plain}}, "a|👨‍👩‍👧b"},
      {"🇩🇪🇫🇷", {{Backspace, Plain}}, "🇩🇪|"},
  };
  for (const Case& each : cases) {
    Begin(each.text);
    for (const auto& [key, flags] : each.keys) Press(key, flags);
    EXPECT_EQ(Look(), each.look) << each.text;
  }
}

TEST_F(TextInputTest, KeepsToItsLengthWithoutCuttingACharacter) {
  input->SetMaxLength(5);
  input->SetText("abcdefg");
  EXPECT_THAT(std::exchange(changes, {}), ElementsAre("abcde"));
  input->SetText("abcd😀");
  EXPECT_EQ(input->Text(), "abcd");
  Begin("abcd");
  Type("😀e!");
  EXPECT_EQ(Look(), "abcde|");
  world.infrastructure->SetClipboard("x\ny\tz");
  input->SetCursorIndex(2);
  Press(KeyCode::V, Ctrl);
  EXPECT_EQ(Look(), "abxyz|");
  changes.clear();
  input->SetMaxLength(2);
  input->SetMaxLength(9);
  EXPECT_THAT(changes, ElementsAre("ab"));
}

TEST_F(TextInputTest, ReplacesAllWhenItGetsTheFocusAndTellsOnce) {
  input->SetText("old name");
  input->Focus();
  EXPECT_EQ(Look(), "[old name]");
  changes.clear();
  Type("N\t\n");
  EXPECT_EQ(Look(), "N|");
  EXPECT_THAT(std::exchange(changes, {}), ElementsAre("N"));
  input->SelectAll();
  input->SetText("Nora");  // as the keyboard on the screen does
  EXPECT_EQ(Look(), "[Nora]");
  input->SetText("Nora");
  EXPECT_THAT(changes, ElementsAre("Nora"));
}

TEST_F(TextInputTest, RefusesChangesWhileItIsReadOnly) {
  Begin("fixed");
  input->SetReadOnly(true);
  EXPECT_TRUE(input->HasState(VState::ReadOnly));
  input->SelectAll();
  Press(KeyCode::X, Ctrl);
  EXPECT_EQ(world.infrastructure->Clipboard(), "fixed");
  Type("a");
  for (KeyCode key : {KeyCode::V, KeyCode::Backspace, KeyCode::Delete}) Press(key, Ctrl);
  EXPECT_EQ(input->Text(), "fixed");
  EXPECT_THAT(changes, IsEmpty());
}

TEST_F(TextInputTest, ShowsItsPlaceholderOnlyWhileItIsEmptyAndIdle) {
  input->SetPlaceholderText("Name");
  EXPECT_TRUE(input->PlaceholderLabel().Visible());
  input->Focus();
  EXPECT_FALSE(input->PlaceholderLabel().Visible());
  EXPECT_TRUE(input->Cursor().Visible());
  world.app->InputEventProcessor().SetFocusedControl(nullptr);
  EXPECT_TRUE(input->PlaceholderLabel().Visible());
  EXPECT_FALSE(input->Cursor().Visible());
  input->SetText("Nora");
  EXPECT_FALSE(input->PlaceholderLabel().Visible());
}

TEST_F(TextInputTest, KeepsTheCaretInViewAndSelectsByPointer) {
  Begin("a text that is much longer than the box");
  const auto isCaretVisible = [&] {
    const float x = input->Cursor().GlobalPosition().x, left = input->GlobalPosition().x;
    return x >= left && x <= left + input->Size().width;
  };
  EXPECT_TRUE(isCaretVisible());
  Press(KeyCode::Home);
  EXPECT_TRUE(isCaretVisible());
  EXPECT_FLOAT_EQ(input->Cursor().GlobalPosition().x, input->GlobalPosition().x + 5);

  const UiVector3 corner = input->GlobalPosition();
  const auto press = [&](float x, int count) {
    input->Dispatch(MouseEvents::Release);
    MouseButtonEventContext context;
    context.button = MouseButton::Left;
    context.pressCount = count;
    context.position = {corner.x + x, corner.y + 15};
    input->Dispatch(MouseEvents::Press, context);
  };
  press(0, 1);
  DragEventContext drag;
  drag.position = {corner.x + 60, corner.y + 15};
  input->Dispatch(DragEvents::Drag, drag);
  EXPECT_GT(input->SelectionCount(), 3);
  EXPECT_LT(input->SelectionCount(), 12);
  press(30, 1);
  press(30, 2);
  EXPECT_EQ(input->SelectionText(), "text");
  press(30, 3);
  EXPECT_EQ(input->SelectionText(), input->Text());
}

TEST_F(TextInputTest, ShowsAsMuchOfALongTextAsHasRoom) {
  Begin("a text that is much longer than the box");
  const auto roomBehindCaret = [&] {
    return input->BoundsOnScreen().Right() - input->Cursor().BoundsOnScreen().Right();
  };
  const float padding = 5;
  EXPECT_NEAR(roomBehindCaret(), padding, 1);
  for (int i = 0; i < 10; ++i) Press(KeyCode::Backspace);
  EXPECT_NEAR(roomBehindCaret(), padding, 1);
  for (const float width : {60, 120, 60}) {  // as in a window of another size
    input->Resize(ScaledPixels(width), ScaledPixels(30));
    EXPECT_NEAR(roomBehindCaret(), padding, 1) << width;
  }
  input->Resize(ScaledPixels(1000), ScaledPixels(30));
  EXPECT_GT(roomBehindCaret(), 500);
  Press(KeyCode::Home);
  EXPECT_FLOAT_EQ(input->Cursor().GlobalPosition().x, input->GlobalPosition().x + padding);
}

TEST_F(TextInputTest, SearchFieldsEmptyThemselves) {
  const auto field = Add<SearchField>();
  bool hasHeard = false;
  world.app->Click() += [&] { hasHeard = true; };
  world.app->KeyDown() += [&] { hasHeard = true; };
  EXPECT_FALSE(field->ClearImage().Visible());
  input = Shared(&field->TextInput());
  Begin("team");
  EXPECT_TRUE(field->ClearImage().Visible());
  Press(KeyCode::Escape);
  EXPECT_EQ(input->Text(), "");
  EXPECT_FALSE(field->ClearImage().Visible());
  Begin("team");
  MouseButtonEventContext click;
  field->ClearImage().Dispatch(MouseEvents::Click, click);
  EXPECT_EQ(input->Text(), "");
  EXPECT_FALSE(hasHeard);
  Press(KeyCode::Escape);
  EXPECT_TRUE(hasHeard);
}

}  // namespace
}  // namespace ui
