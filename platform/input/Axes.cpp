#include "base/Exception.h"
#include "platform/input/Input.h"

namespace platform {
namespace {

constexpr float UnitsPerPixel = 0.05f;
constexpr float UnitsPerNotch = 0.1f;

constexpr int None = -1;

struct NamedAxis {
  std::string_view name;
  int padAxis = 0;
  float padSign = 1;
  std::array<KeyCode, 2> less = {};
  std::array<KeyCode, 2> more = {};
};
constexpr NamedAxis Axes[] = {
    {"Horizontal", 1, 1, {KeyCode::A, KeyCode::LeftArrow}, {KeyCode::D, KeyCode::RightArrow}},
    {"Vertical", 2, -1, {KeyCode::S, KeyCode::DownArrow}, {KeyCode::W, KeyCode::UpArrow}},
};

struct NamedButton {
  std::string_view name;
  int padButton;
  KeyCode key = KeyCode::None;
  int mouseButton = None;
};
constexpr NamedButton Buttons[] = {
    {"Fire1", 0, KeyCode::LeftControl, 0},
    {"Fire2", 1, KeyCode::LeftAlt, 1},
    {"Fire3", 2, KeyCode::LeftShift, 2},
    {"Jump", 3, KeyCode::Space},
    {"L1", 4},
    {"R1", 5},
    {"L3", 6},
    {"R3", 7},
};

template <class Named, size_t Count>
const Named* Find(const Named (&all)[Count], std::string_view name) {
  const auto* const found = std::find_if(all, all + Count, [&](const Named& one) { return one.name == name; });
  return found == all + Count ? nullptr : found;
}

// "Joy1Axis4" is 4. 0 for other names.
size_t PadAxisNumber(std::string_view name) {
  constexpr std::string_view Start = "Joy1Axis";
  if (!name.starts_with(Start)) return 0;
  name.remove_prefix(Start.size());
  if (name == "10") return 10;
  return name.size() == 1 && name[0] >= '1' && name[0] <= '9' ? size_t(name[0] - '0') : 0;
}

}  // namespace

float InputState::Axis(std::string_view name) const {
  if (name == "Mouse X") return mouseMovement.x * UnitsPerPixel;
  if (name == "Mouse Y") return -mouseMovement.y * UnitsPerPixel;  // up is positive
  if (name == "Mouse ScrollWheel") return Wheel().y * UnitsPerNotch;
  if (const size_t number = PadAxisNumber(name)) return padAxes[number];

  const auto isHeld = [this](KeyCode key) { return key != KeyCode::None && IsKeyHeld(key); };
  if (const NamedAxis* axis = Find(Axes, name)) {
    const int keys = std::any_of(axis->more.begin(), axis->more.end(), isHeld) -
                     std::any_of(axis->less.begin(), axis->less.end(), isHeld);
    return keys != 0 ? float(keys) : padAxes[size_t(axis->padAxis)] * axis->padSign;
  }
  if (const NamedButton* button = Find(Buttons, name))
    return padButtons[size_t(button->padButton)].isHeld || isHeld(button->key) ||
           (button->mouseButton != None && IsButtonHeld(button->mouseButton));
  throw base::ArgumentException("There is no input axis " + std::string(name));
}

bool InputState::HasNamedButtonGoneDown(std::string_view name) const {
  const NamedButton* button = Find(Buttons, name);
  if (!button) throw base::ArgumentException("There is no input button " + std::string(name));
  return padButtons[size_t(button->padButton)].HasGone(true) || HasKeyGoneDown(button->key) ||
         (button->mouseButton != None && HasButtonGoneDown(button->mouseButton));
}

}  // namespace platform
