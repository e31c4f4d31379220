#pragma once

#include <string>
#include <vector>

namespace startup {

// What the game is told when it starts.
struct CommandLine {
  bool isHeadless = false;
  std::string stepsFile;  // empty: somebody plays
  std::string link;       // into the game, which a browser or a mail was asked to open; empty: none
  int width = 0;          // 0: what the host takes
  int height = 0;
  bool opensClub = false;  // after the login, and not the developers' start menu
  bool wantsHelp = false;

  static const char* Help();

  // Throws for what it does not know.
  static CommandLine Parse(const std::vector<std::string>& arguments);
};

}  // namespace startup
