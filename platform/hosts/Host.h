#pragma once

#include "platform/frame/Engine.h"

namespace platform {

// Runs a game: gives it time, input and a screen, frame after frame.
//
//   const auto host = MakeWindowHost({.title = "Football"});
//   Scenes().Load("Start");
//   return host->Run();
class Host {
 public:
  virtual ~Host() = default;

  virtual void RunFrame() = 0;

  // Frames until somebody calls Frames().Quit(). Returns the exit code.
  int Run();
};

}  // namespace platform
