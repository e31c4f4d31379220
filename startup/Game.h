#pragma once

#include <optional>

#include "backend/LocalServer.h"
#include "platform/Services.h"
#include "platform/network/Socket.h"
#include "startup/AppInitializer.h"

namespace startup {

// The whole game on a host, with a server of its own. When it goes, nothing of it is left, and the next one may begin.
//
//   platform::HeadlessHost host;
//   Game game(FolderPaths::Under(shipped, folder));
//   return host.Run();
class Game {
 public:
  // `addressOpener` is the program that shows web pages; without one they are only noted.
  explicit Game(platform::FolderPaths folders, std::string addressOpener = "");
  ~Game();
  Game(const Game&) = delete;
  Game& operator=(const Game&) = delete;

  // Null while it is stopped. One that starts anew has the same ports and users.
  backend::LocalServer* Server() { return server ? &*server : nullptr; }
  void StartServer();
  void StopServer() { server.reset(); }

 private:
  void ShowLastPage();

  platform::Services services;
  const platform::ReservedPort worldPort, webPort;
  std::optional<backend::LocalServer> server;
  std::optional<AppInitializer> initializer;
};

}  // namespace startup
