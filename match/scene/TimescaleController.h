#pragma once

#include <vector>

#include "base/EnumNames.h"
#include "platform/scene/Component.h"

namespace match {

// Why a match runs slower than life, or stands still.
enum class TimescaleMode : int32_t {
  Default,
  TutorialPause,
  IntroPause,
  TackleSlowdown,
  ShootingSlowdown,
  PendulumSlowdown,
  PassSlowdown,
  SlingshotPause,
  AfterShotSlowdown,
  GoalkeeperSlowdown,
};

// Says how slow it is while the user keeps his goal.
class ITimescaleDelegate {
 public:
  virtual ~ITimescaleDelegate() = default;
  virtual float TimescaleValue() const = 0;
};

// How fast the match runs. The user interface and all other time go on as ever.
//
//   TimescaleController::Instance()->SetMode(TimescaleMode::TackleSlowdown);
//   ...                              ResetMode(TimescaleMode::TackleSlowdown);
//
// Whoever sets a mode takes it back. Of several the one counts that stands first in this order: Default,
// TackleSlowdown, AfterShotSlowdown, PassSlowdown, ShootingSlowdown, PendulumSlowdown, IntroPause, TutorialPause,
// SlingshotPause, GoalkeeperSlowdown.
class TimescaleController final : public platform::Behaviour {
 public:
  static TimescaleController* Instance() { return instance.Get(); }  // that of the present match scene, or none

  float CurrentTimeScale() const;
  TimescaleMode CurrentSetMode() const { return currentSetMode; }

  // GoalkeeperSlowdown needs a delegate, which is asked once and kept until all modes are reset.
  void SetMode(TimescaleMode newMode, const ITimescaleDelegate* timescaleDelegateInstance = nullptr);
  void ResetMode(TimescaleMode mode);
  void ResetAllModes();
  void RefreshCurrentMode();

  // Past the modes, until one is set.
  void SetTimescale(float value) { currentTimeScale = value; }
  void StartTackleSlowdown();                                                // two real seconds
  void StartSlowdown(float endTimescale, float transitionDuration_seconds);  // smoothly, in real time

  // Of everything that the engine plays, whatever the mode.
  static float GlobalTimeScale();
  static void SetGameSpeed(float timeScale);
  static void ResetGameSpeed() { SetGameSpeed(1); }
  static void SlowDownGame() { SetGameSpeed(0.25f); }

 private:
  void OnCreated() override { instance = this; }
  base::Routine PlayTackleSlowdown();
  base::Routine SlowdownTimescale(float endTimescale, float transitionDuration);
  void StopSlowdown();
  void Remove(TimescaleMode mode);

  inline static base::Handle<TimescaleController> instance;

  float currentTimeScale = 1;
  TimescaleMode currentSetMode = TimescaleMode::Default;
  std::vector<TimescaleMode> modesQueue;  // the one that counts first; each as often as it was set
  base::Routine slowdown;
  TimescaleMode modeOfSlowdown = TimescaleMode::Default;
  const ITimescaleDelegate* timescaleDelegate = nullptr;
};

constexpr auto EnumNames(TimescaleMode) {
  using enum TimescaleMode;
  return std::to_array<base::EnumName<TimescaleMode>>({{Default, "Default"},
                                                       {TutorialPause, "TutorialPause"},
                                                       {IntroPause, "IntroPause"},
                                                       {TackleSlowdown, "TackleSlowdown"},
                                                       {ShootingSlowdown, "ShootingSlowdown"},
                                                       {PendulumSlowdown, "PendulumSlowdown"},
                                                       {PassSlowdown, "PassSlowdown"},
                                                       {SlingshotPause, "SlingshotPause"},
                                                       {AfterShotSlowdown, "AfterShotSlowdown"},
                                                       {GoalkeeperSlowdown, "GoalkeeperSlowdown"}});
}

}  // namespace match
