/*
 * Plays a client against the game server over a real connection and disturbs it: connections break
 * after a chosen number of bytes, answers come late, garbled or not at all, threads are refused
 * and the server restarts. Both sides live in one process, so a test sets the faults on the
 * server, sends requests through the client's handlers and compares what the client was told with
 * the account on the server. The last test leaves the game out and has a bare Peer write to a
 * client that doesn't read.
 */
#include "backend/world/WorldServer.h"

#include <gmock/gmock.h>

#include "backend/tests/TestClient.h"
#include "base/Checked.h"
#include "communication/handlers/Contracts.h"
#include "communication/handlers/Packs.h"
#include "communication/handlers/Shop.h"
#include "communication/handlers/Squad.h"
#include "communication/handlers/User.h"
#include "communication/handlers/Wallet.h"
#include "communication/session/DnsResolver.h"
#include "communication/session/HandlerCode.h"
#include "communication/session/ProtocolParser.h"
#include "platform/tests/RefusedThread.h"
#include "wire/messages/Login.h"
#include "wire/messages/Rewards.h"
#include "wire/messages/Wallet.h"

namespace backend {
namespace {

using namespace Communication;
namespace Handlers = communication::Handlers;

// Goals() looks the account up by loginId, so a test has to log in and set it first.
struct WorldServerTest : testing::Test, TestClient {
  // One more with each request that is run.
  int64_t Goals() { return game->Accounts().Find(loginId)->state->wallet->goalsCurrency; }
  // Sends requests that add one goal each. The growth of Goals() therefore tells how often
  // requests were run: less than was sent means one got lost, more means one was repeated.
  void Earn(int count) {
    while (count-- > 0)
      Handlers::UpdateWallet.Send({.wallet = New<Wallet>({.goalsCurrency = 1})},
                                  [this](const auto& response) { ++(response ? answered : ended); });
  }

  int64_t loginId = 0;
  int answered = 0;
  // Requests whose callback got no response, for example because the session ended. Together with
  // answered it makes up all that are over, which is what tests wait for.
  int ended = 0;
};

// Every place in the stream of both directions, in the middle of frames and between them. Every other time the new
// connection breaks too, during its handshake or later.
TEST_F(WorldServerTest, LosesAndRepeatsNoRequestWhereverTheConnectionBreaks) {
  constexpr int Requests = 2;
  int resumed = 0;
  for (const bool isSending : {true, false}) {
    // Has no end of its own: the cut moves on byte by byte until it lies behind everything that
    // was sent.
    for (int64_t cut = 1;; ++cut) {
      // The cut before may have ended the session, so this round begins with a new one.
      if (!Session().IsConnected()) {
        Connect();
        loginId = LoginAsGuest()->loginId;
      }
      const int64_t before = Goals();
      answered = ended = 0;
      // An optional, so that both branches of the conditions below have the same type.
      const std::optional<int64_t> at = cut;
      // Four cuts in a row go through all combinations: 1 gives one rude break, 2 two polite ones,
      // 3 two rude ones and 4 one polite one.
      server->faults.Set({.cutAfterSending = isSending ? at : std::nullopt,
                          .cutAfterReceiving = isSending ? std::nullopt : at,
                          .cuts = 1 + int(cut / 2 % 2),
                          .isCutPolite = cut % 2 == 0});
      Earn(Requests);
      WaitFor([&] { return answered + ended == Requests; });
      if (!server->faults.HasCut()) break;  // it lay behind all that was said

      SCOPED_TRACE((isSending ? "cut after sending " : "cut after receiving ") + std::to_string(cut));
      // When the session ended with requests open, nobody can say whether those were run, so the
      // goals aren't compared. The client just has to know that it is disconnected.
      if (ended > 0) {
        EXPECT_FALSE(Session().IsConnected());
        continue;
      }
      ++resumed;
      // The session went on over a new connection, so each request must have been run exactly
      // once.
      EXPECT_EQ(Goals(), before + Requests);
      if (HasFailure()) return;
    }
  }
  EXPECT_GT(resumed, 30);  // how many there are depends on how the streams happened to be cut into packets
}

// What a client shows after all that it was told, one after the other.
struct Shown {
  std::shared_ptr<SquadData> squad;
  std::shared_ptr<TrainingModelData> training;
  std::shared_ptr<PackModelData> packs;
  std::shared_ptr<Wallet> wallet;

  // Finds out at compile time which parts a message type has and takes those it brings. A part
  // that is null was not told and leaves the older one in place.
  template <class Message>
  void Take(const std::shared_ptr<Message>& message) {
    if (!message) return;
    const auto take = [](auto& part, const auto& told) {
      if (told) part = told;
    };
    if constexpr (requires { message->squadData; }) take(squad, message->squadData);
    if constexpr (requires { message->wallet; }) take(wallet, message->wallet);
    // Here the wallet and the packs go by other names than in the other messages.
    if constexpr (std::same_as<Message, OpenPackResponse>) {
      take(wallet, message->walllet);
      take(packs, message->packData);
    }
    // At login the training model lies one level deeper than in the other messages.
    if constexpr (std::same_as<Message, CleanLoginResponse>) {
      take(packs, message->packsData);
      if (message->trainingData) take(training, message->trainingData->modelData);
    } else if constexpr (requires { message->trainingData; }) {
      take(training, message->trainingData);
    }
  }
};

// Each time something has changed by itself before, so an older state is pushed right before the answer with the newer
// one. The first time a payment comes in while nobody is there to hear of both.
TEST_F(WorldServerTest, ShowsWhatWasBoughtWhereverTheConnectionBreaks) {
  Shown shown;
  // The login answer carries the whole state, so after a lost session it replaces all that was
  // shown.
  const auto login = [&] {
    Connect();
    const auto answer = LoginAsGuest();
    shown.Take(Serializer().Deserialize<CleanLoginResponse>(*answer->customPayload));
    return answer->loginId;
  };
  loginId = login();
  Handlers::SquadBroadcast.Hear([&](const auto& told) { shown.Take(told); });
  Handlers::StateBroadcast.Hear([&](const auto& told) { shown.Take(told); });
  Handlers::PaymenOfferBoughtBroadcast.Hear([&](const auto& told) { shown.Take(told); });
  // This message is the wallet itself and not something with a wallet in it, so Take() wouldn't
  // find it.
  Handlers::WalletBroadcast.Hear([&](const auto& told) { shown.wallet = told; });

  // Refers to the server's own state. What is changed through it below changes the account without
  // any request.
  CleanLoginResponse& state = *game->Accounts().Find(loginId)->state;
  // Enough to pay for every purchase in all rounds.
  state.wallet->softCurrency = state.wallet->hardCurrency = state.wallet->goalsCurrency = 1'000'000'000;
  PlayerData& player = *state.squadData->allPlayers.back();
  int64_t cut = 0;
  const auto beginToBreak = [&] {
    // The stamina differs from round to round, 1, 62 and 33 for cuts after 1, 1502 and 3003 bytes,
    // so there is a change to tell before each purchase.
    player.currentStamina = int32_t(cut % 90);
    state.trainingData->modelData->trainingXpCards.clear();
    server->faults.Set({.cutAfterSending = cut, .cuts = 1 + int(cut / 2 % 2), .isCutPolite = cut % 2 == 0});
  };
  int payments = 0;
  // Each payment has a transaction id of its own, or it would count as a repetition of the one
  // before.
  const auto pay = [&] {
    EXPECT_TRUE(server->Credit({.transactionId = std::to_string(++payments),
                                .loginId = loginId,
                                .itemService = "dv2",
                                .itemId = "bundle-1-1"}));
  };
  const auto buy = [&](const auto& what, const auto& request) {
    beginToBreak();
    bool isOver = false;
    what.Send(request, [&](const auto& answer) {
      shown.Take(answer);
      isOver = true;
    });
    // Unlike WaitFor(), this runs no frames: the server's own threads bring the cut about, and the
    // payment arrives while the connection is down.
    if (cut == 1) {
      while (!server->faults.HasCut()) std::this_thread::yield();
      pay();
    }
    WaitFor([&] { return isOver; });
  };
  const auto offerOf = [](const ShopOffer& offer) { return std::pair(offer.content.at(0), offer.price); };
  const std::pair<const char*, std::function<void()>> purchases[] = {
      {"contract",
       [&] {
         // Prepared before buy() sets the faults, so the negotiation itself isn't disturbed.
         player.contractMatchesRemaining = 2;
         Ask(Handlers::GetContractNegotiation, {.playerId = player.playerId});
         buy(Handlers::AcceptContractNegotiationOffer,
             AcceptContractNegotiationOfferRequest({.playerId = player.playerId}));
       }},
      {"pack",
       [&] {
         const auto [pack, price] = offerOf(*state.shopData->packOffers.at(0));
         buy(Handlers::ShopBuyPack, ShopBuyPackRequest({.packInfo = pack->packReward, .price = price}));
       }},
      {"pack for goals",
       [&] {
         PackData& pack = *state.packsData->GoalPacks.at(0);
         pack.unlockedAt = 1;
         buy(Handlers::OpenPack, OpenPackRequest({.type = pack.packInfo->type, .packId = pack.packId}));
       }},
      {"training",
       [&] {
         const auto [card, price] = offerOf(*state.shopData->trainingXpOffers.at(0));
         buy(Handlers::ShopBuyTxp, ShopBuyTxpRequest({.trainingXp = {card->trainingXpReward}, .price = price}));
       }},
      {"rest",
       [&] {
         const auto rest = New<RestSinglePlayerRequest>({.playerId = player.playerId, .hardCurrencyUsed = 100});
         buy(Handlers::RestPlayers, RestPlayersRequest({.players = {rest}}));
       }},
      {"offer for money",
       [&] {
         // No request is sent here. The payment comes from the server's side, so the faults have
         // to be set by hand.
         beginToBreak();
         pay();
       }},
  };
  for (const auto& [name, purchase] : purchases) {
    bool hasCut = true;
    // An odd step, so that the cuts alternate between rude and polite and go through the same four
    // combinations as above. The purchase is done when a cut lies behind all that was sent.
    for (cut = 1; hasCut; cut += 1501) {
      SCOPED_TRACE(std::string(name) + ", cut after " + std::to_string(cut));
      // A copy, as the purchase changes the wallet behind the pointer.
      const Wallet before = *state.wallet;
      purchase();
      // A full round trip, which gives the cut its chance also where the purchase waited for no
      // answer. Only then can HasCut() decide whether to go on.
      Ask(Handlers::GetSquadFillers);
      hasCut = server->faults.HasCut();
      // From here on nothing may break, or the comparison below would have no firm ground.
      server->faults.Set({});
      if (!Session().IsConnected()) login();  // it broke while it was made, which ends the session
      // The server was started with an hour between its rounds, so what has changed is pushed now.
      server->KeepHouse();
      Ask(Handlers::GetSquadFillers);  // whatever was pushed has come before the answer
      // Makes sure that something was bought at all; otherwise equal states would prove nothing.
      EXPECT_NE(*state.wallet, before);
      EXPECT_EQ(*shown.squad, *state.squadData);
      EXPECT_EQ(*shown.training, *state.trainingData->modelData);
      EXPECT_EQ(*shown.packs, *state.packsData);
      EXPECT_EQ(*shown.wallet, *state.wallet);
      if (HasFailure()) return;
    }
  }
}

TEST_F(WorldServerTest, GetsOverWrongAnswers) {
  using enum Faults::Answer;
  // Has to come before Connect(), which hands it to the session. The last case waits for this
  // silence to pass.
  requestTimeout = 1500;
  Connect();
  loginId = LoginAsGuest()->loginId;
  const struct {
    const char* name;
    Faults faults;
    int requests;
    // May be less than requests: a garbled answer is lost to the caller, though its request was
    // run. So the goals grow by all requests in every case.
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
  // No number of goals, so the wait at the end can't succeed before a wallet was told.
  int64_t money = -1;
  Session().Subscribe(communication::MessageCode::WALLET_BROADCAST,
                      [&money](int32_t, const std::shared_ptr<Record>& message) {
                        money = base::Deref(Cast<Wallet>(message)).goalsCurrency;
                      });
  // Breaks the connection within the answer, so the client has to come back to get it.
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
  // Another thread is refused in each round, on whichever side it is started.
  for (int which = 1; which <= 5; ++which) {
    SCOPED_TRACE(which);
    // Otherwise a later round would find the address already known and take another path than the
    // first.
    communication::DnsResolver::ClearCache();
    const platform::RefusedThread refused(which);
    StartConnecting();
    WaitFor([&] { return hasGivenUp || Session().IsConnected(); });
    if (hasGivenUp) Connect();
    EXPECT_NE(LoginAsGuest("guest " + std::to_string(which))->loginId, 0);
    // Forgets an earlier failure, or the wait below would end before this disconnection was
    // reported.
    hasGivenUp = false;
    Session().Disconnect();
    // Takes the event and resets the flag in one step, ready for the next round.
    WaitFor([&] { return std::exchange(hasGivenUp, false); });
  }
}

TEST_F(WorldServerTest, TakesRequestsFromAllThreads) {
  Connect();
  loginId = LoginAsGuest()->loginId;
  const int64_t before = Goals();
  // Makes 200 requests in all, sent in bundles of five. The counters are plain integers, so this
  // relies on the callbacks not running on several threads at once.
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
  // Kept because the new server must listen where the client looks for the old one; port 0 would
  // not promise that.
  const uint16_t port = server->Port();
  // Has to go before StartServer() replaces the game, as the server works on it.
  server.reset();
  // Sent while nobody listens. The new server doesn't know the session, so this request must end
  // without an answer rather than wait forever.
  Earn(1);
  WaitFor([&] { return !events.empty(); });
  StartServer(port);
  WaitFor([&] { return ended == 1; });
  WaitFor([&] { return events.back() == "Disconnected"; });
  EXPECT_THAT(events, testing::Contains("SessionExpired"));

  Connect();
  // Uses the login info handed out at the first login instead of the guest's name.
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
  // Three of these make 72 MB, meant to be far more than a connection takes in while nobody reads.
  const Bytes payload(24 << 20, std::byte(7));
  for (int32_t id = 1; id <= 3; ++id) {
    peer.Queue(
        {.messageType = uint8_t(communication::MessageType::Broadcast), .transactionId = id, .payload = payload});
    // Must return although nothing has been read yet; if it waited for the client, the test would
    // hang here.
    peer.FlushNow();
  }
  // Flush() may wait for the client, and this thread is the one that reads, so it needs a thread
  // of its own.
  std::thread flushing([&peer] { peer.Flush(); });
  communication::ProtocolParser parser;
  Bytes buffer(1 << 20);
  for (int32_t id = 1; id <= 3;) {
    parser.AppendBytes(std::span(buffer).first(client.Receive(buffer)));
    while (const auto message = parser.Unpack()) {
      // Counts id up, which also ends the outer loop after the third message.
      EXPECT_EQ(message->transactionId, id++);
      // Compared outside of EXPECT_EQ, which would print both payloads on failure.
      EXPECT_TRUE(message->payload == payload);
    }
  }
  flushing.join();
}

}  // namespace
}  // namespace backend
