/*
 * Drives a Session over a scripted link and checks what it sends, which events it reports and how
 * its requests end. Establish is the usual start: connect, handshake, a few frames. Send notes the
 * end of a request in answers, Answer plays the server's reply, and Raise breaks or restores the
 * link. Requests end in a later frame and not inside the call that causes it, so the tests step
 * the world before they look.
 */
#include "communication/session/Session.h"

#include <gmock/gmock.h>

#include "base/Checked.h"
#include "communication/session/HandlerCode.h"
#include "communication/session/Handlers.h"
#include "communication/tests/ScriptedCommunicator.h"
#include "core/tests/TestWorld.h"
#include "wire/messages/Wallet.h"

namespace communication {
namespace {

using Communication::Record;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// Requests of this code are given up when the connection is lost, where those of 3004 are sent
// again.
constexpr int32_t Lossy = MessageCode::GET_SERVER_TIME;

std::vector<std::byte> Bytes(std::string_view text) {
  const auto bytes = std::as_bytes(std::span(text));
  return {bytes.begin(), bytes.end()};
}

struct SessionTest : testing::Test {
  SessionTest() {
    Handlers::Register();
    session->SubscribeForSessionEvents(
        [this](Session::SessionEventCode code, const HostInfo*) { events.push_back(base::ToText(code)); });
  }

  void Connect(SessionSettings settings = {.useSessionLayerLogic = true, .pingInterval = 15000}) {
    session->Connect("world", 1935, settings, std::make_shared<SerializationStrategy>());
    link.Raise(EventCode::ConnectFinished);
  }
  void Handshake(std::string_view id = "id") {
    link.Receive({.messageType = uint8_t(MessageType::Handshake), .payload = Bytes(id)});
  }
  void Establish() {
    Connect();
    Handshake();
    // This leaves 2 for the first request of a fresh session, the number the tests below count on.
    link.FinishSending();  // the handshake is 0, a ping 1
    Frames(3);
    events.clear();
  }

  void Send(int32_t code, const std::string& name) {
    session->Send(code, nullptr, [this, name](int32_t, const std::shared_ptr<Record>& answer) {
      // A null answer means that the request is over without one.
      answers.push_back(name + (answer ? " answered" : " ended"));
    });
  }
  void Answer(int32_t transactionId, int32_t code = MessageCode::WALLET_BROADCAST,
              MessageType type = MessageType::Response) {
    link.Receive({.messageType = uint8_t(type),
                  .transactionId = transactionId,
                  .handlerCode = code,
                  .payload = Communication::Serializer().Serialize(Communication::Wallet({.softCurrency = 5}))});
  }
  void Frames(int count) {
    while (count-- > 0) world.Frame();
  }
  template <class T>
  static std::vector<T> Take(std::vector<T>& list) {
    return std::exchange(list, {});
  }

  core::TestWorld world;
  std::shared_ptr<ScriptedCommunicator> shared = std::make_shared<ScriptedCommunicator>();
  ScriptedCommunicator& link = *shared;
  std::shared_ptr<Session> session = std::make_shared<Session>(shared);
  std::vector<std::string> events, answers;
};

TEST_F(SessionTest, GoesOnWithItsIdAfterALostConnection) {
  Connect();
  EXPECT_FALSE(session->IsConnected());
  Handshake();
  EXPECT_THAT(link.FinishSending(), ElementsAre("Handshake 0", "PING 1"));
  Frames(3);
  EXPECT_THAT(Take(events), ElementsAre("Connected", "ServerConnected"));
  EXPECT_EQ(session->SessionID(), "id");

  link.Raise(EventCode::Disconnected);
  EXPECT_TRUE(session->IsConnected());
  EXPECT_EQ(link.connects, 2);  // at once
  link.Raise(EventCode::ConnectFinished);
  // The known id goes out with the new handshake, and the same id coming back means that the
  // session continues.
  EXPECT_EQ(link.sent.back().payload, Bytes("id"));
  Handshake();
  Frames(3);
  EXPECT_THAT(Take(events), ElementsAre("ServerDisconnected", "ServerConnected"));

  link.Raise(EventCode::ReceiveFailed);
  // A failed read isn't followed by a new connection at once: there is none after 9.5 seconds and
  // one by 10.5.
  world.Frame(9.5f);
  EXPECT_EQ(link.connects, 2);  // after a while
  world.Frame(1);
  EXPECT_EQ(link.connects, 3);
  link.Raise(EventCode::ConnectFinished);
  // A different id shows that the server no longer has the session, so it ends instead of going
  // on.
  Handshake("another");
  Frames(3);
  EXPECT_THAT(Take(events), ElementsAre("ServerDisconnected", "SessionExpired", "Disconnected"));
  EXPECT_FALSE(session->IsConnected());
}

TEST_F(SessionTest, EndsARequestWhoseAnswerWasLostWhateverElseArrives) {
  Establish();
  link.requestTimeoutMillis = 150;
  Send(3004, "request");
  link.FinishSending();
  int pushes = 0;
  const auto wait = [&](int steps) {
    for (int i = 0; i < steps; ++i) {
      // The ids rise so that no push is dropped as a repetition. 15 steps of 11 ms make 165, just
      // past the timeout of 150.
      Answer(++pushes, MessageCode::WALLET_BROADCAST, MessageType::Broadcast);
      world.Frame(0.011f);
    }
  };
  wait(15);
  EXPECT_THAT(answers, IsEmpty()) << "a slow server may still answer";
  link.Raise(EventCode::Disconnected);
  for (int i = 0; i < 60; ++i) world.Frame(1);
  EXPECT_THAT(answers, IsEmpty()) << "without a connection nothing is late";
  // In the first round a single step leads the session to drop the connection itself, which the
  // check at the start of the second round sees. The request outlives that and ends in the second
  // round, where the server again talks without answering it.
  for (const int steps : {1, 15}) {
    EXPECT_FALSE(link.IsConnected()) << "it is asked once more for what it has sent";
    link.Raise(EventCode::ConnectFinished);
    Handshake();
    EXPECT_THAT(answers, IsEmpty());
    wait(steps);
  }
  EXPECT_THAT(answers, ElementsAre("request ended"));
}

TEST_F(SessionTest, SendsUnansweredRequestsAgainButNotThoseThatMayBeLost) {
  Establish();
  for (int i : {2, 3, 4}) Send(3004, "request " + std::to_string(i));
  Send(Lossy, "time");
  const auto sent = link.FinishSending();
  EXPECT_THAT(sent, testing::IsSupersetOf({"Request 2 HC 3004", "Request 4 HC 3004", "Request 5 HC -1001"}));

  // The time request ends with the first loss, so the later rounds expect no more of it. Requests
  // 2 to 4 go out again in each round under their old numbers.
  for (const EventCode end : {EventCode::Disconnected, EventCode::DisconnectedTimeout, EventCode::ReceiveFailed}) {
    link.Raise(end);
    Frames(2);
    EXPECT_THAT(Take(answers),
                end == EventCode::Disconnected ? std::vector<std::string>{"time ended"} : std::vector<std::string>());
    world.Frame(11);
    link.Raise(EventCode::ConnectFinished);
    // Takes the handshake away, so that what remains is what the session repeats after it.
    link.sent.clear();
    Handshake();
    EXPECT_THAT(link.FinishSending(), ElementsAre("Request 2 HC 3004", "Request 3 HC 3004", "Request 4 HC 3004"));
  }

  // The answer to 3 isn't delivered yet: it makes the session reconnect and ask for all three
  // again. When 3 is answered first once more, request 2 is given up, and the answer to 2 that
  // still comes changes nothing.
  Answer(3);  // the server answers in order, so what it said to 2 was lost
  link.Raise(EventCode::ConnectFinished);
  link.sent.clear();
  Handshake();
  EXPECT_THAT(link.FinishSending(), ElementsAre("Request 2 HC 3004", "Request 3 HC 3004", "Request 4 HC 3004"));
  Answer(3);  // and it can't say it again
  EXPECT_THAT(link.FinishSending(), IsEmpty());
  Answer(2);
  Answer(3);
  Answer(4);
  Frames(2);
  EXPECT_THAT(answers, ElementsAre("request 2 ended", "request 3 answered", "request 4 answered"));
}

TEST_F(SessionTest, EndsEveryRequestOnceAndNeverInsideTheCall) {
  // Nothing may have ended at the time of the call, and two frames later the request has ended
  // exactly once.
  const auto expectEnded = [&](const char* when) {
    EXPECT_THAT(answers, IsEmpty()) << when;
    Frames(2);
    EXPECT_THAT(Take(answers), ElementsAre("request ended")) << when;
  };
  Send(3004, "request");
  expectEnded("without a session");

  Establish();
  Send(3004, "request");
  session->Disconnect();
  link.FinishSending();
  expectEnded("when the session ends");
  EXPECT_THAT(events, ElementsAre("Disconnected"));

  Establish();
  Send(3004, "request");
  // The reply carries the number of the request just sent, so it is matched and then fails on its
  // content.
  link.Receive({.messageType = 1,
                .transactionId = link.sent.back().transactionId,
                .handlerCode = 3004,
                .payload = Bytes("\xFF\xFF")});
  expectEnded("by an answer that can't be read");
  EXPECT_THAT(world.log.Take(), testing::Contains(HasSubstr("Error processing message HC=3004")));

  Send(3004, "request");
  session = nullptr;
  expectEnded("when everybody has let go of the session");
}

TEST_F(SessionTest, AcknowledgesAndDropsWhatComesTwice) {
  Establish();
  std::vector<int64_t> wallets;
  // Deref throws on a null message, which is how the message without content further down comes to
  // be logged.
  const Session::OnReceive onWallet = [&](int32_t, const std::shared_ptr<Record>& message) {
    wallets.push_back(base::Deref(Communication::Cast<Communication::Wallet>(message)).softCurrency);
  };
  session->Subscribe(MessageCode::WALLET_BROADCAST, onWallet);
  session->Subscribe(3004, onWallet);
  session->Subscribe(MessageCode::WALLET_BROADCAST, onWallet);

  session->SetPostponeBroadcasts(true);
  for (int id : {7, 7, 6, 9}) Answer(id, MessageCode::WALLET_BROADCAST, MessageType::Broadcast);
  Frames(2);
  EXPECT_THAT(wallets, IsEmpty());
  session->SetPostponeBroadcasts(false);
  Frames(2);
  // Of 7, 7, 6 and 9 two get through: the repeated 7 and the older 6 are dropped. Subscribing
  // onWallet twice for this code doesn't double them.
  EXPECT_THAT(Take(wallets), ElementsAre(5, 5));

  link.Receive({.messageType = 2, .transactionId = 10, .handlerCode = 3004});  // without content
  link.Receive({.messageType = 6, .transactionId = 77});
  // Code 3004 needs an acknowledgement, the wallet broadcasts don't. The PING has the session's
  // own next number, not 77.
  EXPECT_THAT(link.FinishSending(), ElementsAre("Ack 10 HC 3004", "PING 2 HC 1"));
  Frames(2);
  EXPECT_THAT(world.log.Take(), testing::Contains(HasSubstr("Exception caught in a OnReceive handler.")));

  // One call is enough although the callback was subscribed twice. 11 is newer than the broadcasts
  // before it, so it wouldn't be dropped as a repetition.
  session->Unsubscribe(MessageCode::WALLET_BROADCAST, onWallet);
  Answer(11, MessageCode::WALLET_BROADCAST, MessageType::Broadcast);
  Frames(2);
  EXPECT_THAT(wallets, IsEmpty());
}

TEST_F(SessionTest, SurvivesHostileFrames) {
  Establish();
  Answer(0x7FFFFFFF);                                                             // to nothing we asked
  link.Receive({.messageType = 0xF9, .transactionId = 1, .handlerCode = -1});     // of no type
  link.Receive({.messageType = 2, .handlerCode = 12345, .payload = Bytes("x")});  // of no code
  Frames(2);
  EXPECT_THAT(world.log.Take(), testing::SizeIs(2));

  Send(MessageCode::WALLET_BROADCAST, "request");
  // 2 is the session's own next number, so the huge id above hasn't upset the count.
  Answer(2);
  Frames(2);
  EXPECT_THAT(answers, ElementsAre("request answered"));
}

TEST_F(SessionTest, AsksASilentServerWhetherItIsThere) {
  Establish();
  Answer(0);
  world.Frame(14);
  EXPECT_THAT(link.FinishSending(), IsEmpty());
  // 14 and 2 make 16 seconds, past the ping interval of 15,000 ms.
  world.Frame(2);
  ASSERT_EQ(link.sent.size(), 1u);
  EXPECT_TRUE(link.sent[0].timeoutEnabled);
  EXPECT_THAT(link.FinishSending(), ElementsAre("PING 2"));
}

TEST_F(SessionTest, IsAPlainConnectionWithoutTheSessionLayer) {
  Connect({});
  Send(MessageCode::WALLET_BROADCAST, "first");
  Send(MessageCode::WALLET_BROADCAST, "second");
  EXPECT_THAT(link.FinishSending(), ElementsAre("Request 0 HC 87", "Request 1 HC 87"));
  Answer(0);
  link.Raise(EventCode::Disconnected);
  Frames(3);
  // With no session to go on with, the loss ends what is unanswered, and no new connection is
  // tried.
  EXPECT_THAT(answers, testing::UnorderedElementsAre("first answered", "second ended"));
  EXPECT_THAT(events, ElementsAre("Connected", "Disconnected"));
  EXPECT_EQ(link.connects, 1);
}

}  // namespace
}  // namespace communication
