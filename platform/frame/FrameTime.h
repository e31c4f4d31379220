#pragma once

#include "base/DateTime.h"
#include "base/Routine.h"

namespace platform {

// The time as the frames see it: all of it stands still within a frame.
// Game time runs `Scale()` times as fast as real time, and a pause counts no longer than `SetMaxDelta` says.
class FrameTime {
 public:
  float Delta() const { return delta; }  // game seconds since the last frame; in a fixed step, its length
  float UnscaledDelta() const { return unscaledDelta; }  // real seconds since the last frame
  double Now() const { return now; }                     // game seconds since the start; in a fixed step, its time
  double UnscaledNow() const { return unscaledNow; }     // real seconds since the start
  int FrameCount() const { return frameCount; }          // 1 in the first frame

  float Scale() const { return scale; }
  void SetScale(float value) { scale = value; }

  // For developers who look at a moment: game time stands still, whatever its scale, and only moves by steps.
  bool IsHeld() const { return isHeld; }
  void SetHeld(bool value) { isHeld = value; }
  void Step(float seconds) { step += seconds; }  // in the next frame

  void SetFixedDelta(float seconds) { fixedDelta = seconds; }
  void SetMaxDelta(float seconds) { maxDelta = seconds; }

  // How many frames a second the window host aims at; 0 for as many as possible.
  int TargetFrameRate() const { return targetFrameRate; }
  void SetTargetFrameRate(int framesPerSecond) { targetFrameRate = framesPerSecond; }

  // Whether a window waits for its display before it shows a frame.
  bool VerticalSync() const { return verticalSync; }
  void SetVerticalSync(bool value) { verticalSync = value; }

 private:
  friend class FrameLoop;
  float delta = 0;
  float unscaledDelta = 0;
  double now = 0;
  double unscaledNow = 0;
  int frameCount = 0;
  float scale = 1;
  float step = 0;
  bool isHeld = false;
  float fixedDelta = 0.02f;
  float maxDelta = 1 / 3.0f;
  int targetFrameRate = 60;
  bool verticalSync = true;
};

FrameTime& Time();  // of the running game

// What frame routines wait for: co_await Seconds(2);
base::Wait Seconds(float gameSeconds);  // stands still while the time scale is 0
base::Wait RealSeconds(float seconds);

}  // namespace platform
