/*
 * Gives pointer buttons, modifier keys and input phases as enumerations, with small tests on them.
 * Buttons and modifiers are sets of bits, so one value can hold several at once, while the two
 * event types are plain alternatives. The EnumNames overloads pair each value with its text.
 */
#pragma once

#include <array>

#include "base/EnumNames.h"
#include "platform/input/KeyCode.h"

namespace ui {

using platform::KeyCode;

// A finger counts as the left button.
enum class MouseButton : int32_t {
  None = 0,
  Left = 1,
  Right = 2,
  // Combinations are sums of the single bits: 1 + 2 = 3 here, 4 + 1 = 5 below, and 1 + 2 + 4 = 7
  // for Any.
  LeftAndRight = 3,
  Middle = 4,
  MiddleAndLeft = 5,
  MiddleAndRight = 6,
  Any = 7
};
constexpr auto EnumNames(MouseButton) {
  using enum MouseButton;
  // An entry's place is not its value: Middle is 4 but stands fourth, at index 3.
  return std::to_array<base::EnumName<MouseButton>>({{None, "None"},
                                                     {Left, "Left"},
                                                     {Right, "Right"},
                                                     {Middle, "Middle"},
                                                     {LeftAndRight, "LeftAndRight"},
                                                     {MiddleAndLeft, "MiddleAndLeft"},
                                                     {MiddleAndRight, "MiddleAndRight"},
                                                     {Any, "Any"}});
}
// True when at least one bit is shared, not only when all are: LeftAndRight against Left is 3 & 1
// = 1. None never matches.
constexpr bool IsSet(MouseButton buttons, MouseButton value) { return (int(buttons) & int(value)) != 0; }

enum class KeyboardFlags : int32_t {
  None = 0,
  Shift = 1,
  Control = 2,
  Alt = 4,
  Command = 8,
  Numeric = 16,
  CapsLock = 32,
  FunctionKey = 64
};
constexpr auto EnumNames(KeyboardFlags) {
  using enum KeyboardFlags;
  return std::to_array<base::EnumName<KeyboardFlags>>({{None, "None"},
                                                       {Shift, "Shift"},
                                                       {Control, "Control"},
                                                       {Alt, "Alt"},
                                                       {Command, "Command"},
                                                       {Numeric, "Numeric"},
                                                       {CapsLock, "CapsLock"},
                                                       {FunctionKey, "FunctionKey"}});
}
constexpr KeyboardFlags operator|(KeyboardFlags a, KeyboardFlags b) { return KeyboardFlags(int(a) | int(b)); }
constexpr bool IsSet(KeyboardFlags flags, KeyboardFlags value) { return (int(flags) & int(value)) != 0; }
constexpr bool IsCtrlOrCmd(KeyboardFlags flags) {
  // The mask is 2 | 8 = 10, and either key alone is enough: Command gives 8 & 10 = 8.
  return IsSet(flags, KeyboardFlags::Control | KeyboardFlags::Command);
}

enum class MouseInputEventType : int32_t { Down, Moved, Up };
// Up is 1 here but 2 in MouseInputEventType, so the two must not be converted by number.
enum class KeyboardInputEventType : int32_t { Down, Up, Press };  // Press: a character was typed

constexpr bool IsAnyEnter(KeyCode code) { return code == KeyCode::Return || code == KeyCode::KeypadEnter; }
constexpr bool IsAnyEnterOrSpace(KeyCode code) { return IsAnyEnter(code) || code == KeyCode::Space; }
constexpr bool IsAnyDelete(KeyCode code) { return code == KeyCode::Delete || code == KeyCode::Backspace; }

}  // namespace ui
