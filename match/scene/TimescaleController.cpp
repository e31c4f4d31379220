#include "match/scene/TimescaleController.h"

#include <algorithm>
#include <array>

#include "base/Checked.h"
#include "base/math/SmoothStep.h"
#include "match/settings/SimulationSettings.h"
#include "platform/frame/FrameTime.h"

namespace match {
namespace {

using enum TimescaleMode;

constexpr std::array Precedence = {Default,          TackleSlowdown,    AfterShotSlowdown, PassSlowdown,
                                   ShootingSlowdown, PendulumSlowdown,  IntroPause,        TutorialPause,
                                   SlingshotPause,   GoalkeeperSlowdown};

auto Rank(TimescaleMode mode) { return std::find(Precedence.begin(), Precedence.end(), mode); }

constexpr float TackleTimescale = 0.15f;

}  // namespace

float TimescaleController::GlobalTimeScale() { return SimulationSettings::I().globalFETimescale; }

void TimescaleController::SetGameSpeed(float timeScale) {
  constexpr float Fastest = 100;  // beyond that a single frame would play for minutes
  SimulationSettings::I().globalFETimescale = std::clamp(timeScale, 0.0f, Fastest);
}

float TimescaleController::CurrentTimeScale() const { return currentTimeScale * GlobalTimeScale(); }

// --- Modes -----------------------------------------------------------------------------------------------------------

void TimescaleController::SetMode(TimescaleMode newMode, const ITimescaleDelegate* timescaleDelegateInstance) {
  if (slowdown.IsRunning()) {
    StopSlowdown();
    Remove(std::exchange(modeOfSlowdown, Default));
  }
  if (newMode != Default) {
    const auto place = std::upper_bound(modesQueue.begin(), modesQueue.end(), newMode,
                                        [](TimescaleMode a, TimescaleMode b) { return Rank(a) < Rank(b); });
    modesQueue.insert(place, newMode);
  }
  if (timescaleDelegateInstance) timescaleDelegate = timescaleDelegateInstance;
  RefreshCurrentMode();
}

void TimescaleController::ResetMode(TimescaleMode mode) {
  Remove(mode);
  RefreshCurrentMode();
}

void TimescaleController::ResetAllModes() {
  StopSlowdown();
  modeOfSlowdown = Default;
  modesQueue.clear();
  timescaleDelegate = nullptr;
  RefreshCurrentMode();
}

void TimescaleController::Remove(TimescaleMode mode) {
  const auto found = std::find(modesQueue.begin(), modesQueue.end(), mode);
  if (found != modesQueue.end()) modesQueue.erase(found);
}

void TimescaleController::RefreshCurrentMode() {
  currentSetMode = modesQueue.empty() ? Default : modesQueue.front();
  switch (currentSetMode) {
    case Default: currentTimeScale = 1; break;
    case TutorialPause: currentTimeScale = 0; break;
    case IntroPause: currentTimeScale = 0.05f; break;
    case TackleSlowdown: currentTimeScale = TackleTimescale; break;
    case ShootingSlowdown: currentTimeScale = 0.2f; break;
    case PendulumSlowdown: currentTimeScale = 0.05f; break;
    case PassSlowdown: currentTimeScale = 0.3f; break;
    case SlingshotPause: currentTimeScale = 0; break;
    case AfterShotSlowdown: currentTimeScale = 0.5f; break;
    case GoalkeeperSlowdown: currentTimeScale = base::Deref(timescaleDelegate).TimescaleValue(); break;
  }
}

// --- Slow-downs that end by themselves -------------------------------------------------------------------------------

void TimescaleController::StartTackleSlowdown() {
  StopSlowdown();
  slowdown = StartRoutine(PlayTackleSlowdown());
}

void TimescaleController::StartSlowdown(float endTimescale, float transitionDuration_seconds) {
  StopSlowdown();
  modeOfSlowdown = Default;
  slowdown = StartRoutine(SlowdownTimescale(endTimescale, transitionDuration_seconds));
}

void TimescaleController::StopSlowdown() { std::exchange(slowdown, {}).Stop(); }

base::Routine TimescaleController::PlayTackleSlowdown() {
  modeOfSlowdown = TackleSlowdown;
  currentTimeScale = TackleTimescale;
  co_await platform::RealSeconds(2);
  modeOfSlowdown = Default;
  ResetMode(TackleSlowdown);
}

base::Routine TimescaleController::SlowdownTimescale(float endTimescale, float transitionDuration) {
  const float start = CurrentTimeScale();
  for (float progress = 0; progress <= 1; co_await base::NextFrame()) {
    progress += platform::Time().UnscaledDelta() / transitionDuration;
    currentTimeScale = base::SmoothStep(start, endTimescale, progress);
  }
}

}  // namespace match
