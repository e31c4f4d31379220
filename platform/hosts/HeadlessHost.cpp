#include "platform/hosts/HeadlessHost.h"

#include "base/Rounding.h"

namespace platform {

HeadlessHost::HeadlessHost(ScreenState::Display display, float frameSeconds)
    : graphics(Graphics::Device::Recording, display.width, display.height), frameSeconds(frameSeconds) {
  engine.screen.SetDisplay(display);
}

void HeadlessHost::RunFrame() {
  clock.Advance({base::ToNearestAway<int64_t>(double(frameSeconds) * base::TicksPerSecond)});
  engine.frames.RunFrame();
}

void HeadlessHost::RunFor(float seconds) {
  for (int frames = base::ToNearestEven(seconds / frameSeconds); frames > 0; --frames) RunFrame();
}

}  // namespace platform
