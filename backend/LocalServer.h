#pragma once

#include "backend/web/WebServer.h"
#include "backend/world/WorldServer.h"
#include "platform/storage/FolderLock.h"

namespace backend {

// All servers of the game in one, for this machine only. The game runs one by itself; `game_server` is one alone.
//
//   LocalServer server({.accounts = data / "accounts", .content = shipped / "content"});
//   session.Connect("127.0.0.1", server.world.Port(), ...);
//   settings.settingsUrl = server.web.Address("settings/");
//
// Handlers::Register() must have been called. Throws where another program has the accounts open: each would write over
// what happens in the other.
class LocalServer {
 public:
  struct Options {
    platform::Path accounts;  // users are kept here, so that a restart finds them
    platform::Path content;   // what WebServer hands out
    uint16_t worldPort = 0;   // 0: any free one
    uint16_t webPort = 0;
    std::function<void(Trouble)> onTrouble = {};  // see GameWorld
  };
  explicit LocalServer(const Options& options)
      : lock(options.accounts, "Another program has these clubs open: the game, or game_server."),
        game(options.accounts),
        world(game, options.worldPort),
        web(options.content, options.webPort, [this](const PaidPurchase& purchase) { return world.Credit(purchase); }) {
    game.SetTroubleHandler(options.onTrouble);
    world.SetContentAddress(web.Address("content/"));
  }

  void SendMail(const std::string& mail) { game.mails.Send(mail); }  // to all users; see Mailbox
  void SetNextCareer(Communication::Career value) { game.SetNextCareer(value); }
  void SetDice(uint32_t seed) { game.SetDice(seed); }
  void SetAdmission(Communication::GWLoginStatus value) { game.SetAdmission(value); }

 private:
  const platform::FolderLock lock;
  GameWorld game;

 public:
  WorldServer world;
  WebServer web;
};

}  // namespace backend
