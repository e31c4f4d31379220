#pragma once

#include "base/Event.h"
#include "platform/frame/FrameTime.h"
#include "platform/frame/MainQueue.h"

namespace platform {

// Calls everything that happens in a frame, in this order:
//
//   work of other threads that was posted to the main thread
//   scenes that were loaded meanwhile appear; new behaviours start
//   FixedUpdate   0 to n times, at an even rate of game time
//   EarlyUpdate, Update
//   frame routines
//   LateUpdate
//   developers' panels
//   Draw          what was destroyed in this frame is gone by now
//   FrameEnded    and the routines that wait for the end of the frame
//
// Each event comes before the callback of the same name that the scene's behaviours have. A handler that throws is
// reported and the others still run.
class FrameLoop {
 public:
  base::Event<> FixedUpdate;
  base::Event<> EarlyUpdate;
  base::Event<> Update;
  base::Event<> LateUpdate;
  base::Event<> Draw;
  base::Event<> FrameEnded;

  base::Event<bool> ChangedFocus;
  base::Event<> Paused;  // sent to the background
  base::Event<> Resumed;
  base::Event<> Quitting;  // once, after the last frame

  // Ends the program after this frame. The first exit code other than 0 stays.
  void Quit(int exitCode = 0);
  bool IsQuitting() const { return isQuitting; }
  int ExitCode() const { return exitCode; }

  // Brings work from any thread into the next frame, before its first callback.
  MainQueue MainThread;

  // For hosts.
  FrameLoop();
  void RunFrame();  // with the time that has passed on platform::RealTime since the last one
  void SetFocused(bool value);
  void SetPaused(bool value);
  void End();  // raises Quitting

 private:
  void AdvanceTime();
  void RunFixedSteps();

  base::TimeSpan lastFrame;
  double fixedNow = 0;
  bool isQuitting = false;
  bool isFocused = true;
  bool isPaused = false;
  bool isOver = false;
  int exitCode = 0;
};

FrameLoop& Frames();  // of the running game

}  // namespace platform
