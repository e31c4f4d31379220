/*
 * Turns keys into changes of the global time scale, and into a number of seconds for callers that
 * can go back in time.
 */
#include "tools/sandboxes/TimeKeys.h"

#include <algorithm>
#include <array>

#include "platform/frame/FrameTime.h"
#include "platform/input/Input.h"

namespace football {

using platform::KeyCode;

void TimeKeys::ReadTimeScale() {
  constexpr float Scales[] = {0.05f, 0.1f, 0.25f, 0.5f, 1, 2, 4, 8};
  constexpr float Step = 0.01f;
  const platform::InputState& input = platform::Input();
  // Relies on the digits' key codes being consecutive: 1 sets 0.05, 5 sets 1 and 8 sets 8.
  for (int32_t i = 0; i < int32_t(std::size(Scales)); ++i)
    if (input.HasKeyGoneUp(KeyCode(int32_t(KeyCode::Alpha1) + i))) platform::Time().SetScale(Scales[i]);
  const bool isFaster = std::ranges::any_of(std::array{KeyCode::Plus, KeyCode::Equals, KeyCode::KeypadPlus},
                                            [&](KeyCode key) { return input.IsKeyHeld(key); });
  const bool isSlower = input.IsKeyHeld(KeyCode::Minus) || input.IsKeyHeld(KeyCode::KeypadMinus);
  // Opposite keys cancel out. Changes by 0.01 per frame while held; from 8, either direction drops
  // to 2 at once.
  if (isFaster != isSlower)
    platform::Time().SetScale(std::clamp(platform::Time().Scale() + (isFaster ? Step : -Step), Step, 2.0f));
}

float TimeKeys::SecondsToGoBack() {
  const platform::InputState& input = platform::Input();
  // If several keys are released together, the shortest time wins.
  if (input.HasKeyGoneUp(KeyCode::U)) return 0.2f;
  if (input.HasKeyGoneUp(KeyCode::I)) return 0.5f;
  return input.HasKeyGoneUp(KeyCode::O) ? 1.0f : 0;
}

}  // namespace football
