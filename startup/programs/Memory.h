#pragma once

#include <fstream>
#include <string>

namespace startup {

// What this process holds of the machine's memory.
inline double MemoryInMegabytes() {
  std::ifstream status("/proc/self/status");
  for (std::string line; std::getline(status, line);)
    if (line.starts_with("VmRSS:")) return std::stod(line.substr(6)) / 1024;
  return 0;
}

}  // namespace startup
