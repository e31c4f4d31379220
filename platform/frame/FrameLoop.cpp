#include "platform/frame/FrameLoop.h"

#include "platform/Console.h"
#include "platform/debug/DebugGui.h"
#include "platform/frame/Clock.h"
#include "platform/frame/Engine.h"
#include "platform/frame/FocusWait.h"

namespace platform {

FrameLoop::FrameLoop()
    : MainThread([](const base::Exception& error) { WriteToConsole(error); }), lastFrame(RealTime()) {}

void FrameLoop::Quit(int code) {
  isQuitting = true;
  if (exitCode == 0) exitCode = code;
}

void FrameLoop::RunFrame() {
  AdvanceTime();
  RaiseEntriesOfOtherThreads();
  MainThread.Run();
  Input().BeginFrame();
  DebugGui().BeginFrame();
  Scenes().BeginFrame();
  RunFixedSteps();

  RaiseGuarded(EarlyUpdate);
  RaiseGuarded(Update);
  Scenes().Update();
  Scenes().RunRoutines(base::Wait::Until::Update);

  RaiseGuarded(LateUpdate);
  Scenes().LateUpdate();
  DebugGui().DrawPanels();
  Scenes().RemoveDestroyed();

  RaiseGuarded(Draw);
  RaiseGuarded(FrameEnded);
  Scenes().RunRoutines(base::Wait::Until::EndOfFrame);
  Scenes().EndFrame();
}

void FrameLoop::AdvanceTime() {
  FrameTime& time = Time();
  const base::TimeSpan now = RealTime();
  const double passed = !isFocused && FocusWait::Exists() ? 0 : (now - lastFrame).TotalSeconds();
  lastFrame = now;

  ++time.frameCount;
  time.unscaledDelta = float(passed);
  time.unscaledNow += passed;
  const double stepped = std::exchange(time.step, 0.0f);
  const double gamePassed = time.isHeld ? stepped : std::min(passed, double(time.maxDelta)) * time.scale;
  time.delta = float(gamePassed);
  time.now += gamePassed;
}

void FrameLoop::RunFixedSteps() {
  FrameTime& time = Time();
  const FrameTime ofFrame = time;
  for (; fixedNow + time.fixedDelta <= ofFrame.now; fixedNow += time.fixedDelta) {
    time.now = fixedNow + time.fixedDelta;
    time.delta = time.fixedDelta;
    RaiseGuarded(FixedUpdate);
    Scenes().FixedUpdate();
  }
  time.now = ofFrame.now;
  time.delta = ofFrame.delta;
}

void FrameLoop::SetFocused(bool value) {
  if (isFocused == value) return;
  isFocused = value;
  RaiseGuarded(ChangedFocus, value);
  Scenes().ChangeFocus(value);
}

void FrameLoop::SetPaused(bool value) {
  if (isPaused == value) return;
  isPaused = value;
  if (!value) lastFrame = RealTime();  // no frame has lasted as long as that
  RaiseGuarded(value ? Paused : Resumed);
  Scenes().ChangePaused(value);
}

void FrameLoop::End() {
  if (isOver) return;
  isOver = true;
  RaiseGuarded(Quitting);
  Scenes().Quit();
}

}  // namespace platform
