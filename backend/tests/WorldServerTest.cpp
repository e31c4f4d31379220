#include "backend/world/WorldServer.h"

#include <gmock/gmock.h>

#include "backend/tests/TestClient.h"
#include "base/Checked.h"
#include "communication/handlers/Wallet.h"
#include "communication/session/DnsResolver.h"
#include "communication/session/HandlerCode.h"
#include "communication/session/ProtocolParser.h"
#include "platform/tests/RefusedThread.h"
#include "wire/messages/Wallet.h"

namespace backend {
namespace {

using namespace Communication;
namespace Handlers = communication::Handlers;

struct WorldServerTest : testing::Test, TestClient {
  // One more with each request that is run.
  int64_t Goals() { return game->Accounts().Find(loginId)->state->wallet->goalsCurrency; }
  void Earn(int count) {
    while (count-- > 0)
      Handlers::UpdateWallet.Send({.wallet = New<Wallet>({.goalsCurrency = 1})},
                                  [this](const auto& response) { ++(response ? answered : ended); });
  }

  int64_t loginId = 0;
  int answered = 0;
  int ended = 0;
};

// Every place in the stream of both directions, in the middle of frames and between them. Every other time the new
// connection breaks too, during its handshake or later.
TEST_F(WorldServerTest, LosesAndRepeatsNoRequestWhereverTheConnectionBreaks) {
  constexpr int Requests = 2;
  int resumed = 0;
  for (const bool isSending : {true, false}) {
    for (int64_t cut = 1;; ++cut) {
      if (!Session().IsConnected()) {
        Connect();
        loginId = LoginAsGuest()->loginId;
      }
      const int64_t before = Goals();
      answered = ended = 0;
      const std::optional<int64_t> at = cut;
      server->faults.Set({.cutAfterSending = isSending ? at : std::nullopt,
                          .cutAfterReceiving = isSending ? std::nullopt : at,
                          .cuts = 1 + int(cut / 2 % 2),
                          .isCutPolite = cut % 2 == 0});
      Earn(Requests);
      WaitFor([&] { return answered + ended == Requests; });
      if (!server->faults.HasCut()) break;  // it lay behind all that was said

      SCOPED_TRACE((isSending ? "cut after sending " : "cut after receiving ") + std::to_string(cut));
      if (ended > 0) {
        EXPECT_FALSE(Session().IsConnected());
        continue;
      }
      ++resumed;
      EXPECT_EQ(Goals(), before + Requests);
      if (HasFailure()) return;
    }
  }
  EXPECT_GT(resumed, 30);  // how many there are depends on how the streams happened to be cut into packets
}

TEST_F(WorldServerTest, GetsOverWrongAnswers) {
  using enum Faults::Answer;
  requestTimeout = 1500;
  Connect();
  loginId = LoginAsGuest()->loginId;
  const struct {
    const char* name;
    Faults faults;
    int requests;
    int answered;
  } cases[] = {
      {"late", {.delay = std::chrono::milliseconds(20)}, 3, 3},
      {"garbled", {.nextAnswers = {Right, Garbled}}, 3, 2},
      {"in the wrong order", {.nextAnswers = {AfterTheNext}}, 3, 3},
      {"lost before others", {.nextAnswers = {Dropped}}, 3, 3},
      {"lost, until silence leads to a new connection", {.nextAnswers = {Dropped}}, 1, 1},
  };
  for (const auto& [name, faults, requests, expected] : cases) {
    SCOPED_TRACE(name);
    const int64_t before = Goals();
    answered = ended = 0;
    server->faults.Set(faults);
    Earn(requests);
    WaitFor([&] { return answered + ended == requests; });
    EXPECT_EQ(answered, expected);
    EXPECT_EQ(Goals(), before + requests);
    EXPECT_TRUE(Session().IsConnected());
  }
}

TEST_F(WorldServerTest, TellsWhoComesBackWhatHeOwns) {
  Connect();
  loginId = LoginAsGuest()->loginId;
  int64_t money = -1;
  Session().Subscribe(communication::MessageCode::WALLET_BROADCAST,
                      [&money](int32_t, const std::shared_ptr<Record>& message) {
                        money = base::Deref(Cast<Wallet>(message)).goalsCurrency;
                      });
  server->faults.Set({.cutAfterSending = 1});
  Earn(1);
  WaitFor([&] { return answered == 1; });
  server->KeepHouse();
  WaitFor([&] { return money == Goals(); });
}

// Whichever of both sides it hits: if this attempt fails, the next one succeeds.
TEST_F(WorldServerTest, GoesOnWhenTheSystemRefusesAThread) {
  bool hasGivenUp = false;
  Session().SubscribeForSessionEvents([&](communication::Session::SessionEventCode code, const auto*) {
    hasGivenUp |= code == communication::Session::SessionEventCode::Disconnected;
  });
  for (int which = 1; which <= 5; ++which) {
    SCOPED_TRACE(which);
    communication::DnsResolver::ClearCache();
    const platform::RefusedThread refused(which);
    StartConnecting();
    WaitFor([&] { return hasGivenUp || Session().IsConnected(); });
    if (hasGivenUp) Connect();
    EXPECT_NE(LoginAsGuest("guest " + std::to_string(which))->loginId, 0);
    hasGivenUp = false;
    Session().Disconnect();
    WaitFor([&] { return std::exchange(hasGivenUp, false); });
  }
}

TEST_F(WorldServerTest, TakesRequestsFromAllThreads) {
  Connect();
  loginId = LoginAsGuest()->loginId;
  const int64_t before = Goals();
  constexpr int Threads = 4, Each = 50;
  std::vector<std::thread> threads;
  for (int i = 0; i < Threads; ++i)
    threads.emplace_back([&] {
      for (int sent = 0; sent < Each; sent += 5) {
        Earn(5);
        std::this_thread::yield();
      }
    });
  WaitFor([&] { return answered + ended == Threads * Each; });
  for (std::thread& thread : threads) thread.join();
  EXPECT_EQ(answered, Threads * Each);
  EXPECT_EQ(Goals(), before + Threads * Each);
}

TEST_F(WorldServerTest, IsFoundAgainAfterARestartWithAllItsUsers) {
  Connect(5);
  const auto first = LoginAsGuest();
  loginId = first->loginId;
  Earn(2);
  WaitFor([&] { return answered == 2; });
  const int64_t goals = Goals();

  std::vector<std::string> events;
  Session().SubscribeForSessionEvents(
      [&](communication::Session::SessionEventCode code, const auto*) { events.push_back(base::ToText(code)); });
  const uint16_t port = server->Port();
  server.reset();
  Earn(1);
  WaitFor([&] { return !events.empty(); });
  StartServer(port);
  WaitFor([&] { return ended == 1; });
  WaitFor([&] { return events.back() == "Disconnected"; });
  EXPECT_THAT(events, testing::Contains("SessionExpired"));

  Connect();
  const auto again = Login({.loginInfo = first->loginInfoList.at(0)});
  EXPECT_EQ(again->status, GWLoginStatus::LOGIN_SUCCESS);
  EXPECT_EQ(again->loginId, first->loginId);
  EXPECT_EQ(Goals(), goals);
}

TEST(Peer, HoldsNobodyUpWhileItsClientDoesntRead) {
  platform::Listener listener;
  platform::Socket client(false, platform::Socket::Kind::Stream);
  client.Connect(platform::IpAddress::Loopback(), listener.Port());
  FaultPlan faults;
  Peer peer(listener.Accept(), faults);
  const Bytes payload(24 << 20, std::byte(7));
  for (int32_t id = 1; id <= 3; ++id) {
    peer.Queue(
        {.messageType = uint8_t(communication::MessageType::Broadcast), .transactionId = id, .payload = payload});
    peer.FlushNow();
  }
  std::thread flushing([&peer] { peer.Flush(); });
  communication::ProtocolParser parser;
  Bytes buffer(1 << 20);
  for (int32_t id = 1; id <= 3;) {
    parser.AppendBytes(std::span(buffer).first(client.Receive(buffer)));
    while (const auto message = parser.Unpack()) {
      EXPECT_EQ(message->transactionId, id++);
      EXPECT_TRUE(message->payload == payload);
    }
  }
  flushing.join();
}

}  // namespace
}  // namespace backend
