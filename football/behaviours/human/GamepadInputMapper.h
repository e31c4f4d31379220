#pragma once

#include <cstdint>

namespace platform {
class InputState;
}

namespace football {

enum class GamepadAxis : int32_t {
  RT,
  LT,
  LeftStickHorizontal,
  LeftStickVertical,
  RightStickHorizontal,
  RightStickVertical,
};
enum class GamepadKey : int32_t { A, B, X, Y, RB, LB, DPadLeft, DPadRight, DPadUp, DPadDown };

// Reads a game pad by the names on it.
namespace GamepadInputMapper {

float GetAxisInput(const platform::InputState& input, GamepadAxis axis);
bool GetKeyInput(const platform::InputState& input, GamepadKey key);

}  // namespace GamepadInputMapper

}  // namespace football
