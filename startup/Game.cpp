#include "startup/Game.h"

#include "communication/session/Handlers.h"
#include "communication/settings/HomeServers.h"
#include "platform/scene/Scenes.h"
#include "startup/ApplicationStarter.h"

namespace startup {

Game::Game(platform::FolderPaths folders, std::string addressOpener)
    : services(std::move(folders), std::move(addressOpener)) {
  communication::Handlers::Register();
  StartServer();
  initializer.emplace();
  RegisterScenes();
  platform::Scenes().Load("First");
}

Game::~Game() {
  platform::Scenes().Clear();
  initializer.reset();  // before the server: sessions say goodbye
}

void Game::StartServer() {
  server.emplace(backend::LocalServer::Options{.accounts = services.folders.persistentData / "server/accounts",
                                               .content = services.folders.applicationData / "Server",
                                               .worldPort = worldPort,
                                               .webPort = webPort});
  worldPort = server->world.Port();
  webPort = server->web.Port();
  communication::HomeServers& home = communication::HomeServers::I();
  home.worldPort = worldPort;
  home.web = server->web.Address();
}

}  // namespace startup
