/*
 * Fades a hand in, presses it down and up, and fades it out in an endless cycle of three seconds,
 * so the image has to outlive the routine.
 */
#include "screens/tutorials/TapHint.h"

#include "base/math/Scalar.h"
#include "screens/kit/Phases.h"

namespace screens {

base::Routine TapWhileUserWaits(ui::Image& hand) {
  constexpr float Patience = 5, Pressed = 0.8f;
  hand.SetSmartAlpha(0);
  co_await platform::RealSeconds(Patience);
  for (;;) {
    co_await RealPhase(0.4f, [&](float way) { hand.SetSmartAlpha(way); });
    // Down and up again: way 0.25 gives a scale of 0.9, 0.5 gives 0.8 and 1 gives 1.
    co_await RealPhase(
        1.2f, [&](float way) { hand.SetUniformScale(base::Lerp(1, Pressed, way < 0.5f ? 2 * way : 2 - 2 * way)); });
    co_await RealPhase(0.4f, [&](float way) { hand.SetSmartAlpha(1 - way); });
    co_await platform::RealSeconds(1);
  }
}

}  // namespace screens
