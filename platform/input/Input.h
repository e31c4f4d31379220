#pragma once

#include <array>
#include <deque>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "base/math/Vector.h"
#include "platform/input/KeyCode.h"
#include "platform/input/ScreenKeyboard.h"

namespace platform {

enum class TouchPhase : int32_t { Began, Moved, Stationary, Ended, Cancelled };

struct Touch {
  int fingerId = 0;
  TouchPhase phase = TouchPhase::Began;
  base::Vector2 position;
  base::Vector2 movement = {};  // since the last frame
};

enum class KeyFlags : int32_t { None = 0, Shift = 1, Control = 2, Alt = 4, Command = 8 };
constexpr KeyFlags operator|(KeyFlags a, KeyFlags b) { return KeyFlags(int(a) | int(b)); }
constexpr bool IsSet(KeyFlags flags, KeyFlags flag) { return (int(flags) & int(flag)) != 0; }

// A key that went down (again and again while it is held) or up, or a character that was typed.
struct KeyEvent {
  bool isDown = true;
  KeyCode key = KeyCode::None;  // None for characters
  char32_t character = 0;
  KeyFlags flags = KeyFlags::None;
};

// What fingers, mouse and keys do, as of the current frame. Positions are pixels of the Screen, from its top left.
// In a window, the left mouse button is a finger as well.
// A press and its release never fall into one frame, however short the tap: the release shows in the next one.
class InputState {
 public:
  static constexpr int ButtonCount = 3;  // left, right, middle

  std::span<const Touch> Touches() const { return isPointerTaken ? std::span<const Touch>() : touches; }

  base::Vector2 MousePosition() const { return mousePosition; }
  base::Vector2 MouseMovement() const { return mouseMovement; }
  // Notches: to the right, and away from the user.
  base::Vector2 Wheel() const { return isPointerTaken ? base::Vector2() : wheel; }
  bool IsButtonHeld(int button) const { return ButtonState(button).isHeld; }
  bool HasButtonGoneDown(int button) const { return ButtonState(button).HasGone(true); }
  bool HasButtonGoneUp(int button) const { return ButtonState(button).HasGone(false); }

  bool IsKeyHeld(KeyCode key) const { return KeyState(key).isHeld; }
  bool HasKeyGoneDown(KeyCode key) const { return KeyState(key).HasGone(true); }
  bool HasKeyGoneUp(KeyCode key) const { return KeyState(key).HasGone(false); }
  KeyFlags HeldFlags() const;
  std::span<const KeyEvent> KeyEvents() const {  // in their order
    return areKeysTaken ? std::span<const KeyEvent>() : keyEvents;
  }

  // By names that stand for keys, mouse and game pad at once: "Horizontal", "Fire1", "Joy1Axis4", "Mouse X".
  // Throws for names that Axes.cpp doesn't have.
  float Axis(std::string_view name) const;  // mostly from -1 to 1; 0 or 1 for buttons
  bool HasNamedButtonGoneDown(std::string_view name) const;

  // Closes the keyboard that was open. Typed text goes there as well as into KeyEvents.
  std::shared_ptr<ScreenKeyboard> OpenKeyboard(ScreenKeyboard::Settings settings);

  // For what lies over the whole game: whoever asks later in this frame finds fingers, buttons and wheel at rest, or no
  // key pressed.
  void TakePointer() { isPointerTaken = true; }
  void TakeKeys() { areKeysTaken = true; }

  std::string Clipboard() const { return clipboard->Text(); }
  void SetClipboard(const std::string& text) { clipboard->SetText(text); }

  // For hosts and scripts: what happens shows from the next frame on.
  struct TouchChange {
    int fingerId;
    TouchPhase phase;
    base::Vector2 position;
  };
  struct MouseMove {
    base::Vector2 position;
  };
  struct ButtonChange {
    int button;
    bool isDown;
  };
  struct WheelTurn {
    base::Vector2 notches;
  };
  struct KeyChange {
    KeyCode key;
    bool isDown;
  };
  struct TypedText {
    std::string text;
  };
  struct PadAxisChange {
    int axis;  // from 1 to 10: 1 and 2 the left stick, 4 and 5 the right one, 6 and 7 the cross, 9 and 10 the triggers
    float value;  // to the right, down and pressed are positive
  };
  struct PadButtonChange {
    int button;  // from 0: A, B, X, Y, left and right shoulder, left and right stick
    bool isDown;
  };
  using Change = std::variant<TouchChange, MouseMove, ButtonChange, WheelTurn, KeyChange, TypedText, PadAxisChange,
                              PadButtonChange>;
  void Post(Change change) { pending.push_back(std::move(change)); }
  void BeginFrame();

  // The system's clipboard; by default one of our own.
  class ClipboardStore {
   public:
    virtual ~ClipboardStore() = default;
    virtual std::string Text() const { return text; }
    virtual void SetText(const std::string& value) { text = value; }

   private:
    std::string text;
  };
  void SetClipboardStore(std::unique_ptr<ClipboardStore> store) { clipboard = std::move(store); }

 private:
  struct Switch {
    bool isHeld = false;
    bool hasChanged = false;  // in this frame
    bool HasGone(bool down) const { return hasChanged && isHeld == down; }
  };

  const Switch& KeyState(KeyCode key) const;
  const Switch& ButtonState(int button) const;

  // Each returns false when the change must wait for the next frame.
  bool Apply(const TouchChange& change);
  bool Apply(const MouseMove& change);
  bool Apply(const ButtonChange& change);
  bool Apply(const WheelTurn& change);
  bool Apply(const KeyChange& change);
  bool Apply(const TypedText& change);
  bool Apply(const PadAxisChange& change);
  bool Apply(const PadButtonChange& change);
  static bool Set(Switch& button, bool isDown);

  std::deque<Change> pending;
  std::vector<Touch> touches;
  base::Vector2 mousePosition;
  base::Vector2 mouseMovement;
  base::Vector2 wheel;
  std::array<Switch, ButtonCount> buttons;
  std::array<Switch, 320> keys;        // by key code
  std::array<float, 11> padAxes = {};  // by their numbers
  std::array<Switch, 8> padButtons;
  std::vector<KeyEvent> keyEvents;
  bool isPointerTaken = false;
  bool areKeysTaken = false;
  std::weak_ptr<ScreenKeyboard> keyboard;
  std::unique_ptr<ClipboardStore> clipboard = std::make_unique<ClipboardStore>();
};

InputState& Input();  // of the running game

}  // namespace platform
