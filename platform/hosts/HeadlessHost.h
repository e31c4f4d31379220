#pragma once

#include <chrono>

#include "platform/frame/Clock.h"
#include "platform/hosts/Host.h"
#include "platform/render/Graphics.h"

namespace platform {

// Runs without a window and by a fake clock, as fast as the machine allows: for tests and steps files.
//
//   HeadlessHost host;
//   Scenes().Create("Ball").AddComponent<Ball>();
//   host.RunFor(2);  // seconds
//   TakePicture().SavePng("ball.png");  // only then is anything drawn
class HeadlessHost : public Host {
 public:
  explicit HeadlessHost(ScreenState::Display display = {}, float frameSeconds = 1 / 60.0f);

  void RunFrame() override;
  void RunFor(float seconds);

  FakeClock& Clock() { return clock; }
  void SetFrameSeconds(float value) { frameSeconds = value; }

  // Frames take as long as they say, as in a window.
  void SetRealTime(bool value) { isRealTime = value; }

 private:
  void WaitForOthers();

  FakeClock clock;  // before the engine, which measures by it
  Graphics graphics;
  Engine engine;
  float frameSeconds;
  bool isRealTime = false;
  std::chrono::steady_clock::time_point lastFrame;
};

}  // namespace platform
