#include "platform/hosts/HeadlessHost.h"

#include <thread>

#include "base/Rounding.h"
#include "platform/frame/OutsideWork.h"

namespace platform {

// Its clock begins at a Wednesday's noon, so that no test or picture depends on the day or the hour at which it is
// made.
HeadlessHost::HeadlessHost(ScreenState::Display display, float frameSeconds)
    : clock(base::DateTime::From(2026, 12, 16, 12, 0, 0, 0, base::DateTimeKind::Utc)),
      graphics(Graphics::Device::Recording, display.width, display.height),
      frameSeconds(frameSeconds) {
  engine.screen.SetDisplay(display);
  engine.screen.WindowResizing += [this, display](int width, int height) mutable {
    std::tie(display.width, display.height) = std::tie(width, height);
    engine.screen.SetDisplay(display);
  };
}

void HeadlessHost::RunFrame() {
  WaitForOthers();
  clock.Advance({base::ToNearestAway<int64_t>(double(frameSeconds) * base::TicksPerSecond)});
  graphics.BeginFrame();  // also where nobody takes a picture, but parts of the game draw into textures
  engine.frames.RunFrame();
  engine.audio.Skip(engine.time.UnscaledDelta());
}

void HeadlessHost::WaitForOthers() {
  constexpr auto Nap = std::chrono::microseconds(200);
  const auto due = lastFrame + std::chrono::duration<double>(frameSeconds);
  while ((isRealTime || (OutsideWork::Exists() && !OutsideWork::TakeNews())) && std::chrono::steady_clock::now() < due)
    std::this_thread::sleep_for(Nap);
  lastFrame = std::chrono::steady_clock::now();
}

void HeadlessHost::RunFor(float seconds) {
  for (int frames = base::ToNearestEven(seconds / frameSeconds); frames > 0; --frames) RunFrame();
}

}  // namespace platform
