#pragma once

#include <cstdint>
#include <string>

namespace communication {

// The game's servers until the settings server names others: those of this machine. Start-up says where they listen
// before the settings are made.
struct HomeServers {
  std::string world = "127.0.0.1";
  int32_t worldPort = 1935;
  std::string web = "http://127.0.0.1:8080/";

  static HomeServers& I();
};

}  // namespace communication
