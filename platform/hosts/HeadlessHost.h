#pragma once

#include "platform/frame/Clock.h"
#include "platform/hosts/Host.h"
#include "platform/render/Graphics.h"

namespace platform {

// Runs without a screen and by a fake clock, as fast as the machine allows: for tests and steps files.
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

 private:
  FakeClock clock;  // before the engine, which measures by it
  Engine engine;
  Graphics graphics;
  float frameSeconds;
};

}  // namespace platform
