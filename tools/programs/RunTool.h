#pragma once

#include <cstdio>
#include <exception>
#include <string>
#include <vector>

constexpr int WrongUse = 2;

// What a tool's main function does: it runs the tool, or says why it can't.
template <class Arguments>
int RunTool(int (*tool)(const Arguments&), int count, char** arguments) {
  try {
    return tool(Arguments(std::vector<std::string>(arguments + 1, arguments + count)));
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return WrongUse;
  }
}
