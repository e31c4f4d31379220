#pragma once

#include <string>

#include "base/Program.h"

namespace startup {

// What the game is told when it starts.
struct CommandLine {
  bool isHeadless = false;
  std::string stepsFile;  // empty: somebody plays
  std::string link;       // into the game, which a browser or a mail was asked to open; empty: none
  int width = 0;          // 0: what the host takes
  int height = 0;
  int notch = 0;           // pixels at the top of the screen that a camera covers
  bool opensClub = false;  // after the login, and not the developers' start menu

  static const char* Help();

  explicit CommandLine(base::Arguments& arguments);
};

}  // namespace startup
