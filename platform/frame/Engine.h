#pragma once

#include <memory>

#include "platform/audio/AudioMixer.h"
#include "platform/frame/FrameLoop.h"
#include "platform/frame/FrameTime.h"
#include "platform/input/Input.h"
#include "platform/input/Screen.h"
#include "platform/scene/Scenes.h"

namespace platform {

struct DebugLayer;

// What platform::Time(), Screen(), Input(), Audio(), Scenes() and Frames() give while it lives. A host makes it; there
// is one at a time, and it belongs to the thread that made it.
class Engine {
 public:
  Engine();
  ~Engine();
  Engine(const Engine&) = delete;
  Engine& operator=(const Engine&) = delete;

  static bool IsRunning();

  FrameTime time;
  ScreenState screen;
  InputState input;
  AudioMixer audio;
  SceneTree scenes;
  FrameLoop frames;
  const std::unique_ptr<DebugLayer> debug;
};

}  // namespace platform
