#pragma once

#include <functional>

#include "backend/world/WorldServer.h"
#include "communication/session/Handlers.h"
#include "communication/session/Session.h"
#include "communication/session/SessionServerClock.h"
#include "core/tests/TestWorld.h"
#include "platform/storage/TemporaryFolder.h"
#include "wire/messages/General.h"

namespace backend {

// A client and a server that talk over a real connection, in a game without a screen.
struct TestClient {
  TestClient() {
    communication::Handlers::Register();
    StartServer();
  }
  ~TestClient() { communication::Session::ClearSessionFactory(); }

  communication::Session& Session() { return *communication::Session::Instance()[communication::ServerType::World]; }

  void Connect(int32_t reconnectInterval = 0) {
    StartConnecting(reconnectInterval);
    WaitFor([this] { return Session().IsConnected(); });
  }
  void StartConnecting(int32_t reconnectInterval = 0) {
    Session().Connect(
        "127.0.0.1", server->Port(),
        {.useSessionLayerLogic = true, .requestTimeout = requestTimeout, .reconnectInterval = reconnectInterval},
        std::make_shared<communication::SerializationStrategy>());
  }

  // A guest, who is registered when nobody knows him.
  std::shared_ptr<Communication::GWLoginResponse> Login(Communication::GWLoginRequest request) {
    std::shared_ptr<Communication::GWLoginResponse> response;
    bool isOver = false;
    Session().Send(1, &request, [&](int32_t, const std::shared_ptr<Communication::Record>& answer) {
      response = Communication::Cast<Communication::GWLoginResponse>(answer);
      isOver = true;
    });
    WaitFor([&] { return isOver; });
    if (!response) response = Communication::New<Communication::GWLoginResponse>();  // a plain no has no content
    return response;
  }
  std::shared_ptr<Communication::GWLoginResponse> LoginAsGuest(const std::string& name = "guest") {
    return Login({.loginInfo = Communication::New<Communication::SocialNetworkLoginInfo>(
                      {.snType = Communication::SocialNetworkType::GUEST, .snId = name}),
                  .gameworldLoginInfo = Communication::New<Communication::SocialNetworkLoginInfo>()});
  }

  template <class Request, class Response>
  std::shared_ptr<Response> Ask(const communication::HandlerDefinition<Request, Response>& definition,
                                const std::type_identity_t<Request>& request = {}) {
    std::shared_ptr<Response> response;
    bool isOver = false;
    definition.Send(request, [&](const std::shared_ptr<Response>& answer) {
      response = answer;
      isOver = true;
    });
    WaitFor([&] { return isOver; });
    return response;
  }

  // Runs frames until then, for a minute at most: a busy machine may take its time.
  void WaitFor(const std::function<bool()>& condition) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60);
    while (!condition()) {
      world.Frame(0.0002f);
      if (std::chrono::steady_clock::now() > end) throw base::Exception("It takes too long");
    }
  }

  // Nothing happens by itself there, so tests may look into the game while nobody asks for anything.
  void StartServer(uint16_t port = 0) {
    game.emplace(folder.path / "accounts");
    game->SetFirstCareer(Communication::Career::FullSeason);  // with something to do in every corner
    server.emplace(*game, port, std::chrono::hours(1));
  }

  core::TestWorld world;
  platform::TemporaryFolder folder;
  std::optional<GameWorld> game;
  std::optional<WorldServer> server;
  int32_t requestTimeout = 30'000;  // milliseconds; tests of silence need less
};

}  // namespace backend
